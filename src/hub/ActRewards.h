#pragma once
#include "data/records/Rewards.h"
#include "framework/SingletonPopup.h"
#include "shell/FillBar.h"

// What the stars of an act have earned in a difficulty: every `perStep` of them reach one of three rewards.
struct ActStars {
    static constexpr int kSteps = 3;
    int stars = 0, perStep = 0, reached = 0;
    std::array<bool, kSteps> isClaimed{};
    List<OfferData> rewards;

    ActStars(int actId, const Text& difficulty);
    bool IsWaiting(int index) const { return index < reached && !isClaimed[static_cast<std::size_t>(index)]; }
    bool CanClaim() const { return IsWaiting(0) || IsWaiting(1) || IsWaiting(2); }
    int NextStep() const; // from 1: the one to show
};

// Claims for the widgets below: shows what was paid, then tells.
void ClaimActRewards(int actId, const Text& difficulty, int reached, std::function<void()> onAnswer);

// The next reward, on the campaign's panel. A tap claims what waits, else it shows all three.
class ActReward1 : public Component {
    COMPONENT(ActReward1)
public:
    Ref<FillBar> fillBar;
    Ref<Object> m_ImgClaimed, icon_notice;
    int act_id = 0;
    Text mission_difficulty;

    void SetAct(int actId) { act_id = actId; }
    void UpdateDiff(const Text& difficulty);
    void ClickClaims();
};

class ActStep : public Component {
    COMPONENT(ActStep)
public:
    Ref<Label> txtStep;
    Ref<Object> rewardsHolder, imgClaimed;

    void SetStep(int stars);
};

// All three rewards of an act.
class ActRewards : public Component {
    COMPONENT(ActRewards)
public:
    List<Ref<ActStep>> actSteps;
    Ref<FillBar> fillBar;
    Ref<Button> btnClaim;
    int act_id = 0;
    Text mission_difficulty;

    void SetAct(int actId) { act_id = actId; }
    void UpdateDiff(const Text& difficulty);
    void ClickClaims();

    static bool CanClaimAct(int actId, const Text& difficulty) { return ActStars(actId, difficulty).CanClaim(); }
};

class PopupActReward : public SingletonPopup<PopupActReward> {
    COMPONENT(PopupActReward)
public:
    using PopupBase::Show;
    Ref<ActRewards> act_reward;

    void Show(int actId, const Text& difficulty);
    void ClickClose() { Hide(); }
};
