/*
 * Checks which title a notice and a mail give for the chosen language, when the map of titles has
 * it, lacks it or is itself null.
 */
#include <gtest/gtest.h>

#include "data/records/TextConfig.h"
#include "framework/settings/GamePlayerPrefs.h"

TEST(LocalisedRecords, MailFallsBackToEnglishAndNoticesStaySilent) {
    const Map<Text, Text> english = {{"en", "Hello"}}, both = {{"en", "Hello"}, {"vn", "Xin"}},
                          neither = {{"fr", "Salut"}};
    const struct {
        const char* language;
        Map<Text, Text> title;
        Text notice, mail;
    } cases[] = {
        {"vn", both, "Xin", "Xin"},        {"vn", english, nullptr, "Hello"}, {"", english, "Hello", "Hello"},
        {"vn", neither, nullptr, nullptr}, {"vn", nullptr, nullptr, nullptr},
    };
    for (const auto& c : cases) {
        GamePlayerPrefs::SaveLocalize(c.language);
        DBHomeNotice notice;
        DBMail mail;
        notice.title = mail.title = c.title;
        EXPECT_EQ(notice.getTitle(), c.notice);
        EXPECT_EQ(mail.getTitle(), c.mail);
    }
    // The language is a setting shared by the whole process, so it is put back for the tests that
    // run later.
    GamePlayerPrefs::SaveLocalize("en");
}
