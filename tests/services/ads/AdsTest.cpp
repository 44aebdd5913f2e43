/*
 * Drives rewarded videos and interstitials from the request to the caller's callback. Most tests
 * put a fake network behind AdMediationMgr, request an ad through AdUtils, report its end by hand
 * and let the world run so that delayed answers and retries can happen. Others use the panel that
 * this machine shows in place of a network. The callbacks write into one string, so its content
 * tells which answers came, how often and in what order.
 */
#include "economy/Economy.h"
#include "engine/http/Network.h"
#include "engine/resources/Preferences.h"
#include "engine/ui/pointer/Finger.h"
#include "framework/settings/Constants.h"
#include "services/ads/AdMediationMgr.h"
#include "services/ads/AdUtils.h"
#include "services/ads/ButtonAds.h"
#include "services/ads/PopupAd.h"
#include "services/remote/MyFirebase.h"
#include "shell/rewards/PopupInterRewards.h"
#include "support/LoggedErrors.h"
#include "support/RemoteValues.h"
#include "support/ToldEvents.h"

namespace {

// Has as many ads as a test gives it, and leaves their end to the test.
struct FewAds : AdNetwork {
    // The first two are what is left to show; shown counts both kinds together.
    int videos = 0, interstitials = 0, shown = 0;

    bool IsReadyVideo() override { return videos > 0; }
    // Loading brings nothing, so an ad becomes ready only when a test raises the count.
    void LoadVideo() override {}
    void ShowVideo() override {
        videos--, shown++;
        // The opening is reported at once, from inside the call. Reward, closing and failure have
        // to come from the test.
        AdMediationMgr::OnVideoOpened();
    }
    bool IsReadyInterstitial() override { return interstitials > 0; }
    void LoadInterstitial() override {}
    void ShowInterstitial() override { interstitials--, shown++; }
};

class Ads : public Economy {
protected:
    Ads() {
        Time::SetWallClock(kStart);
        Network::Pretend(true);
        AdMediationMgr::SetNetwork(m_Network);
    }
    // The clock's start, the pretended network and the preferences outlive a test, so they are put
    // back here.
    ~Ads() override {
        Network::Pretend(std::nullopt);
        GameTime::start_game_time = m_StartBefore;
        Preferences::DeleteAll();
    }
    // Adds one sign per answer, so a listener called twice shows up as two signs. The callback
    // holds this fixture and must not run after its end.
    AdUtils::Answer Heard() {
        return [this](bool isEarned) { m_Heard += isEarned ? "+" : "-"; };
    }
    AdUtils::Action Finished(const char* name) {
        return [this, name] { m_Heard += name; };
    }

    const DateTime kStart = DateTime::Of({.year = 2026, .month = 3, .day = 1}, DateTime::Kind::Utc);
    // Saves the old start and sets the new one in a single step; kStart must be declared above it.
    // Starting an hour early keeps the rule for a game that has only just begun out of the other
    // tests.
    const DateTime m_StartBefore = std::exchange(GameTime::start_game_time, kStart.AddHours(-1));
    // Shared, so that a test can still change the counts after the network was handed over.
    std::shared_ptr<FewAds> m_Network = std::make_shared<FewAds>();
    std::string m_Heard;
};

}

TEST_F(Ads, ARewardMayComeShortlyAfterTheClosing) {
    for (const bool isEarned : {true, false}) {
        m_Network->videos = 1;
        m_Heard.clear();
        AdUtils::ShowRewardedVideo("chest", Heard());
        AdMediationMgr::OnVideoClosed();
        World::Get().Run(0.1);
        // The closing alone settles nothing yet: the reward may follow it, and only after a short
        // wait without one does the answer become "-".
        EXPECT_EQ(m_Heard, "");
        if (isEarned) AdMediationMgr::OnVideoRewarded();
        World::Get().Run(0.5);
        EXPECT_EQ(m_Heard, isEarned ? "+" : "-");
    }
}

TEST_F(Ads, AMissingVideoIsTriedAgain) {
    AdUtils::ShowRewardedVideo("chest", Heard());
    World::Get().Run(3);
    // A video that is not there answers "-" twice while the request lives on, so a listener must
    // bear a later "+" after a refusal.
    EXPECT_EQ(m_Heard, "--");
    m_Network->videos = 1;
    World::Get().Run(2);
    AdMediationMgr::OnVideoRewarded();
    AdMediationMgr::OnVideoClosed();
    // The long run shows that a successful try ends the retries.
    World::Get().Run(10);
    EXPECT_EQ(m_Heard, "--+");
}

TEST_F(Ads, TheWayOnOpensExactlyOnceWhateverHappens) {
    UseRemoteValues(R"({"retry_ad_time": "often", "retry_ad_delay": "2.5"})");
    AdUtils::ShowInterstitialEndGame("storymode_complete", Finished("a"));
    World::Get().Run(30);
    EXPECT_EQ(m_Heard, "a") << "there is no ad, and the settings are broken";

    m_Network->interstitials = 2;
    AdUtils::ShowInterstitialEndGame("storymode_complete", Finished("b"));
    World::Get().Run(1);
    // The fake never closed the first ad, so "b" is still waiting when this request comes. Being
    // overtaken releases "b"; the one closing below then belongs to "c". Both ads had reached the
    // network, hence shown is 2.
    AdUtils::ShowInterstitialOpenGame("home", Finished("c"));
    World::Get().Run(1);
    EXPECT_EQ(m_Heard, "ab") << "overtaken";
    AdMediationMgr::OnInterstitialClosed();
    World::Get().Run(30);
    EXPECT_EQ(m_Heard, "abc");
    EXPECT_EQ(m_Network->shown, 2);
}

TEST_F(Ads, InterstitialsKeepTheirPace) {
    UseRemoteValues(
        R"({"user_segment_filter":{"configs":{"default":{"inter_end_game_win_count":1,"interstitial_end_strike":3}}}})");
    EXPECT_TRUE(AdUtils::CheckShowAdEndGameWin());
    std::string passed;
    for (int i = 1; i <= 6; i++)
        if (AdUtils::CheckShowAdEndStrike(SegmentConfigType::interstitial_end_strike)) passed += std::to_string(i);
    // With a setting of 3, the third and the sixth end pass.
    EXPECT_EQ(passed, "36");

    Time::SetWallClock(kStart);
    AdUtils::LogIntersCloseTime();
    // The pause between interstitials is 25 seconds with the limit included: 24 is too early, 25
    // is enough. The win count of 1 lets every win through, so only the pace decides here.
    Time::SetWallClock(kStart.AddSeconds(24));
    EXPECT_FALSE(AdUtils::CheckShowAdEndGameWin());
    Time::SetWallClock(kStart.AddSeconds(25));
    EXPECT_TRUE(AdUtils::CheckShowAdEndGameWin());
    // A watched rewarded video starts the wait anew, although the interstitial's own wait has just
    // passed.
    AdUtils::LogWatchRewardTime();
    EXPECT_FALSE(AdUtils::CheckInterPace());
    GameTime::start_game_time = kStart.AddSeconds(38);
    Time::SetWallClock(kStart.AddSeconds(40));
    EXPECT_FALSE(AdUtils::CheckInterPace()) << "the game has only just begun";
    // An interval of 0 lifts the wait at the very same moment, with the game still two seconds
    // old.
    UseRemoteValues(R"({"ads_interval": 0})");
    EXPECT_TRUE(AdUtils::CheckInterPace());
}

TEST_F(Ads, EachModeCountsByItselfAndSparesItsFirstEnd) {
    using Type = SegmentConfigType;
    UseRemoteValues(R"({"user_segment_filter":{"configs":{"default":{"interstitial_end_survival":1,
        "interstitial_end_challenge":1,"interstitial_lose_challenge":1,"interstitial_end_arena":1}}}})");
    // Each gate has a setting of 1 and still refuses its first call. Since "Lose" refuses once
    // even after "Win" has passed, the two are counted apart.
    bool (*const gates[])() = {
        [] { return AdUtils::CheckShowAdEndSurvival(Type::interstitial_end_survival); },
        [] { return AdUtils::CheckShowAdEndChallenge(Type::interstitial_end_challenge, "Win"); },
        [] { return AdUtils::CheckShowAdEndChallenge(Type::interstitial_lose_challenge, "Lose"); },
        [] { return AdUtils::CheckShowAdInterstitial(Type::interstitial_end_arena, "endArenaCountWin"); },
    };
    for (const auto& passes : gates) {
        // passes refers to the array element itself, so the subtraction gives the index of the
        // failing gate.
        EXPECT_FALSE(passes()) << &passes - gates;
        EXPECT_TRUE(passes()) << &passes - gates;
    }
}

TEST_F(Ads, APlacementTellsItsFailureAfterTheLastTry) {
    const std::pair<void (*)(const Text&, const AdUtils::Action&), std::string> placements[] = {
        {AdUtils::ShowInterstitialEndSurvival, "Aib"},
        {AdUtils::ShowInterstitialEndStrike, "s2d"},
        {AdUtils::ShowInterstitialEndChallenge, "s2f"},
    };
    for (const auto& [show, failure] : placements) {
        show("there", Finished("on "));
        World::Get().Run(10);
        // Rd is told once for each try: the first one and three more, as the built-in
        // retry_ad_time of 3 has it. The placement's own failure code follows only then, and
        // building a ToldEvents takes away what was told, so each round sees its own events.
        EXPECT_TRUE(ToldEvents().Names().ends_with("eligible Rd Rd Rd Rd " + failure + " aif")) << failure;
    }
    EXPECT_EQ(m_Heard, "on on on ");
}

TEST_F(Ads, AVideoThatBreaksOffEarnsNothingAndItsPauseEnds) {
    m_Network->videos = 1;
    // The pause is logged before the ad, and its length is later measured from here: 30 seconds,
    // whatever the ad did in between.
    AdUtils::LogPauseTime();
    AdUtils::ShowRewardedVideo("chest", Heard());
    World::Get().Run(1);
    EXPECT_TRUE(AdUtils::IsPauseByAds());
    // A failure must clear the pause flag as a closing would, or the game would go on believing
    // that an ad is open.
    AdMediationMgr::OnVideoFailed();
    World::Get().Run(2);
    EXPECT_EQ(m_Heard, "-");
    EXPECT_FALSE(AdUtils::IsPauseByAds());
    Time::SetWallClock(kStart.AddSeconds(30));
    EXPECT_NEAR(AdUtils::GetPauseDuration(), 30, 0.1);
}

TEST_F(Ads, ThisMachinesOwnVideoWaitsWhileTheGameIsPutAside) {
    AdMediationMgr::SetNetwork(nullptr);
    AdMediationMgr::InitAds();
    AdUtils::ShowRewardedVideo("chest", Heard());
    World::Get().PauseApplication(true);
    // These 20 seconds must not count towards the video. Only the 1 + 5 seconds after the return
    // do, so CLOSE appears in the second of the two runs.
    World::Get().Run(20);
    World::Get().PauseApplication(false);
    World::Get().Run(1);
    EXPECT_FALSE(Finger::IsShown("CLOSE"));
    World::Get().Run(5);
    EXPECT_TRUE(Finger::IsShown("CLOSE"));
}

TEST_F(Ads, TheThanksForAnAdStandBeforeTheWayOn) {
    UseRemoteValues(R"({"ruby_inter_reward": 5})");
    // Taken once for both rounds, which works because the first round closes the popup without
    // earning anything.
    const auto before = Save()->ruby;
    for (const bool isTaken : {false, true}) {
        m_Network->interstitials = 1;
        m_Heard.clear();
        AdUtils::ShowInterstitialEndArena("arena_win", Finished("on"));
        AdMediationMgr::OnInterstitialClosed();
        World::Get().Run(0.5);
        EXPECT_EQ(m_Heard, "");
        PopupInterRewards* thanks = PopupInterRewards::Existing();
        ASSERT_TRUE(thanks);
        // Closing lets the player go on at once. Receiving adds 5 rubies first and holds the
        // callback back while they are shown.
        isTaken ? thanks->ClickReceive() : thanks->Close();
        EXPECT_EQ(Save()->ruby, before + (isTaken ? 5 : 0));
        EXPECT_EQ(m_Heard, isTaken ? "" : "on"); // first the rubies are shown
    }
}

TEST_F(Ads, ThisMachinesOwnVideoCanBeLeftOrWatched) {
    AdMediationMgr::SetNetwork(PopupAd::MakeNetwork());
    for (const bool isWatched : {false, true}) {
        m_Heard.clear();
        AdUtils::ShowRewardedVideo("chest", Heard());
        // Six seconds are enough for CLOSE to appear, two are not; leaving by SKIP answers "-".
        World::Get().Run(isWatched ? 6 : 2);
        EXPECT_EQ(Finger::IsShown("CLOSE"), isWatched);
        Finger::Click(isWatched ? "CLOSE" : "SKIP");
        World::Get().Run(1);
        EXPECT_EQ(m_Heard, isWatched ? "+" : "-");
    }
}

TEST_F(Ads, NothingBehindThePanelCanBePressed) {
    AdMediationMgr::SetNetwork(PopupAd::MakeNetwork());
    Object* screen = UI::CreateCanvas("screen", 0);
    UIRect& corner = *Object::Create("corner", screen)->AddComponent<UIRect>();
    // The corner touches the screen's edge, so the panel has to reach all the way there to cover
    // it.
    corner.SetAnchors({0, 0}, {0.1f, 0.1f});
    AdUtils::ShowInterstitialOpenGame("home", nullptr);
    World::Get().Run(1);
    const Object* top = Finger::WhatCovers(*corner.GetObject());
    EXPECT_TRUE(top && top->IsBelow(*PopupAd::getInstance()->GetObject()));
}

TEST_F(Ads, AnInterstitialWaitsForTheVideoOnThisMachinesPanel) {
    AdMediationMgr::SetNetwork(PopupAd::MakeNetwork());
    AdUtils::ShowRewardedVideo("chest", Heard());
    AdUtils::ShowInterstitialOpenGame("home", Finished("on"));
    // The first wait is for the video, the second for the interstitial that was requested while
    // the video was open and takes the panel after it.
    for (const double seconds : {5.5, 4.0}) {
        World::Get().Run(seconds);
        Finger::Click("CLOSE");
    }
    World::Get().Run(1);
    EXPECT_EQ(m_Heard, "+on");
    EXPECT_EQ(ToldEvents().ParametersOf("ad_impression"),
              R"({"ad_platform":"ironSource","ad_source":"local","ad_unit_name":"PopupAd",)"
              R"("ad_format":"rewarded_video","currency":"USD","value":null})");
}

TEST_F(Ads, WithoutANetworkNothingIsTriedAgain) {
    Network::Pretend(false);
    // Throws away what was told before, so that the names below begin with these two requests.
    ToldEvents();
    AdUtils::ShowInterstitialEndGame("storymode_complete", Finished("on"));
    AdUtils::ShowRewardedVideo("chest", Heard());
    World::Get().Run(10);
    EXPECT_EQ(m_Heard, "on--");
    EXPECT_TRUE(Finger::IsShown("Please turn on your internet connection to view ads!"));
    // One object answers both questions, because a second one would find the events already taken.
    const ToldEvents told;
    EXPECT_EQ(told.Names(), "Ai1 aio af_inters_ad_eligible Rd Ai2 aif Ad1 af_rewarded_ad_eligible Ad4");
    EXPECT_EQ(told.ParametersOf("aif"), R"({"button_name":"storymode_complete","mediation":1,"internet":0})");
}

TEST_F(Ads, ANetworkMayReportFromItsOwnThreadAndAFailingListenerStopsNoOther) {
    ExpectError("a listener's fault");
    m_Network->videos = m_Network->interstitials = 1;
    AdMediationMgr::ShowMdInterstitial("home", [](bool) { throw std::runtime_error("a listener's fault"); });
    AdMediationMgr::ShowMdRewardVideo("revive", Heard());
    // The join ends the thread before the world runs, so m_Heard is never read while that thread
    // is still reporting. The interstitial's listener throws, yet the video's listener must still
    // get its answer.
    std::thread([] {
        AdMediationMgr::OnInterstitialFailed();
        AdMediationMgr::OnVideoRewarded();
        AdMediationMgr::OnVideoClosed();
    }).join();
    World::Get().Run(0.5);
    EXPECT_EQ(m_Heard, "+");
}

TEST_F(Ads, ALockedButtonTellsTheWaitAndOpensByItself) {
    const Object& original = *Resources::LoadTemplate("Prefabs/UI/Common/ButtonAds");
    auto* button = Object::Instantiate(original, UI::CreateCanvas("screen", 0))->GetComponent<ButtonAds>();
    button->CHECK_TIME_BETWEEN_AD = true;
    for (const auto& [seconds, caption] : {std::pair{125, "2m"}, {59, "<1m"}}) {
        button->ShowActiveBtn(false, seconds);
        // One second before the end the caption still tells the whole wait: 125 seconds are two
        // full minutes, 59 are less than one. Two seconds later the button has opened without
        // another call, and the second round locks the same button again.
        World::Get().Run(seconds - 1);
        EXPECT_EQ(Finger::TextOf("m_TxtTime"), caption);
        EXPECT_FALSE(Finger::IsShown("WATCH"));
        World::Get().Run(2);
        EXPECT_TRUE(Finger::IsShown("WATCH"));
        EXPECT_FALSE(Finger::IsShown("m_TxtTime"));
    }
}
