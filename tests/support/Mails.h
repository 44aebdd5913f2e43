#pragma once
#include "data/records/TextConfig.h"
#include "engine/core/Time.h"

// A system mail that lasts three days.
inline Row<DBMail> MakeMail(int id, std::optional<MailData> data = {}, std::optional<OfferData> rewards = {}) {
    const auto mail = std::make_shared<DBMail>();
    mail->id = id;
    mail->time_expired = Time::UtcNow().AddDays(3);
    mail->title = {{"en", "Mail " + std::to_string(id)}};
    mail->content = {{"en", "Thank you for playing."}, {"vn", "Cảm ơn bạn đã chơi."}};
    mail->data = std::move(data);
    mail->rewards = std::move(rewards);
    return mail;
}
