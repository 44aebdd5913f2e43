/*
 * Drives the small dialogs as a player does, by clicks, typed text and keys, and checks what they
 * tell, open or send. The fixture gathers callback texts in one string and opened addresses in
 * another, so most tests end by comparing these. Remote values, the network state, the review
 * service and a local backend are set up before a dialog opens, since they decide what it offers.
 * The fixture's destructor puts the global ones among its own hooks back.
 */
#include "data/facade/Ranks.h"
#include "data/state/PlayerToken.h"
#include "engine/http/Network.h"
#include "engine/input/Input.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/dialogs/PopupError.h"
#include "framework/dialogs/PopupMessage.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/LanguageUtils.h"
#include "hero_screens/room/PopupUnlockHero2.h"
#include "services/analytics/HMGameLogCode.h"
#include "services/social/ReviewService.h"
#include "shell/Menus.h"
#include "shell/account/PopupChangeName.h"
#include "shell/dialogs/InfoPopups.h"
#include "shell/dialogs/PopupFeedback.h"
#include "shell/dialogs/PopupHeroBusy.h"
#include "shell/dialogs/PopupImageInfo.h"
#include "shell/dialogs/PopupRate.h"
#include "shell/dialogs/PopupSettings.h"
#include "shell/rewards/ChestAnimation.h"
#include "shell/rewards/PopupPlayerLevelUp.h"
#include "shell/startup/PopupTerm.h"
#include "shop/shortages/PopupBuyGold.h"
#include "support/Await.h"
#include "support/Backend.h"
#include "support/TakePicture.h"
#include "support/ToldEvents.h"

namespace {

class SmallDialogs : public Menus {
protected:
    SmallDialogs() {
        // The string is static and would otherwise still hold the addresses of the test before.
        s_Opened.clear();
        // An opened page is noticed by its log line. The prefix "page " is five characters long,
        // so substr(5) leaves the address. The sink captures nothing, which is why the string it
        // writes to is static.
        Log::SetSink([](Log::Level, std::string_view line) {
            if (line.starts_with("page ")) s_Opened += line.substr(5);
        });
    }
    // All of these are global: a sink, review service, pretended network or token left behind
    // would leak into the next test.
    ~SmallDialogs() override {
        Log::SetSink(nullptr);
        ReviewService::Current = nullptr;
        Network::Pretend(std::nullopt);
        APIHelper::ClearPlayerToken();
    }
    // Makes a callback that adds a word to told, so the order and number of calls can be read from
    // one string. It keeps only the pointer to the text, which suits literals.
    std::function<void()> Tell(const char* what) {
        return [this, what] { told += what; };
    }
    // Time passes on both sides of the click: before it so that a dialog just opened is ready,
    // after it so that the effects can play out.
    static void Press(std::string_view button, double thenSeconds = 0.5) {
        Run(0.1);
        Finger::Click(button);
        Run(thenSeconds);
    }
    // Feeds the key down and then up, with frames after each, so that the press and the release
    // are seen apart.
    static void PressBackKey() {
        for (const bool isDown : {true, false}) {
            Input::FeedKey(Key::Escape, isDown);
            Run(0.1);
        }
    }

    static inline std::string s_Opened; // addresses
    std::string told;
};

// A review service that answers within the call itself. A launch succeeds only if the store allows
// it and gets back the ticket it gave out.
struct Store : ReviewService {
    Store(Text ticket, bool launches) : m_Ticket(std::move(ticket)), m_Launches(launches) {}
    void RequestTicket(std::function<void(const Text&)> onAnswer) override { onAnswer(m_Ticket); }
    void Launch(const Text& ticket, std::function<void(bool)> onEnd) override {
        onEnd(m_Launches && ticket == m_Ticket);
    }

    Text m_Ticket;
    bool m_Launches;
};

TEST_F(SmallDialogs, KeysBuyNoSecondNameWhileTheFirstIsAwaited) {
    Backend backend;
    const auto player = std::make_shared<DBPlayer>();
    player->id = DBHelper::GetPlayerId();
    DBHelper::SavePlayer(player);
    APIHelper::SetPlayerToken(Backend::TokenOf(player->id));
    // The answer is held back until Release, which keeps the first request open while Enter is
    // pressed.
    backend.On("/v2/player/check_name", {.body = R"({"success":1})", .delay = HttpServer::kUntilReleased});
    PopupChangeName::getInstance()->Show(nullptr);
    Run(0.1);
    Input::FeedTyped("Zed");
    Press("SAVE");
    ASSERT_TRUE(Await(World::Get(), [&] { return backend.Count("/v2/player/check_name") == 1; }));
    // SAVE has already been clicked, so Enter must not send the name a second time.
    for (const bool isDown : {true, false}) {
        Input::FeedKey(Key::Enter, isDown);
        Run(0.1);
    }
    backend.Release();
    ASSERT_TRUE(Await(World::Get(), [] { return !PopupChangeName::Existing()->IsLive(); }));
    // Leaves another second for a second request to turn up before they are counted.
    Run(1);
    EXPECT_EQ(backend.Count("/v2/player/check_name"), 1);
    EXPECT_EQ(DBHelper::GetGameData()->name_change_count, 1);
}

TEST_F(SmallDialogs, AnErrorIsGoneBeforeItsAnswerAsksTheNextQuestion) {
    PopupError::Show("Old", "", "OK", Tell("old "));
    // Takes the place of the error "Old", whose callback is never called: told ends up without
    // "old ".
    PopupError::Show2Btns("Lost", "", "NO", Tell("no "), "RETRY", [&] {
        // The dialog has to close before it calls back. Closing afterwards would take away the new
        // error that this callback opens.
        EXPECT_FALSE(Finger::IsShown("Lost"));
        PopupError::Show("Lost again", "", "OK", Tell("ok "), /*disableXClose*/ true);
    });
    Press("RETRY");
    EXPECT_FALSE(Finger::IsShown("btnX"));
    EXPECT_FALSE(Finger::IsShown("m_BtnRight"));
    // This error was opened without an X, so closing it from outside has no effect and only its
    // button leads on.
    PopupError::getInstance()->ClosePopup();
    EXPECT_TRUE(Finger::IsShown("Lost again"));
    Press("OK");
    EXPECT_EQ(told, "ok ");
    EXPECT_FALSE(PopupError::Existing());
}

TEST_F(SmallDialogs, TheRatingIsAskedForWhereTheOperatorsSay) {
    // Without remote values the question comes after mission_1_6_normal. A list from the operators
    // is split at commas and trimmed, and an entry must match whole: "mission_1_6" doesn't match
    // "mission_1_6_normal".
    const struct {
        const char *remote, *trigger;
        bool asks;
    } cases[] = {
        {"{}", "mission_1_6_normal", true},
        {"{}", "mission_1_6_hard", false},
        {R"({"rating_popup": false})", "mission_1_6_normal", false},
        {R"({"rating_location": "mission_1_6_normal , mission_2_3_hard"})", "mission_2_3_hard", true},
        {R"({"rating_location": "mission_1_6_normal , mission_2_3_hard"})", "mission_1_6_normal", true},
        {R"({"rating_location": "mission_1_6_normal"})", "mission_1_6", false},
    };
    for (const auto& c : cases) {
        UseRemoteValues(c.remote);
        EXPECT_EQ(PopupRate::CheckShowRate(c.trigger), c.asks) << c.remote << c.trigger;
    }
}

TEST_F(SmallDialogs, FourStarsLeadToAMailAndOnlyTheXAsksAgain) {
    UseRemoteValues(R"({"mail_feedback": "help@example.org"})");
    PopupRate::getInstance()->ShowRate(Tell("closed "));
    Press("Close");
    // Closing with the X doesn't count as an answer, so the question may come again. After RATE it
    // may not.
    EXPECT_TRUE(PopupRate::CheckShowRate("mission_1_6_normal"));
    PopupRate::getInstance()->ShowRate(Tell("rated "));
    Press("Star_2");
    // The last star clicked counts. Four are fewer than five, so RATE opens a mail instead of the
    // store.
    Press("Star_4");
    TakePicture("rate");
    Press("RATE");
    EXPECT_EQ(s_Opened, "mailto:help@example.org?subject=Feedback%20game%20Hollow%20Mark");
    EXPECT_EQ(told, "closed rated ");
    EXPECT_FALSE(PopupRate::CheckShowRate("mission_1_6_normal"));
}

TEST_F(SmallDialogs, FiveStarsLeadToTheReviewElseToTheStore) {
    // A review that succeeds opens no page. If the launch fails or there is no service, the
    // store's page opens and the callback isn't called. An address that isn't a web page is not
    // opened, and the dialog just closes. RATE is pressed without choosing a star, so five must be
    // the preset.
    const struct {
        std::shared_ptr<Store> service;
        std::string page, opened;
        bool closes;
    } cases[] = {
        {std::make_shared<Store>("t", true), "https://store.example", "", true},
        {std::make_shared<Store>("t", false), "https://store.example", "https://store.example", false},
        {std::make_shared<Store>("", true), "https://store.example", "https://store.example", false},
        {nullptr, "https://store.example", "https://store.example", false},
        {nullptr, "file:///bin/sh", "", true},
    };
    for (const auto& c : cases) {
        s_Opened = told = "";
        ReviewService::Current = c.service;
        UseRemoteValues(R"({"mail_feedback": "help@example.org", "appstore_url_android": ")" + c.page + "\"}");
        PopupRate::getInstance()->ShowRate(Tell("closed"));
        Run(0.5);
        Press("RATE"); // without touching a star
        EXPECT_EQ(s_Opened, c.opened);
        EXPECT_EQ(told, c.closes ? "closed" : "");
    }
}

TEST_F(SmallDialogs, TheSettingsHaveTheLinksThatLeadSomewhere) {
    UseRemoteValues(R"({"support_url": "https://example.org/help"})");
    PopupSettings::getInstance()->ShowSettings(/*isInMission*/ false);
    Run(1);
    // Only the support address is configured, so the button for the other link must be missing.
    EXPECT_FALSE(Finger::IsShown("DISCORD"));
    Press("SUPPORT");
    EXPECT_EQ(s_Opened, "https://example.org/help");
}

TEST_F(SmallDialogs, FeedbackGoesFromTheSettingsToTheBackend) {
    Backend backend;
    // The first answer is a refusal, so that keeping the dialog and its text can be checked.
    backend.On("/v2/feedback/add_feedback", {.body = R"({"success":0,"error_code":2})"});
    APIHelper::SetPlayerToken("1|secret");
    save->data.emplace().user_segment = "free";
    PopupSettings::getInstance()->ShowSettings(/*isInMission*/ false);
    Press("FEEDBACK");
    Press("SEND");
    // SEND with an empty field must leave the dialog open.
    ASSERT_TRUE(PopupFeedback::Existing()) << "nothing was written";
    Input::FeedTyped("More \"bosses\"");
    Press("SEND");
    ASSERT_TRUE(Await(World::Get(), [] { return Finger::IsShown("OK"); }));
    Run(0.5);
    EXPECT_FALSE(Finger::IsShown("Thank you for your feedback!")) << "it was refused";
    Press("OK");
    // Replaces the answer for the same path. The text isn't typed again: the second SEND has to
    // use what the refused one left in the field.
    backend.On("/v2/feedback/add_feedback", {.body = R"({"success":1})"});
    Press("SEND");
    EXPECT_TRUE(Await(World::Get(), [] { return Finger::IsShown("Thank you for your feedback!"); }));
    EXPECT_FALSE(PopupFeedback::Existing());
    // The last request is the accepted one. Its body shows that the quotes in the text were
    // escaped and that the segment set above was sent along.
    const HttpServer::Request sent = backend.Requests().back();
    EXPECT_EQ(sent.method + sent.path + " " + sent.Query("token"), "POST/v2/feedback/add_feedback 1|secret");
    EXPECT_EQ(sent.body, R"({"content":"More \"bosses\"","data":{"segment":"free","level":3,"version_code":"64",)"
                         R"("platform":"android","app_version":"1"}})");
}

TEST_F(SmallDialogs, TheTermsWaitForANetworkWhereOneIsRequired) {
    // The 1 in "term1" makes the network a condition at this dialog; the test below uses 0. The
    // policy address is no web page, so pressing its button adds nothing to s_Opened.
    UseRemoteValues(
        R"({"require_online": "term1", "tos_url": "https://example.org/tos", "policy_url": "javascript:x"})");
    Network::Pretend(false);
    PopupTerm::getInstance()->Show();
    // Its request for the tables fails on another thread, and would be told anywhere among the events below.
    ASSERT_TRUE(Await(World::Get(), [] { return ToldEvents().Names().find("cff") != std::string::npos; }));
    Press("TERMS OF SERVICE");
    Press("PRIVACY POLICY");
    EXPECT_EQ(s_Opened, "https://example.org/tos");
    Press("I AGREE");
    // The error offers RETRY and no way around it: neither a second button nor an X.
    EXPECT_FALSE(Finger::IsShown("m_BtnRight"));
    EXPECT_FALSE(Finger::IsShown("btnX"));
    // Still offline, so the retry has to fail and the scene must stay.
    Press("RETRY", 2);
    EXPECT_NE(World::Get().SceneName(), "Home");
    Network::Pretend(true);
    Press("RETRY", 5);
    EXPECT_EQ(World::Get().SceneName(), "Home");
    EXPECT_FALSE(Finger::IsShown("I AGREE"));
    EXPECT_EQ(GamePlayerPrefs::GetInt(GamePlayerPrefs::PREF_COMPLETE_OFFLINE), 1);
    // The pattern also fixes an order: the failed agreement comes first and the two other events
    // after it.
    EXPECT_THAT(ToldEvents().Names(),
                testing::ContainsRegex(std::string(HMGameLogCode::accept_term_fail) + ".* sai.* sai"));
}

TEST_F(SmallDialogs, TheTermsLetPlayAnywayWhereANetworkIsOnlyAskedFor) {
    UseRemoteValues(R"({"require_online": "open1,term0"})");
    Network::Pretend(false);
    // A hero id left from an earlier game, which has to be cleared when the player goes on
    // offline.
    GamePlayerPrefs::SaveCurHeroID("gone");
    PopupTerm::getInstance()->Show();
    Press("I AGREE");
    // With 0 seconds the stored id is read right after the click, before the run below brings up
    // Home.
    Press("m_BtnRight", 0);
    EXPECT_EQ(GamePlayerPrefs::GetCurHeroID(), "");
    Run(4);
    EXPECT_EQ(World::Get().SceneName(), "Home");
}

TEST_F(SmallDialogs, ABusyHeroLeadsToItsWorkUnlessThePlayerIsThere) {
    // The first argument is where the player is, the second where the hero works. Equal values
    // change no scene, different ones lead to the work. The callback is called either way.
    PopupHeroBusy::getInstance()->Show(PopupHeroBusy::kCrafting, PopupHeroBusy::kCrafting, Tell("here "));
    Press("OK", 1);
    EXPECT_NE(World::Get().SceneName(), "SceneCraft");
    PopupHeroBusy::getInstance()->Show(PopupHeroBusy::kOnAssignment, PopupHeroBusy::kCrafting, Tell("there "));
    Press("OK", 1);
    EXPECT_EQ(World::Get().SceneName(), "SceneCraft");
    EXPECT_EQ(told, "here there ");
}

TEST_F(SmallDialogs, AnInformationShowsEitherAChestOrAPicture) {
    // One dialog is reused for all the kinds below, so each call has to undo what the one before
    // it showed.
    PopupImageInfo* info = PopupImageInfo::getInstance();
    info->ShowChest("iron", "Iron chest", "Weapons and gear.");
    Run(0.1);
    TakePicture("chest-info");
    EXPECT_EQ(info->chestAnim->skelGraphic->CurrentAnimation(0), "idle_chest_2");
    EXPECT_FALSE(info->icon->IsLive());

    const auto hero = DBHelper::GetHeroFromConfig(DBHelper::GetHeroConfigById(2));
    info->ShowPassiveSkill(*hero);
    Run(0.1);
    TakePicture("skill-info");
    EXPECT_FALSE(info->chestAnim->IsLive());
    EXPECT_TRUE(info->icon->IsLive() && info->icon->GetPicture());
    EXPECT_EQ(Finger::TextOf("txtName"), hero->m_Name);

    const HeroSkill& skill = *hero->m_ListSkill[0];
    info->ShowSkill(skill);
    EXPECT_EQ(info->icon->GetPicture(), GameUtils::LoadSkillSprite(skill));
    EXPECT_EQ(Finger::TextOf("txtName"), skill.m_Name);
    EXPECT_NE(Finger::TextOf("txtDesc"), skill.m_Desc) << "its text, not its key";

    info->ShowEventStore("sack", "Sack", "Gold and material.");
    EXPECT_TRUE(info->icon->GetPicture());
    // No picture belongs to this name. The icon must be emptied, or it would still show the sack.
    info->ShowEventStore("unknown", "Riddle", "");
    EXPECT_FALSE(info->icon->GetPicture()) << "the last good's picture stayed";
}

TEST_F(SmallDialogs, TheBackKeyDoesWhatTheXDoes) {
    // told is what the callbacks should add, and stays marks dialogs that the key can't close. A
    // single-button message counts as confirmed and tells "ok", an error closes silently, and a
    // question with two answers stays because the key can't choose for the player.
    const struct {
        const char* name;
        std::function<void()> open;
        const char* told;
        bool stays = false;
    } cases[] = {
        {"error", [&] { PopupError::Show("Lost", "", "OK", Tell("ok")); }, ""},
        {"rate", [&] { PopupRate::getInstance()->ShowRate(Tell("closed")); }, "closed"},
        {"feedback", [&] { PopupFeedback::getInstance()->Show(Tell("closed")); }, "closed"},
        {"level", [&] { PopupLevelInfo::getInstance()->Show("Level", "Up to 50"); }, ""},
        {"message", [&] { PopupMessage::Show("Tired", "", "OK", Tell("ok")); }, "ok"},
        {"no gold",
         [&] {
             PopupBuyGold::getInstance()->Show(
                 50, [&](BuyGoldResult) { told += "none"; }, false);
         },
         ""},
        {"question", [&] { PopupMessage::Show2Btns("Sure?", "NO", Tell("no"), "YES", Tell("yes")); }, "", true},
        {"level up", [&] { PopupPlayerLevelUp::getInstance()->Show(Tell("next"), 2, {}); }, "next"},
        {"new hero", [&] { PopupUnlockHero2::getInstance()->Show("unlock_hero", Tell("next"), {}); }, "next"},
        {"no X", [&] { PopupError::Show("Lost", "", "OK", Tell("ok"), /*disableXClose*/ true); }, "", true},
        {"terms", [&] { PopupTerm::getInstance()->Show(); }, "", true},
    };
    for (const auto& c : cases) {
        c.open();
        Run(0.1);
        PressBackKey();
        // For a dialog already closed by the first press, the second also shows that its callback
        // isn't called twice.
        PressBackKey(); // the first one leaves an input field
        PopupBase* left = Object::FindOfType<PopupBase>();
        EXPECT_EQ(left != nullptr, c.stays) << c.name;
        // exchange empties the string while reading it, so each case starts with nothing told.
        EXPECT_EQ(std::exchange(told, ""), c.told) << c.name;
        // A dialog that rightly stayed would be found by the next case, so it is removed here.
        if (left) left->RemovePopup();
    }
}

TEST_F(SmallDialogs, EveryMedalHasItsPictureAndTheBackKeyClosesIt) {
    // An empty list would let the loop pass without a check.
    ASSERT_FALSE(DBHelper::GetPlayerMedalModels().empty());
    for (const PlayerMedalModel& medal : DBHelper::GetPlayerMedalModels()) {
        PopupMedalInfo::getInstance()->Show(medal);
        Run(0.1);
        // The description is a key, so its translation is what must be on screen.
        EXPECT_TRUE(Finger::IsShown(LanguageUtils::GetLocalizeShort(medal.desc)));
        EXPECT_TRUE(PopupMedalInfo::getInstance()->imgMedal->GetPicture()) << medal.name_code;
        TakePicture("medal");
        PressBackKey();
        // The dialog must be gone, not just hidden, before the next medal opens it anew.
        EXPECT_FALSE(PopupMedalInfo::Existing());
    }
}

}
