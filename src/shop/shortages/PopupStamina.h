#pragma once
#include "backend/records/ShopResponses.h"
#include "data/records/ShopConfig.h"
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

class ItemStamina;

// Sells the stamina packs. It stays open after a purchase.
class PopupStamina : public SingletonPopup<PopupStamina> {
    COMPONENT(PopupStamina)
public:
    using PopupBase::Show;
    void Show(const Text& location); // the mode whose mission can't be paid, or the counter that was pressed

private:
    void ReloadList();
    void WatchAds(const Row<DBStaminaConfig>& pack);
    void BuyRuby(const Row<DBStaminaConfig>& pack) { RequestStamina(pack); }
    void RequestStamina(const Row<DBStaminaConfig>& pack);
    void ShowBought(const DBStaminaConfig& pack, const BuyStaminaData& bought);

    Ref<Object> gridList;
    Ref<ItemStamina> m_PrefabItemStamina;
    Ref<Label> txtGainStamina;
};
