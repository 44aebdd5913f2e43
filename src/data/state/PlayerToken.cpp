/*
 * Keeps the player's token in step between memory and preferences: a read loads it from the
 * preferences while memory is empty, and a write sets memory first.
 */
#include "data/state/PlayerToken.h"

#include "engine/values/Number.h"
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
// Without a "|" the whole text is parsed; "12|ab" hands over "12".
int AccountOf(const Text& token) {
    const std::string_view text = token;
    return ParseNumber<int>(text.substr(0, text.find('|'))).value_or(0);
}
bool IsLoggedIn() { return !PLAYER_TOKEN.empty(); }

}
