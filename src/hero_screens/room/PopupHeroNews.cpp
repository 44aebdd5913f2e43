#include "hero_screens/room/PopupHeroNews.h"

#include "data/facade/Heroes.h"
#include "engine/values/Case.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/sound/SoundConfig.h"
#include "framework/text/LanguageUtils.h"
#include "hero_screens/room/PopupPowerUp.h"

REFLECT_COMPONENT(PopupHeroNews, PopupBase, FIELDS(txtLabel, txtHeroName, star, anim), METHODS(ClickOk))

void PopupHeroNews::Show(const Text& titleKey, Action next, const Rows<DBPlayerHero>& heroes, float powerIncrease,
                         float totalPower) {
    m_Next = std::move(next);
    txtLabel->SetText(ToUpper(LanguageUtils::GetLocalizeString(titleKey, "Hero")));
    MyUtils::RemoveAllChildrenObject(*Stage());
    PopupBase::Show();
    Text names;
    for (const auto& row : heroes) {
        const auto hero = DBHelper::GetHeroFromPlayerHero(row);
        if (!hero) continue;
        names += (names.empty() ? "" : ", ") + ToUpper(hero->m_Name);
        LoadCharacter(*hero);
    }
    txtHeroName->SetText(names);
    star->SetActive(!heroes.empty());
    if (!heroes.empty()) star->ChangeStar(heroes[0]->evolve);

    Stage()->SetActive(false);
    SoundConfig::PlaySoundUnlockNewHero();
    anim->OnAnimEvent = [=, this] { Reveal(powerIncrease, totalPower); };
    anim->ShowAnim();
}

void PopupHeroNews::Reveal(float powerIncrease, float totalPower) {
    Stage()->SetActive(true);
    anim->SetRepeatAnim("turn");
    if (powerIncrease > 0) PopupPowerUp::Show(totalPower, powerIncrease, /*showLogoAnim*/ false);
}

void PopupHeroNews::ClickOk() {
    const Action next = std::exchange(m_Next, nullptr);
    RemovePopup();
    if (next) next();
}
