#include "hub/challenge/UIChallengeComplete.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/MissionOperations.h"
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/state/GameDataManager.h"
#include "engine/values/Number.h"
#include "framework/dialogs/PopupMessage.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/text/FillText.h"
#include "framework/text/LanguageUtils.h"
#include "framework/tutorial/TutorialTrigger.h"
#include "hub/results/LeaveResult.h"
#include "shell/rewards/RewardShower.h"
#include "shop/reveal/PopupChestOpen.h"

REFLECT_COMPONENT(UIChallengeComplete, Component, FIELDS(logoAnim, txtTime, btnReceive),
                  METHODS(ShowBtnReceive, OnClickReceiveReward))

namespace {

constexpr float kButtonAfter = 2;
constexpr char kFirstWeaponLesson[] = "home_get_reward_1_1_normal";

bool HasYetToEquipAWeapon() {
    const auto heroes = DBHelper::GetListPlayerHeros();
    if (DBHelper::GetPlayerWeapons().empty() || heroes.size() != 1) return false;
    const auto worn = DBHelper::LoadHeroEquipment(heroes[0]->uid);
    return !worn || ((*worn).*DBHeroEquipment::UidOfSlot(static_cast<int>(GearType::Weapon))).empty();
}

}

UIChallengeComplete* UIChallengeComplete::getInstance() {
    return SingletonObject::getInstance("Prefabs/UI/Missions/UIChallengeComplete", "UIChallengeComplete");
}

void UIChallengeComplete::Show(float seconds, int stars) {
    m_TimeFinish = seconds;
    m_Star = stars;
    m_Mission = GameDataManager::getInstance()->m_CurChallengeMission;
    SetActive(true);
    logoAnim->ShowAnim("appear_victory", [this] { OnLogoAnimFinish(); });
    txtTime->SetText(MyUtils::FillText(LanguageUtils::GetLocalizeShort("Time: {0} s"), {Decimals(seconds, 2, 2)}));
    txtTime->SetActive(false);
    btnReceive->SetActive(false);
}

void UIChallengeComplete::OnLogoAnimFinish() {
    logoAnim->SetRepeatAnim("idle_victory");
    txtTime->SetActive(true);
    CallLater(&UIChallengeComplete::ShowBtnReceive, kButtonAfter);
}

void UIChallengeComplete::ShowBtnReceive() {
    btnReceive->SetActive(true);
    btnReceive->SetInteractable(true);
}

void UIChallengeComplete::OnClickReceiveReward() {
    btnReceive->SetInteractable(false);
    const auto letTryAgain = [this](const BaseResponse*) {
        PopupMessage::Show(LanguageUtils::GetLocalizeShort("Error Complete Mission!"), "");
        btnReceive->SetInteractable(true);
    };
    APIHelper::CompleteChallengeMission(
        m_Mission->m_MissionId, m_TimeFinish, m_Star,
        WhenDone(this, &UIChallengeComplete::ShowRewards).First(PopupLoading::Hide).OnRefused(letTryAgain));
}

void UIChallengeComplete::ShowRewards(const CompleteChallengeMissionResponse& answer) {
    SetActive(false);
    PopupChestOpen::getInstance()->ShowAnimReveal(
        "result", RewardShower::GetChestResultData(answer.data),
        [this](OpenNextAction choice) { NextShowReward(choice); }, PopupChestOpen::kAmongDialogs);
    SaveHomeTrigger();
}

void UIChallengeComplete::SaveHomeTrigger() const {
    const bool isFirst =
        m_Mission->m_ActId == 1 && m_Mission->m_Number == 1 && m_Mission->m_Difficulty == MissionDifficulty::Normal;
    if (!isFirst) return TutorialTrigger::SaveHomeRewardTrigger(m_Mission);
    if (HasYetToEquipAWeapon()) TutorialTrigger::PendingHomeTrigger() = kFirstWeaponLesson;
}

void UIChallengeComplete::NextShowReward(OpenNextAction choice) {
    gotoChest = choice == OpenNextAction::GoToChest;
    GoHome();
}

void UIChallengeComplete::GoHome() {
    if (TutorialTrigger::PendingHomeTrigger() == kFirstWeaponLesson)
        return SceneConfig::LoadScene(SceneConfig::SCENE_HOME);
    LeaveResult("", std::exchange(gotoChest, false));
}
