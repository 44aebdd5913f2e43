#pragma once
#include "data/records/TextConfig.h"

// Which mails a player sees, and which of them ask for attention.
namespace MailUtils {
constexpr int kSystem = 0, kNews = 1; // types of mail

void LoadMail(const std::function<void()>& onDone); // from the backend; done also when that fails
Rows<DBMail> Listed(int type);                      // those that ask for attention first, then the newest

inline MailData DataOf(const DBMail& mail) { return mail.data.value_or(MailData()); }
inline bool IsReward(const DBMail& mail) { return DataOf(mail).action_type == "reward"; }
double MinutesLeft(const DBMail& mail);
bool CanShowEmail(const DBMail& mail); // it is meant for this build and this player
bool CanNotice(const DBMail& mail);    // unread, or its reward still waits
bool ShouldNotice(int type);
bool ShouldNoticeMail();

bool CanGoTo(const Text& key);
void GoTo(const Text& key, const std::function<void()>& hideMail); // or says why not
}
