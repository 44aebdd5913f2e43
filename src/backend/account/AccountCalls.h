#pragma once
#include "backend/records/AccountRecords.h"

// Log-in and registration, and the whole player from the backend. A success is stored before the caller hears of it.
// LoginWithFB, and LoadPlayerData unless the account was played elsewhere, first send every waiting row (Unheard.h),
// and aren't answered without that.
namespace APIHelper {
inline Text& CONFIG_SET_NAME =
    Resettable<Text>("main"); // the set of configuration tables; remote configuration may choose another
extern Text& API_GET_COUNTRY; // a setting: a service that tells "countryCode" by the caller's address

bool IsAccount(const Row<DBPlayer>& player); // numbered by the backend
// An answer about anybody else isn't believed. The token names its owner.
bool IsAccountOf(const Text& token, const Row<DBPlayer>& player);
bool IsSaveOf(const Text& token, const GearsData& all);
// Notes when the account was played elsewhere: the backend says so, or this device's database is an older one.
void LoginDevice(const ResponseCallback<LoginResponse>& onFinish);
void LoginWithFB(const FBLoginInfo& info, int type, const ResponseCallback<FBLoginResponse>& callBack);
void RegisterWithFB(const FBLoginInfo& info, const ResponseCallback<FBRegisterResponse>& callBack);
void UpdatePlayerData(const Map<Text, Text>& data,
                      const ResponseCallback<UpdatePlayerDataResponse>& callback); // silent without an account
void RequestCountry(std::function<void(const Text& country)> callback);            // empty when nobody knows
// The frames name the battle pass's current day and season.
void LoadPlayerData(const Text& bp_daily_frame, const Text& bp_season_frame,
                    const ResponseCallback<LoadAllGearsResponse>& callBack);
// For a choice between that and this device's game. From then on the backend takes this device for up to date.
void LookAtPlayerData(const ResponseCallback<LoadAllGearsResponse>& callBack);
void KeepOwnGame(const Row<DBGameData>& ofAccount); // in place of that one
}
