#pragma once
#include "engine/json/Json.h"
#include "framework/objects/SingletonObject.h"
#include "services/remote/UserSegmentUtils.h"

// How the game's screens use ads.
//
//     AdUtils::AfterVideo(this, "chest_free_ad", [this, kind] { OpenFor(kind); });
//     if (AdUtils::CheckShowAdEndGameWin()) AdUtils::ShowInterstitialEndGame("storymode_complete", goOn);
class AdUtils : public SingletonObject<AdUtils> {
    COMPONENT(AdUtils)
public:
    using Action = std::function<void()>;
    using Answer = std::function<void(bool)>;
    using LogData = Map<Text, json::Node>;

    // The callback hears true once the reward was earned. It may hear false before that, once for each try without a
    // video.
    static void ShowRewardedVideo(const Text& buttonName, const Answer& callbackAction,
                                  const LogData& customLogData = nullptr);
    // Takes the step once the reward was earned, unless its owner is gone by then.
    static void AfterVideo(Component* owner, const Text& buttonName, const Action& step,
                           const LogData& customLogData = nullptr);
    // For an offer that ends with a yes or a no. While a video is still being looked for, a no isn't the player's: it
    // may yet come, and be watched.
    static Answer OnceDecided(Component* owner, const Answer& onDecided);
    static bool CheckWatchReward(const std::function<void(bool isReady, int waitSeconds)>& timewait); // always ready

    // May a full-screen ad be shown here and now? Each call that comes at the right time counts, and every n-th passes,
    // as the player's group has it.
    static bool CheckInterPace();
    static bool CheckShowAdEndGameWin();
    static bool CheckShowAdEndGameLose();
    static bool CheckShowAdEndSurvival(SegmentConfigType segmentConfigType);
    static bool CheckShowAdEndStrike(SegmentConfigType segmentConfigType);
    static bool CheckShowAdEndChallenge(SegmentConfigType segmentConfigType, const Text& type); // "Win" or "Lose"
    static bool CheckShowAdInterstitial(SegmentConfigType segmentConfigType, const Text& type); // the counter's key

    // `onFinish` runs exactly once, whether an ad was shown or not.
    static void ShowInterstitialEndGame(const Text& place, const Action& onFinish);
    static void ShowInterstitialEndSurvival(const Text& place, const Action& onFinish);
    static void ShowInterstitialEndStrike(const Text& place, const Action& onFinish);
    static void ShowInterstitialEndChallenge(const Text& place, const Action& onFinish);
    static void ShowInterstitialEndArena(const Text& place, const Action& onFinish);
    static void ShowInterstitialOpenGame(const Text& place, const Action& onFinish);
    static bool CheckShowAdQuitGame(); // true: an ad is on its way
    static void TryShowInterstitial(const Text& place, const Text& eventSuccess, const Text& eventFailed,
                                    const Answer& onFinish);

    static void ShowInterResume() {} // when the game comes back to the front; this version shows none

    static void SetIsPauseByAds(bool isPauseByAds); // a little later, for the pause comes after the ad's end
    static bool IsPauseByAds();
    static void LogWatchRewardTime();
    static void LogIntersCloseTime();
    static void LogIntersFinish(int value);
    static void LogTimeResumeAfterAds();
    static void LogPauseTime();
    static double GetPauseDuration(); // seconds

private:
    struct Attempt;
    Routine RetryAd(Text buttonName, Answer callbackAction, LogData customLogData);
    Routine ITryShowInterstitial(std::shared_ptr<Attempt> attempt);

    std::shared_ptr<Attempt> m_Latest;
};
