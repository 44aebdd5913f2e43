#pragma once
#include "backend/records/ShopResponses.h"
#include "data/records/ShopConfig.h"
#include "engine/ui/UI.h"

class ChestAnimation;
class FillBar;
class ItemMaterial;

// The chest that videos pay for: each brings gold and rubies, the last two of a day also an item.
class ChestPremium : public Component {
    COMPONENT(ChestPremium)
public:
    static constexpr char kKind[] = "premium";

    Ref<Button> btnWatchAds;
    std::function<void(const Text& kind)> ClickOpenDetail;

    static bool canWatchAds(const ChestPremiumData& record, const ChestConfigData& config);
    static std::optional<Text> haveCountDown(const ChestPremiumData& record, const ChestConfigData& config);
    void ShowChestPremium();

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void CheckTime();
    void ClickOpenAdsPremium();
    void OpenChest();
    void ShowResult(const OpenChestResponse& answer);
    void OnClickOpenBoxDetail();
    void OnUpdateChestPremium() { ShowChestPremium(); }

    Ref<Label> txtName, textPromo, txtWatchAds;
    Ref<ChestAnimation> chestAnimation;
    Ref<ItemMaterial> itemGold, itemExp; // the second shows rubies
    Ref<FillBar> fillBar;
    ChestConfigData chestConfig;
};
