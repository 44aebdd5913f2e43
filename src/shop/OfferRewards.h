#pragma once
#include "data/models/ChestResultData.h"

class Object;

// Shows rewards as rows of cells, which take the place of what the container held.
namespace OfferMgr {
List<ItemRewardData> GetListItemRewardData(const OfferData& bundle);
void Show(const OfferData& bundle, Object& container, const List<RewardType>& hidden = {});
void ShowChestResult(Object& container, const ChestResultData& result); // what was given: items as their cards
}
