#pragma once
#include <functional>

#include "engine/draw/Picture.h"
#include "framework/objects/Event.h"
#include "framework/objects/SingletonObject.h"

// The linked account of the social network.
struct FBUserInfo {
    Text m_FBID = ""; // empty: none
    Text m_FBName = "";

    static FBUserInfo Named(const Text& fbID, const Text& fbName); // "Unknow" without a name
    Text getAvatarURL(int size) const;
};

// The social network as the game knows it. Answers come on the main thread; an error is a text for the player.
struct SocialNetwork {
    template <class T>
    using Answer = std::function<void(const Text& error, const T& result)>; // an empty error: it worked

    virtual ~SocialNetwork() = default;
    virtual bool IsInitialized() = 0;
    virtual void Init(const std::function<void()>& onComplete) = 0;
    virtual void ActivateApp() = 0; // tells it that the game is being played
    virtual void LogIn(const List<Text>& permissions, const Answer<Text>& onUserId) = 0;
    virtual Text AccessToken() = 0; // of the last log-in; a secret, neither to be stored nor logged
    virtual void GetName(const Answer<Text>& onName) = 0;
    virtual void GetPicture(const Answer<std::string>& onBytes) = 0;
    virtual void ShareLink(const Text& url, const Answer<Text>& onPostId) = 0;
};

// Log-in with the social network, and what is known of the linked account. On this machine there is no such network:
// a log-in is refused.
class MyFacebookUtil : public SingletonObject<MyFacebookUtil> {
    COMPONENT(MyFacebookUtil)
public:
    // Where the network's pictures and graph live, with a slash at its end; a setting.
    static Text& GraphAddress;
    std::shared_ptr<SocialNetwork> m_Network;
    Event<const FBUserInfo&> OnLoginSuccess; // who goes on hides the loading screen
    Event<const Text&> OnLoginFail;

    static bool IsOffered(); // whether this build has a network to log in with
    void InitFacebook();
    void DoLoginFB();
    void DoGetUserInfo(); // name and picture anew; logs in first where that hasn't happened
    void DoShareFBLink(const Text& url);

    static bool IsLoginFB() { return !GetFBUserInfo().m_FBID.empty(); }
    static PictureRef GetFacebookAvatar(); // as it was at the last log-in; none without one
    static FBUserInfo GetFBUserInfo();
    static void SaveFBUserInfo(const FBUserInfo& user);
    // Of a square picture, without the access token: addresses are stored and logged. Empty for an empty id.
    static Text GetFacebookAvatarURL(const Text& facebookID, int size);
    static void UpdateCountry(); // where the player is, asked until somebody knows

protected:
    void OnStart() override { InitFacebook(); }

private:
    void OnInitComplete();
    void OnLoginFBResult(const Text& error, const Text& id);
    void Fail(const Text& error);

    Text m_LoggedInAs; // the network's id, in this run of the game
};
