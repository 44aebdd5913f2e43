#include "hero_screens/room/PopupUnlockHero2.h"

#include "engine/ui/layout/UIRect.h"
#include "hero_screens/room/HeroStage.h"

REFLECT_COMPONENT(PopupUnlockHero2, PopupHeroNews, FIELDS(heroStand), METHODS())

Job PopupUnlockHero2::ShowAsync(const Text& titleKey, const Rows<DBPlayerHero>& heroes, float powerIncrease,
                                float totalPower) {
    Job closed = std::make_shared<JobState>();
    getInstance()->Show(
        titleKey, [closed] { closed->isDone = true; }, heroes, powerIncrease, totalPower);
    return closed;
}

void PopupUnlockHero2::LoadCharacter(HeroModel& hero) {
    constexpr Vec2 kSize{150, 210};
    hero.LoadEquipments();
    Object* stand = Object::Create("hero", heroStand.Get());
    stand->AddComponent<UIRect>()->SetSize(kSize);
    auto* figure = stand->AddComponent<Skeleton>();
    figure->m_IgnoresTimeScale = true;
    HeroStage::Show(*figure, hero);
    HeroStage::AppearAndDance(*figure, hero);
}
