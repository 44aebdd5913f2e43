/*
 * Shows errors through ErrorMgr and checks what the player reads and what runs afterwards. Explain
 * stores the texts for a code, ShowError or ShowWithRetry brings up a popup once the World has run
 * a little, and Finger reads or clicks it by name. Actions from Note append to m_Done, which so
 * tells which of them ran and how often.
 */
#include "backend/api/ErrorMgr.h"

#include <gtest/gtest.h>

#include "data/OpenDatabase.h"
#include "engine/ui/pointer/Finger.h"
#include "framework/dialogs/PopupError.h"
#include "framework/settings/GamePlayerPrefs.h"

namespace {

class Errors : public testing::Test {
protected:
    // Runs even after a failed expectation, so the "vn" of one test can't leak into the next.
    ~Errors() override { GamePlayerPrefs::SaveLocalize("en"); }
    static void Explain(int code, const Map<Text, Text>& languages) {
        const auto row = std::make_shared<DBErrorCode>();
        row->id = row->error_code = code;
        row->languages = languages;
        DBService::AddNewItem(row);
    }
    ErrorMgr::Action Note(const char* what) {
        // Keeps the pointer, not a copy, so the text must outlive the action; literals do.
        return [this, what] { m_Done += what; };
    }

    OpenDatabase m_Database;
    std::string m_Done;
};

}

TEST_F(Errors, SpeakThePlayersLanguageElseEnglishElseNumbers) {
    Explain(2, {{"en", "Server trouble."}, {"vn", "Sự cố."}});
    Explain(8, {{"en", "No hero."}, {"vn", ""}});
    GamePlayerPrefs::SaveLocalize("vn");
    // Code 8 has an empty "vn" text and falls back to English, 9 has no row and shows its number,
    // and a null response counts as -1.
    const struct {
        std::optional<int> code;
        const char* text;
    } cases[] = {{2, "Sự cố."}, {8, "No hero."}, {9, "Error 9"}, {std::nullopt, "Error -1"}};
    for (const auto& c : cases) {
        const BaseResponse response{.error_code = c.code.value_or(0)};
        ErrorMgr::ShowError(c.code ? &response : nullptr);
        World::Get().Run(0.1);
        EXPECT_EQ(Finger::TextOf("m_LbMsg"), c.text);
        EXPECT_EQ(Finger::TextOf("m_LbTitle"), "NOTICE");
    }
}

TEST_F(Errors, GoOnAfterOKUnlessThePlayerMustLogInAgain) {
    for (const int code : {2, 3}) {
        const BaseResponse response{.error_code = code};
        ErrorMgr::ShowError(&response, Note("on "));
        ErrorMgr::getErrorCodeString(code == 2 ? 3 : 2); // a look-up for something else
        World::Get().Run(0.5);
        Finger::Click("OK");
        World::Get().Run(0.5);
    }
    // OK was clicked for both codes, yet a single "on " is expected: one of them must drop its
    // action.
    EXPECT_EQ(m_Done, "on ");
    EXPECT_FALSE(PopupError::Existing());
}

TEST_F(Errors, AShortageSaysHowMuchIsMissing) {
    Explain(7, {{"en", "No gold."}});
    Explain(26, {{"en", "No rubies."}});
    Explain(804, {{"en", "Not for rubies."}});
    Explain(1900, {{"en", "No revive."}});
    // Code 7 shows the 120 gold needed and 804 the 8 rubies, and closing either runs nothing. 1900
    // has a text but shows no amount, and 802 has no row, so both go on after OK.
    const struct {
        int code;
        const char *label, *text, *button, *done;
    } cases[] = {{7, "txtGold", "120", "Close", ""},
                 {804, "txtRuby", "8", "Close", ""},
                 {1900, "m_LbMsg", "No revive.", "OK", "on "},
                 {802, "m_LbMsg", "Error 802", "OK", "on "}}; // only what the tables explain is offered
    for (const auto& c : cases) {
        m_Done = "";
        const BaseResponse response{.error_code = c.code, .gold_need = 120, .ruby_need = 8};
        ErrorMgr::ShowError(&response, Note("on "), [&](BuyGoldResult) { m_Done += "bought "; });
        World::Get().Run(0.5);
        EXPECT_EQ(Finger::TextOf(c.label), c.text);
        Finger::Click(c.button);
        World::Get().Run(0.5);
        EXPECT_EQ(m_Done, c.done) << c.code;
    }
}

TEST_F(Errors, LetThePlayerTryAgain) {
    // The right button opens a second popup from within the first one's action; the left button of
    // that second one is the only one to run a Note.
    const auto askAgain = [&] { ErrorMgr::ShowWithRetry(nullptr, Note("again "), Note("left ")); };
    ErrorMgr::ShowWithRetry(nullptr, askAgain, Note("left "));
    World::Get().Run(0.1);
    Finger::Click("m_BtnRight");
    World::Get().Run(0.1);
    Finger::Click("m_BtnLeft");
    EXPECT_EQ(m_Done, "left ");
}
