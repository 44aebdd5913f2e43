#pragma once
#include "backend/records/AccountRecords.h"

struct FBUserInfo;

// Links this device's player with an account of the social network. It is a value: every step that waits holds a copy,
// for the dialog that began it may be gone by then.
class AccountLink {
public:
    enum class From { Settings, Profile, Offer };
    using Complete = std::function<void(bool isLinked)>; // true: the same player plays on, on this screen

    static FBLoginInfo LoginInfoOf(const FBUserInfo& user);
    static void Begin(From from, const FBUserInfo& user, Complete onComplete = nullptr);
    static void LogOut(); // into a new game

private:
    enum class Mode { LogIn, OverrideServer, SyncServer }; // as the backend numbers them
    enum class Reload { No, Yes };

    AccountLink(From from, FBLoginInfo info, Complete onComplete);

    void SyncServer() const { Choose(Mode::SyncServer); }
    void OverrideServer() const { Choose(Mode::OverrideServer); }
    void Choose(Mode mode) const;
    void Send(Mode mode) const;
    void OnAnswer(Mode mode, bool ok, const FBLoginResponse* answer) const;
    void OnLoggedIn(const FBLoginData& account) const;
    void OnChosen(Mode mode, const FBLoginData& account) const;
    void OnConflict(const FBLoginData& other) const;
    void Fail(const BaseResponse* answer) const;
    void Tell(bool isLinked) const;
    static void ForgetThisDevice();
    static void GoToFlashScreen(From from, Reload reload);

    From m_From;
    FBLoginInfo _saveFBInfo;
    Complete m_OnComplete;
};

// The link as the gift for it asks: its owner listens to the social network and passes a success on.
class LoginFBHelper {
public:
    void LoginFacebook(AccountLink::Complete onComplete);
    void OnFBLoginSucess(const FBUserInfo& user) const;

private:
    AccountLink::Complete LoginFacebookComplete;
};
