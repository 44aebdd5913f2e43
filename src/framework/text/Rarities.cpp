#include "framework/text/Rarities.h"

#include "data/facade/Heroes.h"
#include "engine/values/Case.h"
#include "engine/values/EnumName.h"

namespace {

struct Look {
    Color frame, center;
    const char* shortText;
};
constexpr Look kLooks[] = {
    {Color::Hex(0xE5E5E5), Color::Hex(0xBFBFBF), "Com"},  {Color::Hex(0x8DD829), Color::Hex(0x4A790C), "Unc"},
    {Color::Hex(0x208CA5), Color::Hex(0x16506C), "Rare"}, {Color::Hex(0xFFABFE), Color::Hex(0xB932D6), "Epic"},
    {Color::Hex(0xFFD35B), Color::Hex(0xFFA800), "LGD"},
};
constexpr Look kUnknown{Color::Hex(0x748C96), Color::Hex(0xCECECE), ""};
const Look& LookOf(ItemRarity rarity) {
    const auto index = static_cast<std::size_t>(rarity);
    return index < std::size(kLooks) ? kLooks[index] : kUnknown;
}

constexpr struct {
    Color color;
    const char* text;
} kHeroLooks[] = {{Color::Hex(0xBFBFBF), "Common"},
                  {Color::Hex(0x6D9D2E), "Uncommon"},
                  {Color::Hex(0x239AB5), "Rare"},
                  {Color::Hex(0xB932D6), "Epic"},
                  {Color::Hex(0xFFF262), "Legendary"}};
const auto& HeroLookOf(int rarity, int level) {
    const auto shown = static_cast<std::size_t>(DBHelper::GetHeroDisplayRarity(rarity, level));
    return kHeroLooks[shown < std::size(kHeroLooks) ? shown : 0];
}

}

namespace GameUtils {

Color GetColorOfQuality(ItemRarity itemRarity, int) { return LookOf(itemRarity).frame; }
Color GetColorOfQualityCenter(ItemRarity itemRarity) { return LookOf(itemRarity).center; }
Text GetAccentOfQuality(ItemRarity itemRarity) { return ToLower(Text(EnumName(itemRarity))); }
Text GetShortTextQuality(ItemRarity itemRarity) { return LookOf(itemRarity).shortText; }
Color GetColorOfHeroRarity(int itemRarity, int level) { return HeroLookOf(itemRarity, level).color; }
Text GetHeroRarityText(int itemRarity, int level) { return HeroLookOf(itemRarity, level).text; }

}
