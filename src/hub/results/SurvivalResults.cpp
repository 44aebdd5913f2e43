/*
 * Shows the end of a survival run and reports it as soon as the dialog opens, whether won or lost.
 * After a win the waves are split into groups; once the victory animation has ended, each group
 * gets its goal and its star in turn, and the receive button follows on a delay of its own. After
 * a loss, the waves passed decide whether the button leads to the rewards or straight back to the
 * hub.
 */
#include "hub/results/SurvivalResults.h"

#include "data/facade/Config.h"
#include "data/facade/Missions.h"
#include "data/rules/ModeRules.h"
#include "data/state/GameDataManager.h"
#include "data/tuning/ModeTuning.h"
#include "economy/tasks/BattlePassUtils.h"
#include "economy/tasks/EventUtils.h"
#include "framework/text/FillText.h"
#include "framework/text/LanguageUtils.h"
#include "services/analytics/HMGameLog.h"

REFLECT_COMPONENT(PopupSurvivalComplete, PopupBase,
                  FIELDS(requireList, logoAnim, panelListMisisonResult, starHolder, startList, btnReceive, txtWaves),
                  METHODS(ClickFinish))
REFLECT_COMPONENT(PopupSurvivalFail, PopupBase, FIELDS(txtWaves, btnReceive), METHODS(ClickFinish))

namespace {

// The button's delay starts together with the stars' delays, not after them. At 0.5 a star, the
// third comes at 1.5, still before the button at 2; more groups or a longer gap need a later
// button.
constexpr float kBetweenStars = 0.5f, kButtonAfter = 2;
constexpr int kWavesToCheckPoint = 3;

// An unknown id gives a default mission, so the dialogs needn't handle a missing one.
DBSurvivalMission MissionOf(int survivalId) {
    const auto mission = DBHelper::GetSurvivalMission(survivalId);
    return mission ? *mission : DBSurvivalMission();
}

}

// The label is both the key and the default wording.
Text WavesText(const char* label, int waves, int total) {
    return LanguageUtils::GetLocalizeString(label, label) + " " + std::to_string(waves) + "/" + std::to_string(total);
}

Text GoalOfGroup(const DBSurvivalMission& mission, int group) {
    // Goals are multiples of one group's size: 9 waves in 3 groups give 3, 6 and 9.
    const int waves = group * (mission.waves / SurvivalUtils::kWaveGroups);
    return MyUtils::FillText(LanguageUtils::GetLocalizeString("pass_x_waves", "Pass {0} totalEnemies"),
                             {std::to_string(waves)});
}

void PopupSurvivalComplete::Show(int survivalId, int complete_waves, int hero_class) {
    const DBSurvivalMission config = MissionOf(survivalId);
    Show();
    panelListMisisonResult->SetActive(false);
    starHolder->SetActive(false);
    btnReceive->SetActive(false);
    txtWaves->SetText(WavesText("WAVES:", complete_waves, config.waves));
    // The mission is captured by value, because the callback runs after Show has returned.
    logoAnim->ShowAnim("appear_victory", [=, this] { ShowGroups(config, complete_waves); });
    if (const auto mission = GameDataManager::getInstance()->GetCurMission())
        HMGameLog::LogMissionComplete(*mission, complete_waves);
    EventUtils::RecordTask("survival_victory");
    BattlePassUtils::RecordTask("survival_victory");
    finishHelper.Start(survivalId, hero_class, complete_waves, [this] { Hide(); });
}

void PopupSurvivalComplete::ShowGroups(const DBSurvivalMission& mission, int waves) {
    logoAnim->SetRepeatAnim("idle_victory");
    panelListMisisonResult->SetActive(true);
    starHolder->SetActive(true);
    for (int group = 1; group <= SurvivalUtils::kWaveGroups; group++) {
        const bool isPassed = SurvivalUtils::CountCheckPoints(mission, waves) >= group;
        const float delay = kBetweenStars * static_cast<float>(group);
        // Groups count from 1 and the lists from 0. Both lists need an entry for each group.
        const auto row = static_cast<std::size_t>(group - 1);
        requireList[row]->UpdateText(isPassed, GoalOfGroup(mission, group), delay);
        startList[row]->ShowStar(isPassed, delay);
    }
    CallLater(&PopupSurvivalComplete::ShowBtnReceive, kButtonAfter);
}

void PopupSurvivalFail::Show(int survivalId, int complete_waves, int hero_class) {
    waves = complete_waves;
    txtWaves->SetText(WavesText("WAVES:", waves, MissionOf(survivalId).waves));
    Show();
    if (const auto mission = GameDataManager::getInstance()->GetCurMission()) HMGameLog::LogMissionFail(*mission);
    // Reported even with 0 waves, though ClickFinish then leaves without waiting for the answer.
    finishHelper.Start(survivalId, hero_class, waves, [this] { Hide(); });
    // Only whole check points count: 7 waves make 2. With enough of them a lost run records the
    // same event task as a win, but not the battle pass task.
    if (waves / kWavesToCheckPoint >= DBHelper::GetConfigInt(Tuning::EVENT_SURVIVAL_CHECKPOINT))
        EventUtils::RecordTask("survival_victory");
}

void PopupSurvivalFail::ClickFinish() {
    if (waves > 0) return finishHelper.ClickReceive();
    Hide();
    finishHelper.LeaveAsLoser(waves);
}
