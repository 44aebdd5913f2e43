#include "hero_screens/craft/PanelCraftSelect.h"

#include "data/facade/Rooms.h"
#include "engine/core/UnlessGone.h"
#include "framework/objects/Notices.h"
#include "framework/text/DurationTexts.h"
#include "framework/text/LanguageUtils.h"
#include "hero_screens/craft/CraftLooks.h"
#include "hero_screens/craft/PopupSelectCraftHero.h"
#include "hero_screens/craft/PopupSelectGearMaterial.h"
#include "hero_screens/craft/PopupSelectGearType.h"
#include "hero_screens/craft/PopupStartCraft.h"
#include "shell/dialogs/InfoPopups.h"
#include "shell/widgets/PriceLabel.h"

REFLECT_COMPONENT(PanelCraftSelect, Component,
                  FIELDS(itemHero, itemCraftGear, m_ItemCraftMaterial, noHeroSelect, infoHolder, m_Hint, txtTime,
                         txtGold, txtCraftLevel, m_MaterialPrice),
                  METHODS(ClickSelectHero, ClickSelectItemType, ClickSelectMaterial, ButtonClickStart, OnCraftCancel))

void PanelCraftSelect::OnEnable() { Notifications::Observe(this, GameEvent::EVENT_CRAFT_CANCEL); }
void PanelCraftSelect::OnDisable() { Notifications::Leave(this); }

// ---- what it shows

void PanelCraftSelect::UpdateData(CraftItemType type, const Recipe& recipe, const Shared<HeroModel>& hero) {
    selectedItemType = type;
    selectedGearConfig = recipe;
    selectedHero = hero;
    const auto rarity = recipe ? std::optional(static_cast<ItemRarity>(recipe->output_type)) : std::nullopt;
    itemCraftGear->SetCraftItemType(type);
    itemCraftGear->ShowRarity(rarity);
    m_ItemCraftMaterial->SetMaterial(rarity);
    UpdateSelectedHero();
    UpdateTimePrice();
}

void PanelCraftSelect::UpdateSelectedHero() {
    noHeroSelect->SetActive(!selectedHero);
    itemHero->SetActive(selectedHero != nullptr);
    itemHero->m_HeroData = selectedHero;
    itemHero->UpdateUI();
}

void PanelCraftSelect::UpdateTimePrice() {
    const bool isComplete = selectedHero && selectedGearConfig;
    infoHolder->SetActive(isComplete);
    m_Hint->SetActive(!isComplete);
    if (!isComplete) return;
    const Price price = CraftUtils::PriceOf(*selectedGearConfig, selectedItemType);
    txtTime->SetText(LanguageUtils::GetLocalizeString("time", "time") + ": " +
                     MyUtils::FormatTimeMinutes(CraftUtils::GetGearCraftTime(*selectedGearConfig)));
    txtCraftLevel->SetText(CraftLooks::LevelRange());
    PriceLabel::Show(*txtGold, price.Only(Currency::Gold));
    PriceLabel::Show(*m_MaterialPrice->txtValue, price.Only(Currency::Material));
    m_MaterialPrice->SetValue(price.Amount(Currency::Material)); // with its separators
}

// ---- choosing

bool PanelCraftSelect::RequireHero() const {
    constexpr char kHeroFirst[] = "Please select hero first!";
    if (!selectedHero) PopupSmallInfo::getInstance()->Show(LanguageUtils::GetLocalizeString(kHeroFirst, kHeroFirst));
    return selectedHero != nullptr;
}

void PanelCraftSelect::ClickSelectHero() {
    if (!RequireSlot()) return;
    PopupSelectCraftHero::getInstance()->Show([panel = Ref(this)](const Shared<HeroModel>& hero) {
        if (!panel) return;
        panel->UpdateData(panel->selectedItemType, panel->selectedGearConfig, hero);
        panel->ClickSelectItemType();
    });
}

void PanelCraftSelect::ClickSelectItemType() {
    if (!RequireHero()) return;
    PopupSelectGearType::getInstance()->Show([panel = Ref(this)](CraftItemType type) {
        if (!panel) return;
        panel->UpdateData(type, panel->selectedGearConfig, panel->selectedHero);
        panel->ClickSelectMaterial();
    });
}

void PanelCraftSelect::ClickSelectMaterial() {
    if (!RequireHero()) return;
    PopupSelectGearMaterial::getInstance()->Show(DBHelper::GetListComposeGearConfigs(), selectedHero->m_HeroClass,
                                                 selectedItemType,
                                                 UnlessGone(this, &PanelCraftSelect::OnSelectGearConfig));
}

void PanelCraftSelect::OnSelectGearConfig(const Recipe& recipe) {
    UpdateData(selectedItemType, recipe, selectedHero);
    SetActive(false);
    PopupStartCraft::getInstance()->Show(selectedItemType, recipe, selectedHero,
                                         UnlessGone(this, &PanelCraftSelect::ClickStartConvert));
}

void PanelCraftSelect::ClickStartConvert(bool isOk) {
    SetActive(true);
    if (!isOk) return ClearData();
    if (!selectedHero || !selectedGearConfig) return ClickSelectHero();
    StartCraftAction(selectedItemType, *selectedHero, *selectedGearConfig);
}
