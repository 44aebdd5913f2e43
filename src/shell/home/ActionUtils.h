#pragma once
#include "engine/values/Text.h"

// The go-to keys of notices, mails and event tasks: "campaign", "arena", "mail"... An unknown one leads nowhere.
namespace ActionUtils {
bool CanGoTo(const Text& key);                // it is open for this player
void DoGoTo(const Text& key);                 // whether it is or not
bool IsForThisPlatform(const Text& platform); // as a notice or a mail names it: none, "all" or this one
}
