#include "shell/Home.h"

#include "data/facade/Missions.h"
#include "data/facade/Rooms.h"
#include "data/facade/Rows.h"
#include "data/facade/Texts.h"
#include "data/state/PlayerToken.h"
#include "data/tuning/StaminaTuning.h"
#include "engine/http/Network.h"
#include "framework/dialogs/PopupError.h"
#include "framework/rules/Formulas.h"
#include "framework/settings/Constants.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/sound/SoundManager.h"
#include "framework/tutorial/TutorialMgr.h"
#include "heroes/run/InGameManager.h"
#include "ingame/modes/story/SceneStoryMode.h"
#include "shell/dialogs/PopupSettings.h"
#include "shell/header/MoneyPanel.h"
#include "shell/header/UIHeader.h"
#include "shell/home/PopupRoom.h"
#include "shell/home/RoomController.h"
#include "shell/home/SceneHome.h"
#include "shell/startup/StartupCheck.h"
#include "support/Configure.h"
#include "support/LoggedErrors.h"
#include "support/RemoteValues.h"
#include "support/TakePicture.h"
#include "support/ToldEvents.h"
#include "support/Videos.h"
#include "support/WinMission.h"

namespace {

TEST_F(Home, LeadsToTheRoomsAndExplainsLockedOnes) {
    Enter();
    EXPECT_EQ(Finger::TextOf("m_LbGold"), "123.5K");
    EXPECT_THAT(CheckLayout(*Object::FindOfType<SceneHome>()->GetObject()), testing::IsEmpty());
    Finger::Click("WORKSHOP");
    World::Get().Run(0.3);
    EXPECT_TRUE(Finger::IsShown("The workshop can be built from level 6."));
    World::Get().Run(3);
    Finger::Click("HERO ROOM");
    World::Get().Run(1);
    EXPECT_EQ(World::Get().SceneName(), "SceneEquipment");
}

TEST_F(Home, BeginsEachDayOnceThoughTheProgramStaysOpen) {
    StartupCheck::CheckOnOpenGame();
    const int before = save->data->login_day_count, full = DBHelper::GetConfigInt(Tuning::STAMINA_MAX);
    for (const int days : {3, 0}) {
        save->stamina->value = 10;
        Time::SetWallClock(Time::UtcNow().AddDays(days));
        Enter();
        EXPECT_EQ(save->stamina->value, days > 0 ? full : 10);
        EXPECT_EQ(save->data->login_day_count, before + 1);
    }
}

TEST_F(Home, ABuiltRoomLeadsToItsOwnScreen) {
    const struct {
        int roomId;
        const char *tile, *scene;
    } cases[] = {{1, "CHESTS", "SceneChest"},
                 {4, "WORKSHOP", "SceneCraft"},
                 {5, "DAILY MISSIONS", "SceneDailyMission"},
                 {6, "ASSIGNMENTS", "SceneAssignment"},
                 {8, "ARENA", "SceneArena"}};
    TutorialMgr::SetTutorialOpened("tut_upgrade_hero"); // or Hank would have something to say after the chests
    for (const auto& c : cases) {
        const auto room = DBHelper::GetPlayerRoom(c.roomId);
        room->level = 1;
        DBHelper::AddNewItem(room);
        Enter();
        Finger::Click(c.tile);
        Run(1);
        EXPECT_EQ(World::Get().SceneName(), c.scene);
        Finger::Click(Finger::IsShown("BACK") ? "BACK" : "m_BtnBack");
        Run(1);
        EXPECT_EQ(World::Get().SceneName(), "Home");
    }
}

TEST_F(Home, TheTileOfARoomThatCanBeBuiltOffersIt) {
    save->level = 4;
    Enter();
    Finger::Click("DAILY MISSIONS");
    Run(1);
    TakePicture("home-build");
    Finger::Click("btnUpgrade");
    Run(1);
    EXPECT_TRUE(DBHelper::GetPlayerRoom(5)->is_upgrading);
}

TEST_F(Home, TheArenaIsBuiltAtLevelNineAndItsDotTellsOfTickets) {
    save->level = 9;
    Enter();
    Finger::Click("btnRoomarenaUpgrade");
    Run(1);
    ASSERT_TRUE(DBHelper::GetPlayerRoom(8)->is_upgrading);
    Time::SetWallClock(Time::UtcNow().AddDays(1));
    Enter();
    Finger::Click("FINISH");
    Run(3);
    EXPECT_TRUE(DBHelper::IsRoomBuilt(HomeRoom::Pvp));
    const auto tiles = Object::FindOfType<SceneHome>()->listRooms;
    const auto tile = std::ranges::find_if(tiles, [](const auto& room) { return room->roomId == 8; });
    EXPECT_TRUE((*tile)->GetObject()->FindBelow("icon_notice")->IsActiveInTree());
}

TEST_F(Home, EveryPlusOfTheHeaderAnswers) {
    Enter();
    UIHeader* header = UIHeader::getInstance();
    const std::function<void()> forms[] = {[&] { header->ShowMoney(); }, [&] { header->ShowArenaInfo(true); },
                                           [&] { header->ShowMaterialInfo(); }};
    header->ShowTitle("");
    header->m_panelBackButton->SetActive(false);
    int pressed = 0;
    for (const auto& show : forms) {
        show();
        Run(0.1);
        for (const Button* plus : header->GetObject()->GetComponentsInChildren<Button>()) {
            if (plus == header->materialInfo->btnAdd.Get()) continue;
            Finger::Click(*plus->GetObject());
            Run(0.1);
            Finger::Click("Close"); // of what has opened
            pressed++;
        }
    }
    EXPECT_EQ(pressed, 7);
    Finger::Click("btnAdd");
    Run(1);
    EXPECT_EQ(World::Get().SceneName(), "SceneInventory");
    EXPECT_FALSE(Finger::IsShown("btnAdd")) << "it would lead here";
}

TEST_F(Home, SideButtonsComeWithTheLevelAndTheOperator) {
    const struct {
        int level;
        const char *remote, *shown;
    } cases[] = {
        {9, R"({"home_ads_ruby": 0})", "SHOP,EVENT,RANKING,GIFT CODE,"},
        {10, "{}", "SHOP,EVENT,BATTLE PASS,MAIL,RANKING,MARKET,"},
        {5, R"({"lv_unlock_mail": 5, "btn_leaderboard": 0, "show_button_giftcode": 0})", "SHOP,MAIL,"},
    };
    for (const auto& c : cases) {
        UseRemoteValues(c.remote);
        save->level = c.level;
        Enter();
        std::string shown;
        for (const char* name : {"SHOP", "EVENT", "BATTLE PASS", "GIFT", "MAIL", "RANKING", "MARKET", "GIFT CODE"})
            if (Finger::IsShown(name)) shown += name + std::string(",");
        EXPECT_EQ(shown, c.shown);
    }
}

TEST_F(Home, TheBoardsOpenOnTheirDay) {
    Time::SetWallClock(
        DateTime::Of({.year = 2026, .month = 3, .day = 1, .hour = 21, .second = 30}, DateTime::Kind::Utc));
    const struct {
        const char *day, *toast, *scene;
    } cases[] = {{"02/03/2026", "Please wait 2h59m", "Home"},
                 {"2026-02-03", "", "Home"},
                 {"01/03/2026", "", "SceneLeaderBoard"}};
    for (const auto& c : cases) {
        UseRemoteValues(R"({"btn_leaderboard": 1, "btn_leaderboard_time": ")" + std::string(c.day) + "\"}");
        Enter();
        Finger::Click("RANKING");
        Run(0.6);
        EXPECT_EQ(Finger::IsShown("Toast") ? Finger::TextOf("Toast") : Text(""), c.toast);
        EXPECT_EQ(World::Get().SceneName(), c.scene);
        Run(3);
    }
}

TEST_F(Home, TheArrivalRunsOnToTheTutorialPastAllThatIsSilent) {
    const auto tutorial = DBHelper::GetTutorialByTrigger("home_get_reward_1_2_normal");
    tutorial->trigger = "chest_to_home_3";
    DBHelper::AddNewItem(tutorial);
    SceneHome::FROM_SCENE = "chest";
    Enter();
    EXPECT_TRUE(TutorialMgr::IsShowingTutorial());
    EXPECT_EQ(SceneHome::FROM_SCENE, "");
    for (const char* closed : {"OnCloseWeeklyGift", "OnCloseNotice", "OnCloseOffer"}) {
        SceneHome::FROM_SCENE = "craft";
        Notifications::Post(closed);
        EXPECT_EQ(SceneHome::FROM_SCENE, "") << closed;
    }
}

TEST_F(Home, WhoComesThereLateIsShownAroundUnlessHeHasBuilt) {
    for (const int mission : {1, 2, 3}) WinMission(mission);
    const auto room = DBHelper::GetPlayerRoom(5);
    for (const int level : {1, 0}) {
        room->level = level;
        DBHelper::AddNewItem(room);
        Enter();
        EXPECT_EQ(TutorialMgr::IsShowingTutorial(), level == 0);
    }
    TutorialMgr::Skip();
    Enter();
    EXPECT_FALSE(TutorialMgr::IsShowingTutorial());
}

TEST_F(Home, RoomsThatAreNotBuiltHoldUpNoOtherReload) {
    static std::string s_Log;
    Log::SetSink([](Log::Level, std::string_view line) { s_Log += line; });
    const bool before = std::exchange(Constants::SHOW_LOG, true);
    Enter();
    Constants::SHOW_LOG = before;
    Log::SetSink(nullptr);
    EXPECT_THAT(s_Log, testing::Not(testing::HasSubstr("Reload assignment")));
    EXPECT_THAT(s_Log, testing::HasSubstr("Reload event"));
}

TEST_F(Home, TheHeroRoomGrowsForGoldAndTime) {
    Configure("room_time_func", "30");
    save->level = 4;
    save->gold = 600;
    save->ruby = 5;
    Enter();
    ToldEvents();
    Finger::Click("btnRoomequipmentUpgrade");
    Run(0.5);
    EXPECT_EQ(Finger::TextOf("m_LbGold"), "100");
    EXPECT_EQ(Finger::TextOf("fillBar"), "0m/30m");
    Time::SetWallClock(Time::UtcNow().AddMinutes(14));
    Run(62); // half of it: half the price
    EXPECT_EQ(Finger::TextOf("txtRuby"), "10");
    EXPECT_THAT(Complaints<SceneHome>(), testing::IsEmpty());
    TakePicture("home-building");

    Finger::Click("btnRubyUnlockequipment");
    Run(0.5);
    EXPECT_FALSE(Finger::IsShown("animComplete")) << "too few rubies are nothing to celebrate";
    Finger::Click("Close");
    save->ruby = 40;
    Run(0.5);
    Finger::Click("btnRubyUnlockequipment");
    Run(0.5);
    EXPECT_EQ(save->ruby, 30);
    EXPECT_TRUE(Finger::IsShown("animComplete"));
    EXPECT_TRUE(Finger::IsShown("Level 2"));
    EXPECT_FALSE(Finger::IsShown("UPGRADE")); // until the player has grown, too
    EXPECT_THAT(ToldEvents().Names(), testing::ContainsRegex("Ru.*Rc"));
}

TEST_F(Home, ADoubleClickOnUpgradeSpendsNoRubies) {
    save->level = 4;
    save->gold = 600;
    save->ruby = 40;
    Enter();
    Finger::Click("btnRoomequipmentUpgrade");
    Run(0.35);
    Finger::Click("btnRubyUnlockequipment");
    Run(0.5);
    EXPECT_EQ(save->gold, 100);
    EXPECT_EQ(save->ruby, 40);
}

TEST_F(Home, IsOpenedAnewOnceTheDiskHasRoom) {
    ExpectError("readonly database");
    save->level = 9;
    Database::Get().Run("pragma query_only = on");
    Enter();
    Run(1);
    Database::Get().Run("pragma query_only = off");
    Finger::Click("RETRY");
    Run(2);
    EXPECT_TRUE(Finger::IsShown("RANKING"));
}

TEST_F(Home, QuickTapsOnFinishDoNotBuildTheNextLevel) {
    save->level = 9;
    save->gold = 5000;
    for (const bool isOnTheSite : {false, true}) {
        const auto room = DBHelper::GetPlayerRoom(2);
        room->level = 1;
        room->is_upgrading = true;
        room->time_start = Time::UtcNow().AddDays(-1);
        DBHelper::AddNewItem(room);
        Enter();
        if (isOnTheSite) Finger::Click("btnBuild");
        Run(1);
        const Object* button = isOnTheSite ? Object::FindOfType<PanelRoomUpgrade>()->btnComplete->GetObject()
                                           : UI::FindElement("btnComplete");
        const Vec2 finish = UIRect::Of(*button).CanvasCenter();
        const auto tap = [&] {
            Finger::Tap(finish);
            Run(0.2);
        };
        for (int taps = 0; taps < 13; taps++) tap(); // for 3 s
        EXPECT_FALSE(DBHelper::GetPlayerRoom(2)->is_upgrading);
        EXPECT_EQ(save->gold, 5000);
        Run(0.4);
        tap();
        EXPECT_LT(std::exchange(save->gold, 5000), 5000) << "the next level, after a pause";
    }
}

TEST_F(Home, WhoeverTapsOnPlayWhileTheHomeLoadsGetsToTheMapAndNoFurther) {
    Enter();
    const auto buttons = Object::FindAllOfType<Button>();
    Button* play = *std::ranges::find(buttons, Text("OnClickAct"), &Button::m_Method);
    const Vec2 at = UIRect::Of(*play->GetObject()).CanvasCenter();
    play->SetActive(false);
    Finger::Tap(at);
    EXPECT_TRUE(Resources::LoadScene("Home"));
    for (int taps = 0; taps < 20; taps++) {
        Finger::Tap(at);
        Run(0.12);
    }
    EXPECT_EQ(World::Get().SceneName(), "SceneMission");
}

TEST_F(Home, OnlyAWatchedVideoShortensABuild) {
    Configure("room_time_func", "55");
    const auto room = DBHelper::GetPlayerRoom(2);
    room->level = 2;
    DBHelper::AddNewItem(room);
    save->level = 9; // at which no offer greets
    Network::Pretend(true);
    Videos::Offer();
    Enter();
    Finger::Click("UPGRADE");
    Run(1);
    for (const bool isWatched : {false, true}) {
        Finger::Click("-30m");
        Videos::End(isWatched);
        EXPECT_EQ(Finger::TextOf("fillBar"), isWatched ? "30m/55m" : "0m/55m");
        Run(3);
    }
    Network::Pretend(std::nullopt);
    Time::SetWallClock(Time::UtcNow().AddMinutes(25));
    Run(61);
    Finger::Click("FINISH");
    EXPECT_TRUE(Finger::IsShown("Level 3"));
}

TEST_F(Home, FitsEveryWindow) {
    save->level = 10;
    for (const Vec2 size : {Vec2{1136, 640}, Vec2{1280, 720}, Vec2{1600, 720}}) {
        Screen::SetHeadlessSize(size);
        Enter();
        EXPECT_THAT(Complaints<SceneHome>(), testing::IsEmpty());
        EXPECT_THAT(Complaints<UIHeader>(), testing::IsEmpty());
    }
}

TEST_F(Home, TheHeaderShowsTheCountersOfItsScreen) {
    save->ruby = 7;
    save->material = MaterialData{12500};
    save->tokens["silver"] = 31;
    save->data.emplace().skillpoint = 4;
    save->data->badges.badge_sniper.m = 19;
    Enter();
    UIHeader* header = UIHeader::getInstance();
    const struct {
        std::function<void()> show;
        const char* numbers;
    } cases[] = {
        {[&] { header->ShowRoom(2, nullptr), header->UpdateHeroBadge(HeroClass::Sniper); }, "19 4 123.5K 7 "},
        {[&] { header->m_panelCurrency->ShowMaterial(); }, "12500 123.5K 7 "},
        {[&] { header->ShowMaterialInfo(); }, "12,500 123.5K 7 "},
        {[&] { header->ShowTokenInfo(); }, "31 0 "},
        {[&] { header->ShowArenaInfo(true); }, "0 7 "},
        {[&] { header->ShowMoney(); }, "60/100 123.5K 7 "},
    };
    Run(1);
    for (const auto& c : cases) {
        c.show();
        Run(0.1);
        std::string numbers;
        for (const Label* label : header->GetObject()->GetComponentsInChildren<Label>())
            if (label != header->m_LbTitle.Get()) numbers += label->GetText() + " ";
        EXPECT_EQ(numbers, c.numbers);
        EXPECT_THAT(Complaints<UIHeader>(), testing::IsEmpty()) << c.numbers;
    }
}

TEST_F(Home, TheHeaderComesBackAsItWasHidden) {
    Enter();
    UIHeader* header = UIHeader::getInstance();
    int backs = 0;
    header->ShowRoom(2, [&] { backs++; });
    header->Hide();
    save->gold = 5;
    PopupError::Show("Over the screen", "", "OK");
    header->ShowOnTopLayer();
    Run(0.1);
    EXPECT_TRUE(Finger::IsShown("lb_HeroSkill"));
    EXPECT_EQ(Finger::TextOf("m_LbGold"), "5");
    Finger::Click("m_BtnBack");
    EXPECT_EQ(backs, 1);

    header->ShowMaterialInfo();
    header->materialInfo->ShowButtonAdd(false);
    header->materialInfo->ShowRubyGold(false);
    EXPECT_TRUE(header->materialInfo->GetObject()->GetComponentsInChildren<Button>().empty());
    header->ShowOnlyMoney();
    EXPECT_TRUE(Finger::IsShown("lb_Stamina"));
    EXPECT_FALSE(Finger::IsShown("lb_HeroSkill") || Finger::IsShown("m_BtnBack"));
}

TEST_F(Home, TheEventButtonSaysSoWhenItsEventHasEnded) {
    UseRemoteValues(R"({"show_button_event": 1, "offer_show_time": 0})");
    save->level = 6;
    Enter();
    const DateTime today = Time::UtcNow();
    Time::SetWallClock(today.AddDays(200 * 365));
    Finger::Click("EVENT");
    Run(0.1);
    EXPECT_THAT(std::string(Finger::TextOf("m_LbMsg")), testing::StartsWith("No event"));
    Finger::Click("m_BtnLeft");
    Time::SetWallClock(today);
    Finger::Click("EVENT");
    Run(1);
    EXPECT_EQ(World::Get().SceneName(), "SceneEvent");
}

TEST_F(Home, TeachesTheNextHeroLevelWhoCanPayForIt) {
    TutorialMgr::SetTutorialOpened("tutorial_open_chest");
    save->data = DBUserProperty();
    save->data->badges.badge_hitman.m = 10;
    const auto mission = DBHelper::GetDBPlayerMission(DBHelper::GetMissionConfigByActAndNum(1, 2)->missionId, "normal");
    const auto price = static_cast<int>(MyUtils::fnGoldRequire()({1}));
    const struct {
        bool hasWon;
        int level, gold;
        bool teaches;
    } cases[] = {
        {false, 2, price, false}, {true, 1, price, false}, {true, 2, price - 1, false}, {true, 2, price, true}};
    Enter();
    for (const auto& c : cases) {
        mission->is_complete = c.hasWon;
        DBHelper::AddNewItem(mission);
        save->level = c.level;
        save->gold = c.gold;
        Object::FindOfType<SceneHome>()->CheckCanLevelupHero();
        EXPECT_EQ(TutorialMgr::IsShowingTutorial(), c.teaches) << c.hasWon << c.level << " " << c.gold;
    }
    for (const char* button : {"btnNext", "btnMask", "btnMask"}) { // the last one lies on LEVEL UP
        Run(2);
        Finger::Click(button);
    }
    Run(1);
    EXPECT_LT(save->gold, price);
}

TEST_F(Home, HearsOfWhatOtherScreensChanged) {
    const auto tutorial = DBHelper::GetTutorialByTrigger("home_get_reward_1_2_normal");
    tutorial->trigger = "chest_to_home_3";
    DBHelper::AddNewItem(tutorial);
    Enter();
    save->gold = 5;
    UIHeader::getInstance()->ClearCountFx();
    Notifications::Post("OnArenaShopClose");
    EXPECT_EQ(Finger::TextOf("m_LbGold"), "5");

    auto* heroRoom = UI::FindElement("room2")->GetComponent<RoomController>();
    const Object* dot = heroRoom->GetObject()->FindBelow("icon_notice");
    const bool hasWork = dot->IsActive();
    heroRoom->ShowNotice(!hasWork);
    save->gold = 123456;
    Notifications::Post("OnShopClose");
    EXPECT_EQ(dot->IsActive(), hasWork);

    Notifications::Post("OnChestClose");
    EXPECT_TRUE(TutorialMgr::IsShowingTutorial());

    GamePlayerPrefs::SetString(GamePlayerPrefs::PREF_GAME_PLAYER_TOKEN, "1|stored");
    Object::FindOfType<SceneHome>()->ReloadFakeToken();
    EXPECT_EQ(std::exchange(APIHelper::PLAYER_TOKEN, ""), "1|stored");
}

TEST_F(Home, ABuildThatCannotBePaidStartsOnceTheGoldIsBought) {
    save->level = 4;
    save->gold = 380;
    save->ruby = 3;
    Enter();
    Finger::Click("btnRoomequipmentUpgrade");
    Run(0.5);
    EXPECT_TRUE(Finger::IsShown("120"));
    EXPECT_FALSE(Finger::IsShown("fillBar"));
    Finger::Click("BUY");
    Run(0.5);
    EXPECT_TRUE(Finger::IsShown("fillBar"));
    EXPECT_EQ(save->gold, 0);
    EXPECT_EQ(save->ruby, 1);
}

TEST_F(Home, GivesStaminaBackOnceForTheTimeAway) {
    Enter();
    World::Get().Run(130);
    EXPECT_EQ(save->stamina->value, 60);
    EXPECT_EQ(Finger::TextOf("txtValue"), "60/100");
    save->stamina = DBStamina{2, 50, Time::UtcNow().AddHours(-5)};
    World::Get().Run(130);
    EXPECT_EQ(save->stamina->value, 50);
    DBHelper::SaveGameData(save);
    UIHeader::getInstance()->UpdateUI();
    EXPECT_EQ(Finger::TextOf("txtValue"), "∞");
}

TEST_F(Home, SettingsPauseAMissionAndLeadOutOfIt) {
    DBHelper::GetGameData()->level = 4; // beginners have to stay
    GamePlayerPrefs::SetInt("first_tut", 1);
    EXPECT_TRUE(Resources::LoadScene("StoryMode"));
    World::Get().Run(4);
    auto* scene = Object::FindOfType<SceneStoryMode>();
    scene->ShowSettings();
    World::Get().Run(0.5);
    EXPECT_TRUE(InGameManager::IS_PAUSE);
    Finger::Click("m_ToggleMusic");
    EXPECT_FALSE(SoundManager::GetMusicOn());
    Finger::Click("m_ToggleMusic");
    PopupSettings::getInstance()->Hide();
    World::Get().Run(2);
    EXPECT_TRUE(InGameManager::IS_PAUSE);
    World::Get().Run(1.5);
    EXPECT_FALSE(InGameManager::IS_PAUSE);
    scene->ShowSettings();
    World::Get().Run(0.5);
    UseRemoteValues(R"({"user_segment_filter": {"configs": {"default": {"quit_game": 1}}}})");
    ToldEvents();
    Finger::Click("LEAVE MISSION");
    World::Get().Run(1);
    EXPECT_THAT(ToldEvents().Names(), testing::StartsWith("M9 s2m aio"));
    EXPECT_EQ(World::Get().SceneName(), "SceneMission");
    EXPECT_FALSE(InGameManager::IS_PAUSE);
    EXPECT_EQ(Time::Scale(), 1);
}

}
