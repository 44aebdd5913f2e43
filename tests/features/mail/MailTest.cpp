/*
 * Checks which mails a player sees, in what order, how often a reward pays and when a mail's jump
 * closes the mailbox. Mails go into the database through MakeMail and DBHelper::AddNewItem and are
 * read back by MailUtils or by the popup itself.
 */
#include "backend/operations/GiftOperations.h"
#include "features/mail/MailUtils.h"
#include "features/mail/PopupMailbox.h"
#include "framework/rules/GameDataUtils.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "shell/Menus.h"
#include "support/Mails.h"

namespace {

using Mail = Menus;
using testing::ElementsAre;
const MailData kReward{.action_type = "reward"};

TEST_F(Mail, IsListedOnlyForThoseItIsMeantFor) {
    const auto player = std::make_shared<DBPlayer>();
    player->id = DBHelper::GetPlayerId();
    // Differs from the 64 that config_min and config_max are held against: a maximum of 60 shuts
    // this player out, though 55 lies below it. Both bounds include their own value.
    player->first_config = 55;
    DBHelper::SavePlayer(player);
    const struct {
        std::optional<MailData> data;
        bool isListed;
        double minutesLeft = 1;
    } cases[] = {
        {std::nullopt, true},
        {kReward, false, -1},
        {MailData{.config_min = 64, .config_first = 55, .config_max = 64}, true},
        {MailData{.config_min = 65}, false},
        {MailData{.config_first = 50}, false},
        {MailData{.config_max = 60}, false},
        {MailData{.level_min = 99, .platform = "all"}, true},
        {MailData{.platform = MyUtils::GetCurrentRuntimePlatform()}, true},
        {MailData{.platform = "another"}, false},
    };
    for (const auto& c : cases) {
        const auto mail = MakeMail(1, c.data);
        mail->time_expired = Time::UtcNow().AddMinutes(c.minutesLeft);
        // Each case uses id 1, so its mail takes the place of the one before.
        DBHelper::AddNewItem(mail);
        EXPECT_EQ(!MailUtils::Listed(MailUtils::kSystem).empty(), c.isListed) << &c - cases;
        EXPECT_EQ(MailUtils::ShouldNoticeMail(), c.isListed) << &c - cases;
        EXPECT_FALSE(MailUtils::ShouldNotice(MailUtils::kNews));
    }
}

TEST_F(Mail, WhatWaitsComesFirstAndThenTheNewest) {
    for (const int id : {1, 3, 5, 6}) DBHelper::AddNewItem(MakeMail(id));
    for (const int id : {2, 12}) DBHelper::AddNewItem(MakeMail(id, kReward, OfferData{.ruby = 5}));
    for (const int id : {2, 5, 12}) GamePlayerPrefs::SetMailRead(id);
    GamePlayerPrefs::SetMailDelete(6);
    // The second call must not pay again, so 5 rubies remain 5.
    for (int twice = 0; twice < 2; twice++) APIHelper::ReceiveMailReward(DBHelper::GetItemById<DBMail>(12));
    EXPECT_EQ(save->ruby, 5);

    std::vector<int> ids;
    for (const auto& mail : MailUtils::Listed(MailUtils::kSystem)) ids.push_back(mail->id);
    // 3 and 1 are unread and 2 still holds its reward, so these wait, highest id first. 12 is read
    // and paid and 5 is read, so they follow. 6 was deleted.
    EXPECT_THAT(ids, ElementsAre(3, 2, 1, 12, 5));
}

TEST_F(Mail, AJumpLeavesTheMailboxOnlyWhereItIsOpen) {
    DBHelper::AddNewItem(MakeMail(2, MailData{.action_type = "go_to", .action = "arena"}));
    DBHelper::AddNewItem(MakeMail(1, MailData{.action_type = "go_to", .action = "campaign"}));
    PopupMailbox::getInstance()->Show();
    Run(1);
    // Mail 2 stands first, so this opens the arena jump. It is refused, which leaves the mailbox
    // and a message on the screen.
    Finger::Click("OPEN");
    Run(1);
    ASSERT_EQ(Object::FindAllOfType<PopupBase>().size(), 2u) << "it says why not";
    for (PopupBase* dialog : Object::FindAllOfType<PopupBase>())
        if (dialog != PopupMailbox::Existing()) dialog->RemovePopup();
    Finger::Click("Mail 1");
    Finger::Click("OPEN");
    Run(1);
    EXPECT_FALSE(PopupMailbox::Existing());
    EXPECT_EQ(World::Get().SceneName(), "SceneMission");
}

}
