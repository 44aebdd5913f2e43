#include "shell/home/ActionUtils.h"

#include "data/facade/Rooms.h"
#include "data/facade/Rows.h"
#include "hub/map/SceneMission.h"
#include "shell/Menus.h"

namespace {

class GoToKeys : public Menus {
protected:
    static std::string Open() {
        std::string open;
        for (const char* key : {"campaign", "challenge", "strike", "survival", "assignment", "craft", "arena", "mail",
                                "inventory", "event", "Campaign", ""})
            if (ActionUtils::CanGoTo(key)) open += std::string(key) + ",";
        return open;
    }
    void Reach(int level) {
        save->level = level;
        DBHelper::SaveGameData(save);
    }
};

TEST_F(GoToKeys, OpenWithLevelsRoomsAndEvents) {
    UseRemoteValues(R"({"show_button_event": 0})");
    const int strikeLevel = ItemMapSection::UnlockLevel("strike");
    Reach(strikeLevel - 1);
    EXPECT_FALSE(ActionUtils::CanGoTo("strike"));
    Reach(strikeLevel);
    EXPECT_TRUE(ActionUtils::CanGoTo("strike"));

    Reach(50);
    EXPECT_EQ(Open(), "campaign,challenge,strike,survival,mail,inventory,");
    const auto room = DBHelper::GetPlayerRoom(static_cast<int>(HomeRoom::Pvp));
    room->level = 1;
    DBHelper::AddNewItem(room);
    UseRemoteValues(R"({"show_button_event": 1})");
    EXPECT_EQ(Open(), "campaign,challenge,strike,survival,arena,mail,inventory,event,");
    Reach(1);
    EXPECT_EQ(Open(), "campaign,arena,mail,inventory,");
}

TEST_F(GoToKeys, LeadToTheirScreens) {
    const std::pair<const char*, const char*> cases[] = {
        {"campaign", "SceneMission"}, {"craft", "SceneCraft"},         {"Campaign", "SceneCraft"},
        {"arena", "SceneArena"},      {"inventory", "SceneInventory"}, {"assignment", "SceneAssignment"},
        {"event", "SceneEvent"},      {"strike", "SceneMission"},
    };
    for (const auto& [key, scene] : cases) {
        ActionUtils::DoGoTo(key);
        Run(1);
        EXPECT_EQ(World::Get().SceneName(), scene) << key;
    }
}

}
