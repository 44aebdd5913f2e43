#include "arena/market/PopupArenaShop.h"

#include "arena/market/SceneArenaShop.h"
#include "economy/arena/ArenaShopUtils.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/objects/Notices.h"
#include "framework/text/LanguageUtils.h"

REFLECT_COMPONENT(PopupArenaShop, PopupBase, FIELDS(sceneArenaShop, txtTitle, m_ImgStall), METHODS(Close))

void PopupArenaShop::Show(const Text& market) {
    Show();
    sceneArenaShop->Open(market);
    if (market != ArenaShopUtils::MARKET_ARENA && market != ArenaShopUtils::MARKET_BLACK) return;
    txtTitle->SetText(LanguageUtils::Caption(market == ArenaShopUtils::MARKET_ARENA ? "arena_shop" : "black_market"));
    m_ImgStall->SetPicture(GameUtils::LoadImageAt("Images/Arena/stall_" + market));
}

void PopupArenaShop::Close() {
    RemovePopup();
    Notifications::Post(GameEvent::EVENT_ARENA_SHOP_CLOSE);
}
