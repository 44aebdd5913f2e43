#include "hero_screens/room/HeroUpgrades.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/HeroOperations.h"
#include "data/facade/Heroes.h"
#include "economy/daily/DailyMissionUtils.h"
#include "economy/heroes/HeroCosts.h"
#include "economy/tasks/BattlePassUtils.h"
#include "engine/core/Make.h"
#include "engine/core/UnlessGone.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/text/LanguageUtils.h"
#include "hero_screens/room/PanelHeroDetails.h"
#include "hero_screens/room/PopupPowerUp.h"
#include "hero_screens/room/PopupUnlockHero2.h"
#include "hero_screens/room/SceneEquipment.h"
#include "services/analytics/HMGameLog.h"
#include "shell/header/UIHeader.h"
#include "shell/rewards/RewardShower.h"
#include "shell/widgets/PriceLabel.h"

REFLECT_COMPONENT(HeroUpgrades, Component,
                  FIELDS(btnUpgrade, btnLevelUp, btnUpgradeText, btnLevelUpText, requireBadgeIcon, m_GoldRequire,
                         badgeRequire, rubyRequire, shardRequire, txtLevelGoldRequire, txtLevelBadgeRequire,
                         txtLevelRubyRequire, txtLevelShardRequire, levelUpDisable, m_LevelUpNotice),
                  METHODS(ClickUpgradeHero, ClickLevelUp))

using LanguageUtils::Caption;

SceneEquipment& HeroUpgrades::Room() const { return Need<SceneEquipment>(*this); }

// ---- what the buttons offer

void HeroUpgrades::Show(const Shared<HeroModel>& hero) {
    m_Hero = hero;
    btnUpgrade->SetActive(HeroUtils::CanUpgradeHero(*hero).can);
    btnUpgradeText->SetText(Caption(hero->m_IsUnlock ? "evolve" : "unlock"));
    btnLevelUp->SetActive(hero->m_IsUnlock);
    ShowLevelUpCost();
}

void HeroUpgrades::ShowLevelUpCost() {
    const HeroModel& hero = *m_Hero;
    const auto need = HeroUtils::CanLevelUpHero(hero);
    levelUpDisable->SetActive(!need.can);
    m_LevelUpNotice->SetActive(need.can);
    btnLevelUpText->SetText(Caption(need.shards > 0 ? "raise_tier" : need.ruby > 0 ? "ascend" : "level_up"));
    requireBadgeIcon->SetPicture(GameUtils::LoadBadgeSprite(static_cast<int>(hero.m_HeroClass)));

    const Price price = hero.m_IsUnlock ? HeroUtils::PriceOfNextLevel(hero) : Price();
    PriceLabel::ShowUnlessFree(*m_GoldRequire, *txtLevelGoldRequire, price.Only(Currency::Gold));
    PriceLabel::ShowUnlessFree(*badgeRequire, *txtLevelBadgeRequire, price.Only(Currency::Badge));
    PriceLabel::ShowUnlessFree(*rubyRequire, *txtLevelRubyRequire, price.Only(Currency::Ruby));
    PriceLabel::ShowUnlessFree(*shardRequire, *txtLevelShardRequire, price.Only(Currency::Shard));
}

// ---- unlock and evolve

void HeroUpgrades::ClickUpgradeHero() {
    if (!m_Hero) return;
    const HeroModel& hero = *m_Hero;
    if (hero.m_IsUnlock) {
        HMGameLog::LogUpgradeHero(hero.m_PlayerHeroUId, hero.m_HeroConfigId, hero.m_Evolve);
        APIHelper::EvolveHero(hero.m_PlayerHeroUId, WhenDone(this, &HeroUpgrades::ShowEvolved));
    } else {
        HMGameLog::LogUnlockhero(hero.m_HeroConfigId);
        APIHelper::UnlockHero(hero.m_HeroConfigId, WhenDone(this, &HeroUpgrades::ShowUnlocked));
    }
}

void HeroUpgrades::ShowUnlocked(const UnlockHeroResponse& answer) {
    Room().ReloadUIForHero(answer.data.player_hero->uid);
    PopupUnlockHero2::getInstance()->Show("unlock_hero", nullptr, {answer.data.player_hero});
}

void HeroUpgrades::ShowEvolved(const EvolveHeroResponse& answer) {
    const float oldPower = Room().CurrentPower();
    Room().Reload();
    const float power = Room().CurrentPower();
    const auto next = UnlessGone(this, &HeroUpgrades::CheckShopToken);
    PopupUnlockHero2::getInstance()->Show("evolve_success", next, {answer.data.player_hero}, power - oldPower, power);
}

// The shards of a hero who can't grow any more turn into tokens.
void HeroUpgrades::CheckShopToken() {
    const auto row = DBHelper::GetDBPlayerHeroById(m_Hero->m_PlayerHeroUId);
    if (!row || !HeroUtils::IsFullyGrown(*row)) return;
    if (DBHelper::GetHeroShard(row->hero_ref_id)->count <= 0) return;
    const auto show = [this, row](const BaseRewardResponse& answer) {
        RewardShower(answer.data).ShowReward(nullptr);
        Room().ReloadUIForHero(row->uid);
    };
    APIHelper::CheckHeroShopToken(row->uid, WhenDone(this, show));
}

// ---- level up

void HeroUpgrades::ClickLevelUp() {
    constexpr float kBetweenClicks = 0.2f;
    if (!canClickLevelUp || !m_Hero || !m_Hero->m_IsUnlock) return;
    canClickLevelUp = false;
    CallLater(&HeroUpgrades::ResumClickLevelIp, kBetweenClicks);
    APIHelper::LevelUpHero(m_Hero->m_PlayerHeroUId, static_cast<int>(m_Hero->m_HeroClass),
                           WhenDone(this, &HeroUpgrades::ShowLevelUp).OnRefused(&HeroUpgrades::ExplainLevelUp));
}

void HeroUpgrades::ShowLevelUp(const LevelUpHeroResponse& answer) {
    Room().ShowPowerUpdate(/*showLogoAnim*/ true);
    UIHeader::getInstance()->UpdateUI();
    DailyMissionUtils::RecordTrainingHero(static_cast<int>(m_Hero->m_HeroClass));
    BattlePassUtils::RecordTask("traininghero");
    const DBPlayerHero& hero = *answer.data.player_hero;
    HMGameLog::LogLevelUpHero(hero.uid, hero.hero_ref_id, hero.level);
}

void HeroUpgrades::ExplainLevelUp(const BaseResponse* answer) {
    if (answer && answer->error_code == ErrorCode::EQUIPMENT_ROOM_LEVEL_LIMIT)
        return Room().panelHeroDetails->ShowLevelUpDetail();
    ErrorMgr::ShowError(answer, nullptr, UnlessGone(this, &HeroUpgrades::BuyGoldResultCallback));
}

void HeroUpgrades::BuyGoldResultCallback(BuyGoldResult result) {
    if (result == BuyGoldResult::Ruby || result == BuyGoldResult::Ads) ClickLevelUp();
}
