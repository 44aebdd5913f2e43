#include "hero_screens/room/PopupUnlockHero.h"

#include "engine/values/Case.h"
#include "framework/assets/TemplateLoaders.h"

REFLECT_COMPONENT(PopupUnlockHero, PopupHeroNews, FIELDS(character_holder), METHODS())

void PopupUnlockHero::LoadCharacter(HeroModel& hero) {
    if (const Object* picture = GameUtils::LoadCharacterTutorial(ToLower(hero.m_NameCode)))
        Object::Instantiate(*picture, character_holder.Get());
}
