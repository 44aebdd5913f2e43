#include "hero_screens/craft/SceneCraft.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/CraftOperations.h"
#include "data/facade/Account.h"
#include "data/facade/Items.h"
#include "data/facade/Rooms.h"
#include "economy/daily/DailyMissionUtils.h"
#include "economy/heroes/RentedWeapon.h"
#include "economy/tasks/BattlePassUtils.h"
#include "economy/tasks/EventUtils.h"
#include "engine/core/UnlessGone.h"
#include "engine/values/Case.h"
#include "framework/dialogs/PopupMessage.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/text/LanguageUtils.h"
#include "framework/tutorial/TutorialTrigger.h"
#include "hero_screens/preparation/PopupEquipWeapon.h"
#include "services/ads/AdUtils.h"
#include "services/analytics/HMGameLog.h"
#include "shell/header/UIHeader.h"
#include "shell/home/SceneHome.h"
#include "shop/reveal/PopupChestOpen.h"

REFLECT_COMPONENT(SceneCraft, MyScene, FIELDS(listItemHolder, m_PrefabComposeItem, m_PrefabEmptySlot, panelCraftSelect),
                  METHODS())

namespace {

void RecordCraft(int heroClass, int rarity, int slot) {
    DailyMissionUtils::RecordCraftGear(heroClass, rarity, slot);
    if (rarity != static_cast<int>(ItemRarity::Epic)) return;
    EventUtils::RecordTask("craft_epic_item");
    BattlePassUtils::RecordTask("craft_epic_item");
}

void RecordCraft(const Response::ComposeGearResult& item) {
    BattlePassUtils::RecordTask("craftgear");
    if (const auto weapon = item.weapon ? DBHelper::GetWeaponById(item.weapon->weapon_ref_id) : nullptr)
        RecordCraft(weapon->hero_class, weapon->rarity, static_cast<int>(GearType::Weapon));
    if (const auto gear = item.gear ? DBHelper::GetGearConfigById(item.gear->gear_ref_id) : nullptr)
        RecordCraft(gear->hero_class, gear->rarity, gear->slot);
}

}

void SceneCraft::Open() { SceneConfig::LoadScene(SceneConfig::SCENE_CRAFT); }

void SceneCraft::OnStart() {
    MyScene::OnStart();
    HeroUtils::ClearRentWeapon(); // else a new weapon could replace the rented one
    APIHelper::EndJobsWithoutRecipe(nullptr);
    UIHeader& header = *UIHeader::getInstance();
    header.ShowRoom(ROOM_ID, UnlessGone(this, &SceneCraft::OnBackPress));
    header.ShowMaterialInfo();
    header.Show();
    panelCraftSelect->RequireSlot = std::bind_front(&SceneCraft::RequireSlot, this);
    panelCraftSelect->StartCraftAction = std::bind_front(&SceneCraft::StartConvert, this);
    panelCraftSelect->ClearData();
    LoadListItems();
    TutorialTrigger::TriggerUnlockRoom(ROOM_ID);
}

void SceneCraft::OnBackPress() {
    HMGameLog::LogScreen(SceneConfig::SCENE_HOME, SceneConfig::SCENE_CRAFT);
    SceneHome::ReturnFrom("craft");
}

// ---- the slots

void SceneCraft::AddJobRows(const auto& jobs, const auto& recipeOf) {
    for (const auto& job : jobs) {
        const auto recipe = recipeOf(job->compose_ref_id);
        if (!recipe) continue;
        ComposeItem& row = *MyUtils::AddCell(m_PrefabComposeItem, *listItemHolder);
        row.OpenItem = std::bind_front(&SceneCraft::OpenItem, this);
        row.SetItem(*job, *recipe);
        availSlots = std::max(availSlots - 1, 0);
    }
}

void SceneCraft::LoadListItems() {
    const auto save = DBHelper::GetGameData();
    availSlots = save ? save->compose_slot : 0;
    MyUtils::RemoveAllChildrenObject(*listItemHolder);
    AddJobRows(DBHelper::GetListPendingComposeMaterial(), DBHelper::GetComposeMaterialConfig);
    AddJobRows(DBHelper::GetListPendingComposeGears(), DBHelper::GetComposeGearConfig);
    const auto [lowest, highest] = CraftUtils::GetGearCrafLevel();
    for (int slot = 0; slot < availSlots; slot++) {
        CraftEmptySlot& row = *MyUtils::AddCell(m_PrefabEmptySlot, *listItemHolder);
        row.ShowBtnRight(slot == 0, lowest, highest);
        row.ClickEmptySlot = [this] { ClickEmptySlot(); };
    }
    UIHeader::getInstance()->UpdateUI();
}

// ---- starting

bool SceneCraft::RequireSlot() const {
    if (availSlots > 0) return true;
    const Text full = LanguageUtils::GetLocalizeString("please_get_more_slot", "Please get more slot");
    PopupMessage::Show(ToUpper(full), "");
    return false;
}

void SceneCraft::StartConvert(CraftItemType type, const HeroModel& hero, const DBComposeGearConfig& recipe) {
    if (!RequireSlot()) return;
    const auto showJob = [this](const ComposeGearResponse&) {
        panelCraftSelect->ClearData();
        LoadListItems();
    };
    const auto retry = [this](BuyGoldResult bought) {
        if (bought == BuyGoldResult::Ruby || bought == BuyGoldResult::Ads) panelCraftSelect->ButtonClickStart();
    };
    APIHelper::ComposeGear(recipe.compose_id, hero.m_PlayerHeroUId, static_cast<int>(hero.m_HeroClass),
                           static_cast<int>(type), WhenDone(this, showJob).Behind("Composing...").OnBuyGold(retry));
}

// ---- collecting

void SceneCraft::AfterVideo(const std::function<void()>& step) { AdUtils::AfterVideo(this, "craft_complete_ad", step); }

void SceneCraft::OpenItem(CraftItemType type, const Text& jobUid, const Text& openType) {
    if (openType != "ads") return DoOpenItem(type, jobUid, openType);
    AfterVideo([=, this] { DoOpenItem(type, jobUid, openType); });
}

void SceneCraft::DoOpenItem(CraftItemType type, const Text& jobUid, const Text& openType) {
    if (type == CraftItemType::Material)
        APIHelper::OpenMaterial(jobUid, openType, WhenDone(this, &SceneCraft::OnMaterialOpened).Behind("Open"));
    else
        APIHelper::OpenGear(jobUid, openType, WhenDone(this, &SceneCraft::OnGearOpened).Behind("Open"));
}

void SceneCraft::OnMaterialOpened(const ComposeMaterialResponse& answer) {
    LoadListItems();
    const DBPlayerComposeMaterial& job = *answer.data.player_compose_item;
    if (!job.is_finished) return;
    const ChestResultData result{.material = DBHelper::GetComposeMaterialConfig(job.compose_ref_id)->output_num};
    PopupChestOpen::getInstance()->ShowAnimReveal("result", result, nullptr, PopupChestOpen::kAmongDialogs);
}

void SceneCraft::OnGearOpened(const OpenComposeGearResponse& answer) {
    LoadListItems();
    if (!answer.data.player_compose_item->is_finished) return; // a video has only shortened it
    currentGearItem = answer.data.player_compose_item;
    RecordCraft(answer.data.new_item);
    Reveal(answer.data.new_item, /*mayChange*/ true);
}

void SceneCraft::Reveal(const Response::ComposeGearResult& item, bool mayChange) {
    currentGearResult = item;
    ChestResultData result{.showBtnChange = mayChange};
    if (item.weapon) result.listWeapons = {item.weapon};
    if (item.gear) result.listGears = {item.gear};
    const auto onClose = UnlessGone(this, &SceneCraft::OnOpenChestClose);
    PopupChestOpen::getInstance()->ShowAnimReveal("result", result, onClose, PopupChestOpen::kAmongDialogs);
}

void SceneCraft::OnOpenChestClose(OpenNextAction choice) {
    if (choice == OpenNextAction::ChangeItem) return AfterVideo([this] { ChangeItem(); });
    if (currentGearResult.weapon) PopupEquipWeapon::CheckNewWeapon(currentGearResult.weapon->uid, [] {});
}

void SceneCraft::ChangeItem() {
    const auto reveal = [this](const OpenComposeGearResponse& answer) {
        Reveal(answer.data.new_item, /*mayChange*/ false);
    };
    APIHelper::ChangeItem(currentGearItem, currentGearResult, WhenDone(this, reveal).Behind("Open"));
}
