/*
 * Runs the inventory screen: a tab picks the items, ShowItems rebuilds the grid from them, and
 * clicks or ticks in the grid lead on to equipping or taking apart. The mode, the tab and the two
 * uid lists are the shared state. ShowItems restores the ticks from those lists, so they survive a
 * change of tab. Successful requests come back through WhenDone and end in ShowItems, directly or
 * by way of SetMode.
 */
#include "hero_screens/inventory/SceneInventory.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/CraftOperations.h"
#include "backend/operations/HeroOperations.h"
#include "data/facade/Heroes.h"
#include "economy/heroes/RentedWeapon.h"
#include "economy/items/Inventory.h"
#include "engine/core/UnlessGone.h"
#include "engine/ui/widgets/Theme.h"
#include "framework/dialogs/Toast.h"
#include "framework/objects/Notices.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/text/LanguageUtils.h"
#include "hero_screens/inventory/PopupDisassemble.h"
#include "hero_screens/inventory/PopupInventoryItem.h"
#include "hero_screens/items/PopupReplaceItem.h"
#include "services/ads/AdMediationMgr.h"
#include "services/analytics/HMGameLog.h"
#include "shell/header/UIHeader.h"
#include "shell/home/SceneHome.h"
#include "shell/rewards/RewardShower.h"

REFLECT_COMPONENT(SceneInventory, MyScene,
                  FIELDS(tabHolder, inventoryGridAdapter, btnHolder, btnSelectAnim, imageItemCount, m_EmptyHint,
                         btnSelectItems, img_Disassemble, txtItemCount),
                  METHODS(ClickSelectItems, ClickSelectLowStats, CancelDisassemble, ClickDASM, OnItemUpgrade))

static void Tell(const Text& nameCode, const Text& english) {
    constexpr float kSeconds = 1;
    Toast::getInstance()->showToast(LanguageUtils::GetLocalizeString(nameCode, english), kSeconds);
}

void SceneInventory::Open(bool showTut) {
    SHOW_TUT = showTut;
    SceneConfig::LoadScene(SceneConfig::SCENE_INVENTORY);
}

void SceneInventory::OnStart() {
    MyScene::OnStart();
    HeroUtils::ClearRentWeapon(); // else the hero's own weapon would lie here as a spare one
    UIHeader& header = *UIHeader::getInstance();
    header.ShowTitle(LanguageUtils::Caption("inventory"));
    header.ShowBtnBack(UnlessGone(this, &SceneInventory::ClickBack));
    header.ShowMaterialInfo();
    header.Show();
    AdMediationMgr::CheckReloadRewardVideo();
    btnSelectAnim->SetActive(SHOW_TUT);

    // The handlers are set before the first tab is clicked, so that the selection it brings about
    // can already fill the grid.
    inventoryGridAdapter->OnClick = [this](const auto& item) { OnClickItem(item); };
    inventoryGridAdapter->OnSelect = [this](const auto& item) { OnSelectItem(item); };
    tabHolder->OnTabSelected = [this](int tab) { OnTabSelected(tab); };
    tabHolder->OnClickTab(0);
}

void SceneInventory::OnEnable() { Notifications::Observe(this, GameEvent::EVENT_ITEM_UPGRADE); }
void SceneInventory::OnDisable() { Notifications::Leave(this); }

void SceneInventory::ClickBack() {
    HMGameLog::LogScreen(SceneConfig::SCENE_HOME, SceneConfig::SCENE_INVENTORY);
    SceneHome::ReturnFrom("inventory");
}

// ---- the list

void SceneInventory::OnTabSelected(int tab) {
    current_tab = tab;
    HMGameLog::LogInventoryTab(tab);
    ShowItems();
    inventoryGridAdapter->ScrollToItem(0);
}

void SceneInventory::ShowItems() {
    // Tab 0 takes every class; the other tabs lie one above their HeroClass value, so tab 3 asks
    // for HeroClass(2).
    const auto items = current_tab == 0 ? Inventory::Unworn() : Inventory::Unworn(HeroClass(current_tab - 1));
    // Weapon and gear uids share one set, since a model is looked up by Uid() whichever kind it
    // holds.
    std::set<std::string> ticked(selectedWeapons.begin(), selectedWeapons.end());
    ticked.insert(selectedGears.begin(), selectedGears.end());
    std::vector<InventoryGridItemModel> models;
    for (const auto& weapon : items.weapons) models.push_back({.weapon = weapon});
    for (const auto& gear : items.gears) models.push_back({.gear = gear});
    for (auto& model : models) model.isSelect = ticked.contains(model.Uid());

    // Has to be read before the models are moved into the grid, as the vector's content can't be
    // relied on afterwards.
    m_EmptyHint->SetActive(models.empty());
    inventoryGridAdapter->SetItems(std::move(models), mode);
    btnHolder->SetActive(mode == InventoryMode::Disassemble);
    btnSelectItems->SetActive(mode == InventoryMode::View);
    ShowCount();
}

// The count covers both lists and also items ticked under another tab: 2 weapons and 1 piece of
// gear show as 3, in gold. At 0 the image is dimmed.
void SceneInventory::ShowCount() {
    imageItemCount->SetActive(mode == InventoryMode::Disassemble);
    txtItemCount->SetText(std::to_string(TickedCount()));
    img_Disassemble->SetColor(Theme::ColorOf(TickedCount() > 0 ? "gold" : "dim"));
}

// Drops the ticks even if the mode stays the same. ShowItems comes last because it reads the mode
// and both lists.
void SceneInventory::SetMode(InventoryMode next) {
    mode = next;
    selectedWeapons = {};
    selectedGears = {};
    ShowItems();
}

void SceneInventory::OnItemUpgrade() {
    ShowItems();
    UIHeader::getInstance()->UpdateUI();
}

// ---- taking apart

void SceneInventory::ClickSelectItems() {
    SetMode(mode == InventoryMode::View ? InventoryMode::Disassemble : InventoryMode::View);
}

void SceneInventory::OnSelectItem(const InventoryGridItemModel& item) {
    List<Text>& ticked = item.weapon ? selectedWeapons : selectedGears;
    // An earlier entry of the uid is removed first, so a repeated tick can't list it twice, and an
    // item that was unticked simply stays out.
    if (!ticked.empty()) std::erase(ticked.Items(), item.Uid());
    if (item.isSelect) ticked.Add(item.Uid());
    ShowCount();
}

// Replaces the player's own ticks instead of adding to them. The current tab isn't passed along,
// so the count may be higher than the number of ticks in view.
void SceneInventory::ClickSelectLowStats() {
    const Inventory::Items low = Inventory::SelectLowStatItems();
    selectedWeapons = {};
    selectedGears = {};
    for (const auto& weapon : low.weapons) selectedWeapons.Add(weapon->m_PlayerWeaponUId);
    for (const auto& gear : low.gears) selectedGears.Add(gear->m_PlayerGearUId);
    ShowItems();
}

void SceneInventory::ClickDASM() {
    if (TickedCount() == 0) return Tell("no_item_selected", "No Item Selected");
    // Gear goes first here, whereas Decompose takes the weapons first; both are List<Text>, so a
    // swap would still compile. The answer comes later, when the scene may be gone, hence the test
    // of the Ref.
    PopupDisassemble::getInstance()->Show(selectedGears, selectedWeapons, [scene = Ref(this)](bool isOk) {
        if (isOk && scene) scene->DoDecompose();
    });
}

void SceneInventory::DoDecompose() {
    // The lists are read again at the time of the answer, not handed over by the popup, so nothing
    // is sent if they are empty by then.
    if (TickedCount() == 0) return;
    const auto reveal = [this](const DecomposeResponse& answer) {
        // Clears the uids that have just been taken apart and rebuilds the grid before the reward
        // appears.
        ShowDecomposed();
        BaseRewardData gained;
        gained.material = answer.data.new_material;
        RewardShower(gained).ShowReward(nullptr);
    };
    APIHelper::Decompose(selectedWeapons, selectedGears, WhenDone(this, reveal).Behind("Decomposing..."));
}

void SceneInventory::ShowDecomposed() {
    SetMode(InventoryMode::View);
    UIHeader::getInstance()->UpdateUI();
}

// ---- a single item

void SceneInventory::OnClickItem(const InventoryGridItemModel& item) {
    // The heroes are looked up by the item's class. If there are none, the only offer is to take
    // the item apart, and gear brings a toast as well. Otherwise the comparison opens, and its
    // choice comes back to Replace.
    const auto heroes = DBHelper::GetListHeroForClass(item.Class());
    const Ref scene(this);
    if (heroes.empty()) {
        PopupInventoryItem::getInstance()->Show(item.Slot(), item.Uid(), [scene](GearType slot, const Text& uid) {
            if (scene) scene->DecomposeOne(slot, uid);
        });
        if (item.gear) Tell("No Heroes For This Gear", "No Heroes For This Gear");
        return;
    }
    PopupReplaceItem& compare = *PopupReplaceItem::getInstance();
    // Assigned before Show, so that it is in place by the time the player can click.
    compare.ActionClickReplace = [scene](const auto& hero, GearType slot, const Text& worn, const Text& chosen) {
        if (scene) scene->Replace(*hero, slot, worn, chosen);
    };
    compare.Show(heroes, item.Slot(), item.Uid());
}

void SceneInventory::Replace(const HeroModel& hero, GearType slot, const Text& worn, const Text& chosen) {
    // The item is already worn, so there is nothing to request.
    if (worn == chosen) return;
    // Both requests take the hero's uid and the chosen item's, so only the function depends on the
    // slot. The worn uid serves just for the check above.
    const auto& equip = slot == GearType::Weapon ? APIHelper::EquipWeapon : APIHelper::EquipGear;
    equip(hero.m_PlayerHeroUId, chosen, WhenDone(this, [this](const auto&) { ShowItems(); }));
}

void SceneInventory::DecomposeOne(GearType slot, const Text& uid) {
    // One of the two lists stays empty; the uid goes into the one for its kind.
    List<Text> weapons, gears;
    (slot == GearType::Weapon ? weapons : gears).Add(uid);
    APIHelper::Decompose(weapons, gears, WhenDone(this, [this](const auto&) { ShowDecomposed(); }));
}
