#pragma once
#include "economy/craft/CraftUtils.h"
#include "engine/draw/Picture.h"

// Pictures and texts that the workshop's cells and dialogs share.
namespace CraftLooks {
PictureRef Icon(const Text& name); // of a slot or a class, in any case
PictureRef IconOf(CraftItemType type);
PictureRef IconOf(ItemRarity rarity);
Text NameOf(CraftItemType type); // in capitals
Text NameOf(ItemRarity rarity);
Text LevelRange(); // "1-5"
}
