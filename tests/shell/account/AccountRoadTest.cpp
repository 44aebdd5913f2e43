#include <gmock/gmock.h>

#include "backend/api/ErrorMgr.h"
#include "backend/sync/TaskCreator.h"
#include "backend/sync/UpdateTaskMgr.h"
#include "data/facade/Account.h"
#include "data/facade/Rows.h"
#include "data/facade/Shop.h"
#include "data/state/PlayerToken.h"
#include "engine/input/Clipboard.h"
#include "engine/ui/pointer/Finger.h"
#include "features/mail/MailUtils.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "heroes/run/InGameManager.h"
#include "shell/account/PopupLinkFB.h"
#include "shell/dialogs/PopupSettings.h"
#include "shell/header/UIHeader.h"
#include "shell/startup/SceneLogin.h"
#include "shell/startup/SceneSplash.h"
#include "shop/offers/PopupOfferLoginFb.h"
#include "support/Await.h"
#include "support/Backend.h"
#include "support/Configure.h"
#include "support/Friends.h"
#include "support/HomeNotices.h"
#include "support/Mails.h"
#include "support/Program.h"
#include "support/Videos.h"
#include "support/WeeklyGift.h"

namespace {

using testing::HasSubstr;
constexpr int kOwn = Backend::kFirstId, kOther = 30;
constexpr char kNoAnswer[] = "No answer. Check your connection and try again.";

// A player at the home of the whole program, with a backend where the test makes one first.
class AccountRoad : public Program {
protected:
    void ComeHome() {
        Start();
        SceneSplash::LeadTo("Home");
        ASSERT_EQ(Reach(/*seconds*/ 60), "Home");
        World::Get().Run(1);
        PutOffWeeklyGift();
    }
    void Begin(int level) {
        ComeHome();
        if (backend) SendAll();
        Save()->level = level;
        Save()->gold = 777;
        DBHelper::SaveGameData(Save());
        KeepNoticesFor("none");
        GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_PLAY_FIRST_GAME, 1);
    }
    static void SendAll() {
        std::optional<bool> areSent;
        UpdateTaskMgr::getInstance()->SendAll([&](bool ok) { areSent = ok; });
        ASSERT_TRUE(Until([&] { return areSent.has_value(); }));
        EXPECT_TRUE(*areSent);
    }
    static bool Until(auto condition) { return Await(World::Get(), condition, /*seconds*/ 30); }
    static void Press(std::string_view button) {
        Finger::Click(button);
        World::Get().Run(2);
    }
    static void PressAndAwait(std::string_view button, std::string_view shown) {
        Finger::Click(button);
        ASSERT_TRUE(Until([&] { return Finger::IsShown(shown); })) << shown << " after " << button;
        World::Get().Run(3);
    }
    static void Type(const Text& text) { Object::FindOfType<InputField>()->SetText(text); }
    static void OpenProfile() {
        Finger::Click(*UI::FindElement("avatar"));
        World::Get().Run(1);
    }
    static bool ReachesSplash() {
        return Until([] { return World::Get().SceneName() == SceneConfig::SCENE_SPLASH; });
    }
    static Row<DBGameData> Save() { return DBHelper::GetGameData(); }
    static int Waiting() { return DBService::GetPendingUpdateTask(0).Count(); }
    std::string Told() const {
        std::string all;
        for (const auto& change : backend->Changes()) all += change.path + " " + change.body + "\n";
        return all;
    }

    std::optional<Backend> backend;
    void TearDown() override { End(); }
};

TEST_F(AccountRoad, FromFreeRubiesToTheLogOut) {
    backend.emplace();
    backend->AddGiftCode("A B", {.gold = 100});
    Configure(R"({"lv_unlock_mail": 3})");
    Begin(/*level*/ 5);
    ::Configure("home_ads_ruby", "player_level*10");
    backend->SendMail(*MakeMail(12, MailData{.action_type = "reward"}, OfferData{.gold = 23}));
    ComeHome();

    Videos::Offer();
    EXPECT_FALSE(Finger::IsShown("GIFT CODE"));
    Press("btnAdsRuby");
    Press("WATCH");
    Videos::End(/*isWatched*/ true);
    World::Get().Run(3);
    Press("OK");
    EXPECT_EQ(Save()->ruby, 50);
    EXPECT_FALSE(Finger::IsShown("btnAdsRuby"));

    OpenProfile();
    const struct {
        const char* name;
        int price, left;
    } renames[] = {{"Ann Đỗ", 0, 50}, {"<b>Bo", 50, 0}};
    for (const auto& c : renames) {
        Press("RENAME");
        EXPECT_EQ(Finger::TextOf("txtRuby"), std::to_string(c.price));
        Type(c.name);
        Finger::Click("btnSave");
        ASSERT_TRUE(Until([] { return !Finger::IsShown("btnSave"); }));
        World::Get().Run(1);
        EXPECT_EQ(Finger::TextOf("txtProfileName"), c.name);
        EXPECT_EQ(Save()->ruby, c.left);
    }
    Press("RENAME");
    Type("Taken"); // the backend is asked before the price is
    PressAndAwait("btnSave", ErrorMgr::getErrorCodeString(ErrorCode::USERNAME_EXIST));
    Press("OK");
    Press("RENAME");
    Type("Cy");
    PressAndAwait("btnSave", "NOT ENOUGH RUBIES");
    EXPECT_EQ(DBHelper::GetPlayer()->username, "<b>Bo");
    for (PopupBase* dialog : Object::FindAllOfType<PopupBase>()) dialog->RemovePopup();

    for (const char* answer : {"ItemReward", "You have used this code already."}) {
        Press("btnGiftCode");
        Type("A B");
        PressAndAwait("REDEEM", answer);
        Press("OK");
        EXPECT_EQ(Save()->gold, 877);
    }
    Press("Close");

    EXPECT_TRUE(UI::FindElement("btnMail")->FindBelow("icon_notice")->IsActiveInTree());
    Press("btnMail");
    PressAndAwait("GET", "OK");
    Press("OK");
    Press("DELETE");
    EXPECT_TRUE(Finger::IsShown("No mail just now"));
    Press("Close");
    EXPECT_FALSE(UI::FindElement("btnMail")->FindBelow("icon_notice")->IsActiveInTree());

    ComeHome();
    EXPECT_EQ(Save()->gold, 900);
    EXPECT_TRUE(Finger::IsShown("btnGiftCode"));
    Friends::Join();
    OpenProfile();
    SceneSplash::LeadTo("Home");
    Finger::Click("LINK ACCOUNT");
    ASSERT_TRUE(ReachesSplash());
    for (const char* part : {"<b>Bo", "update_player_giftcode", R"("mail_rewards":"12")"})
        EXPECT_THAT(Told(), HasSubstr(part));
    ASSERT_EQ(Reach(/*seconds*/ 30), "Home");
    World::Get().Run(2);
    for (PopupBase* offer : Object::FindAllOfType<PopupBase>()) offer->RemovePopup();

    OpenProfile();
    EXPECT_FALSE(Finger::IsShown("LINK ACCOUNT"));
    Finger::Click("LOG OUT");
    ASSERT_TRUE(ReachesSplash());
    EXPECT_EQ(Reach(/*seconds*/ 30), "StoryMode");
    EXPECT_EQ(Save()->level, 1);
    EXPECT_NE(APIHelper::GetPlayerToken(), Backend::TokenOf(kOwn));
    EXPECT_EQ(GamePlayerPrefs::GetInt(GamePlayerPrefs::PREF_CLICK_LOGOUT), 1);
    EXPECT_FALSE(GamePlayerPrefs::IsMailDelete(12));
}

TEST_F(AccountRoad, WithoutABackendEveryDialogAnswersAndNothingChanges) {
    Configure(R"({"lv_unlock_mail": 1, "home_ads_ruby": 0})");
    Begin(/*level*/ 3);
    const int waiting = Waiting();
    Press("btnGiftCode");
    Type("CODE");
    PressAndAwait("REDEEM", kNoAnswer);
    Press("OK");
    Press("Close");
    Press("btnMail");
    EXPECT_TRUE(Finger::IsShown("No mail just now"));
    Press("Close");

    OpenProfile();
    Press("RENAME");
    Type("Ann");
    PressAndAwait("btnSave", kNoAnswer);
    Press("OK");
    EXPECT_FALSE(Finger::IsShown("LINK ACCOUNT")) << "there is no social network";
    Press("COPY ID");
    EXPECT_THAT(Clipboard::Read(), testing::StartsWith("Guest"));
    Press("Close");
    EXPECT_EQ(DBHelper::GetPlayer()->username, "Guest");
    EXPECT_EQ(Waiting(), waiting);
}

TEST_F(AccountRoad, AGiftCodeWithoutRewardsStaysUnused) {
    backend.emplace();
    backend->On("/v2/giftcode/get_gift_code", {.body = R"({"success":1,"data":{}})"});
    Configure(R"({"home_ads_ruby": 0})");
    Begin(/*level*/ 3);
    Press("btnGiftCode");
    Type("CODE");
    PressAndAwait("REDEEM", kNoAnswer);
    EXPECT_FALSE(DBHelper::GetPlayerGiftCode("CODE")->is_receive);
}

TEST_F(AccountRoad, AChestInAMailOrACodeLeadsToTheChests) {
    const OfferData chest{.chests = {ChestReward{.chest_type = "wood", .chest_ref_id = 2}}};
    backend.emplace();
    backend->AddGiftCode("CHEST", chest);
    Configure(R"({"lv_unlock_mail": 3, "home_ads_ruby": 0, "lv_show_offer": 99})");
    Begin(/*level*/ 7);
    backend->SendMail(*MakeMail(12, MailData{.action_type = "reward"}, chest));
    Press("btnGiftCode");
    Type("CHEST");
    PressAndAwait("REDEEM", "btnGotoChest");
    Press("btnGotoChest");
    EXPECT_EQ(World::Get().SceneName(), "SceneChest");

    ComeHome();
    ASSERT_TRUE(Until([] { return MailUtils::ShouldNoticeMail(); }));
    Press("btnMail");
    PressAndAwait("GET", "btnGotoChest");
    Press("btnGotoChest");
    EXPECT_EQ(World::Get().SceneName(), "SceneChest");
    EXPECT_FALSE(Finger::IsShown("DELETE")) << "the mailbox lies over the chests";
}

TEST_F(AccountRoad, OnlyAnEarnedMedalIsWorn) {
    Begin(/*level*/ 3);
    const auto earned = std::make_shared<DBPlayerMedal>();
    earned->id = 1;
    earned->playerId = DBHelper::GetPlayerId();
    earned->medal_ref_id = 2;
    DBHelper::AddNewItem(earned);
    OpenProfile();
    PressAndAwait("CHAMPION", "LOCKED MEDAL");
    Press("OK");
    EXPECT_EQ(Save()->medal, 0);
    Press("BUG HUNTER");
    EXPECT_TRUE(UIHeader::getInstance()->GetObject()->FindBelow("medal")->IsActiveInTree());
    ComeHome();
    EXPECT_EQ(Save()->medal, 2);
}

// ---- linking

enum class Server { Free, Conflict, Refuses, EmptySuccess, Down, NamesAnother };
enum class Outcome { Stays, Error, Splash };
struct LinkCase {
    const char* name;
    const char* from;
    Server server;
    const char* choice; // in the conflict
    Outcome end;
    int player;
    bool keepsRows, reloads;
    int level = 5;
};

class Linking : public AccountRoad, public testing::WithParamInterface<LinkCase> {
protected:
    void PrepareServer(Server server) {
        const char* path = "/api/login_with_fb";
        if (server == Server::Conflict) backend->GiveSocialAccountTo(kOther);
        if (server == Server::Refuses) backend->On(path, {.body = R"({"success":0,"error_code":2})"});
        if (server == Server::EmptySuccess) backend->On(path, {.body = R"({"success":1,"data":{}})"});
        if (server == Server::Down) backend->GoDown();
        if (server == Server::NamesAnother)
            backend->On(path, {.body = R"({"success":1,"data":{"token":"30|a secret/30","player":{"id":30}}})"});
    }
    static void LinkFrom(std::string_view from) {
        if (from == "profile") OpenProfile();
        if (from == "settings") {
            PopupSettings::getInstance()->ShowSettings(/*isInMission*/ true);
            PopupSettings::getInstance()->UpdateOntutorial(true);
        }
        if (from == "offer")
            PopupOfferLoginFb::getInstance()->Show(DBHelper::GetFirstWhere<DBOffer>(
                [](const DBOffer& offer) { return offer.data && offer.data->ruby == 30; }));
        World::Get().Run(0.5);
        Finger::Click(from == "settings" ? "LOG IN" : "LINK ACCOUNT");
    }
};

TEST_P(Linking, EndsAsItsEntryPointSays) {
    const LinkCase& c = GetParam();
    backend.emplace();
    Begin(c.level);
    Friends::Join();
    UpdateTaskMgr::getInstance()->pauseTask = true; // no poll sends what waits
    TaskCreator::AddTaskUpdateGameData();
    PrepareServer(c.server);

    LinkFrom(c.from);
    if (c.choice) {
        ASSERT_TRUE(Until([] { return PopupLinkFB::Existing(); }));
        World::Get().Run(1);
        EXPECT_EQ(PopupLinkFB::Existing()->txtLevel->GetText(), std::to_string(Backend::kLevel));
        Finger::Click(*PopupLinkFB::Existing()->GetObject()->FindBelow(c.choice));
    }
    if (c.end == Outcome::Splash) {
        ASSERT_TRUE(ReachesSplash());
        EXPECT_FALSE(Object::FindOfType<PopupBase>());
    } else {
        if (!c.choice) ASSERT_TRUE(Until([] { return Finger::IsShown("OK"); })); // an error, or the offer's gift
        World::Get().Run(1);
        EXPECT_EQ(World::Get().SceneName(), "Home");
        EXPECT_EQ(Finger::IsShown("m_LbMsg"), c.end == Outcome::Error);
    }

    EXPECT_EQ(InGameManager::IS_PAUSE, c.end != Outcome::Splash && c.from == std::string("settings"));
    EXPECT_EQ(GamePlayerPrefs::GetString(GamePlayerPrefs::PREF_GAME_PLAYER_TOKEN), Backend::TokenOf(c.player));
    EXPECT_EQ(!DBHelper::GetList<DBPlayerHero>().empty(), c.keepsRows);
    EXPECT_EQ(GamePlayerPrefs::IsShouldReloadPlayerData(), c.reloads);
    if (c.server == Server::Down)
        EXPECT_EQ(Waiting(), 1);
    else
        EXPECT_THAT(Told(), HasSubstr(R"("gold":777)"));
    for (const auto& request : backend->Requests())
        if (request.path == "/api/login_with_fb") EXPECT_THAT(request.body, HasSubstr("a social secret"));
}

const LinkCase kLinks[] = {
    {"SettingsLink", "settings", Server::Free, nullptr, Outcome::Splash, kOwn, true, true},
    {"ProfileLinks", "profile", Server::Free, nullptr, Outcome::Splash, kOwn, true, true},
    {"OfferLinks", "offer", Server::Free, nullptr, Outcome::Stays, kOwn, true, false},
    {"OfferGetsAnother", "offer", Server::NamesAnother, nullptr, Outcome::Splash, kOther, false, true},
    {"SettingsTakeServer", "settings", Server::Conflict, "btnServer", Outcome::Splash, kOther, false, true},
    {"ProfileTakesServer", "profile", Server::Conflict, "btnServer", Outcome::Splash, kOther, false, true},
    {"OfferTakesServer", "offer", Server::Conflict, "btnServer", Outcome::Splash, kOther, false, true},
    {"SettingsOverride", "settings", Server::Conflict, "btnDevice", Outcome::Splash, kOwn, true, true},
    {"ProfileOverrides", "profile", Server::Conflict, "btnDevice", Outcome::Splash, kOwn, true, false},
    {"OfferOverrides", "offer", Server::Conflict, "btnDevice", Outcome::Splash, kOwn, true, true},
    {"ConflictIsClosed", "profile", Server::Conflict, "Close", Outcome::Stays, kOwn, true, false},
    {"BeginnerIsNotAsked", "profile", Server::Conflict, nullptr, Outcome::Splash, kOther, false, true, 1},
    {"OfferAsksBeginner", "offer", Server::Conflict, "Close", Outcome::Stays, kOwn, true, false, 1},
    {"SettingsRefused", "settings", Server::Refuses, nullptr, Outcome::Error, kOwn, true, false},
    {"OfferRefused", "offer", Server::Refuses, nullptr, Outcome::Error, kOwn, true, false},
    {"ProfileEmptySuccess", "profile", Server::EmptySuccess, nullptr, Outcome::Error, kOwn, true, false},
    {"SettingsInOutage", "settings", Server::Down, nullptr, Outcome::Error, kOwn, true, false},
    {"OfferInOutage", "offer", Server::Down, nullptr, Outcome::Error, kOwn, true, false},
};
INSTANTIATE_TEST_SUITE_P(Account, Linking, testing::ValuesIn(kLinks), [](const auto& run) { return run.param.name; });

TEST_F(AccountRoad, AGuestRegistersFromThePausedFirstMission) {
    Start();
    ASSERT_EQ(Reach(/*seconds*/ 60), "StoryMode");
    World::Get().Run(4);
    Press("btnPause");
    EXPECT_FALSE(Finger::IsShown("LOG IN")) << "there is no social network";
    Press("Close");
    World::Get().Run(4); // the countdown

    backend.emplace();
    Friends::Join();
    Press("btnPause");
    EXPECT_FALSE(Finger::IsShown("LEAVE MISSION"));
    EXPECT_TRUE(InGameManager::IS_PAUSE);
    Finger::Click("LOG IN");
    ASSERT_TRUE(ReachesSplash());
    EXPECT_EQ(Time::Scale(), 1);
    EXPECT_EQ(Reach(/*seconds*/ 30), "StoryMode");
    EXPECT_EQ(DBHelper::GetPlayer()->fbid, "42");
}

TEST_F(AccountRoad, ALogOutSendsWhatWaitsOrAsks) {
    backend.emplace();
    Begin(/*level*/ 3);
    DBHelper::GetPlayer()->fbid = "42";
    UpdateTaskMgr::getInstance()->pauseTask = true;
    for (int i = 0; i < 300; i++) TaskCreator::AddTaskUpdatePlayerData({{"username", "Ann " + std::to_string(i)}});
    OpenProfile();
    backend->GoDown();
    PressAndAwait("LOG OUT", "STAY");
    Press("STAY");
    EXPECT_EQ(Waiting(), 300);

    backend->ComeBack();
    const auto before = backend->Changes().size();
    Finger::Click("LOG OUT");
    ASSERT_TRUE(Until([] { return APIHelper::GetPlayerToken().empty(); }));
    EXPECT_EQ(backend->Changes().size() - before, 300u);
}

// ---- the screens that no button leads to

TEST_F(AccountRoad, TheIntroTellsItsStoryAndStartsTheFirstMission) {
    Start();
    SceneSplash::LeadTo("SceneIntro");
    ASSERT_EQ(Reach(/*seconds*/ 60), "SceneIntro");
    World::Get().Run(3);
    EXPECT_THAT(Finger::TextOf("Story"), testing::StartsWith("IT BEGAN"));
    World::Get().Run(35);
    EXPECT_EQ(World::Get().SceneName(), "StoryMode");
    EXPECT_TRUE(GamePlayerPrefs::IsWatchedIntro());
}

TEST_F(AccountRoad, TheLogInSceneBeginsAnewAsAGuestOrWithTheSocialNetwork) {
    for (const std::string button : {"I AGREE", "LOG IN"}) {
        Install();
        Begin(/*level*/ 3);
        GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_CLICK_LOGOUT, button == "LOG IN");
        SceneConfig::LoadScene(SceneConfig::SCENE_LOGIN);
        World::Get().Run(1);
        EXPECT_FALSE(Save());
        if (button == "LOG IN") backend.emplace();
        Friends::Join();
        Finger::Click(button);
        ASSERT_TRUE(Until([] { return World::Get().SceneName() == "StoryMode"; })) << button;
        EXPECT_EQ(Save()->level, 1);
        EXPECT_EQ(DBHelper::GetPlayer()->fbid.empty(), button == "I AGREE");
        if (!backend) continue;
        for (const auto& request : backend->Requests())
            if (request.path == "/api/register_with_fb") EXPECT_THAT(request.body, HasSubstr(R"("client_version":64)"));
    }
}

}
