#pragma once
#include "backend/api/BaseResponse.h"
#include "data/models/ChestResultData.h"
#include "engine/core/Async.h"

enum class OpenNextAction;

// Shows what was granted, one after the other: the reveal, the player's next level, new heroes.
//
//     RewardShower(answer->data).ShowReward([scene = Ref(this)](bool gotoChest) { ... });
class RewardShower {
public:
    using Finish = std::function<void(bool gotoChest)>;

    explicit RewardShower(const BaseRewardData& reward, bool disableGoToChest = false);
    void ShowReward(Finish onFinish) const;
    Completion<OpenNextAction> ShowReward() const; // for routines: how the reveal was left, once all is shown

    static ChestResultData GetChestResultData(const BaseRewardData& reward); // what was gained

private:
    struct Showing;
    std::shared_ptr<Showing> m_Showing; // the dialogs keep it
};
