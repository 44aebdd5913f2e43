#pragma once
#include "engine/ui/UI.h"
#include "framework/scenes/MyScene.h"

class MissionPanel;

// The tab of a leaderboard.
class LeaderBoardTab : public Component {
    COMPONENT(LeaderBoardTab)
public:
    void ActiveTab(const Text& key);

private:
    void OnClick();

    Text section; // its board's key
    Ref<Object> activeImg, inactiveImg;
    Ref<Label> nametxt;
    Color activeTextColor, inactiveTextColor;
};

// The three boards of all players: by power, by their best hero, and by the gold that they have collected.
class SceneLeaderBoard : public MyScene {
    COMPONENT(SceneLeaderBoard)
public:
    static constexpr char TOTAL_POWER[] = "total_power";
    static constexpr char TOTAL_GOLD[] = "total_gold";
    static constexpr char BEST_HERO[] = "best_hero";

    static void Open();
    void ClickSection(const Text& key);

protected:
    void OnStart() override;

private:
    void LoadLeaderBoard();

    Ref<Object> icon_bg_total_power, icon_bg_best_hero, icon_bg_total_gold;
    List<Ref<LeaderBoardTab>> listButtons;
    List<Ref<MissionPanel>> listMissionPanels;
};
