#include "hero_screens/craft/PopupSelectGearMaterial.h"

#include "data/facade/Account.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/text/LanguageUtils.h"
#include "hero_screens/craft/PopupBuyMaterial.h"
#include "hero_screens/inventory/SceneInventory.h"
#include "services/analytics/HMGameLog.h"
#include "shell/dialogs/InfoPopups.h"

REFLECT_COMPONENT(PopupSelectGearMaterial, CraftPicker, FIELDS(m_PrefabIcon), METHODS())

static bool IsLocked(const DBComposeGearConfig& recipe) {
    return static_cast<ItemRarity>(recipe.output_type) > CraftUtils::BestRarity();
}

void PopupSelectGearMaterial::Show(const Rows<DBComposeGearConfig>& recipes, HeroClass heroClass, CraftItemType type,
                                   Chosen onChosen) {
    m_OnChosen = std::move(onChosen);
    MyUtils::RemoveAllChildrenObject(*listItemHolder);
    for (const Recipe& recipe : recipes) {
        const int price = CraftUtils::GetGearCraftMaterialRequire(*recipe, static_cast<int>(type));
        ComposeItemIcon& icon = *MyUtils::AddCell(m_PrefabIcon, *listItemHolder);
        icon.SetGearConfig(*recipe, heroClass, type);
        icon.ShowLock(IsLocked(*recipe));
        icon.ShowPrice(price);
        icon.OnClickRecipe = [this, recipe, price] { OnClickGearRarity(recipe, price); };
    }
    Show();
}

void PopupSelectGearMaterial::OnClickGearRarity(const Recipe& recipe, int price) {
    if (IsLocked(*recipe))
        return PopupSmallInfo::getInstance()->Show(LanguageUtils::Caption("please_update_craft_room"));
    const auto save = DBHelper::GetGameData();
    const int missing = price - (save && save->material ? save->material->m : 0);
    if (missing <= 0) return CloseWith(m_OnChosen, recipe);
    PopupBuyMaterial::getInstance()->Show(missing, [picker = Ref(this), recipe](BuyMaterialResult result) {
        if (picker) picker->OnBuyMaterial(recipe, result);
    });
}

void PopupSelectGearMaterial::OnBuyMaterial(const Recipe& pending, BuyMaterialResult result) {
    if (result == BuyMaterialResult::Cancel) return;
    if (result != BuyMaterialResult::Inventory) return CloseWith(m_OnChosen, pending);
    RemovePopup();
    HMGameLog::LogScreen(SceneConfig::SCENE_INVENTORY, SceneConfig::SCENE_CRAFT);
    SceneInventory::Open(/*showTut*/ true);
}
