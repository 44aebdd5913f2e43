/*
 * Sorts the player's unopened chests into one box per shown kind and finds the configuration of
 * each kind.
 */
#include "data/facade/Chests.h"

ChestBoxItem::ChestBoxItem(Text type) : chestType(std::move(type)) {
    chestConfig = DBHelper::GetChestConfigByType(chestType);
}

namespace DBHelper {

Row<DBChestConfig> GetChestConfigByType(const Text& type) {
    constexpr std::pair<const char*, int> kIds[] = {{"iron", 3}, {"gold", 4}, {"premium", 5}, {"shard", 6}};
    constexpr int kWood = 2;
    const auto* known = std::ranges::find_if(kIds, [&](const auto& id) { return type == id.first; });
    // "wood" isn't in the table either: it gets id 2 in the same way as an unknown type.
    return GetChestConfigById(known == std::end(kIds) ? kWood : known->second);
}

// A special chest is shown as another kind.
static Text ShownType(const DBPlayerChest& chest) {
    if (chest.chest_type != "special") return chest.chest_type;
    // A special chest without data or without a fake type counts as wood.
    return chest.data && !chest.data->fake_type.empty() ? chest.data->fake_type : "wood";
}

List<ChestBoxItem> GetListChestBox() {
    List<ChestBoxItem> boxes{ChestBoxItem("wood"), ChestBoxItem("iron"), ChestBoxItem("gold"), ChestBoxItem("shard")};
    // A chest whose shown type has no box, such as "premium", is left out of the result.
    for (const auto& chest : DBQueries::GetListUnopenedChest())
        for (ChestBoxItem& box : boxes)
            if (box.chestType == ShownType(*chest)) box.AddChest(chest);
    return boxes;
}

}
