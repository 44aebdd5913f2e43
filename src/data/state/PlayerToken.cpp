#include "data/state/PlayerToken.h"

#include "framework/settings/GamePlayerPrefs.h"

namespace APIHelper {

Text GetPlayerToken() {
    if (PLAYER_TOKEN.empty()) PLAYER_TOKEN = Preferences::GetText(GamePlayerPrefs::PREF_GAME_PLAYER_TOKEN);
    return PLAYER_TOKEN;
}
void SetPlayerToken(const Text& token) {
    PLAYER_TOKEN = token;
    Preferences::SetTextFlushed(GamePlayerPrefs::PREF_GAME_PLAYER_TOKEN, token);
}
void ClearPlayerToken() {
    PLAYER_TOKEN = "";
    Preferences::Delete(GamePlayerPrefs::PREF_GAME_PLAYER_TOKEN);
}
bool IsLoggedIn() { return !PLAYER_TOKEN.empty(); }

}
