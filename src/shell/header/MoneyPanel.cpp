/*
 * Fills two sets of counters from the saved game, MoneyPanel for dialogs and MaterialInfo for the
 * header. MoneyPanel draws itself at the start and listens for UPDATE_MONEY while enabled.
 * MaterialInfo listens for nothing, so its owner calls LoadData, or SetGameData with a save
 * already at hand.
 */
#include "shell/header/MoneyPanel.h"

#include "data/facade/Account.h"
#include "framework/objects/Notices.h"
#include "hero_screens/inventory/SceneInventory.h"
#include "shell/cards/ItemMaterial.h"
#include "shop/shortages/PopupStamina.h"
#include "shop/store/PopupShop.h"
#include "shop/store/PopupShopToken.h"

REFLECT_COMPONENT(MoneyPanel, Component,
                  FIELDS(iconStamina, btnAddStamina, m_LbGold, m_LbDiamond, txtShopToken, shopTokenItem, staminaItem),
                  METHODS(OnUpdateMoney, ClickShopToken, goToAddStamina))
REFLECT_COMPONENT(MaterialInfo, Component, FIELDS(m4, btnAdd, txtGold, txtRuby, goldHolder, rubyHolder),
                  METHODS(ClickAddMaterial, goToShopGold, goToShopGem))

void MoneyPanel::OnEnable() { Notifications::Observe(this, GameEvent::UPDATE_MONEY); }
void MoneyPanel::OnDisable() { Notifications::Leave(this); }

void MoneyPanel::UpdateUI() {
    const auto save = DBHelper::GetGameData();
    // Without a save the labels keep what they showed.
    if (!save) return;
    ShowAmount(*m_LbGold, save->gold);
    ShowAmount(*m_LbDiamond, save->ruby);
    txtShopToken->SetText(std::to_string(save->shop_token));
    iconStamina->SetValueWithMax(save->stamina);
    // A type other than kRegenerates, drawn as unlimited, locks the button; with no stamina record
    // it stays clickable.
    btnAddStamina->SetInteractable(!save->stamina || save->stamina->type == DBStamina::kRegenerates);
}

void MoneyPanel::ShowShopToken(bool on) {
    // Two counters share one slot, so exactly one of them is on after a call.
    shopTokenItem->SetActive(on);
    staminaItem->SetActive(!on);
}

void MoneyPanel::ClickShopToken() { PopupShopToken::getInstance()->Show("Images/Shop/shop_token", "shop_token"); }
void MoneyPanel::goToAddStamina() { PopupStamina::getInstance()->Show("money_panel"); }

void MaterialInfo::LoadData() {
    if (const auto save = DBHelper::GetGameData()) SetGameData(*save);
}

void MaterialInfo::SetGameData(const DBGameData& save) {
    // A save without a material record counts as 0.
    m4->SetValue(save.material ? save.material->m : 0);
    ShowAmount(*txtGold, save.gold);
    ShowAmount(*txtRuby, save.ruby);
}

// Gold and rubies go on and off together; m4 isn't affected.
void MaterialInfo::ShowRubyGold(bool on) {
    goldHolder->SetActive(on);
    rubyHolder->SetActive(on);
}

void MaterialInfo::ClickAddMaterial() { SceneInventory::Open(/*showTut*/ false); }
void MaterialInfo::goToShopGold() { PopupShop::CheckShowPopup(ShopTab::Gold); }
void MaterialInfo::goToShopGem() { PopupShop::CheckShowPopup(ShopTab::Ruby); }
