#include "shell/account/AccountLink.h"

#include "backend/account/AccountCalls.h"
#include "backend/api/ErrorMgr.h"
#include "backend/sync/UpdateTaskMgr.h"
#include "data/facade/Account.h"
#include "data/facade/Rows.h"
#include "data/state/PlayerToken.h"
#include "economy/kit/OfflineMgr.h"
#include "engine/http/Http.h"
#include "framework/assets/AssetBundleManager.h"
#include "framework/dialogs/PopupError.h"
#include "framework/dialogs/PopupLoading.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/scenes/ScreenLoading.h"
#include "framework/settings/Constants.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/LanguageUtils.h"
#include "heroes/run/InGameManager.h"
#include "hub/map/SceneMission.h"
#include "services/analytics/HMGameLog.h"
#include "services/social/MyFacebookUtil.h"
#include "shell/account/PopupLinkFB.h"
#include "shell/header/UIHeader.h"

namespace {

constexpr int kLevelWorthAsking = 2;

// What the backend hasn't heard of would be lost with the device's player. Without an account there is nobody to tell.
void SendWaitingRows(const UpdateTaskMgr::ResultCallback& then) {
    if (APIHelper::GetPlayerToken().empty()) return then(true);
    UpdateTaskMgr::getInstance()->SendAll(then);
}

enum class LocalRows { Keep, Clear };

// The token comes last: the new account must never get what the old player's queue holds.
bool Become(const Text& token, const Row<DBPlayer>& player, LocalRows rows) {
    bool isStored = false;
    World::Guard("linked account", [&] {
        Transaction all;
        if (rows == LocalRows::Clear) DBHelper::ClearAllPlayerData();
        if (player) DBHelper::SavePlayer(player);
        all.Commit();
        APIHelper::SetPlayerToken(token);
        isStored = true;
    });
    return isStored;
}

}

AccountLink::AccountLink(From from, FBLoginInfo info, Complete onComplete)
    : m_From(from), _saveFBInfo(std::move(info)), m_OnComplete(std::move(onComplete)) {
    _saveFBInfo.client_version = Constants::CONFIG_VERSION;
}

FBLoginInfo AccountLink::LoginInfoOf(const FBUserInfo& user) {
    const auto network = MyFacebookUtil::getInstance()->m_Network;
    return {.facebook_user_id = user.m_FBID,
            .fb_token = network ? network->AccessToken() : Text(""),
            .name = user.m_FBName,
            .avatar = MyFacebookUtil::GraphAddress + Http::Escape(user.m_FBID) +
                      "/picture?type=large&height=256&width=256&access_token=",
            .email = "",
            .country_code = GamePlayerPrefs::GetString(GamePlayerPrefs::PREF_MY_COUNTRY)};
}

// ---- asking

void AccountLink::Begin(From from, const FBUserInfo& user, Complete onComplete) {
    const AccountLink link(from, LoginInfoOf(user), std::move(onComplete));
    PopupLoading::Show("Logging in");
    if (from == From::Settings && APIHelper::GetPlayerToken().empty()) return link.Register();
    SendWaitingRows([link](bool areSent) { areSent ? link.Send(Mode::LogIn) : link.Fail(nullptr); });
}

void AccountLink::Register() const {
    APIHelper::RegisterWithFB(_saveFBInfo, [link = *this](bool ok, int, const FBRegisterResponse* answer) {
        if (!ok) return link.Fail(answer);
        PopupLoading::Hide();
        GoToFlashScreen(link.m_From, Reload::Yes);
    });
}

void AccountLink::Choose(Mode mode) const {
    PopupLoading::Show("Loading");
    SendWaitingRows([link = *this, mode](bool areSent) {
        if (!areSent) return link.Fail(nullptr);
        if (link.m_From != From::Settings) PopupLoading::Hide();
        link.Send(mode);
    });
}

void AccountLink::Send(Mode mode) const {
    APIHelper::LoginWithFB(
        _saveFBInfo, static_cast<int>(mode),
        [link = *this, mode](bool ok, int, const FBLoginResponse* answer) { link.OnAnswer(mode, ok, answer); });
}

// ---- answers

void AccountLink::OnAnswer(Mode mode, bool ok, const FBLoginResponse* answer) const {
    PopupLoading::Hide();
    if (ok && answer->data.token.empty()) return Fail(nullptr);
    if (ok) return mode == Mode::LogIn ? OnLoggedIn(answer->data) : OnChosen(mode, answer->data);
    const bool isConflict = answer && answer->error_code == ErrorCode::ALREADY_LOGIN_ANOTHER_DEVICE;
    if (isConflict && mode == Mode::LogIn) return OnConflict(answer->data);
    Fail(answer);
}

void AccountLink::OnLoggedIn(const FBLoginData& account) const {
    if (!APIHelper::IsAccount(account.player)) return Fail(nullptr);
    const bool isSamePlayer = account.player->id == DBHelper::GetPlayerId();
    if (!isSamePlayer) Tell(false); // while the screen still has a player to show
    if (!Become(account.token, account.player, isSamePlayer ? LocalRows::Keep : LocalRows::Clear)) return Fail(nullptr);
    if (isSamePlayer && m_From == From::Offer) return Tell(true);
    GoToFlashScreen(m_From, Reload::Yes);
}

void AccountLink::OnChosen(Mode mode, const FBLoginData& account) const {
    const bool keepsDevice = mode == Mode::OverrideServer && m_From == From::Profile;
    const bool isStored =
        keepsDevice ? APIHelper::IsAccount(account.player) && Become(account.token, account.player, LocalRows::Keep)
                    : Become(account.token, nullptr, LocalRows::Clear);
    if (!isStored) return Fail(nullptr);
    GoToFlashScreen(m_From, keepsDevice ? Reload::No : Reload::Yes);
}

void AccountLink::OnConflict(const FBLoginData& other) const {
    Tell(false);
    const AccountLink choice(m_From, _saveFBInfo, nullptr);
    const auto save = DBHelper::GetGameData();
    if (m_From != From::Offer && save && save->level < kLevelWorthAsking) return choice.SyncServer();
    PopupLinkFB* question = PopupLinkFB::getInstance();
    question->ShowInfo({.slevel = other.slevel, .sexp = other.sexp, .sruby = other.sruby});
    question->ActionSyncServer = [choice] { choice.SyncServer(); };
    question->ActionOverrideServer = [choice] { choice.OverrideServer(); };
}

void AccountLink::Fail(const BaseResponse* answer) const {
    PopupLoading::Hide();
    Tell(false);
    ErrorMgr::ShowError(answer);
}

void AccountLink::Tell(bool isLinked) const {
    if (m_OnComplete) m_OnComplete(isLinked);
}

// ---- leaving

void AccountLink::LogOut() {
    PopupLoading::Show("Loading");
    SendWaitingRows([](bool areSent) {
        PopupLoading::Hide();
        if (areSent) return ForgetThisDevice();
        PopupError::Show2Btns(LanguageUtils::GetLocalizeShort("logout_unsent"), LanguageUtils::Caption("notice"),
                              LanguageUtils::Caption("STAY"), nullptr, LanguageUtils::Caption("LOG OUT"),
                              ForgetThisDevice);
    });
}

void AccountLink::ForgetThisDevice() {
    UIHeader::ForceHide();
    DBHelper::ClearAllPlayerData();
    APIHelper::ClearPlayerToken();
    AssetBundleManager::getInstance()->ClearCaches();
    Preferences::DeleteAll();
    HMGameLog::LogButton(SceneConfig::SCENE_HOME, HMGameLogCode::button_logout);
    GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_CLICK_LOGOUT, 1);
    GoToFlashScreen(From::Profile, Reload::Yes);
    SceneMission::SHOW_SECTION = "";
}

void AccountLink::GoToFlashScreen(From from, Reload reload) {
    InGameManager::GoOn(); // the settings may have paused a mission
    UpdateTaskMgr::LeavePlayer();
    GamePlayerPrefs::SetString(GamePlayerPrefs::PREF_PLAYER_HASH, "");
    if (reload == Reload::Yes) {
        GamePlayerPrefs::SetReloadPlayerData(1);
        GamePlayerPrefs::SaveCurHeroID("");
    }
    if (from == From::Settings) OfflineMgr::SetOnline();
    if (from == From::Offer) return SceneConfig::LoadScene(SceneConfig::SCENE_SPLASH);
    ScreenLoading::getInstance()->LoadScene(SceneConfig::SCENE_SPLASH, /*disableAds*/ false);
}

void LoginFBHelper::LoginFacebook(AccountLink::Complete onComplete) {
    LoginFacebookComplete = std::move(onComplete);
    MyFacebookUtil::getInstance()->DoLoginFB();
}

void LoginFBHelper::OnFBLoginSucess(const FBUserInfo& user) const {
    AccountLink::Begin(AccountLink::From::Offer, user, LoginFacebookComplete);
}
