/*
 * Shows rewarded videos and interstitials through AdMediationMgr and decides whether an
 * interstitial is due. A video is tried at once and, if it doesn't start while the network is
 * reachable, handed to a coroutine that tries again. Interstitials run in a coroutine of their
 * own, and m_Latest holds the newest attempt so that the next one can end it. The times stored
 * when ads end are what the pace check measures from. The show methods don't check the pace
 * themselves: callers ask first.
 */
#include "services/ads/AdUtils.h"

#include "engine/http/Network.h"
#include "engine/values/Number.h"
#include "framework/dialogs/PopupLoading.h"
#include "framework/dialogs/PopupMessage.h"
#include "framework/objects/CallFuncDelay.h"
#include "framework/rules/TimeFrames.h"
#include "framework/settings/Constants.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/LanguageUtils.h"
#include "services/ads/AdMediationMgr.h"
#include "services/analytics/HMGameLog.h"
#include "services/remote/AdKeys.h"
#include "shell/rewards/PopupInterRewards.h"

REFLECT_COMPONENT(AdUtils, Component, FIELDS(), METHODS())

using namespace GamePlayerPrefs;

namespace {

constexpr char kPauseByAds[] = "pause_by_ads";
constexpr float kClearPauseAfter = 2;

int Tries() { return GetRemoteConfigInt(MyFirebase::RETRY_AD_TIME); }
int SecondsBetweenTries() { return GetRemoteConfigInt(MyFirebase::RETRY_AD_DELAY); }

// The key goes into a clone, so the caller's map stays as it was. A null map, the default of
// customLogData, is replaced by an empty one that can be written to.
AdUtils::LogData WithMediation(const AdUtils::LogData& given) {
    AdUtils::LogData data = given.IsNull() ? AdUtils::LogData::Empty() : AdUtils::LogData(given.Clone());
    data["mediation"] = AdMediationMgr::GetMediationType();
    return data;
}
AdUtils::LogData WithNetwork(AdUtils::LogData data) {
    data["internet"] = int(Network::IsReachable());
    return data;
}

enum class FirstTime { MayPass, NeverPasses };

// Calls refused by the pace check leave the counter alone; the others add one, even if they don't
// pass. With a group value of 3, counts 3, 6 and 9 pass. With 0 or less none does, and that test
// also keeps the modulo from dividing by zero.
bool PassesCounter(const std::string& key, SegmentConfigType type, FirstTime first = FirstTime::NeverPasses) {
    if (!AdUtils::CheckInterPace()) return false;
    const int count = AddHeld(GetInt(key), 1);
    SetInt(key, count);
    // This matters only for a value of 1, where count 1 would pass: for greater values 1 % every
    // isn't 0 anyway.
    if (first == FirstTime::NeverPasses && count <= 1) return false;
    const int every = UserSegmentUtils::GetAdSegmentInterValue(type);
    return every > 0 && count % every == 0;
}

}

// ---- rewarded videos

void AdUtils::ShowRewardedVideo(const Text& buttonName, const Answer& callbackAction, const LogData& customLogData) {
    const LogData data = WithMediation(customLogData);
    PopupLoading::Show("Loading");
    HMGameLog::LogAdEvent(HMGameLogCode::ad_button_click, buttonName, data);
    HMGameLog::LogAFEvent_Ad_RewardedEligible();
    if (AdMediationMgr::IsReadyVideo()) HMGameLog::LogAFEvent_Ad_RewardedApiCalled();
    SetIsPauseByAds(true);
    const bool isStarted = AdMediationMgr::ShowMdRewardVideo(buttonName, [=](bool isEarned) {
        PopupLoading::Hide();
        HMGameLog::LogAdEvent(isEarned ? HMGameLogCode::ad_got_reward : HMGameLogCode::ad_skip, buttonName, data);
        // Stored before the callback runs, so that a pace check made from inside the callback
        // already sees this video.
        if (isEarned) LogWatchRewardTime();
        callbackAction(isEarned);
        if (isEarned) HMGameLog::LogAFEvent_Ad_RewardedDisplayed();
    });
    SetIsPauseByAds(false);
    if (isStarted) return;
    if (Network::IsReachable()) {
        getInstance()->StartRoutine(getInstance()->RetryAd(buttonName, callbackAction, data));
        return;
    }
    PopupLoading::Hide();
    PopupMessage::Show(
        LanguageUtils::GetLocalizeString("no_internet", "Please turn on your internet connection to view ads!"),
        LanguageUtils::GetLocalizeShort("error"));
    callbackAction(false);
}

void AdUtils::AfterVideo(Component* owner, const Text& buttonName, const Action& step, const LogData& customLogData) {
    // The owner is held as a Ref and tested when the answer comes, since it may be destroyed while
    // the video runs. A false is ignored, so the ones heard before a later reward do no harm.
    const auto goOn = [owner = Ref(owner), step](bool isEarned) {
        if (isEarned && owner) step();
    };
    ShowRewardedVideo(buttonName, goOn, customLogData);
}

AdUtils::Answer AdUtils::OnceDecided(Component* owner, const Answer& onDecided) {
    // Readiness is read when the answer is made, so make it right before asking for the video. If
    // none was ready, only a yes gets through, and onDecided hears nothing when the tries end
    // without one.
    const bool hasVideo = AdMediationMgr::IsReadyVideo();
    return [owner = Ref(owner), onDecided, hasVideo](bool isEarned) {
        if (owner && (isEarned || hasVideo)) onDecided(isEarned);
    };
}

// Parameters are taken by value: the coroutine is suspended between tries, and references to the
// caller's variables could dangle by then.
Routine AdUtils::RetryAd(Text buttonName, Answer callbackAction, LogData customLogData) {
    const int tries = Tries(), delay = SecondsBetweenTries();
    const Answer onEnd = [=](bool isEarned) {
        HMGameLog::LogAdEvent(isEarned ? HMGameLogCode::ad_got_reward : HMGameLogCode::ad_skip, buttonName,
                              customLogData);
        callbackAction(isEarned);
    };
    PopupLoading::Show("Loading");
    AdMediationMgr::CheckReloadRewardVideo();
    // The wait comes before each try because ShowRewardedVideo has just failed one. With 3 tries
    // and a delay of 2, they are made after about 2, 4 and 6 seconds, and the failure is told
    // right after the last.
    for (int i = 0; i < tries; i++) {
        HMGameLog::LogAdRetry(i + 1);
        co_await RealSeconds(delay);
        if (AdMediationMgr::ShowMdRewardVideo(buttonName, onEnd)) {
            PopupLoading::Hide();
            AdMediationMgr::CheckReloadRewardVideo();
            // From here on onEnd gives the answer, so the failure below must not be reached.
            co_return;
        }
    }
    PopupLoading::Hide();
    HMGameLog::LogAdEvent(HMGameLogCode::ad_fail, buttonName, WithNetwork(customLogData));
    callbackAction(false);
}

bool AdUtils::CheckWatchReward(const std::function<void(bool, int)>& timewait) {
    timewait(true, 0);
    return true;
}

// ---- may an interstitial be shown?

bool AdUtils::CheckInterPace() {
    if (Constants::CHEAT_MODE) return false;
    const double now = MyUtils::GetCurrentTimeInSeconds();
    const int afterReward = GetRemoteConfigInt(MyFirebase::WAIT_INTER_AFTER_REWARD);
    if (afterReward > 0 && now - GetDouble(PREF_WATCH_REWARD_TIME) < afterReward) return false;
    const int interval = GetRemoteConfigInt(MyFirebase::ADS_INTERVAL);
    // An interval of 0 or less also drops the wait after the game's start, which is checked only
    // together with the interval.
    if (interval <= 0) return true;
    return now - GetDouble(PREF_INTERS_LAST_CLOSE_TIME) >= interval &&
           Time::UtcNow() - GameTime::start_game_time >= GetRemoteConfigInt(MyFirebase::WAIT_INTER_AFTER_OPEN_GAME);
}

bool AdUtils::CheckShowAdEndGameWin() {
    return PassesCounter("endGameWinCount", SegmentConfigType::inter_end_game_win_count, FirstTime::MayPass);
}
bool AdUtils::CheckShowAdEndGameLose() {
    return PassesCounter("endGameLoseCount", SegmentConfigType::inter_end_game_lose_count, FirstTime::MayPass);
}
bool AdUtils::CheckShowAdEndSurvival(SegmentConfigType type) { return PassesCounter("endSurvivalCount", type); }
bool AdUtils::CheckShowAdEndStrike(SegmentConfigType type) { return PassesCounter("endStrikeCount", type); }
bool AdUtils::CheckShowAdEndChallenge(SegmentConfigType segmentConfigType, const Text& type) {
    return PassesCounter("endChallengeCount" + type, segmentConfigType);
}
bool AdUtils::CheckShowAdInterstitial(SegmentConfigType segmentConfigType, const Text& type) {
    return PassesCounter(type, segmentConfigType);
}

// ---- interstitials

struct AdUtils::Attempt {
    Text place, eventSuccess, eventFailed;
    Answer onFinish;
    std::optional<bool> isShown;
    bool isOvertaken = false; // by a newer one, which gets all answers from then on
};

static void ShowAt(const Text& place, const Text& eventSuccess, const Text& eventFailed,
                   const AdUtils::Action& onFinish) {
    HMGameLog::LogAdEvent(eventSuccess, place);
    AdUtils::TryShowInterstitial(place, eventSuccess, eventFailed, [=](bool isShown) {
        // After a shown ad the reward popup may take over, and then onFinish is handed on to it
        // instead of being called here.
        if (isShown && PopupInterRewards::CanShow())
            return PopupInterRewards::getInstance()->ShowReward(place, onFinish);
        if (onFinish) onFinish();
    });
}
namespace Codes = HMGameLogCode;
void AdUtils::ShowInterstitialEndGame(const Text& place, const Action& onFinish) {
    ShowAt(place, Codes::ad_interstitial_end_game, Codes::ad_interstitial_end_game_fail, onFinish);
}
void AdUtils::ShowInterstitialEndSurvival(const Text& place, const Action& onFinish) {
    ShowAt(place, Codes::ad_interstitial_end_survival, Codes::ad_interstitial_end_survival_fail, onFinish);
}
void AdUtils::ShowInterstitialEndStrike(const Text& place, const Action& onFinish) {
    ShowAt(place, Codes::ad_interstitial_end_strike, Codes::ad_interstitial_end_strike_fail, onFinish);
}
void AdUtils::ShowInterstitialEndChallenge(const Text& place, const Action& onFinish) {
    ShowAt(place, Codes::ad_interstitial_end_challenge, Codes::ad_interstitial_end_challenge_fail, onFinish);
}
void AdUtils::ShowInterstitialEndArena(const Text& place, const Action& onFinish) {
    ShowAt(place, Codes::ad_interstitial_end_arena, Codes::ad_interstitial_end_arena_fail, onFinish);
}
void AdUtils::ShowInterstitialOpenGame(const Text& place, const Action& onFinish) {
    ShowAt(place, Codes::ad_interstitial_open_game, Codes::ad_interstitial_open_game_fail, onFinish);
}
bool AdUtils::CheckShowAdQuitGame() {
    // Neither the pace nor a counter is asked here: the group's value serves only as a switch.
    if (UserSegmentUtils::GetAdSegmentInterValue(SegmentConfigType::quit_game) <= 0) return false;
    ShowAt("quit_game", Codes::ad_interstitial_quit_game, Codes::ad_interstitial_quit_game_fail, nullptr);
    return true;
}

void AdUtils::TryShowInterstitial(const Text& place, const Text& eventSuccess, const Text& eventFailed,
                                  const Answer& onFinish) {
    AdUtils* ads = getInstance();
    // The older attempt is only marked: its routine sees the mark when it next runs, ends and
    // still calls its own onFinish. Mark it before m_Latest is replaced, for that pointer is the
    // way to it.
    if (ads->m_Latest) ads->m_Latest->isOvertaken = true;
    // Shared by m_Latest, the routine and the ad's callback, so an answer that comes late still
    // finds the attempt alive.
    ads->m_Latest = std::make_shared<Attempt>(Attempt{place, eventSuccess, eventFailed, onFinish});
    ads->StartRoutine(ads->ITryShowInterstitial(ads->m_Latest));
}

Routine AdUtils::ITryShowInterstitial(std::shared_ptr<Attempt> attempt) {
    const int tries = Tries(), delay = SecondsBetweenTries();
    const LogData data = WithMediation(nullptr);
    HMGameLog::LogAdEvent(Codes::inter_open, attempt->place);
    HMGameLog::LogAFEvent_Ad_InterEligible();
    if (AdMediationMgr::IsReadyInterstitial()) {
        HMGameLog::LogAFEvent_Ad_InterApiCalled();
        SetIsPauseByAds(true);
    }
    // One show more than the setting says, since the first isn't a retry: a setting of 2 allows up
    // to 3 shows.
    for (int i = 0; i <= tries && !attempt->isOvertaken; i++) {
        HMGameLog::LogAdRetry(i + 1);
        // Without the reset, the no of the last try would end the wait below at once.
        attempt->isShown.reset();
        AdMediationMgr::ShowMdInterstitial(attempt->place, [attempt](bool isShown) { attempt->isShown = isShown; });
        while (!attempt->isShown && !attempt->isOvertaken) co_await NextFrame();
        // This runs after each try, shown or not, so the next interval is measured from the end of
        // the last try.
        LogIntersFinish(1);
        LogIntersCloseTime();
        if (attempt->isShown.value_or(false) || !Network::IsReachable()) break;
        if (!attempt->isOvertaken) co_await RealSeconds(delay);
    }
    SetIsPauseByAds(false);
    const bool isShown = attempt->isShown.value_or(false);
    HMGameLog::LogAdEvent(isShown ? attempt->eventSuccess : attempt->eventFailed, attempt->place);
    HMGameLog::LogAdEvent(isShown ? Codes::inter_success : Codes::inter_fail, attempt->place,
                          isShown ? data : WithNetwork(data));
    if (isShown) HMGameLog::LogAFEvent_Ad_InterDisplayed();
    // A newer attempt may stand here by now and must stay, or it could no longer be overtaken.
    if (m_Latest == attempt) m_Latest.reset();
    // Each way out of the loop leads here, so an overtaken attempt is answered as well.
    if (attempt->onFinish) attempt->onFinish(isShown);
}

// ---- times

void AdUtils::SetIsPauseByAds(bool isPauseByAds) {
    CallFuncDelay::CallFunc(isPauseByAds ? 0 : kClearPauseAfter, /*isRealTime*/ true,
                            [=] { SetInt(kPauseByAds, isPauseByAds); });
}
bool AdUtils::IsPauseByAds() { return GetInt(kPauseByAds) > 0; }

void AdUtils::LogWatchRewardTime() {
    SetDouble(PREF_WATCH_REWARD_TIME, MyUtils::GetCurrentTimeInSeconds());
    LogTimeResumeAfterAds();
}
void AdUtils::LogIntersCloseTime() {
    SetDouble(PREF_INTERS_LAST_CLOSE_TIME, MyUtils::GetCurrentTimeInSeconds());
    LogTimeResumeAfterAds();
}
void AdUtils::LogIntersFinish(int value) { SetInt(PREF_CHECK_INTERS_FINISH, value); }
// Both an earned video and an interstitial's end come through here: the pause is measured from
// this moment, and the flag is cleared shortly after.
void AdUtils::LogTimeResumeAfterAds() {
    LogPauseTime();
    SetIsPauseByAds(false);
}
void AdUtils::LogPauseTime() { SetDouble(PREF_TIME_PAUSE_GAME, MyUtils::GetCurrentTimeInSeconds()); }
double AdUtils::GetPauseDuration() { return MyUtils::GetCurrentTimeInSeconds() - GetDouble(PREF_TIME_PAUSE_GAME); }
