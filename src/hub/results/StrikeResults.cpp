/*
 * Shows the end of a strike. A win is logged, recorded for the event and battle pass tasks and
 * reported while the victory animation still runs; the receive button waits for the animation to
 * end, which gives the answer time to come. A loss is only logged, and keeps its total of enemies
 * for the ad rule on the way out.
 */
#include "hub/results/StrikeResults.h"

#include "data/state/GameDataManager.h"
#include "economy/tasks/BattlePassUtils.h"
#include "economy/tasks/EventUtils.h"
#include "services/analytics/HMGameLog.h"
#include "shell/startup/LogoAnim.h"

REFLECT_COMPONENT(PopupStrikeComplete, PopupBase, FIELDS(logoAnim, btnReceive, txtStrikeComplete, txtCountKilled),
                  METHODS(ClickFinish))
REFLECT_COMPONENT(PopupStrikeFail, PopupBase, FIELDS(txtKilledEnemies, btnReceive), METHODS(ClickFinish))

static Text OutOf(int part, int all) { return std::to_string(part) + "/" + std::to_string(all); }

void PopupStrikeComplete::Show(int strikeId, int totalEnemies, int /*killedEnemies*/, int hero_class) {
    Show();
    // A won strike counts as complete, so the total stands on both sides, as in "12/12".
    txtCountKilled->SetText(OutOf(totalEnemies, totalEnemies));
    btnReceive->SetActive(false);
    logoAnim->ShowAnim("appear_victory", [this] {
        logoAnim->SetRepeatAnim("idle_victory");
        btnReceive->SetActive(true);
    });
    if (const auto mission = GameDataManager::getInstance()->GetCurMission())
        HMGameLog::LogMissionComplete(*mission, 0);
    EventUtils::RecordTask("strike_victory");
    BattlePassUtils::RecordTask("strike_victory");
    finishHelper.Start(strikeId, hero_class, totalEnemies, [this] { Hide(); });
}

void PopupStrikeFail::Show(int /*strikeId*/, int total_enemies, int killed_enemies, int /*hero_class*/) {
    totalEnemies = total_enemies;
    txtKilledEnemies->SetText(OutOf(killed_enemies, total_enemies));
    Show();
    if (const auto mission = GameDataManager::getInstance()->GetCurMission()) HMGameLog::LogMissionFail(*mission);
}

void PopupStrikeFail::ClickFinish() {
    Hide();
    // A temporary helper will do, since LeaveAsLoser leaves no callback that refers to it.
    StrikeFinishHelper().LeaveAsLoser(totalEnemies);
}
