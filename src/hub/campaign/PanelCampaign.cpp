/*
 * Runs the campaign panel, from the choice of act and difficulty to the start of a mission.
 * LoadInit picks an act for SelectAct, which prepares the maps and then chooses a tab; OnClickTab,
 * the handler for tabs, repaints the locks and makes the panel's own first choice through
 * ClickMission. Select publishes the chosen mission to GameDataManager, and ChooseMissionOk checks
 * stamina before it loads the equipment scene. These steps share currentActIndex,
 * _missionDifficulty and selected_Mission, so the act and its map must be in place before a tab is
 * handled.
 */
#include "hub/campaign/PanelCampaign.h"

#include "data/facade/Missions.h"
#include "data/state/GameDataManager.h"
#include "economy/missions/MissionUtils.h"
#include "engine/core/Make.h"
#include "engine/core/UnlessGone.h"
#include "framework/assets/TemplateLoaders.h"
#include "framework/dialogs/PopupLoading.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/FillText.h"
#include "framework/text/LanguageUtils.h"
#include "hero_screens/room/SceneEquipment.h"
#include "services/analytics/HMGameLog.h"
#include "shell/dialogs/InfoPopups.h"
#include "shell/startup/OnlineRule.h"
#include "shop/shortages/PopupStamina.h"

REFLECT_COMPONENT(PanelCampaign, MissionPanel,
                  FIELDS(missionInfo, noMisisonSelectInfo, listMissionPanel, btnFreeChest, tabHolder, btnPrevAct,
                         btnNextAct, txtActName, txtNoMission, actRewards),
                  METHODS(ClickNext, ClickPrev, ClickFreeChest, ChooseMission))

using LanguageUtils::GetLocalizeShort;

void PanelCampaign::LoadInit() {
    missionInfo->SetActionText(GetLocalizeShort("ready"));
    missionInfo->ActionReady = UnlessGone(this, &PanelCampaign::OnReady);
    // Has to be set before SelectAct runs, because that ends by choosing a tab.
    tabHolder->OnTabSelected = UnlessGone(this, &PanelCampaign::OnClickTab);
    listActs = DBHelper::GetListActModels();
    // SelectedAct indexes listActs without a check, so nothing that uses it may run on an empty
    // list.
    if (listActs.empty()) return ClearSelect();

    const int lastPlayed = GamePlayerPrefs::GetInt(GamePlayerPrefs::PREF_LAST_PLAYED_DIFFICULTY);
    _missionDifficulty = lastPlayed == 0 ? MissionDifficulty::Normal : MissionDifficulty::Hard;
    auto next = MissionUtils::GetLastMissionCanPlay(_missionDifficulty);
    // The answer can name another difficulty than the one asked for. The panel then adopts it and
    // asks again, so that the act opened below belongs to the difficulty shown.
    if (next.difficulty != _missionDifficulty) {
        _missionDifficulty = next.difficulty;
        next = MissionUtils::GetLastMissionCanPlay(_missionDifficulty);
    }
    // If the act of the next mission is not in the list, the first listed act opens instead.
    const bool isListed = std::ranges::any_of(listActs, [&](const auto& a) { return a->m_Number == next.place.act; });
    SelectAct(isListed ? next.place.act : listActs[0]->m_Number, /*needAnim*/ true);
}

// Pages by position in listActs, not by act number. A position beyond either end is ignored.
void PanelCampaign::PageTo(int index) {
    const bool exists = index >= 0 && index < static_cast<int>(listActs.size());
    if (exists) SelectAct(listActs[static_cast<std::size_t>(index)]->m_Number, /*needAnim*/ true);
}

static void ShowArrow(Button& arrow, bool leadsOn) {
    constexpr float kFaded = 0.25f;
    arrow.SetInteractable(leadsOn);
    Need<CanvasGroup>(arrow).m_Alpha = leadsOn ? 1 : kFaded;
}

void PanelCampaign::SelectAct(int actId, bool needAnim) {
    const auto act = std::ranges::find(listActs, actId, [](const auto& a) { return a->m_Number; });
    // Returns before anything is changed, so an unknown act leaves the current one in place.
    if (act == listActs.end()) return;
    currentActIndex = static_cast<int>(act - listActs.begin());
    // With three acts, index 2 fails 3 < 3 and the next arrow fades; index 0 fades the previous
    // one.
    ShowArrow(*btnNextAct, currentActIndex + 1 < static_cast<int>(listActs.size()));
    ShowArrow(*btnPrevAct, currentActIndex > 0);
    GameDataManager::getInstance()->SetCurAct(**act);
    GamePlayerPrefs::SaveCurActID(actId);
    txtActName->SetText(LanguageUtils::Caption("act") + " " + std::to_string(actId) + ": " +
                        GetLocalizeShort((*act)->m_Name));
    shouldClickMission = false;
    // Sets currentActObject and the configs of its items, which the tab's handler walks through in
    // UpdateLock. It must therefore come before the tab is chosen.
    ShowListMissions(actId, needAnim);
    // Only stores the number; the stars are painted when UpdateLock calls UpdateDiff.
    actRewards->SetAct(actId);
    tabHolder->OnClickTab(static_cast<int>(_missionDifficulty));
}

// Walks back from the act before this one to the nearest with a waiting reward in the current
// difficulty. From act 4, with rewards waiting in 1 and 2, it tries 3 and stops at 2. Ending at 0
// means there is none, and the button is hidden.
void PanelCampaign::CheckFreeChest(int actId) {
    freeChestAct = actId - 1;
    while (freeChestAct > 0 && !ActRewards::CanClaimAct(freeChestAct, NameOf(_missionDifficulty))) freeChestAct--;
    btnFreeChest->SetActive(freeChestAct > 0);
}

void PanelCampaign::ClickFreeChest() {
    if (freeChestAct <= 0) return;
    SelectAct(freeChestAct, /*needAnim*/ true);
    HMGameLog::LogEvent(HMGameLogCode::click_mission_free_chest);
}

ItemCampaignAct* PanelCampaign::MapOf(int actId) {
    // An empty cache means that no map was made yet, so whatever the holder contains is cleared.
    // Doing this later would remove the cached maps as well.
    if (m_ListActCache.empty()) MyUtils::RemoveAllChildrenObject(*listMissionPanel);
    // The lookup inserts an empty entry for a new act. It stays empty if no prefab is found, so
    // callers must expect null, and the next call tries to load again.
    Ref<ItemCampaignAct>& map = m_ListActCache[actId];
    if (map) return map.Get();
    const Text name = "Act" + std::to_string(actId);
    const Object* original = GameUtils::LoadPrefabUI(name, "Prefabs/UI/Missions/" + name);
    if (original) map = Make<ItemCampaignAct>(original, listMissionPanel.Get());
    return map.Get();
}

void PanelCampaign::ShowListMissions(int actId, bool needAnim) {
    currentActObject = MapOf(actId);
    for (const int neighbour : {actId - 1, actId + 1}) // the arrows lead there: their pictures are painted ahead
        if (std::ranges::any_of(listActs, [&](const auto& act) { return act->m_Number == neighbour; }))
            MapOf(neighbour);
    // Runs after the neighbours are made, so that their maps are switched off too.
    for (const auto& [id, map] : m_ListActCache)
        if (map) map->SetActive(id == actId);
    // Comes before the test for a map, so an act without one does not keep showing the previous
    // act's mission.
    ClearSelect();
    if (!currentActObject) return;
    for (const auto& item : currentActObject->m_ListItemMission) {
        item->missionConfig = DBHelper::GetMissionConfigByActAndNum(actId, item->mission_number);
        // A place on the map without a configured mission is hidden and, below, gets no handler.
        item->SetActive(bool(item->missionConfig));
        if (!item->missionConfig) continue;
        item->GetObject()->SetName("BtnChapter" + std::to_string(item->mission_number));
        item->OnClickMissionModel = UnlessGone(this, &PanelCampaign::ClickMission);
    }
    if (needAnim) currentActObject->AnimShow();
}

void PanelCampaign::ShowInfo(bool hasMission) {
    missionInfo->SetActive(hasMission);
    noMisisonSelectInfo->SetActive(!hasMission);
}

void PanelCampaign::ClearSelect() {
    selected_Mission = nullptr;
    ShowInfo(false);
}

// The last victory opens the hard mode and shows it, while the act's reward still waits at normal.
static void PointToOtherRewards(const ButtonTabHolder& tabs, int actId, MissionDifficulty shown) {
    for (const auto& tab : tabs.listButtonTabs) {
        const auto difficulty = static_cast<MissionDifficulty>(tab->tabId);
        // The tab on show gets no notice; only the other difficulty is pointed out.
        MyUtils::ShowNoticeOnObject(tab->GetObject(),
                                    difficulty != shown && ActRewards::CanClaimAct(actId, NameOf(difficulty)));
    }
}

void PanelCampaign::OnClickTab(int tab) {
    if (listActs.empty()) return;
    const auto difficulty = tab == 0 ? MissionDifficulty::Normal : MissionDifficulty::Hard;
    // A selection belongs to one difficulty. If the new one turns out to be locked, the old
    // mission must not remain ready to start.
    if (difficulty != _missionDifficulty) ClearSelect();
    _missionDifficulty = difficulty;
    shouldClickMission = false;
    CheckFreeChest(SelectedAct());
    PointToOtherRewards(*tabHolder, SelectedAct(), difficulty);
    const auto newMission = UpdateLock();
    // No mission is both open and unwon: either the open ones are all won or the act is still
    // locked.
    if (!newMission) return ClickLastMisison();
    ClickMission(newMission->missionId, difficulty, /*isFirstTime*/ true);
    GamePlayerPrefs::SaveMaxMission(*newMission, difficulty);
}

Row<DBMissionConfig> PanelCampaign::UpdateLock() {
    Row<DBMissionConfig> newest;
    if (!currentActObject) return newest;
    for (const auto& item : currentActObject->m_ListItemMission) {
        if (!item->missionConfig) continue;
        // A later item replaces an earlier one. If missions 2 and 3 are both open and unwon and
        // stand in that order, 3 is returned.
        if (item->UpdateLock(_missionDifficulty)) newest = item->missionConfig;
        item->SetSelected(false);
        // The condition of the first mission stands for the act and is what the label says if
        // nothing gets selected.
        if (item->mission_number == 1) txtNoMission->SetText(WhatUnlocks(*item->missionConfig));
    }
    actRewards->UpdateDiff(NameOf(_missionDifficulty));
    return newest;
}

void PanelCampaign::ClickLastMisison() {
    const auto last = MissionUtils::GetLastActMisison(SelectedAct());
    if (!last) return;
    if (MissionUtils::CheckMissionUnlocked(*last, _missionDifficulty).isUnlocked)
        GamePlayerPrefs::SaveMaxMission(*last, _missionDifficulty);
    // ClickMission checks the lock again. In a locked act it selects nothing, and stays silent
    // because shouldClickMission is still false.
    ClickMission(last->missionId, _missionDifficulty, /*isFirstTime*/ true);
}

// The difficulty passed in is ignored: the lock is checked against the panel's current one.
void PanelCampaign::ClickMission(int missionId, MissionDifficulty, bool isFirstTime) {
    const auto mission = DBHelper::GetMissionConfigById(missionId);
    if (!mission) return;
    if (MissionUtils::CheckMissionUnlocked(*mission, _missionDifficulty).isUnlocked)
        Select(*mission, isFirstTime);
    else if (shouldClickMission)
        Refuse(*mission);
    // From here on, a tap on a locked mission is answered with a popup, until the act or tab
    // changes.
    shouldClickMission = true;
}

void PanelCampaign::Select(const DBMissionConfig& mission, bool isFirstTime) {
    selected_Mission = DBHelper::GetMissionModelById(mission.missionId);
    // Written before SetCurMission receives the model, so that the difficulty goes along with it.
    selected_Mission->m_Difficulty = _missionDifficulty;
    GameDataManager& play = *GameDataManager::getInstance();
    play.m_GameMode = GameMode::StoryMode;
    play.SetCurMission(*selected_Mission);
    missionInfo->m_MissionModel = selected_Mission;
    ShowInfo(true);
    missionInfo->UpdateUI();
    if (!currentActObject) return;
    for (const auto& item : currentActObject->m_ListItemMission) {
        if (!item->missionConfig) continue;
        // Compares the number within the act alone, so the mission has to belong to the act on
        // show.
        item->SetSelected(item->mission_number == mission.number);
        // Follows SetSelected because the animation takes its final scale from the selection mark.
        if (isFirstTime) item->AnimShow();
    }
}

// Names the mission that has to be won first. For act 2, number 5, the English text begins "Please
// complete mission 2.5", followed by the difficulty.
Text PanelCampaign::WhatUnlocks(const DBMissionConfig& mission) const {
    const auto unlock = MissionUtils::CheckMissionUnlocked(mission, _missionDifficulty);
    return MyUtils::FillText(
        LanguageUtils::GetLocalizeString("notice_complete_mission", "Please complete mission {0}.{1} {2} to unlock"),
        {std::to_string(unlock.first.act), std::to_string(unlock.first.number),
         GetLocalizeShort(NameOf(unlock.difficulty))});
}

void PanelCampaign::Refuse(const DBMissionConfig& mission) {
    txtNoMission->SetText(WhatUnlocks(mission));
    PopupSmallInfo::getInstance()->Show(WhatUnlocks(mission));
}

void PanelCampaign::AskActiveInternet() {
    const auto retry = UnlessGone(this, &PanelCampaign::RetryInternet);
    OnlineRule::AskActiveInternet(Online::Asked, retry, UnlessGone(this, &PanelCampaign::PlayAnyway));
}

void PanelCampaign::RetryInternet() {
    constexpr float kToConnect = 2;
    PopupLoading::Show("Loading...");
    // After two seconds ChooseMission closes the loading popup and goes on to start the mission,
    // without asking about the network again.
    CallLater(&PanelCampaign::ChooseMission, kToConnect);
}

void PanelCampaign::ChooseMission() {
    PopupLoading::Hide();
    ChooseMissionOk();
}

void PanelCampaign::ChooseMissionOk() {
    if (!selected_Mission) return;
    // Checked before the flags and preferences are written, so a start refused for lack of stamina
    // leaves the last played act and difficulty as they were.
    if (!MissionUtils::CheckStamina(missionInfo->stamina_require)) return PopupStamina::getInstance()->Show("campaign");
    SceneEquipment::SHOW_MISSION = SceneEquipment::AUTO_PLAY = true;
    GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_LAST_PLAYED_ACT, selected_Mission->m_ActId);
    // LoadInit reads this back to choose the opening difficulty, taking 0 as normal and any other
    // value as hard.
    GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_LAST_PLAYED_DIFFICULTY, static_cast<int>(_missionDifficulty));
    SceneConfig::LoadScene(SceneConfig::SCENE_EQUIPMENT);
}
