#pragma once
#include "data/store/DBQueries.h"

// Texts of the game and of its errors, mails, and tutorials.
namespace DBHelper {

constexpr auto GetLanguageByNameCode = DBQueries::GetLanguageByNameCode;
constexpr auto GetError = DBQueries::GetError;
Rows<DBMail> GetMail(int type);

constexpr auto GetTutorialByNameCode = DBQueries::GetTutorialByNameCode;
constexpr auto GetTutorialByTrigger = DBQueries::GetTutorialByTrigger;
Rows<DBTutorialAction> GetTutorialActions(int tutorialId); // in their order

}
