#include "backend/operations/TaskOperations.h"
#include "features/TaskRooms.h"
#include "features/daily/SceneDailyMission.h"
#include "framework/scenes/SceneConfig.h"
#include "hero_screens/HeroRoom.h"
#include "shop/reveal/PopupChestOpen.h"
#include "support/Videos.h"

namespace {

class DailyMissionScreen : public HeroRoom {
protected:
    DailyMissionScreen() {
        SetHour(0);
        BuildRoom(HomeRoom::DailyMission);
        Videos::Offer();
    }
    static void Open() {
        SceneConfig::LoadScene(SceneConfig::SCENE_DAILY_MISSION);
        World::Get().Run(2);
    }
    static DailyMissionItem& Cell(int id) {
        for (DailyMissionItem* cell : Object::FindAllOfType<DailyMissionItem>())
            if (cell->GetObject()->Name() == "mission" + std::to_string(id)) return *cell;
        throw std::runtime_error("mission " + std::to_string(id) + " isn't listed");
    }
    static void Click(const Ref<Button>& button) { Finger::Click(*button->GetObject()); }
    static void CloseReveal() {
        World::Get().Run(4);
        for (PopupBase* popup : Object::FindAllOfType<PopupBase>()) popup->RemovePopup();
        World::Get().Run(0.5);
    }
    static std::vector<int> Order() {
        std::vector<int> ids;
        for (const auto& mission : SceneDailyMission::GetListDailyMisisonWithOrder())
            ids.push_back(mission->dailyMissionId);
        return ids;
    }
};

TEST_F(DailyMissionScreen, ClaimsPassesResetsAndFinishesAll) {
    save->level = 4;
    DailyMissionUtils::RecordGainMaterial(130);
    EXPECT_TRUE(SceneDailyMission::CanDoDailyMisison());
    Open();
    EXPECT_THAT(Order(), testing::ElementsAre(6, 1, 4, 7));
    EXPECT_EQ(Cell(6).txtName->GetText(), "Scrap Collector (100/100)");
    const auto gold = save->gold, ruby = save->ruby;
    Click(Cell(6).btnReceive);
    CloseReveal();
    EXPECT_EQ(save->gold, gold + 80);
    EXPECT_FALSE(SceneDailyMission::CanDoDailyMisison());

    Click(Cell(1).btnAds);
    Videos::End(/*isWatched*/ false);
    Click(Cell(1).btnAds);
    Videos::End(/*isWatched*/ true);
    CloseReveal();
    Click(Cell(4).btnRuby);
    CloseReveal();
    EXPECT_EQ(save->gold, gold + 240);
    EXPECT_EQ(save->ruby, ruby - 8);
    EXPECT_THAT(Order(), testing::ElementsAre(7, 1, 4, 6));
    EXPECT_TRUE(Cell(7).btnReceive->GetObject()->IsActive());

    Click(Cell(1).btnReset);
    Videos::End(/*isWatched*/ true);
    World::Get().Run(1);
    Click(Cell(1).btnGoto);
    World::Get().Run(2);
    EXPECT_EQ(World::Get().SceneName(), "SceneMission");
}

TEST_F(DailyMissionScreen, AnOldListPaysOnlyForAWatchedVideoAndFollowsTheFrame) {
    DailyMissionUtils::RecordGainMaterial(100);
    Open();
    APIHelper::CompleteDailyMission(6);
    const auto gold = save->gold;
    Click(Cell(6).btnReceive);
    World::Get().Run(1);
    EXPECT_EQ(save->gold, gold);

    Click(Cell(1).btnAds);
    SetHour(4); // while the video runs
    Videos::End(/*isWatched*/ true);
    CloseReveal();
    EXPECT_EQ(save->gold, gold + DailyMissionUtils::GetGoldReward(*DailyMissionUtils::GetMission(1), save->level));
    World::Get().Run(2);
    EXPECT_EQ(Cell(10).txtDesc->GetText(), "WIN A CAMPAIGN MISSION WITH 3 STARS");
    SetHour(7);
    World::Get().Run(2);
    EXPECT_EQ(Cell(15).txtName->GetText(), "Winning Streak (0/3)");
}

TEST_F(DailyMissionScreen, LeadsIntoNoRoomThatIsNotBuilt) {
    const struct {
        int hour, mission;
        HomeRoom room;
    } cases[] = {{0, 2, HomeRoom::Craft}, {0, 3, HomeRoom::Pvp}, {3, 11, HomeRoom::Assignment}};
    for (const auto& c : cases) {
        SetHour(c.hour);
        Open();
        EXPECT_FALSE(Cell(c.mission).btnGoto->GetObject()->IsActive()) << c.mission;
        BuildRoom(c.room);
        Open();
        EXPECT_TRUE(Cell(c.mission).btnGoto->GetObject()->IsActive()) << c.mission;
    }
}

TEST_F(DailyMissionScreen, TheDetailPanelNamesTheTarget) {
    Open();
    const auto panel = Object::Instantiate(*Resources::LoadTemplate("Prefabs/UI/DailyMission/PanelDailyMissionDetail"))
                           ->GetComponent<PanelDailyMissionDetail>();
    panel->SetDailyMission(DailyMissionUtils::GetMission(1));
    EXPECT_EQ(panel->txtDesc->GetText(), "WIN IN A ROW, CHALLENGES TO THE END x3");
}

}
