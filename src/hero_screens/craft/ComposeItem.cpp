/*
 * Shows a running craft job with its progress and the ways to finish it. Both SetItem overloads
 * fill the icon and then meet in Follow, which stores how to compute the progress and draws it
 * once. After that OnUpdate redraws only when the job reaches its next full minute.
 */
#include "hero_screens/craft/ComposeItem.h"

#include "data/facade/Heroes.h"
#include "framework/text/DurationTexts.h"
#include "framework/text/LanguageUtils.h"
#include "shell/widgets/PriceLabel.h"

REFLECT_COMPONENT(ComposeItem, Component,
                  FIELDS(info, itemHero, m_ProgressBar, btnReceive, btnRuby, btnAds, m_IconRuby, txtRuby, txtAds),
                  METHODS(ClickReceive, ClickRuby, ClickAds))

static constexpr double kMinute = 60;

void ComposeItem::Follow(CraftItemType type, const auto& job, const auto& recipe) {
    m_Type = type;
    m_JobUid = job.uid;
    // Copies the job and the recipe, so the row does not depend on the caller's objects, and each
    // call computes the progress afresh.
    m_Progress = [job, recipe] { return CraftUtils::ProgressOf(job, recipe); };
    const auto hero = DBHelper::GetDBPlayerHeroById(job.hero_uid);
    itemHero->m_HeroData = hero ? DBHelper::GetHeroFromPlayerHero(hero) : nullptr;
    itemHero->SetActive(itemHero->m_HeroData != nullptr);
    itemHero->UpdateUI();
    UpdateTime();
}

void ComposeItem::SetItem(const DBPlayerComposeGear& job, const DBComposeGearConfig& recipe) {
    const auto type = static_cast<CraftItemType>(job.gear_slot);
    info->SetGearConfig(recipe, static_cast<HeroClass>(job.hero_class), type);
    Follow(type, job, recipe);
}

void ComposeItem::SetItem(const DBPlayerComposeMaterial& job, const DBComposeMaterialConfig& recipe) {
    info->SetMaterialConfig(recipe);
    Follow(CraftItemType::Material, job, recipe);
}

void ComposeItem::OnUpdate() {
    // m_Progress is empty until SetItem has run.
    if (m_Progress && Time::RealNow() >= m_NextLook) UpdateTime();
}

void ComposeItem::UpdateTime() {
    const TimedJob progress = m_Progress();
    // At 3.25 minutes passed, 3 + 1 - 3.25 leaves 0.75 of a minute, so the next look is 45 seconds
    // away.
    m_NextLook = Time::RealNow() + kMinute * (std::floor(progress.passed) + 1 - progress.passed); // the job's next one
    // Held between 0 and the full length: 12 minutes passed of 10 show as 10.
    m_ProgressBar->SetValue(std::max(std::min(ToInt(progress.passed), progress.minutes), 0), progress.minutes);
    btnReceive->SetActive(progress.IsDone());
    btnRuby->SetActive(!progress.IsDone());
    btnAds->SetActive(!progress.IsDone() && progress.allowsAds);
    txtAds->SetText("-" + MyUtils::FormatTimeMinutes(progress.adCut));
    m_IconRuby->SetActive(progress.ruby > 0);
    PriceLabel::Show(*txtRuby, Price::Ruby(progress.ruby));
    // Must follow PriceLabel::Show, whose text it replaces when nothing is to be paid.
    if (progress.ruby <= 0) txtRuby->SetText(LanguageUtils::Caption("free"));
}
