/*
 * Opens the shop as a dialog or as a scene and passes on the clicks of its buy buttons as events.
 * The wanted tab travels through SceneShop's static fields, so they are written before the dialog
 * is shown or the scene is loaded.
 */
#include "shop/store/PopupShop.h"

#include "framework/objects/Notices.h"
#include "ingame/mission/ReviveOffer.h"
#include "services/remote/ShopKeys.h"
#include "shell/header/UIHeader.h"
#include "shop/store/SceneShop.h"

REFLECT_COMPONENT(PopupShop, PopupBase, FIELDS(sceneShop), METHODS(ClickBuyRuby, ClickBuyGold, ClickClose))

void PopupShop::CheckShowPopup(ShopTab tab) {
    // A fight forces the dialog even when the remote setting is 0, since loading the shop scene
    // would leave the fight.
    if (GetRemoteConfigInt(MyFirebase::POPUP_SHOP) > 0 || IsOverAFight()) return Show(tab);
    SceneShop::OPEN_TAB = tab;
    SceneShop::OPEN_ONLY_ONE_TAB = false;
    SceneShop::OpenScene();
}

void PopupShop::Show(ShopTab tab) {
    SceneShop::OPEN_ONLY_ONE_TAB = false;
    Open(tab);
}

void PopupShop::ShowOnlyTab(ShopTab tab) {
    SceneShop::OPEN_ONLY_ONE_TAB = true;
    Open(tab);
}

void PopupShop::Open(ShopTab tab) {
    SceneShop::OPEN_TAB = tab;
    getInstance()->Show();
}

void PopupShop::CloseIfOpen() {
    if (PopupShop* shop = Existing()) shop->ClickClose();
}

bool PopupShop::IsOverAFight() { return Object::FindOfType<ReviveOffer>() != nullptr; }

void PopupShop::ClickBuyRuby() { Notifications::Post(GameEvent::EVENT_BUY_RUBY); }
void PopupShop::ClickBuyGold() { Notifications::Post(GameEvent::EVENT_BUY_GOLD); }

void PopupShop::ClickClose() {
    RemovePopup();
    // The header is only updated if there is one; closing must not create it.
    if (UIHeader* header = UIHeader::Existing()) header->UpdateCountFx();
    Notifications::Post(GameEvent::EVENT_SHOP_CLOSE);
}
