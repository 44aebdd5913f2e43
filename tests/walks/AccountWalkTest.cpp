/*
 * Walks the account dialogs, the mailbox, the tester tools and the intro and login scenes, and has
 * each one inspected and pictured. A walk first puts rows, preferences or remote values in place
 * and then loads the scene or shows the dialog that displays them. Dialogs passed to Glance are
 * closed again, so the next one opens on a clear screen, while those passed to Look or Open stay
 * until a later step closes them.
 */
#include "features/mail/PopupMailbox.h"
#include "framework/settings/Constants.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "shell/account/PopupGiftCode.h"
#include "shell/account/PopupLinkFB.h"
#include "shell/account/PopupUserProfile.h"
#include "shell/home/PopupHomeAdsRuby.h"
#include "shell/home/PopupHomeNotice.h"
#include "shell/testers/UITestGame.h"
#include "support/Mails.h"
#include "support/RemoteValues.h"
#include "walks/ScreenWalk.h"

WALK(Account, "PopupWelcome", "PopupUserProfile", "PopupChangeName", "PopupLinkFB", "PopupGiftCode", "PopupHomeAdsRuby",
     "PopupHomeNotice") {
    const auto player = std::make_shared<DBPlayer>();
    player->id = DBHelper::GetPlayerId();
    player->username = "Wilhelmina van Damme";
    player->game_id = "A7K2M9QX";
    DBHelper::SavePlayer(player);
    save->level = 4;
    save->exp = 90;
    save->medal = 1;
    save->name_change_count = 1;
    // Cleared before Home loads, since the visit below expects PopupWelcome to come up by itself.
    GamePlayerPrefs::SetInt(GamePlayerPrefs::SHOW_WELCOME, 0);
    UseRemoteValues(R"({"facebook_url": "https://example.org/"})");
    Visit("Home", "PopupWelcome");
    Wait(4);
    Open("avatar", "PopupUserProfile");
    Finger::Click("btnRename");
    Glance("PopupChangeName");
    PopupLinkFB::getInstance()->ShowInfo({.slevel = 100, .sruby = 123456});
    Glance("PopupLinkFB");
    // Glance has already closed the dialogs that lay above the profile, so this press closes
    // PopupUserProfile itself.
    Press("Close");
    PopupGiftCode::getInstance()->Show();
    Glance("PopupGiftCode");
    Finger::Click("btnAdsRuby");
    Glance("PopupHomeAdsRuby");
    for (const auto& notice : DBHelper::GetList<DBHomeNotice>()) {
        PopupHomeNotice::getInstance()->Show(notice);
        Glance("PopupHomeNotice");
    }
}

WALK(Mail, "PopupMailbox") {
    // The mailbox is looked at twice: once before the walk adds its mails, and again after
    // ReloadMail.
    PopupMailbox::getInstance()->Show();
    Look("PopupMailbox");
    const OfferData gift{.exp = 300, .gold = 12000, .ruby = 50, .stamina = 20, .material = 100};
    DBHelper::AddNewItem(MakeMail(9, MailData{.action_type = "reward"}, gift));
    DBHelper::AddNewItem(MakeMail(8, MailData{.action_type = "reward", .action_color = "blue"}, OfferData{.ruby = 5}));
    const auto letter = MakeMail(7, MailData{.action_type = "url", .action_color = "yellow"});
    // Repeats one sentence fourteen times in both languages, so that the letter is long whichever
    // language the walk runs in.
    for (int i = 0; i < 14; i++) {
        letter->content["en"] += " The road to the mill is open again, and the mines are next.";
        letter->content["vn"] += " Đường đến cối xay đã mở lại, và tiếp theo là các hầm mỏ.";
    }
    DBHelper::AddNewItem(letter);
    for (int id = 1; id < 7; id++) {
        const auto mail = MakeMail(id);
        // The comparison is true for mail 1 alone, so one of these six mails differs in type from
        // the other five.
        mail->mail_type = id == 1;
        DBHelper::AddNewItem(mail);
    }
    GamePlayerPrefs::SetMailRewardReceive(8);
    GamePlayerPrefs::SetMailRead(5);
    // The rows and the two mail preferences changed while the dialog was open, so it has to be
    // reloaded to show them.
    PopupMailbox::getInstance()->ReloadMail();
    Look("PopupMailbox");
    for (const char* title : {"Mail 8", "Mail 7"}) {
        Open(title, "PopupMailbox");
    }
}

WALK(Testers, "UITestGame", "UITestInGame", "LogConsole", "MyMiniProfiler", "TestDialog", "LevelDesignAB",
     "SceneLevelDesign", "TestEnemy") {
    // Both switches are static and are set before the first scene loads.
    Constants::TEST_MODE = Constants::CHEAT_MODE = true;
    Visit("TestDialog", "TestDialog");
    Visit("LevelDesignAB", "LevelDesignAB");
    Visit("TestEnemy", "TestEnemy");
    Visit("SceneLevelDesign", "SceneLevelDesign");
    UITestGame::getInstance()->Show();
    // Gives the dialog a moment to run before its first button is clicked.
    Wait(0.1);
    Open("m_PanelCollapse", "UITestGame");
    Open("m_ToggleShowLog", "LogConsole");
    Open("m_ToggleShowFPS", "MyMiniProfiler");
    Open("m_ToggleShowUITestInGame", "UITestInGame");
    for (const auto layout : {UITestGame::LayoutTest::TestGameData, UITestGame::LayoutTest::TestAd}) {
        UITestGame::getInstance()->ShowLayoutTest(layout);
        Look("UITestGame");
    }
}

WALK(FirstScreens, "SceneIntro", "SceneLogin") {
    Visit("SceneIntro", "SceneIntro", /*after*/ 5.5);
    Visit("SceneLogin", "SceneLogin");
    // The login scene is loaded a second time with this flag set, so both of its states get a
    // picture.
    GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_CLICK_LOGOUT, 1);
    Visit("SceneLogin", "SceneLogin");
}
