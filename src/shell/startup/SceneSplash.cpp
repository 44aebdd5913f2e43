/*
 * Starts the game step by step behind a progress bar. Begin waits in LoadRemoteConfig for the
 * remote configuration or its timeout; OnFirebaseComplete then opens the database, and OnDBInitOk
 * passes the remote settings on before InitApp runs. From there the notices about a damaged save,
 * maintenance and a new version come in turn, each holding the next step until it may run. Last
 * come the configuration tables and the choice between an offline start and a log-in. Each step
 * relies on the ones before it, so their order matters.
 */
#include "shell/startup/SceneSplash.h"

#include <numeric>

#include "backend/account/AccountCalls.h"
#include "backend/account/ConfigSync.h"
#include "backend/api/APIService.h"
#include "backend/api/ErrorMgr.h"
#include "backend/sync/UpdateTaskMgr.h"
#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/facade/Rows.h"
#include "data/state/GameConfigManager.h"
#include "data/state/GameDataManager.h"
#include "data/state/Marks.h"
#include "data/state/MigrationMgr.h"
#include "data/state/PlayerToken.h"
#include "data/tuning/StartupTuning.h"
#include "engine/app/WebPage.h"
#include "engine/core/Random.h"
#include "engine/core/UnlessGone.h"
#include "engine/templates/Templates.h"
#include "framework/dialogs/PopupError.h"
#include "framework/dialogs/PopupMessage.h"
#include "framework/dialogs/PopupUpdate.h"
#include "framework/rules/Formulas.h"
#include "framework/rules/GameDataUtils.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/settings/Constants.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/settings/Settings.h"
#include "framework/text/LanguageUtils.h"
#include "services/ads/AdMediationMgr.h"
#include "services/ads/AdUtils.h"
#include "services/analytics/HMGameLog.h"
#include "services/analytics/MyAdjust.h"
#include "services/analytics/QuenlowGameUA.h"
#include "services/remote/AccountKeys.h"
#include "services/remote/LinkKeys.h"
#include "services/remote/StartupKeys.h"
#include "services/remote/UserSegmentUtils.h"
#include "services/social/MyFacebookUtil.h"
#include "services/social/OneSignalManager.h"
#include "shell/startup/DamagedSave.h"
#include "shell/testers/UITestGame.h"

REFLECT_COMPONENT(SceneSplash, MyScene, FIELDS(txtTip, m_PrgBar), METHODS())
static const Templates::RegisterFrame s_Frame(reflect::recordOf<SceneSplash>, Templates::Frame::Overlay);

namespace {

// The share of the bar that each phase fills; together they make 100.
constexpr float LOADING_PHARASE_PERCENT[] = {20, 50, 20, 10};
constexpr int kPhases = std::size(LOADING_PHARASE_PERCENT);
constexpr double PHRASE_TIME = 5; // seconds
// A phase that takes longer than PHRASE_TIME stops short of its end, and only NextPhrase moves the
// bar on.
constexpr double kMostOfAPhase = 0.95;
constexpr int kMapSegments = 10;

void ChooseMapSegment() {
    const int chosen = GetRemoteConfigInt(MyFirebase::MAP_SEGMENT);
    const int known = GamePlayerPrefs::GetInt(GamePlayerPrefs::PREF_USER_MAP_SEGMENT);
    // A remote value above 0 wins, then the stored one, then a random draw. The result is stored,
    // so a drawn segment stays the same on later starts until a remote value replaces it.
    const int segment = chosen > 0 ? chosen : known > 0 ? known : Random::Range(1, kMapSegments + 1);
    GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_USER_MAP_SEGMENT, segment);
    HMGameLog::SetUserProperty("username", std::to_string(segment));
}

void CheckFirstOpen() {
    // The mark is stored right after the event, so later starts don't log it again.
    if (GamePlayerPrefs::GetInt(GamePlayerPrefs::PREF_FIRST_OPEN) == 0) {
        HMGameLog::LogRawEvent(HMGameLogCode::hm_first_open);
        GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_FIRST_OPEN, 1);
    }
    ChooseMapSegment();
}

void OpenStore() { WebPage::Open(GetRemoteConfigString(MyFirebase::KEY_STORE_URL)); }

}

void SceneSplash::OnStart() {
    MyScene::OnStart();
    if (UpdateTaskMgr* queue = UpdateTaskMgr::Existing()) queue->pauseTask = true; // it runs on after a log-out
    Try(&SceneSplash::Begin);
}

// Its words aren't translated: the texts are in the database.
void SceneSplash::Try(void (SceneSplash::*step)()) {
    // Covers only what runs before the step returns. Code resumed later, such as a routine after a
    // wait, needs a Try of its own.
    try {
        (this->*step)();
    } catch (const std::exception& error) {
        Log::Caught("start of the game", error.what());
        // The retry loads the whole scene anew instead of repeating the step, so nothing half done
        // is carried over in its fields.
        PopupError::Show(
            ErrorMgr::kDiskTrouble, "NOTICE", "RETRY",
            [] { SceneConfig::LoadScene(SceneConfig::SCENE_SPLASH, /*showLoading*/ false); }, /*disableXClose*/ true);
    }
}

void SceneSplash::Begin() {
    loading_time_start = Time::Now();
    // The bar shows a little progress from the first moment.
    loadingProgress = 5;
    m_PrgBar->SetFill(loadingProgress / 100);
    GameConfigManager::SetupFPS();
    GameDataManager::getInstance()->loaded_gears = false;
    GamePlayerPrefs::IncreaseOpenGameCount();
    // Thrown on purpose: Try catches it and shows the message about disk trouble with a retry.
    if (!Preferences::CatchUp()) throw std::runtime_error("the preferences can't be written");
    HMGameLog::LogRawEvent("start_load_firebase");
    StartRoutine(LoadRemoteConfig());
}

// ---- progress

void SceneSplash::OnUpdate() {
    // After the last phase there is no entry left to read in the table.
    if (loading_phrase >= kPhases) return;
    // With a loadingProgress of 5 in phase 0, 2.5 seconds give 20 * 0.5 + 5 = 15 percent.
    const double done = std::min((Time::Now() - loading_time_start) / PHRASE_TIME, kMostOfAPhase);
    m_PrgBar->SetFill((LOADING_PHARASE_PERCENT[loading_phrase] * float(done) + loadingProgress) / 100);
}

void SceneSplash::NextPhrase() {
    loading_phrase++;
    loading_time_start = Time::Now();
    // Adds up the phases already finished: on entering phase 2 that is 20 + 50 = 70 percent. The
    // limit keeps the end within the table once all phases are done.
    const auto end = LOADING_PHARASE_PERCENT + std::min(loading_phrase, kPhases);
    loadingProgress = std::accumulate(LOADING_PHARASE_PERCENT, end, 0.0f);
    m_PrgBar->SetFill(loadingProgress / 100);
}

void SceneSplash::ChangeTip() {
    const int count = DBHelper::GetConfigInt(Tuning::NUM_LOADING_TIP);
    // Begin has already counted this start, so tips need an open count of at least 2.
    const bool isShown = GamePlayerPrefs::GetOpenGameCount() > 1 && count > 0;
    txtTip->SetActive(isShown);
    if (!isShown) return;
    const std::string number = std::to_string(Random::Range(1, count + 1));
    const Text tip = LanguageUtils::GetLocalizeString("loading_tip_" + number, "");
    // A tip without a text leaves the label as it is.
    if (!tip.empty()) txtTip->SetText(tip);
}

// ---- remote configuration, database, services

Routine SceneSplash::LoadRemoteConfig() {
    // A slow network delays the start by no more than about this timeout, since the loop below
    // ends then even if the fetch isn't done.
    const double end = Time::Now() + Constants::FIREBASE_LOAD_TIMEOUT;
    const Job fetch = MyFirebase::InitAsync();
    do co_await NextFrame(); // even if it is done: the whole scene starts before the game does
    while (!fetch->isDone && Time::Now() < end);
    if (!fetch->isDone || fetch->error) Log::Warning("The remote configuration can't be read; the known one counts");
    // The wait above has left the Try around Begin, so errors from here on need this one.
    Try(&SceneSplash::OnFirebaseComplete);
    GameTime::start_game_time = Time::UtcNow();
    AdUtils::SetIsPauseByAds(false); // the program may have ended during an ad
    if (Constants::CHEAT_MODE) UITestGame::getInstance()->Show();
}

void SceneSplash::OnFirebaseComplete() {
    // Comes first, because the steps below and those after the database opens read remote values.
    MyFirebase::Activate();
    LanguageUtils::CheckLanguage();
    NextPhrase();
    DBService::getInstance()->Init([this] { OnDBInitOk(); });
    AdMediationMgr::InitAds();
    MyAdjust::StartAdjust();
    QuenlowGameUA::InitSDK("hollow_mark", Settings::Get("user_acquisition_token"));
}

void SceneSplash::OnDBInitOk() {
    // The settings for requests and logging are put in place before InitApp, which leads to the
    // first calls for configuration and log-in.
    APIHelper::CONFIG_SET_NAME = MyFirebase::GetConfigSetName();
    APIService::getInstance()->logger = std::make_shared<HMAPILogger>();
    HMGameLog::SetUserProperty("config_set_name", APIHelper::CONFIG_SET_NAME);
    HMGameLog::SetUserProperty("version_code", std::to_string(Constants::CONFIG_VERSION));
    HMGameLog::MAX_LAST_EVENT = GetRemoteConfigInt(MyFirebase::LOG_LAST_EVENT);
    APIService::REQUEST_TIME_OUT = GetRemoteConfigInt(MyFirebase::REQUEST_TIME_OUT);
    APIService::UPDATE_TIME_OUT = GetRemoteConfigInt(MyFirebase::UPDATE_TIME_OUT);
    InitApp();
}

void SceneSplash::InitApp() {
    Marks::Settle();
    APIHelper::UpdateStarterTables();
    // Follows the update of the starter tables, so that rows cached before it aren't read
    // afterwards.
    DBHelper::ClearCache();
    MyUtils::LoadFunc();
    MyFacebookUtil::getInstance()->UpdateCountry(); // it starts the social network, too
    ChangeTip();
    HMGameLog::LogRawEvent("load_flash_screen");
    if (GamePlayerPrefs::IsSaveOneSignalID()) OneSignalManager::Init();
    CheckFirstOpen();

    // Before the rest of the way, which may reach the next scene at once. The token says whose save row counts.
    DBHelper::RestoreToken();
    show_ads_open = UserSegmentUtils::GetAdSegmentInterValue(SegmentConfigType::interstitial_open_game) == 1;
    if (show_ads_open) {
        // ChangeTip may have hidden the label, so it is switched on again; the notice replaces the
        // tip.
        txtTip->SetActive(true);
        txtTip->SetText(LanguageUtils::GetLocalizeString("open_game_ads", "Ads will open"));
        AdMediationMgr::CheckReloadInterstitial();
    }
    // Nothing after this notice starts until the player has closed it, or at once if there is
    // none. The version check comes next and the configuration tables last.
    DamagedSave::Explain([self = Ref(this)] { self->CheckVersionUpdate([self] { self->UpdateGameConfig(); }); });
}

// ---- notices

void SceneSplash::CheckVersionUpdate(std::function<void()> nextAction) {
    // Under maintenance nextAction isn't called, so the start ends at this message.
    if (GetRemoteConfigInt(MyFirebase::KEY_SERVER_MAINTAIN) > 0)
        return PopupMessage::Show(GetRemoteConfigString(MyFirebase::KEY_SERVER_MAINTAIN_MSG),
                                  LanguageUtils::GetLocalizeShort("Maintain"), [] {
                                      const Text link = GetRemoteConfigString(MyFirebase::KEY_SERVER_MAINTAIN_LINK);
                                      if (!link.empty()) WebPage::Open(link);
                                  });
    const int newest = GetRemoteConfigInt(MyFirebase::KEY_APP_VERSION);
    // A version equal to the newest one, or above it, passes without a message.
    if (newest <= Constants::CONFIG_VERSION) return nextAction();
    const Text message = GetRemoteConfigString(MyFirebase::KEY_APP_UPDATE_MESSAGE);
    // A forced update offers only the store and drops nextAction, so there is no way on.
    if (GetRemoteConfigInt(MyFirebase::FORCE_UPDATE) > 0)
        return PopupUpdate::Show(message, LanguageUtils::GetLocalizeShort("Update"),
                                 LanguageUtils::GetLocalizeShort("Update"), OpenStore);
    // Holds its own copy of nextAction, because the button is pressed after this method has
    // returned.
    const auto later = [nextAction] {
        PopupUpdate::HidePopup();
        nextAction();
    };
    PopupUpdate::Show2Btns(message, LanguageUtils::GetLocalizeShort("Later"), later,
                           LanguageUtils::GetLocalizeShort("Update"), OpenStore);
}

// ---- configuration tables

void SceneSplash::UpdateGameConfig() {
    UpdateTaskMgr* queue = UpdateTaskMgr::getInstance();
    queue->pauseTask = true; // what waits there must not overwrite a player who is to be loaded
    queue->Init();           // finishes an interrupted registration, which the log-in needs
    if (!APIHelper::IsNeedUpdateVersion()) return CheckLogin();
    // The result is ignored here: the log-in check follows whether or not the update worked.
    APIHelper::UpdateGameVersion([self = Ref(this)](bool) {
        self->CheckLogin();
        APIHelper::UpdateLowPriorityConfig();
    });
}

void SceneSplash::CheckLogin() {
    // Without a token there is no account to load, and the game starts offline with its data kept.
    if (APIHelper::GetPlayerToken().empty()) return RunOfflineMission(/*clearData*/ false);
    APIHelper::UpdateGameVersion(UnlessGone(this, &SceneSplash::OnConfigLoaded));
}

// A failed update doesn't stop the start: the migration runs instead of being marked complete, and
// both ways go on to Login.
void SceneSplash::OnConfigLoaded(bool ok) {
    HMGameLog::LogLoadConfig(ok);
    if (ok)
        MigrationMgr::SetMigrationComplete();
    else
        MigrationMgr::RunMigration();
    APIHelper::UpdateLowPriorityConfig();
    NextPhrase();
    Login();
}
