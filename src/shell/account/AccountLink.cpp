/*
 * Links the device's player with a social-network account, and logs the player out. A link goes
 * from Begin through Send to OnAnswer; from there OnLoggedIn finishes it, or OnConflict lets the
 * player choose a game, which Choose sends as a second request that ends in OnChosen. The request
 * and the dialog's buttons hold copies of the link, so they don't need the screen that began it. A
 * new player is stored before the new token is set, and a finished change leads to the splash
 * scene, unless an offer's link finds the same player.
 */
#include "shell/account/AccountLink.h"

#include "backend/account/AccountCalls.h"
#include "backend/account/NewPlayer.h"
#include "backend/account/Unheard.h"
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

// The token comes last: the new account must never get what the old player's queue holds.
bool Become(const Text& token, const std::function<void()>& change) {
    // Set last inside the guarded step, so it stays false unless both the change and the token
    // went through; the callers turn false into an error.
    bool isStored = false;
    World::Guard("linked account", [&] {
        change();
        APIHelper::SetPlayerToken(token);
        isStored = true;
    });
    return isStored;
}

// This device's player, under the account's number. Not every answer brings the account's row.
bool GoOnAs(const FBLoginData& account) {
    // The account's row comes first, then a copy of the device's own, then a blank one. Working on
    // a copy leaves the stored row alone until it is saved.
    const auto own = DBHelper::GetPlayer();
    const auto player = std::make_shared<DBPlayer>(account.player ? *account.player : own ? *own : DBPlayer());
    // The device's row may still carry another number, so the id is taken from the token the
    // answer brought.
    if (!account.player) player->id = APIHelper::AccountOf(account.token);
    // A player who has this number already is only saved; one with another number has to be moved
    // to it. A row that fails IsAccount changes nothing.
    const bool isNumbered = player->id == DBHelper::GetPlayerId();
    return APIHelper::IsAccount(player) &&
           Become(account.token, [&] { isNumbered ? DBHelper::SavePlayer(player) : NewPlayer::MoveTo(player); });
}

// Puts another player in place of this one. The old game is kept before anything is cleared, and
// the clearing shares one transaction with the account's row, so both take effect at Commit.
// Without a row in the answer, the device is only cleared.
bool BecomeAnother(const FBLoginData& account) {
    return Become(account.token, [&] {
        Unheard::KeepOldGame(Unheard::Next::AccountsGame);
        Transaction all;
        DBHelper::ClearAllPlayerData();
        if (account.player) DBHelper::SavePlayer(account.player);
        all.Commit();
    });
}

}

AccountLink::AccountLink(From from, FBLoginInfo info, Complete onComplete)
    : m_From(from), _saveFBInfo(std::move(info)), m_OnComplete(std::move(onComplete)) {}

FBLoginInfo AccountLink::LoginInfoOf(const FBUserInfo& user) {
    // There may be no network object, and then the token is sent empty.
    const auto network = MyFacebookUtil::getInstance()->m_Network;
    return {.facebook_user_id = user.m_FBID,
            .fb_token = network ? network->AccessToken() : Text(""),
            .name = user.m_FBName,
            .avatar = MyFacebookUtil::GraphAddress + Http::Escape(user.m_FBID) +
                      "/picture?type=large&height=256&width=256&access_token=",
            .email = "",
            .country_code = GamePlayerPrefs::GetString(GamePlayerPrefs::PREF_MY_COUNTRY),
            .client_version = Constants::CONFIG_VERSION};
}

// ---- asking

void AccountLink::Begin(From from, const FBUserInfo& user, Complete onComplete) {
    PopupLoading::Show("Logging in");
    AccountLink(from, LoginInfoOf(user), std::move(onComplete)).Send(Mode::LogIn);
}

// The second round: the same login details again, now with the player's decision as the mode.
void AccountLink::Choose(Mode mode) const {
    PopupLoading::Show("Loading");
    Send(mode);
}

void AccountLink::Send(Mode mode) const {
    // The callback holds its own copy of the link, because this object may be a temporary, as it
    // is in Begin.
    APIHelper::LoginWithFB(
        _saveFBInfo, static_cast<int>(mode),
        [link = *this, mode](bool ok, int, const FBLoginResponse* answer) { link.OnAnswer(mode, ok, answer); });
}

// ---- answers

void AccountLink::OnAnswer(Mode mode, bool ok, const FBLoginResponse* answer) const {
    PopupLoading::Hide();
    // A row that doesn't belong to the token's account is refused like an empty token, as storing
    // the two together would mix two players. An answer without a row passes here.
    const auto isOfAnother = [](const FBLoginData& account) {
        return account.player && !APIHelper::IsAccountOf(account.token, account.player);
    };
    if (ok && (answer->data.token.empty() || isOfAnother(answer->data))) return Fail(nullptr);
    if (ok) return mode == Mode::LogIn ? OnLoggedIn(answer->data) : OnChosen(mode, answer->data);
    // Only a first login can lead to the question; the same error after a choice goes to Fail, so
    // the player isn't asked in circles.
    const bool isConflict = answer && answer->error_code == ErrorCode::ALREADY_LOGIN_ANOTHER_DEVICE;
    if (isConflict && mode == Mode::LogIn) return OnConflict(answer->data);
    Fail(answer);
}

void AccountLink::OnLoggedIn(const FBLoginData& account) const {
    // Unlike a choice, a first login must bring the row, since its id decides whether this is the
    // same player.
    if (!APIHelper::IsAccount(account.player)) return Fail(nullptr);
    const bool isSamePlayer = account.player->id == DBHelper::GetPlayerId();
    if (!isSamePlayer) Tell(false); // while the screen still has a player to show
    if (!(isSamePlayer ? GoOnAs(account) : BecomeAnother(account))) return Fail(nullptr);
    // The offer's screen can stay, for its player hasn't changed; the other two ways restart even
    // then.
    if (isSamePlayer && m_From == From::Offer) return Tell(true);
    GoToFlashScreen(m_From, Reload::Yes);
}

void AccountLink::OnChosen(Mode mode, const FBLoginData& account) const {
    const bool keepsDevice = mode == Mode::OverrideServer;
    if (!(keepsDevice ? GoOnAs(account) : BecomeAnother(account))) return Fail(nullptr);
    // Only a link from the profile that keeps the device's game goes without a reload; from the
    // settings or an offer, the same choice reloads.
    GoToFlashScreen(m_From, keepsDevice && m_From == From::Profile ? Reload::No : Reload::Yes);
}

void AccountLink::OnConflict(const FBLoginData& other) const {
    Tell(false);
    // The caller has just been told, so the copy for the second round carries no callback and
    // can't tell it again.
    const AccountLink choice(m_From, _saveFBInfo, nullptr);
    const auto save = DBHelper::GetGameData();
    // From the settings or the profile, a game at level 1 gives way to the account's without a
    // question, while level 2 brings up the dialog. An offer asks at every level.
    if (m_From != From::Offer && save && save->level < kLevelWorthAsking) return choice.SyncServer();
    PopupLinkFB* question = PopupLinkFB::getInstance();
    // Gold is left unset, which makes the dialog hide its gold and mission rows.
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
    const auto ask = [] {
        PopupLoading::Hide();
        PopupError::Show2Btns(LanguageUtils::GetLocalizeShort("logout_unsent"), LanguageUtils::Caption("notice"),
                              LanguageUtils::Caption("STAY"), nullptr, LanguageUtils::Caption("LOG OUT"),
                              ForgetThisDevice);
    };
    // The first function logs out at once; the second leaves it to the player, and its STAY button
    // has no action.
    Unheard::TellFirst(
        [] {
            PopupLoading::Hide();
            ForgetThisDevice();
        },
        ask);
}

void AccountLink::ForgetThisDevice() {
    bool isKept = false;
    World::Guard("log-out", [&] {
        Unheard::KeepRest(Unheard::Next::NewGame);
        isKept = true;
    });
    // Nothing has been cleared up to here, so a failure to keep the rest ends the log-out with the
    // player still in place.
    if (!isKept) {
        const BaseResponse failure{.error_code = ErrorCode::kLocalFailure};
        return ErrorMgr::ShowError(&failure);
    }
    UIHeader::ForceHide();
    DBHelper::ClearAllPlayerData();
    APIHelper::ClearPlayerToken();
    AssetBundleManager::getInstance()->ClearCaches();
    Preferences::DeleteAll();
    HMGameLog::LogButton(SceneConfig::SCENE_HOME, HMGameLogCode::button_logout);
    // Set after DeleteAll, so that the wipe can't take the mark with it.
    GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_CLICK_LOGOUT, 1);
    GoToFlashScreen(From::Profile, Reload::Yes);
    SceneMission::SHOW_SECTION = "";
}

void AccountLink::GoToFlashScreen(From from, Reload reload) {
    InGameManager::GoOn(); // the settings may have paused a mission
    UpdateTaskMgr::LeavePlayer();
    GamePlayerPrefs::SetString(GamePlayerPrefs::PREF_PLAYER_HASH, "");
    // The current hero is forgotten only with a reload; a game that goes on from the profile keeps
    // its choice.
    if (reload == Reload::Yes) {
        GamePlayerPrefs::SetReloadPlayerData(1);
        GamePlayerPrefs::SaveCurHeroID("");
    }
    if (from == From::Settings) OfflineMgr::SetOnline();
    if (from == From::Offer) return SceneConfig::LoadScene(SceneConfig::SCENE_SPLASH);
    ScreenLoading::getInstance()->LoadScene(SceneConfig::SCENE_SPLASH, /*disableAds*/ false);
}

void LoginFBHelper::LoginFacebook(AccountLink::Complete onComplete) {
    // Waits here until the owner passes the login on to OnFBLoginSucess; another call before that
    // replaces it.
    LoginFacebookComplete = std::move(onComplete);
    MyFacebookUtil::getInstance()->DoLoginFB();
}

void LoginFBHelper::OnFBLoginSucess(const FBUserInfo& user) const {
    AccountLink::Begin(AccountLink::From::Offer, user, LoginFacebookComplete);
}
