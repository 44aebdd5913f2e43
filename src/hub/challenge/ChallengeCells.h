#pragma once
#include "data/records/MissionConfig.h"
#include "shell/cards/AbstractItemUI.h"
#include "shell/cards/ItemReward.h"

namespace ChallengeUtils {
void ShowRewards(const List<Ref<ItemReward>>& cells, const List<OfferData>& bundles, int stars); // one for each star
}

// A mission's card: what its stars pay, and which of them are earned in this period.
class ChallengeMissionItem : public AbstractItemUI {
    COMPONENT(ChallengeMissionItem)
public:
    Ref<Object> lockLayer, tickComplete;
    std::function<void(const Row<DBChallengeMission>&)> OnClickChallengeMission;

    void SetChallengeMission(const Row<DBChallengeMission>& mission, bool isPlayable);

private:
    void OnClick();

    Ref<Label> txtName;
    Ref<Image> img;
    List<Ref<ItemReward>> listItemReward;
    List<Ref<Object>> listClaimed;
    Row<DBChallengeMission> _challengeMission;
};

// Between two cards, for they are played in order.
class ChallengeArrow : public AbstractItemUI {
    COMPONENT(ChallengeArrow)
private:
    Ref<Image> img;
};

class ChallengePackItem : public AbstractItemUI {
    COMPONENT(ChallengePackItem)
public:
    std::function<void(const DBChallengePack&)> OnClickChallengePack;

    void SetChallengePack(const Row<DBChallengePack>& pack);

private:
    void OnClick();

    Ref<Image> img;
    Ref<Label> txtName;
    Ref<Object> imgLock;
    Row<DBChallengePack> _challengePack;
};
