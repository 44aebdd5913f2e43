#pragma once
#include "data/records/Boards.h"
#include "data/records/MissionConfig.h"
#include "data/records/PlayerAccount.h"
#include "framework/dialogs/SingletonPopup.h"
#include "shell/header/Avatar.h"
#include "shell/widgets/ButtonTabHolder.h"

class ChallengeTopItem : public Component {
    COMPONENT(ChallengeTopItem)
public:
    Ref<Label> txtIndex, txtName, txtTime;
    Ref<Avatar> avatar;
    Ref<Object> rewardHolder;
    Ref<Image> rankColor, bgColor;

    void SetTopPlayer(const DBTopChallenge& row, int rank, int myId);
};

// The player's own row, below a board that doesn't list him.
class ChallengeTopItemNotRank : public Component {
    COMPONENT(ChallengeTopItemNotRank)
public:
    Ref<Avatar> avatar;
    Ref<Label> txtName, txtScore;

    void SetData(const DBPlayer& player, float seconds);
};

// The best times of a mission in this week and the last, as they were stored.
class PopupChallengeTop : public SingletonPopup<PopupChallengeTop> {
    COMPONENT(PopupChallengeTop)
public:
    using PopupBase::Show;
    Ref<Object> m_GridList, m_TxtEmpty;
    Ref<ChallengeTopItem> m_PrefabChallengeTopItem;
    Ref<ChallengeTopItemNotRank> m_PrefabChallengeTopItemNotRank;
    Ref<Label> txtName, txtTimeReset;
    Ref<ButtonTabHolder> tabHolder;

    void Show(const Row<DBChallengeMission>& mission, const Text& board); // an empty one: this week's

private:
    void ShowRows(const Text& board);
    void OnTabSelected(int tab);

    Row<DBChallengeMission> _mission;
};
