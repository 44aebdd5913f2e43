/*
 * Presents a row of heroes with their names and a star, then runs a follow-up action once the
 * player closes it. Show stores the action and builds one figure for each hero it can resolve.
 * Closing by either ClickOk or Hide takes the same path, so the action is not lost.
 */
#include "hero_screens/PopupUnlockHero2.h"

#include "data/facade/Heroes.h"
#include "engine/values/Case.h"
#include "framework/LanguageUtils.h"
#include "framework/ObjectUtils.h"
#include "framework/SoundConfig.h"
#include "hero_screens/HeroStage.h"
#include "hero_screens/PopupPowerUp.h"

REFLECT_COMPONENT(PopupUnlockHero2, PopupBase, FIELDS(txtLabel, txtHeroName, star, heroStand), METHODS(ClickOk))

void PopupUnlockHero2::Show(const Text& titleKey, Action next, const Rows<DBPlayerHero>& heroes, float powerIncrease,
                            float totalPower) {
    m_Next = std::move(next);
    txtLabel->SetText(ToUpper(LanguageUtils::GetLocalizeString(titleKey, "Hero")));
    MyUtils::RemoveAllChildrenObject(*heroStand);
    PopupBase::Show();
    Text names;
    for (const auto& row : heroes) {
        const auto hero = DBHelper::GetHeroFromPlayerHero(row);
        // A row without a model adds neither name nor figure.
        if (!hero) continue;
        // The comma goes in only once a name is there: Ann and Bob give "ANN, BOB".
        names += (names.empty() ? "" : ", ") + ToUpper(hero->m_Name);
        LoadCharacter(*hero);
    }
    txtHeroName->SetText(names);
    star->SetActive(!heroes.empty());
    // One star stands for the whole group and takes its value from the first row.
    if (!heroes.empty()) star->ChangeStar(heroes[0]->evolve);
    if (powerIncrease > 0) PopupPowerUp::Show(totalPower, powerIncrease, false);
    SoundConfig::PlaySoundUnlockNewHero();
}

void PopupUnlockHero2::LoadCharacter(HeroModel& hero) {
    constexpr Vec2 kSize{150, 220};
    hero.LoadEquipments();
    Object* stand = Object::Create("hero", heroStand.Get());
    stand->AddComponent<UIRect>()->SetSize(kSize);
    auto* figure = stand->AddComponent<Skeleton>();
    HeroStage::Show(*figure, hero);
    HeroStage::AppearAndDance(*figure, hero);
}

void PopupUnlockHero2::ClickOk() {
    // Emptied before the popup is removed, so a second call finds nothing to run, and the local
    // copy outlives whatever the removal does to this object.
    const Action next = std::exchange(m_Next, nullptr);
    RemovePopup();
    if (next) next();
}
