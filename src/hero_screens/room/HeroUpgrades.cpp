#include "backend/api/WhenDone.h"
#include "backend/operations/HeroOperations.h"
#include "data/facade/Heroes.h"
#include "economy/daily/DailyMissionUtils.h"
#include "economy/heroes/HeroCosts.h"
#include "economy/tasks/BattlePassUtils.h"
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

using LanguageUtils::Caption;

// ---- what the buttons offer

void SceneEquipment::UpdateButtonStates() {
    const HeroModel& hero = *m_CurHeroSelect;
    btnUpgrade->SetActive(HeroUtils::CanUpgradeHero(hero).can);
    btnUpgradeText->SetText(Caption(hero.m_IsUnlock ? "evolve" : "unlock"));
    btnLevelUp->SetActive(hero.m_IsUnlock);
    btnAutoEquip->SetActive(hero.m_IsUnlock);
    ShowLevelUpCost();
}

void SceneEquipment::ShowLevelUpCost() {
    const HeroModel& hero = *m_CurHeroSelect;
    const auto need = HeroUtils::CanLevelUpHero(hero);
    levelUpDisable->SetActive(!need.can);
    levelUpNotice->SetActive(need.can);
    btnLevelUpText->SetText(Caption(need.shards > 0 ? "raise_tier" : need.ruby > 0 ? "ascend" : "level_up"));
    requireBadgeIcon->SetPicture(GameUtils::LoadBadgeSprite(static_cast<int>(hero.m_HeroClass)));

    const Price price = hero.m_IsUnlock ? HeroUtils::PriceOfNextLevel(hero) : Price();
    PriceLabel::ShowUnlessFree(*goldRequire, *txtLevelGoldRequire, price.Only(Currency::Gold));
    PriceLabel::ShowUnlessFree(*badgeRequire, *txtLevelBadgeRequire, price.Only(Currency::Badge));
    PriceLabel::ShowUnlessFree(*rubyRequire, *txtLevelRubyRequire, price.Only(Currency::Ruby));
    PriceLabel::ShowUnlessFree(*shardRequire, *txtLevelShardRequire, price.Only(Currency::Shard));
}

void SceneEquipment::ShowPowerUpdate(bool showLogoAnim) {
    const float oldPower = currentPower;
    Reload();
    PopupPowerUp::Show(currentPower, currentPower - oldPower, showLogoAnim);
}

// ---- unlock and evolve

void SceneEquipment::ClickUpgradeHero() {
    if (!m_CurHeroSelect) return;
    const HeroModel& hero = *m_CurHeroSelect;
    if (hero.m_IsUnlock) {
        HMGameLog::LogUpgradeHero(hero.m_PlayerHeroUId, hero.m_HeroConfigId, hero.m_Evolve);
        APIHelper::EvolveHero(hero.m_PlayerHeroUId, WhenDone(this, &SceneEquipment::ShowEvolved));
    } else {
        HMGameLog::LogUnlockhero(hero.m_HeroConfigId);
        APIHelper::UnlockHero(hero.m_HeroConfigId, WhenDone(this, &SceneEquipment::ShowUnlocked));
    }
}

void SceneEquipment::ShowUnlocked(const UnlockHeroResponse& answer) {
    ReloadUIForHero(answer.data.player_hero->uid);
    PopupUnlockHero2::getInstance()->Show("unlock_hero", nullptr, {answer.data.player_hero});
}

void SceneEquipment::ShowEvolved(const EvolveHeroResponse& answer) {
    const float oldPower = currentPower;
    Reload();
    const auto next = [scene = Ref(this)] {
        if (scene) scene->CheckShopToken();
    };
    PopupUnlockHero2::getInstance()->Show("evolve_success", next, {answer.data.player_hero}, currentPower - oldPower,
                                          currentPower);
}

// The shards of a hero who can't grow any more turn into tokens.
void SceneEquipment::CheckShopToken() {
    const auto row = DBHelper::GetDBPlayerHeroById(m_CurHeroSelect->m_PlayerHeroUId);
    if (!row || !HeroUtils::IsFullyGrown(*row)) return;
    if (DBHelper::GetHeroShard(row->hero_ref_id)->count <= 0) return;
    const auto show = [this, row](const BaseRewardResponse& answer) {
        RewardShower(answer.data).ShowReward(nullptr);
        ReloadUIForHero(row->uid);
    };
    APIHelper::CheckHeroShopToken(row->uid, WhenDone(this, show));
}

// ---- level up

void SceneEquipment::ClickLevelUp() {
    constexpr float kBetweenClicks = 0.2f;
    if (!canClickLevelUp || !m_CurHeroSelect || !m_CurHeroSelect->m_IsUnlock) return;
    if (!m_LevelClicks.AreFor(btnLevelUpText->GetText())) return;
    canClickLevelUp = false;
    CallLater(&SceneEquipment::ResumClickLevelIp, kBetweenClicks);
    APIHelper::LevelUpHero(m_CurHeroSelect->m_PlayerHeroUId, static_cast<int>(m_CurHeroSelect->m_HeroClass),
                           WhenDone(this, &SceneEquipment::ShowLevelUp).OnRefused(&SceneEquipment::ExplainLevelUp));
}

void SceneEquipment::ShowLevelUp(const LevelUpHeroResponse& answer) {
    ShowPowerUpdate(/*showLogoAnim*/ true);
    UIHeader::getInstance()->UpdateUI();
    DailyMissionUtils::RecordTrainingHero(static_cast<int>(m_CurHeroSelect->m_HeroClass));
    BattlePassUtils::RecordTask("traininghero");
    const DBPlayerHero& hero = *answer.data.player_hero;
    HMGameLog::LogLevelUpHero(hero.uid, hero.hero_ref_id, hero.level);
}

void SceneEquipment::ExplainLevelUp(const BaseResponse* answer) {
    if (answer && answer->error_code == ErrorCode::EQUIPMENT_ROOM_LEVEL_LIMIT)
        return panelHeroDetails->ShowLevelUpDetail();
    ErrorMgr::ShowError(answer, nullptr, [scene = Ref(this)](BuyGoldResult result) {
        if (scene) scene->BuyGoldResultCallback(result);
    });
}

void SceneEquipment::BuyGoldResultCallback(BuyGoldResult result) {
    if (result == BuyGoldResult::Ruby || result == BuyGoldResult::Ads) ClickLevelUp();
}
