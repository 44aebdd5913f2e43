#pragma once
#include "data/records/Rewards.h"
#include "engine/ui/UI.h"

class BasicSlotItem;
class ChestAnimation;
class LogoAnim;
class Skeleton;
enum class ItemRarity : std::int32_t;

// One entry of a reward: gold, shards, a weapon... Set `data`, then UpdateUI.
class ItemReward : public Component {
    COMPONENT(ItemReward)
public:
    Ref<Image> imageReward;
    Ref<Label> txtCount;
    Ref<ChestAnimation> chestAnim;
    Ref<Skeleton> skelGraphic; // the glow of their rarity
    Ref<LogoAnim> icon_star;
    ItemRewardData data;

    void UpdateUI(bool showAnim = false);
    void ShowAnim(const Text& animation);
    static Text GetAnim(ItemRarity rarity);
    void ShowStar(bool isEarned);
    void SetTextColor(Color color) { txtCount->SetColor(color); }

private:
    void ShowItem(bool showAnim);

    Ref<Image> imgQuality, icon_shard;
    Ref<BasicSlotItem> slotItem; // shows weapons and gear
};
