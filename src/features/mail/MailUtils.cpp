#include "features/mail/MailUtils.h"

#include "backend/account/Mail.h"
#include "data/facade/Account.h"
#include "data/facade/Rows.h"
#include "data/facade/Texts.h"
#include "framework/settings/Constants.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/LanguageUtils.h"
#include "shell/dialogs/InfoPopups.h"
#include "shell/home/ActionUtils.h"

namespace MailUtils {

static bool IsGone(const DBMail& mail) { return GamePlayerPrefs::IsMailDelete(mail.id) || MinutesLeft(mail) <= 0; }

static bool HasDot(const Rows<DBMail>& mails) {
    return std::ranges::any_of(mails, [](const auto& mail) { return CanShowEmail(*mail) && CanNotice(*mail); });
}

void LoadMail(const std::function<void()>& onDone) {
    APIHelper::GetMail(0, [onDone](bool, int, const V2_GetMailResponse*) { onDone(); });
}

Rows<DBMail> Listed(int type) {
    const auto mails = DBHelper::GetListWhere<DBMail>(
        [&](const DBMail& mail) { return mail.mail_type == type && !IsGone(mail) && CanShowEmail(mail); });
    std::ranges::sort(mails, std::greater(), [](const auto& mail) { return std::pair(CanNotice(*mail), mail->id); });
    return mails;
}

double MinutesLeft(const DBMail& mail) { return (mail.time_expired - Time::UtcNow()) / 60; }

bool CanShowEmail(const DBMail& mail) {
    const MailData data = DataOf(mail);
    const auto player = DBHelper::GetPlayer();
    if (data.config_first > 0 && player && data.config_first < player->first_config) return false;
    if (data.config_min > 0 && Constants::CONFIG_VERSION < data.config_min) return false;
    if (data.config_max > 0 && data.config_max < Constants::CONFIG_VERSION) return false;
    return ActionUtils::IsForThisPlatform(data.platform);
}

bool CanNotice(const DBMail& mail) {
    if (IsGone(mail)) return false;
    if (IsReward(mail) && !GamePlayerPrefs::IsMailRewardReceive(mail.id)) return true;
    return !GamePlayerPrefs::IsMailRead(mail.id);
}

bool ShouldNotice(int type) { return HasDot(DBHelper::GetMail(type)); }
bool ShouldNoticeMail() { return HasDot(DBHelper::GetList<DBMail>()); }

bool CanGoTo(const Text& key) { return ActionUtils::CanGoTo(key); }

void GoTo(const Text& key, const std::function<void()>& hideMail) {
    if (!CanGoTo(key))
        return PopupSmallInfo::getInstance()->Show(
            key == "event" ? LanguageUtils::GetLocalizeString("no_event", "No event at the moment. Stay tuned!")
                           : LanguageUtils::GetLocalizeShort("mail_please_level_up"));
    ActionUtils::DoGoTo(key);
    if (hideMail) hideMail();
}

}
