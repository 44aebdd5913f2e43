/*
 * Answers a request for the chest popup by opening the chest scene; the sorting order isn't used.
 */
#include "shop/ToCome.h"

#include "framework/dialogs/PopupMessage.h"
#include "framework/text/LanguageUtils.h"
#include "shop/chests/SceneChest.h"

void PopupChest::CheckShowPopup(int) { SceneChest::OpenScene(); }
