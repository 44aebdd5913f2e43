/*
 * Links an account of the social network and keeps its id, name and picture for later runs. A
 * log-in goes from DoLoginFB over OnLoginFBResult to DoGetUserInfo, which stores the account, asks
 * for the picture and raises OnLoginSuccess; errors in the log-in or the name end in Fail. The
 * preferences hold the linked account across runs, while m_LoggedInAs says whether a log-in has
 * worked in this one. Without m_Network, log-in and sharing end in a toast.
 */
#include "services/social/MyFacebookUtil.h"

#include "backend/account/AccountCalls.h"
#include "engine/core/UnlessGone.h"
#include "engine/http/Http.h"
#include "engine/values/Case.h"
#include "framework/assets/FileUtils.h"
#include "framework/dialogs/PopupLoading.h"
#include "framework/dialogs/Toast.h"
#include "framework/objects/SimpleLog.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/settings/Settings.h"
#include "framework/text/LanguageUtils.h"

REFLECT_COMPONENT(MyFacebookUtil, Component, FIELDS(), METHODS())

using namespace GamePlayerPrefs;

namespace {
constexpr char kAvatarFile[] = "FB_Avatar";
constexpr float kSecondsToRead = 2;
}

// The slash ends the host's name: the secret goes to every address that begins like this.
static Text AddressOfTheGraph() {
    const Text address = Settings::Get("facebook_graph_url");
    return address.empty()          ? Text("https://graph.facebook.com/")
           : address.ends_with('/') ? address
                                    : Text(address + "/");
}
Text& MyFacebookUtil::GraphAddress = BuildValue(AddressOfTheGraph());

FBUserInfo FBUserInfo::Named(const Text& fbID, const Text& fbName) {
    return {fbID, fbName.empty() ? Text("Unknow") : fbName};
}
Text FBUserInfo::getAvatarURL(int size) const { return MyFacebookUtil::GetFacebookAvatarURL(m_FBID, size); }

// ---- start

bool MyFacebookUtil::IsOffered() {
    const MyFacebookUtil* self = Existing();
    return self && self->m_Network;
}

void MyFacebookUtil::InitFacebook() {
    if (!m_Network) return;
    // A network that is already initialized just gets the activation that OnInitComplete would
    // otherwise bring.
    if (m_Network->IsInitialized()) return m_Network->ActivateApp();
    m_Network->Init(UnlessGone(this, &MyFacebookUtil::OnInitComplete));
}
void MyFacebookUtil::OnInitComplete() { m_Network->ActivateApp(); }

// ---- log-in

static Text SayItIsUnavailable() {
    const Text sorry =
        LanguageUtils::GetLocalizeString("social_unavailable", "Accounts can't be linked in this version.");
    Toast::getInstance()->showToast(sorry, kSecondsToRead);
    return sorry;
}

void MyFacebookUtil::DoLoginFB() {
    if (!m_Network) return Fail(SayItIsUnavailable());
    PopupLoading::Show("Login");
    m_Network->LogIn({"public_profile", "email"}, UnlessGone(this, &MyFacebookUtil::OnLoginFBResult));
}

void MyFacebookUtil::OnLoginFBResult(const Text& error, const Text& id) {
    // A failed log-in also forgets the id of an earlier one, so the next DoGetUserInfo logs in
    // again. An answer with neither error nor id counts as failed too.
    m_LoggedInAs = error.empty() ? id : Text();
    m_LoggedInAs.empty() ? Fail(error) : DoGetUserInfo();
}

static void KeepAvatar(const Text& error, const std::string& bytes) {
    // After an error, or with bytes that give no picture, the stored file stays as it is.
    if (const auto pixels = error.empty() ? Pixels::FromDownload(bytes) : std::nullopt)
        MyUtils::SaveTextureToFile(*pixels, kAvatarFile);
}

void MyFacebookUtil::DoGetUserInfo() {
    // This can't go round in circles: OnLoginFBResult comes back here with a non-empty id or not
    // at all.
    if (m_LoggedInAs.empty()) return DoLoginFB();
    // The id is copied now, so the name is stored with the id it was asked for even if
    // m_LoggedInAs changes before the answer.
    m_Network->GetName([self = Ref(this), id = m_LoggedInAs](const Text& error, const Text& name) {
        if (!error.empty()) return self->Fail(error);
        const FBUserInfo user{id, name};
        SaveFBUserInfo(user); // both at once: a log-in cut short leaves the account before it
        // Nobody waits for the picture: listeners of OnLoginSuccess may still find the earlier one
        // in the file, and a failure here doesn't undo the log-in.
        self->m_Network->GetPicture(KeepAvatar);
        self->OnLoginSuccess(user);
    });
}

void MyFacebookUtil::Fail(const Text& error) {
    PopupLoading::Hide();
    OnLoginFail(error);
}

void MyFacebookUtil::DoShareFBLink(const Text& url) {
    if (!m_Network) {
        SayItIsUnavailable();
        return;
    }
    // The outcome of sharing is just logged; the player isn't told of an error.
    m_Network->ShareLink(url, [](const Text& error, const Text& postId) {
        if (!error.empty()) return SimpleLog::Log("ShareLink Error: " + error);
        SimpleLog::Log(postId.empty() ? Text("ShareLink success!") : postId);
    });
}

// ---- what is known

FBUserInfo MyFacebookUtil::GetFBUserInfo() { return {GetString(PREF_FB_ID), GetString(PREF_FB_NAME)}; }
void MyFacebookUtil::SaveFBUserInfo(const FBUserInfo& user) {
    SetString(PREF_FB_ID, user.m_FBID);
    SetString(PREF_FB_NAME, user.m_FBName);
}

PictureRef MyFacebookUtil::GetFacebookAvatar() { return MyUtils::GetTextureFromFile(kAvatarFile); }
Text MyFacebookUtil::GetFacebookAvatarURL(const Text& facebookID, int size) {
    if (facebookID.empty()) return "";
    const std::string pixels = std::to_string(size);
    // For the id 42 and size 128 the path is "42/picture", with both height and width at 128. It
    // is joined without a slash because GraphAddress ends with one.
    return GraphAddress + Http::Escape(facebookID) + "/picture?type=square&height=" + pixels + "&width=" + pixels +
           "&access_token=";
}

void MyFacebookUtil::UpdateCountry() {
    // Once a country is stored it is not asked for again. An empty answer leaves the preference
    // empty, so the next call asks anew.
    if (APIHelper::API_GET_COUNTRY.empty() || !GetString(PREF_MY_COUNTRY).empty()) return;
    APIHelper::RequestCountry([](const Text& country) { SetString(PREF_MY_COUNTRY, ToLower(country)); });
}
