/*
 * Runs the mission hub, where choosing a section of the map highlights it, shows its panel and
 * hides the others. Open stores the section and the chest request in static state and loads the
 * scene, whose OnStart reads them back. The sections are updated before the notices, which depend
 * on isLock, and the stored section is then opened through OnClickSection, the same path that a
 * press takes. When a chest was requested, the tutorial is left to the event of its closing.
 */
#include "hub/map/SceneMission.h"

#include "data/state/GameDataManager.h"
#include "economy/missions/ChallengeUtils.h"
#include "economy/modes/Rotation.h"
#include "engine/core/Log.h"
#include "engine/core/Notifications.h"
#include "engine/core/UnlessGone.h"
#include "framework/objects/Notices.h"
#include "framework/rules/Unlocks.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/text/LanguageUtils.h"
#include "framework/tutorial/TutorialTrigger.h"
#include "services/ads/AdMediationMgr.h"
#include "services/remote/MissionKeys.h"
#include "shell/header/UIHeader.h"
#include "shell/home/SceneHome.h"
#include "shop/chests/PopupChest.h"

REFLECT_COMPONENT(SceneMission, MyScene,
                  FIELDS(listMissionPanels, listMapSections, challengeMapSection, survivalMapSection, strikeMapSection),
                  METHODS(OnBackPress, OnChestClose, OnShopClose, UpdateChallengeTab))

namespace {

// Those beside the campaign, which have a lock.
constexpr struct Section {
    GameMode mode;
    std::string_view name;
} kSections[] = {{GameMode::Challenge, "challenge"}, {GameMode::Survival, "survival"}, {GameMode::Strike, "strike"}};

// A name outside the table, such as campaign or an empty text, counts as not locked.
bool IsLocked(std::string_view name) {
    const Section* section = std::ranges::find(kSections, name, &Section::name);
    return section != std::end(kSections) && !GameUtils::IsUnlock(section->mode);
}

}

Text SceneMission::SectionOf(GameMode mode) {
    const Section* section = std::ranges::find(kSections, mode, &Section::mode);
    return section == std::end(kSections) ? Text("campaign") : Text(section->name);
}

void SceneMission::Open(const Text& section, bool showChest, bool useLoadingScreen) {
    // An empty section keeps whatever SHOW_SECTION holds, with campaign as the last resort.
    // Open("strike") stores strike, and the check below puts campaign in its place if strike is
    // still locked.
    if (!section.empty())
        SHOW_SECTION = section;
    else if (SHOW_SECTION.empty())
        SHOW_SECTION = "campaign";
    if (IsLocked(section)) SHOW_SECTION = "campaign";
    needShowChest = showChest;
    if (useLoadingScreen)
        SceneConfig::LoadSceneWithLoadingScreen(SceneConfig::SCENE_SELECT_MISSION, /*disableAds*/ false);
    else
        SceneConfig::LoadScene(SceneConfig::SCENE_SELECT_MISSION);
}

void SceneMission::OnEnable() {
    Notifications::Observe(this, GameEvent::EVENT_CHEST_CLOSE);
    Notifications::Observe(this, GameEvent::EVENT_SHOP_CLOSE);
    Notifications::Observe(this, GameEvent::EVENT_UPDATE_CHALLENGE_TAB);
}
// Ends the observations begun in OnEnable, so that the two stay paired each time the scene is
// switched on and off.
void SceneMission::OnDisable() { Notifications::Leave(this); }

void SceneMission::OnChestClose() {
    TutorialTrigger::TriggerMissionScene();
    ShowHomeNotice();
}

void SceneMission::OnStart() {
    MyScene::OnStart();
    GameDataManager::getInstance()->LoadHeroData(); // the last mission may have changed what the hero wears
    ShowHeader();
    for (const auto& section : listMapSections) {
        section->OnClickSection = UnlessGone(this, &SceneMission::OnClickSection);
        section->UpdateUI();
    }
    ShowNotices();
    AdMediationMgr::CheckReloadRewardVideo();
    DoShowSection();
}

void SceneMission::ShowHeader() {
    UIHeader* header = UIHeader::getInstance();
    header->Show();
    header->ShowMoney();
    header->ShowBtnHome(UnlessGone(this, &SceneMission::OnBackPress));
    header->ShowTitle(LanguageUtils::Caption("mission"));
    ShowHomeNotice();
}

bool SceneMission::checkHomeNotice() {
    // The remote value acts as a switch: at 0 the notice stays off, whatever SceneHome reports.
    return GetRemoteConfigInt(MyFirebase::MISSION_BTN_HOME) >= 1 && SceneHome::HasHomeNoti();
}
void SceneMission::ShowHomeNotice() { UIHeader::getInstance()->ShowHomeNotice(checkHomeNotice()); }

void SceneMission::ShowNotices() {
    // Reads isLock, so UpdateUI must have run on the sections. A locked section gets no notice,
    // which would only draw the player to something that can't be opened.
    challengeMapSection->ShowNotice(!challengeMapSection->isLock &&
                                    (ChallengeUtils::ShouldReloadChallenge() || ChallengeUtils::HasReward()));
    survivalMapSection->ShowNotice(!survivalMapSection->isLock && SurvivalUtils::ShouldReloadSurvival());
    strikeMapSection->ShowNotice(KeepsNotice(*strikeMapSection));
}

// What was only new has been seen once its section is chosen.
bool SceneMission::KeepsNotice(const ItemMapSection& chosen) const {
    // Survival falls through to false, so its notice goes out as soon as it is chosen. Challenge
    // keeps its own while a reward waits, even though a due reload no longer counts here.
    if (chosen.isLock) return false;
    if (chosen.name_code == "challenge") return ChallengeUtils::HasReward();
    return chosen.name_code == "strike" && StrikeUtils::ShouldShowNoticeStrike();
}

void SceneMission::UpdateChallengeTab() { challengeMapSection->ShowNotice(KeepsNotice(*challengeMapSection)); }

void SceneMission::DoShowSection() {
    OnClickSection(SHOW_SECTION);
    // The exchange clears the static flag as it reads it, so a later load of the scene doesn't ask
    // for the chest again.
    if (std::exchange(needShowChest, false))
        PopupChest::CheckShowPopup();
    else
        TutorialTrigger::TriggerMissionScene();
}

void SceneMission::OnClickSection(const Text& name_code) {
    Log::Info("Click map " + name_code);
    for (const auto& section : listMapSections) {
        section->SetSelected(name_code);
        // Only the chosen section's notice is judged again; the others keep theirs until their
        // turn.
        if (section->name_code == name_code) section->ShowNotice(KeepsNotice(*section));
    }
    // Each panel compares the name with its own: a match shows and loads it, so choosing the open
    // section again reloads its panel.
    for (const auto& panel : listMissionPanels) panel->Show(name_code);
    UIHeader::getInstance()->UpdateTitle(LanguageUtils::GetLocalizeShort(name_code));
}

void SceneMission::OnBackPress() { SceneHome::ReturnFrom("mission"); }
