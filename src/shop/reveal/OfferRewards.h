#pragma once
#include "data/models/ChestResultData.h"

class BasicSlotItem;
class ItemReward;
class Object;

// Shows rewards as rows of cells, which take the place of what the container held.
namespace OfferMgr {
List<ItemRewardData> GetListItemRewardData(const OfferData& bundle);
void Show(const OfferData& bundle, Object& container, const List<RewardType>& hidden = {});
void ShowOneItem(const std::optional<OfferData>& bundle, ItemReward* cell); // its first row, if it has one
void ShowChestResult(Object& container, const ChestResultData& result);     // what was given: items as their cards

ItemReward* CreateRewardItem(Object& container);
BasicSlotItem* CreateWeaponItem(Object& container);
}

namespace MissionUtils {
inline void ShowRewards(const OfferData& bundle, Object& holder, const List<RewardType>& hidden = {}) {
    OfferMgr::Show(bundle, holder, hidden);
}
}
