#include "backend/account/AccountCalls.h"
#include "backend/account/Unheard.h"
#include "backend/api/ErrorMgr.h"
#include "backend/sync/UpdateTaskMgr.h"
#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/facade/Heroes.h"
#include "data/state/GameConfigManager.h"
#include "data/state/GameDataManager.h"
#include "data/state/PlayerToken.h"
#include "data/store/Salvage.h"
#include "data/tuning/StartupTuning.h"
#include "economy/kit/OfflineMgr.h"
#include "economy/missions/MissionUtils.h"
#include "economy/tasks/BattlePassUtils.h"
#include "engine/core/UnlessGone.h"
#include "engine/values/Case.h"
#include "framework/assets/AssetBundleManager.h"
#include "framework/dialogs/PopupError.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/LanguageUtils.h"
#include "ingame/mission/FirstGame.h"
#include "services/analytics/HMGameLog.h"
#include "services/remote/MyFirebase.h"
#include "services/social/OneSignalManager.h"
#include "shell/account/PopupLinkFB.h"
#include "shell/dialogs/DiskTrouble.h"
#include "shell/home/SceneHome.h"
#include "shell/startup/OnlineRule.h"
#include "shell/startup/SceneCheckAssets.h"
#include "shell/startup/SceneSplash.h"
#include "shell/startup/StartupCheck.h"

using LanguageUtils::GetLocalizeShort;
using LanguageUtils::GetLocalizeString;

namespace {

constexpr float kRetryDelay = 1;

std::string& s_WantedScene = BuildValue(std::string()); // by the command line

bool ShouldLoadPlayer() { return GamePlayerPrefs::IsShouldReloadPlayerData() || !DBHelper::GetGameData(); }

// Not after a damaged database was replaced. A new log-in leaves a save row without heroes, which isn't enough.
bool CanPlayOn() {
    return DBHelper::GetGameData() &&
           !(GamePlayerPrefs::IsShouldReloadPlayerData() && DBHelper::GetListPlayerHeros().empty());
}

// Progress counts from the first won mission on, also when the program ended before the flag was set.
bool HasLocalPlayer() {
    const auto player = DBHelper::GetPlayer();
    const bool isLoggedOut = APIHelper::GetPlayerToken().empty() && (!player || player->id > DBHelper::kGuestId);
    if (isLoggedOut || !DBHelper::GetGameData()) return false;
    return GamePlayerPrefs::GetInt(GamePlayerPrefs::PREF_PLAY_FIRST_GAME) > 0 ||
           MissionUtils::CheckMissionComplete(1, 1);
}

void LoadHeroes() {
    // An account may come back from a backend that never heard of its hero.
    if (DBHelper::GetListPlayerHeros().empty()) OfflineMgr::GiveFirstHero();
    DBHelper::ForceReloadHeroConfigs();
    GameDataManager* play = GameDataManager::getInstance();
    play->loaded_gears = true;
    play->LoadHeroData();
}

void DoGoToHome() {
    SceneConfig::LoadScene(SceneConfig::SCENE_HOME, /*showLoading*/ false);
    OneSignalManager::Init();
}

}

// ---- with an account

void SceneSplash::Login() {
    GameConfigManager::getInstance()->LoadInitValues();
    if (APIHelper::GetPlayerToken().empty()) return RunOfflineMission(/*clearData*/ false);
    APIHelper::LoginDevice([self = Ref(this)](bool ok, int errorCode, const LoginResponse* response) {
        // Only these say that the account isn't this device's any more; everything else may be an outage.
        if (!ok && ErrorMgr::ShouldLogout(errorCode)) return self->RunOfflineMission(/*clearData*/ true);
        if (!ok) return self->AskRetryLogin(errorCode);
        if (GamePlayerPrefs::IsSaveOneSignalID())
            OneSignalManager::SetUserID(std::to_string(response->data.player->id));
        OfflineMgr::SetOnline();
        self->LoadGears();
    });
}

void SceneSplash::AskRetryLogin(int errorCode) {
    const bool mustLoad = !CanPlayOn();
    const Online online = OnlineRule::At("config");
    if (!mustLoad && online == Online::Optional) return GoToHomeScene();
    if (!mustLoad) OnlineRule::LogQuestion();

    const Text message = ErrorMgr::getErrorCodeString(errorCode);
    const Text title = ToUpper(GetLocalizeString("connect_server_fail", "Connect to server fail!"));
    const Text retry = ToUpper(GetLocalizeString("retry", "Retry"));
    const auto self = Ref(this);
    if (mustLoad || online == Online::Required)
        return PopupError::Show(
            message, title, retry, [self] { self->CallLater(&SceneSplash::Login, kRetryDelay); }, true);
    PopupError::Show2Btns(
        message, title, retry, [self] { self->Login(); }, GetLocalizeString("play_anyway", "Play Anyway"),
        [self] { self->GoToHomeScene(); }, true);
}

void SceneSplash::LoadGears() {
    NextPhrase();
    if (!ShouldLoadPlayer()) return GoToHomeScene();
    const bool areTwo = GamePlayerPrefs::IsPlayedElsewhere() && DBHelper::GetGameData() && Unheard::IsAny();
    areTwo ? AskWhichGame() : LoadAccountsGame();
}

void SceneSplash::AskWhichGame() {
    APIHelper::LookAtPlayerData([self = Ref(this)](bool ok, int, const LoadAllGearsResponse* response) {
        if (!ok) return self->GoToHomeScene(); // the next start asks
        const GearsData& all = response->data;
        if (!all.game_data) { // there is no other to choose
            World::Guard("own game", [] { APIHelper::KeepOwnGame(nullptr); });
            return self->GoToHomeScene();
        }
        const auto& save = *all.game_data;
        PopupLinkFB* question = PopupLinkFB::getInstance();
        question->ShowInfo({save.level, save.exp, int(save.ruby), save.gold, all.player_missions});
        question->ActionSyncServer = [self] { self->LoadAccountsGame(/*isChosen*/ true); };
        question->ActionOverrideServer = [self, other = all.game_data] {
            APIHelper::KeepOwnGame(other);
            self->GoToHomeScene();
        };
        question->ActionClose = [self] { self->GoToHomeScene(); };
    });
}

void SceneSplash::LoadAccountsGame(bool isChosen) {
    const auto onLoaded = [self = Ref(this), isChosen](bool ok, int errorCode, const LoadAllGearsResponse* response) {
        if (!ok && isChosen && CanPlayOn() && !DiskTrouble::IsExplainedSoon())
            return PopupError::Show(
                GetLocalizeString("account_not_loaded", "Your account's saved game can't be loaded now."),
                ToUpper(GetLocalizeShort("notice")), [self] { self->GoToHomeScene(); }, /*disableXClose*/ true);
        if (!ok && CanPlayOn()) return self->GoToHomeScene(); // the next start tries again
        if (!ok)
            return PopupError::Show(
                ErrorMgr::getErrorCodeString(errorCode), ToUpper(GetLocalizeShort("notice")),
                ToUpper(GetLocalizeShort("retry")), [self] { self->LoadGears(); }, true);
        GamePlayerPrefs::SetReloadPlayerData(0);
        const auto challenges = response->data.player_challenge_reward;
        self->GoToHomeScene();
        if (!challenges) return;
        GamePlayerPrefs::SetString(GamePlayerPrefs::PREF_PLAYER_CHALLENGE_LIST, challenges->missions);
        GamePlayerPrefs::SetString(GamePlayerPrefs::PREF_LAST_CHALLENGE_TIME_FRAME, challenges->time_frame);
    };
    APIHelper::LoadPlayerData(BattlePassUtils::GetCurrentBPTaskFrame("daily"),
                              BattlePassUtils::GetCurrentBPTaskFrame("season"), onLoaded);
}

// ---- without one

void SceneSplash::RunOfflineMission(bool clearData) {
    OfflineMgr::SetOffline();
    if (clearData || !HasLocalPlayer()) return Try(&SceneSplash::BeginNewGame);
    CheckInternet();
}

void SceneSplash::BeginNewGame() {
    Unheard::KeepOldGame(Unheard::Next::NewGame);
    OfflineMgr::InitData();
    CheckInternet();
}

void SceneSplash::CheckInternet() {
    OnlineRule::CheckInternet("open", this, UnlessGone(this, &SceneSplash::PlayAnyway));
}

void SceneSplash::PlayAnyway() {
    GamePlayerPrefs::SetReloadPlayerData(0);
    GameConfigManager::getInstance()->LoadInitValues();
    GoToHomeScene();
}

// ---- the first screen

void SceneSplash::LeadTo(const std::string& scene) { s_WantedScene = scene; }

void SceneSplash::GoToHomeScene() {
    if (const Text notice = Unheard::TakeNotice(); !notice.empty())
        return PopupError::Show(notice, ToUpper(GetLocalizeShort("notice")),
                                UnlessGone(this, &SceneSplash::GoToHomeScene),
                                /*disableXClose*/ true);
    UpdateTaskMgr::getInstance()->pauseTask = false;
    StartupCheck::CheckOnOpenGame();
    LoadHeroes();
    Salvage::KeepLast();
    HMGameLog::SetFirebaseUserProperty();
    HMGameLog::LogRawEvent("flash_to_home");
    SceneHome::show_ads_open = show_ads_open;
    GamePlayerPrefs::SetString(GamePlayerPrefs::PREF_SPLASH_SCREEN_BG, DBHelper::GetConfigString(Tuning::SPLASH_NAME));
    const auto save = DBHelper::GetGameData();
    if (save && GamePlayerPrefs::IsSaveOneSignalID())
        OneSignalManager::SendTag("player_level", std::to_string(save->level));
    LoadBundleAfter();
}

void SceneSplash::LoadBundleAfter() {
    AssetBundleManager* bundles = AssetBundleManager::getInstance();
    bundles->IS_FORCE_UPDATE = DBHelper::GetConfigInt(Tuning::FORCE_UPDATE_BUNDLE) > 0;
    bundles->m_CanUpdateByAssetBundle = DBHelper::GetConfigInt(Tuning::UPDATE_VIA_ASSET_BUNDLE) > 0;
    if (!s_WantedScene.empty()) return SceneConfig::LoadScene(std::exchange(s_WantedScene, ""), /*showLoading*/ false);
    for (const int mission : {1, 2}) {
        if (MissionUtils::CheckMissionComplete(1, mission)) continue;
        MissionUtils::PlayFirstGame(1, mission);
        if (Constants::USE_ASSET_BUNDLE) bundles->StartDownloadAsync();
        return;
    }
    if (bundles->CheckCanUpdateByAssetBundle()) bundles->StartDownloadAsync();
    if (AssetBundleManager::CheckNeedDownloadAssets())
        SceneCheckAssets::DownloadAsset(/*additional*/ false, DoGoToHome);
    else
        DoGoToHome();
}
