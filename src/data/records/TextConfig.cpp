/*
 * Registers the tuning, version, text, notice and mail records, and picks the text of a notice or
 * mail in the player's language. Both use the same language code, but only mail falls back to
 * English when that language is missing.
 */
#include "data/records/TextConfig.h"

#include "framework/objects/SimpleLog.h"
#include "framework/settings/GamePlayerPrefs.h"

// HomeNoticeData and MailData get no table, being stored as JSON within their rows.
REFLECT(DBGameConfig, id, version, name, value)
REFLECT(DBConfigVersion, id, name, version, config_set_name)
REFLECT(DBGameLanguage, id, version, name_code, lang_en, lang_vn, languages)
REFLECT(DBErrorCode, id, error_code, msg, version, msg_vn, languages)
REFLECT(HomeNoticeData, level_min, level_max, segment, show_time, img, action_name, note, check, platform, custom_bg)
REFLECT(DBHomeNotice, id, notice_id, version, exclude_level, action_type, action, title, desc, data)
REFLECT(MailData, action_type, action, action_name, action_color, config_min, config_first, config_max, level_min,
        level_max, platform)
REFLECT(DBMail, id, mail_type, sender, time_expired, receiver_type, receiver_id, title, content, rewards, data)

TABLE(DBGameConfig)
TABLE(DBConfigVersion)
TABLE(DBGameLanguage, .renamed = {{"languages", "db_data"}})
TABLE(DBErrorCode, .renamed = {{"languages", "db_data"}})
TABLE(DBHomeNotice)
TABLE(DBMail)

namespace {
constexpr const char* kEnglish = "en";

Text LanguageCode() {
    // An empty setting counts as English, so a notice is then looked up under "en" too.
    const Text code = GamePlayerPrefs::GetLocalize();
    return code.empty() ? kEnglish : code;
}

// Mail comes in few languages; a notice that isn't translated stays without a text.
Text InPlayersLanguageOrEnglish(const Map<Text, Text>& texts) { return texts.Get(LanguageCode(), texts.Get(kEnglish)); }
}

Text DBHomeNotice::getTitle() const { return title.Get(LanguageCode()); }
Text DBHomeNotice::getDesc() const { return desc.Get(LanguageCode()); }

// A mail with texts for "en" only shows English to a player whose code is "vn"; a notice would
// have no title there.
Text DBMail::getTitle() const {
    SimpleLog::Log("mail_localize: " + LanguageCode());
    return InPlayersLanguageOrEnglish(title);
}
Text DBMail::getContent() const { return InPlayersLanguageOrEnglish(content); }
