/*
 * Logs the player in to the social network in two requests, first the id and then the name, and
 * keeps both in the player preferences. DoLoginFB opens the loading popup; an error in either
 * request goes through Fail, which closes it and reports. Apart from that, it builds the addresses
 * of profile pictures and stores the player's country once it is known.
 */
#include "services/MyFacebookUtil.h"

#include "backend/AccountCalls.h"
#include "engine/values/Case.h"
#include "framework/GamePlayerPrefs.h"
#include "framework/PopupLoading.h"

REFLECT_COMPONENT(MyFacebookUtil, Component, FIELDS(), METHODS())

using namespace GamePlayerPrefs;

FBUserInfo FBUserInfo::Named(const Text& fbID, const Text& fbName) {
    return {fbID, fbName.empty() ? Text("Unknow") : fbName};
}
Text FBUserInfo::getAvatarURL(int size) const { return MyFacebookUtil::GetFacebookAvatarURL(m_FBID, size); }

// ---- log-in

void MyFacebookUtil::DoLoginFB() {
    if (!m_Network) return Fail("This version can't reach the social network.");
    PopupLoading::Show("Login");
    m_Network->LogIn({"public_profile", "email"}, [self = Ref(this)](const Text& error, const Text& id) {
        if (!error.empty()) return self->Fail(error);
        // The name request returns no id, so the id travels along in the capture until both can be
        // saved. An empty error text means success.
        self->m_Network->GetName([self, id](const Text& nameError, const Text& name) {
            if (!nameError.empty()) return self->Fail(nameError);
            const FBUserInfo user{id, name};
            SaveFBUserInfo(user); // both at once: a log-in cut short leaves the account before it
            self->OnLoginSuccess(user);
        });
    });
}

void MyFacebookUtil::Fail(const Text& error) {
    PopupLoading::Hide();
    OnLoginFail(error);
}

// ---- what is known

FBUserInfo MyFacebookUtil::GetFBUserInfo() { return {GetString(PREF_FB_ID), GetString(PREF_FB_NAME)}; }
void MyFacebookUtil::SaveFBUserInfo(const FBUserInfo& user) {
    SetString(PREF_FB_ID, user.m_FBID);
    SetString(PREF_FB_NAME, user.m_FBName);
}

Text MyFacebookUtil::GetFacebookAvatarURL(const Text& facebookID, int size) {
    // An empty id gives an empty text instead of an address that names no user.
    if (facebookID.empty()) return "";
    const std::string pixels = std::to_string(size);
    return GraphAddress + facebookID + "/picture?type=square&height=" + pixels + "&width=" + pixels + "&access_token=";
}

void MyFacebookUtil::UpdateCountry() {
    // Asks nothing when no address for the request is set or a country is stored. An empty answer
    // is stored as empty, so the next call asks again. "US" is kept as "us".
    if (APIHelper::API_GET_COUNTRY.empty() || !GetString(PREF_MY_COUNTRY).empty()) return;
    APIHelper::RequestCountry([](const Text& country) { SetString(PREF_MY_COUNTRY, ToLower(country)); });
}
