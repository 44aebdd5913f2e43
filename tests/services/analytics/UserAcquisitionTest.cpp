/*
 * Checks how purchases and installs reach the user acquisition server, with a local HTTP server in
 * its place. A purchase is first stored in the preferences and leaves them only when the server
 * has accepted it, so a refused or interrupted one can be sent again. An install is sent once and
 * then remembered. The tests set the server's answer, let the world run until the requests arrive,
 * and compare their content with what is still stored.
 */
#include <gtest/gtest.h>

#include "data/OpenDatabase.h"
#include "engine/resources/Preferences.h"
#include "framework/settings/Constants.h"
#include "services/analytics/MyAdjust.h"
#include "services/analytics/QuenlowGameUA.h"
#include "support/Await.h"
#include "support/HttpServer.h"

namespace {

class UserAcquisition : public testing::Test {
protected:
    // The host and the answers are in place before InitSDK, so that no request can go elsewhere.
    UserAcquisition() {
        Preferences::DeleteAll();
        QuenlowGameUA::HOST = m_Server.Url();
        Answer(1);
        QuenlowGameUA::InitSDK("hollow_mark", "a&b");
    }
    ~UserAcquisition() override {
        QuenlowGameUA::HOST = "";
        Preferences::DeleteAll();
    }
    // A status of 1 accepts and 0 refuses. The error fields are sent in both cases, so only the
    // status may decide.
    void Answer(int status) {
        for (const char* path : {"/iap", "/user-acquisition"})
            m_Server.On(path, {.body = "{\"status\":" + std::to_string(status) + ",\"error_code\":3,\"msg\":\"no\"}"});
    }
    static void Buy(const Text& transaction) {
        QuenlowGameUA::SendPurchase({"gems", "a receipt", 4.99, "EUR", transaction});
    }
    // Counts requests that reached the server, not answers that came back; the extra 0.1 seconds
    // give the game time to handle the answer.
    bool Arrive(const char* path, int count) {
        const bool came = Await(World::Get(), [&] { return m_Server.Count(path) >= count; });
        World::Get().Run(0.1);
        return came;
    }
    static Text Waiting() { return Preferences::GetText("iap_data_need_send"); }

    HttpServer m_Server;
    OpenDatabase m_Database;
};

}

TEST_F(UserAcquisition, APurchaseWaitsUntilItWasAccepted) {
    Answer(0);
    Buy("t1");
    // Nothing has run since the purchase, so it was stored before sending.
    EXPECT_EQ(Waiting(), R"(["t1"])") << "before any answer: the game may end now";
    ASSERT_TRUE(Arrive("/iap", 1));
    EXPECT_EQ(Waiting(), R"(["t1"])");
    const auto request = m_Server.Requests().back();
    EXPECT_EQ(request.Query("game_id"), "hollow_mark");
    // The token holds an ampersand and arrives whole only if it was escaped in the address.
    EXPECT_EQ(request.Query("token"), "a&b");
    EXPECT_NE(request.body.find(R"("iapId":"gems","receipt":"a receipt","price":4.99,"isoCode":"EUR")"),
              std::string::npos)
        << request.body;

    Answer(1);
    QuenlowGameUA::CheckReSendMissingRequest();
    EXPECT_TRUE(Await(World::Get(), [] { return Waiting() == "[]"; }));
    // The purchase itself lies under its own transaction id, and it must go together with its
    // entry in the list.
    EXPECT_FALSE(Preferences::Has("t1"));
}

TEST_F(UserAcquisition, ADamagedListBeginsAnew) {
    Answer(0);
    // A list cut off in the middle is replaced, and the new purchase must not be lost with it.
    Preferences::SetText("iap_data_need_send", "[\"t0");
    Buy("t1");
    EXPECT_EQ(Waiting(), R"(["t1"])");
}

TEST_F(UserAcquisition, AnInstallIsToldOnce) {
    MyAdjust::StartAdjust();
    World::Get().Run(4);
    ASSERT_TRUE(Await(World::Get(), [] { return Preferences::GetInt("ua_sent_to_server") == 1; }));
    const json::Node record = json::Node::Parse(m_Server.Requests().back().body);
    EXPECT_EQ(record["network"].AsText(), "Organic");
    EXPECT_EQ(record["campaign"].AsText(), "");
    EXPECT_TRUE(json::Node::Parse(record["rawData"].AsText())["campaign"].IsNull());
    const AdjustAttribution report{.network = "A campaign"};
    MyAdjust::AttributionChangedCallback(&report);
    // Passes by running out of time, hence the short limit of 0.2 seconds.
    EXPECT_FALSE(Await(
        World::Get(), [&] { return m_Server.Count("/user-acquisition") > 1; }, 0.2));
}

TEST_F(UserAcquisition, AnInstallMayComeAsValuesByName) {
    Preferences::SetText("ua_advert_id", "device");
    QuenlowGameUA::RecordUA(Map<Text, Text>{{"campaign_id", "spring"}});
    ASSERT_TRUE(Arrive("/user-acquisition", 1));
    EXPECT_EQ(m_Server.Requests().back().body,
              R"({"gameId":"hollow_mark","userId":"device","network":"Kochava","campaign":"spring","adgroup":"",)"
              R"("creative":"","platform":"android","source":"Kochava","rawData":"{}"})");
}

TEST_F(UserAcquisition, LostRecordsLeaveTheListAndDamagedOnesAreNotSent) {
    // "lost" has no record under its name and is dropped, "damaged" cannot be parsed and stays
    // unsent in the list, and "whole" is sent and removed. One request is therefore all that
    // arrives.
    Preferences::SetText("iap_data_need_send", R"(["lost","damaged","whole"])");
    Preferences::SetText("damaged", R"({"iapId":)");
    Preferences::SetText("whole", R"({"iapId":"gems"})");
    QuenlowGameUA::CheckReSendMissingRequest();
    EXPECT_TRUE(Await(World::Get(), [] { return Waiting() == R"(["damaged"])"; }));
    EXPECT_EQ(m_Server.Count("/iap"), 1);
}

TEST_F(UserAcquisition, TheLogTellsARefusalButNoSecret) {
    // The sink captures nothing, so the text it fills has to be static.
    static std::string logged;
    Log::SetSink([](Log::Level, std::string_view line) { logged += line; });
    Constants::SHOW_LOG = true;
    QuenlowGameUA::InitSDK("hollow_mark", "thetoken");
    Answer(0);
    Buy("t1");
    EXPECT_TRUE(Await(World::Get(), [] { return logged.find("/iap - error_code: 3 - Msg: no") != logged.npos; }));
    // Logging is switched back before the checks.
    Constants::SHOW_LOG = false;
    Log::SetSink(nullptr);
    for (const char* secret : {"thetoken", "a receipt"}) EXPECT_EQ(logged.find(secret), logged.npos) << logged;
}

TEST_F(UserAcquisition, SamplesArriveWithoutCountingAsTheInstall) {
    QuenlowGameUA::TestSend();
    ASSERT_TRUE(Arrive("/user-acquisition", 1));
    EXPECT_EQ(json::Node::Parse(m_Server.Requests().back().body)["gameId"].AsText(), "tile_riddle");
    // A sample must not set the mark that would keep the real install from being sent.
    EXPECT_FALSE(Preferences::Has("ua_sent_to_server"));
    QuenlowGameUA::TestSendIAP();
    ASSERT_TRUE(Arrive("/iap", 1));
    EXPECT_EQ(json::Node::Parse(m_Server.Requests().back().body)["transactionId"].AsText().size(), 36u);
}
