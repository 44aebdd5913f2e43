#pragma once
#include "backend/api/ErrorMgr.h"
#include "backend/records/HeroResponses.h"
#include "data/models/HeroModel.h"
#include "engine/ui/UI.h"

class SceneEquipment;

// What makes the selected hero stronger for good: unlocking, evolving and levels, with what they cost.
class HeroUpgrades : public Component {
    COMPONENT(HeroUpgrades)
public:
    void Show(const Shared<HeroModel>& hero);

    // ---- buttons
    void ClickUpgradeHero();
    void ClickLevelUp();

private:
    SceneEquipment& Room() const;
    void ShowLevelUpCost();
    void ShowUnlocked(const UnlockHeroResponse& answer);
    void ShowEvolved(const EvolveHeroResponse& answer);
    void ShowLevelUp(const LevelUpHeroResponse& answer);
    void ExplainLevelUp(const BaseResponse* answer);
    void BuyGoldResultCallback(BuyGoldResult result);
    void CheckShopToken();
    void ResumClickLevelIp() { canClickLevelUp = true; }

    Ref<Button> btnUpgrade, btnLevelUp;
    Ref<Label> btnUpgradeText, btnLevelUpText;
    Ref<Image> requireBadgeIcon;
    Ref<Object> m_GoldRequire, badgeRequire, rubyRequire, shardRequire;
    Ref<Label> txtLevelGoldRequire, txtLevelBadgeRequire, txtLevelRubyRequire, txtLevelShardRequire;
    Ref<Object> levelUpDisable, m_LevelUpNotice;
    Shared<HeroModel> m_Hero; // none: there is nobody to choose
    bool canClickLevelUp = true;
};
