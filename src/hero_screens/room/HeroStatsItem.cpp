/*
 * Fills one line of stats with an icon, a name and a value, either from the stats icon folder or
 * from a path given by the caller.
 */
#include "hero_screens/room/HeroStatsItem.h"

#include "framework/assets/AssetLoaders.h"
#include "framework/text/LanguageUtils.h"

REFLECT_COMPONENT(HeroStatsItem, Component, FIELDS(imgAnim, txtName, txtValue), METHODS())

static constexpr char kIcons[] = "Images/stats_icons/";

// The icon's name serves as key and as file name: "ic_stat_atk" is loaded from
// "Images/stats_icons/ic_stat_atk".
PictureRef HeroStatsItem::LoadIcon(const Text& icon) { return GameUtils::LoadImage(icon, kIcons + icon); }

void HeroStatsItem::SetValue(const Text& icon, const Text& name, const Text& value) {
    imgAnim->LoadImages(icon, kIcons + icon);
    txtName->SetText(name);
    txtValue->SetText(value);
}

void HeroStatsItem::SetValueLocalize(const Text& icon, const Text& key, const Text& defaultName, const Text& value) {
    SetValue(icon, LanguageUtils::GetLocalizeString(key, defaultName), value);
}

void HeroStatsItem::SetRawValue(const Text& icon, const Text& iconPath, const Text& key, const Text& value) {
    // Gold plays an animation and ignores iconPath.
    if (icon == "gold")
        imgAnim->ShowAnim(icon);
    else
        imgAnim->LoadImages(icon, iconPath);
    txtName->SetText(LanguageUtils::Caption(key));
    txtValue->SetText(value);
}
