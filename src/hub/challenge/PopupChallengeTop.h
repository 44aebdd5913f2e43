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
    Ref<Label> txtName;
    Ref<Avatar> avatar;

    void SetTopPlayer(const DBTopChallenge& row, int rank, int myId);

private:
    Ref<Label> txtIndex, txtTime;
    Ref<Object> rewardHolder;
    Ref<Image> rankColor, bgColor;
};

// The player's own row, below a board that doesn't list him.
class ChallengeTopItemNotRank : public Component {
    COMPONENT(ChallengeTopItemNotRank)
public:
    Ref<Avatar> avatar;
    Ref<Label> txtName;

    void SetData(const DBPlayer& player, float seconds);

private:
    Ref<Label> txtScore;
};

// The best times of a mission in this week and the last, as they were stored.
class PopupChallengeTop : public SingletonPopup<PopupChallengeTop> {
    COMPONENT(PopupChallengeTop)
public:
    using PopupBase::Show;
    Ref<Object> m_GridList;
    Ref<Label> txtName;

    void Show(const Row<DBChallengeMission>& mission, const Text& board); // an empty one: this week's

private:
    void ShowRows(const Text& board);
    void OnTabSelected(int tab);

    Ref<Object> m_TxtEmpty;
    Ref<ChallengeTopItem> m_PrefabChallengeTopItem;
    Ref<ChallengeTopItemNotRank> m_PrefabChallengeTopItemNotRank;
    Ref<Label> txtTimeReset;
    Ref<ButtonTabHolder> tabHolder;
    Row<DBChallengeMission> _mission;
};
