/*
 * Picks mails by their type and puts the actions of a tutorial in order.
 */
#include "data/facade/Texts.h"

#include "data/facade/Rows.h"

Rows<DBMail> DBHelper::GetMail(int type) {
    return GetListWhere<DBMail>([&](const auto& row) { return row.mail_type == type; });
}
Rows<DBTutorialAction> DBHelper::GetTutorialActions(int tutorialId) {
    const auto actions = DBQueries::GetTutorialActions(tutorialId);
    // The ids give the order, whatever order the query returned.
    std::ranges::sort(actions, {}, [](const auto& action) { return action->id; });
    return actions;
}
