#pragma once
#include "data/records/Rewards.h"
#include "engine/ui/UI.h"

class BasicSlotItem;

// One entry of a reward: gold, shards, a weapon... Set `data`, then UpdateUI.
class ItemReward : public Component {
    COMPONENT(ItemReward)
public:
    Ref<Image> imageReward, imgQuality;
    Ref<Label> txtCount;
    Ref<BasicSlotItem> slotItem; // shows weapons and gear
    ItemRewardData data;

    void UpdateUI();
    void SetTextColor(Color color);

private:
    void ShowIcon(std::string_view icon);
    void ShowPicture(const PictureRef& picture);
    void ShowShard();
};
