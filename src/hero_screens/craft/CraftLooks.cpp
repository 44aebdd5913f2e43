#include "hero_screens/craft/CraftLooks.h"

#include "engine/values/Case.h"
#include "engine/values/EnumName.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/text/LanguageUtils.h"

namespace CraftLooks {

PictureRef Icon(const Text& name) { return GameUtils::LoadImageAt("Images/UI/icon_" + ToLower(name)); }
PictureRef IconOf(CraftItemType type) { return Icon(Text(EnumName(type))); }
PictureRef IconOf(ItemRarity rarity) {
    return GameUtils::LoadImageAt("Images/UI/rarity_" + std::to_string(static_cast<int>(rarity)));
}

Text NameOf(CraftItemType type) { return LanguageUtils::Caption(ToLower(Text(EnumName(type)))); }
Text NameOf(ItemRarity rarity) { return LanguageUtils::Caption(ToLower(Text(EnumName(rarity)))); }

Text LevelRange() {
    const auto [lowest, highest] = CraftUtils::GetGearCrafLevel();
    return std::to_string(lowest) + "-" + std::to_string(highest);
}

}
