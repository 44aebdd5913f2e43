#include "hero_screens/room/PopupGetShard.h"

#include "engine/values/Case.h"
#include "framework/scenes/SceneConfig.h"
#include "shop/chests/SceneChest.h"

REFLECT_COMPONENT(PopupGetShard, PopupBase, FIELDS(itemHero, txtHeroName), METHODS(Go1, Go2))

void PopupGetShard::Show(const Shared<HeroModel>& hero) {
    itemHero->m_HeroData = hero;
    itemHero->UpdateUI();
    txtHeroName->SetText(ToUpper(hero->m_Name));
    PopupBase::Show();
}

void PopupGetShard::Go1() {
    SceneChest::OpenScene();
    RemovePopup();
}
