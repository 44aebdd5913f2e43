#include "services/MyFacebookUtil.h"

#include "backend/AccountCalls.h"
#include "engine/values/Case.h"
#include "framework/GamePlayerPrefs.h"

namespace MyFacebookUtil {
Text GetFacebookAvatarURL(const Text& facebookID, int size) {
    if (facebookID.empty()) return "";
    const std::string pixels = std::to_string(size);
    return GraphAddress + facebookID + "/picture?type=square&height=" + pixels + "&width=" + pixels + "&access_token=";
}

void UpdateCountry() {
    if (APIHelper::API_GET_COUNTRY.empty() || !GamePlayerPrefs::GetString(GamePlayerPrefs::PREF_MY_COUNTRY).empty())
        return;
    APIHelper::RequestCountry(
        [](const Text& country) { GamePlayerPrefs::SetString(GamePlayerPrefs::PREF_MY_COUNTRY, ToLower(country)); });
}
}
