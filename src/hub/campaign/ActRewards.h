#pragma once
#include "data/records/Rewards.h"
#include "framework/dialogs/SingletonPopup.h"
#include "shell/rewards/ChestAnimation.h"
#include "shell/widgets/FillBar.h"

// What the stars of an act have earned in a difficulty: every `perStep` of them reach one of three rewards.
struct ActStars {
    static constexpr int kSteps = 3;
    int stars = 0, perStep = 0, reached = 0;
    std::array<bool, kSteps> isClaimed{};
    std::array<OfferData, kSteps> rewards;

    ActStars(int actId, const Text& difficulty);
    bool IsWaiting(int index) const { return index < reached && !isClaimed[static_cast<std::size_t>(index)]; }
    bool CanClaim() const { return IsWaiting(0) || IsWaiting(1) || IsWaiting(2); }
    int NextStep() const;         // from 1: the one to show
    Text ChestOf(int step) const; // the best kind in its reward
};

// Shows the stars of an act, and claims what they have earned.
class ActRewardWidget : public Component {
    COMPONENT(ActRewardWidget)
public:
    int act_id = 0;
    Text mission_difficulty;

    void SetAct(int actId) { act_id = actId; }
    void UpdateDiff(const Text& difficulty);

protected:
    virtual void ShowStars(const ActStars& act) = 0;
    bool Claim(); // false when nothing waits

    Ref<FillBar> fillBar;
};

// The next reward, on the campaign's panel. A tap claims what waits, else it shows all three.
class ActReward1 : public ActRewardWidget {
    COMPONENT(ActReward1)
public:
    void ClickClaims();

private:
    void ShowStars(const ActStars& act) override;

    Ref<ChestAnimation> chestAnim;
    Ref<Object> m_ImgClaimed;
};

// A mark under a bar of stars.
class ActStep : public Component {
    COMPONENT(ActStep)
public:
    void SetStep(int stars) { txtStep->SetText(std::to_string(stars)); }

private:
    Ref<Label> txtStep;
};

// All three rewards of an act.
class ActRewards : public ActRewardWidget {
    COMPONENT(ActRewards)
public:
    List<Ref<Object>> listRewards;

    void ClickClaims() { Claim(); }

    static bool CanClaimAct(int actId, const Text& difficulty) { return ActStars(actId, difficulty).CanClaim(); }

private:
    void ShowStars(const ActStars& act) override;

    List<Ref<ActStep>> actSteps; // from 0 stars on
    List<Ref<ChestAnimation>> listChest;
    List<Ref<Object>> listClaim;
    Ref<Button> btnClaim;
};

class PopupActReward : public SingletonPopup<PopupActReward> {
    COMPONENT(PopupActReward)
public:
    using PopupBase::Show;

    void Show(int actId, const Text& difficulty);
    void ClickClose() { Hide(); }

private:
    Ref<ActRewards> act_reward;
};
