#pragma once
#include "engine/ui/UI.h"
#include "shell/header/PanelCurrency.h"

class ItemMaterial;

// The counters of a dialog that covers the header.
class MoneyPanel : public Component {
    COMPONENT(MoneyPanel)
public:
    Ref<IconStamina> iconStamina;
    Ref<Button> btnAddStamina;

    void UpdateUI();
    void ShowShopToken(bool on); // in the place of the stamina

protected:
    void OnEnable() override;
    void OnStart() override { UpdateUI(); }
    void OnDisable() override;

private:
    void OnUpdateMoney() { UpdateUI(); }
    void ClickShopToken();
    void goToAddStamina();

    Ref<Label> m_LbGold, m_LbDiamond, txtShopToken;
    Ref<Object> shopTokenItem, staminaItem;
};

// The header's counters where things are crafted.
class MaterialInfo : public Component {
    COMPONENT(MaterialInfo)
public:
    Ref<ItemMaterial> m4;
    Ref<Button> btnAdd;

    void LoadData();
    void SetGameData(const DBGameData& save);
    void ShowButtonAdd(bool on) { btnAdd->SetActive(on); }
    void ShowRubyGold(bool on);

private:
    void ClickAddMaterial();
    void goToShopGold();
    void goToShopGem();

    Ref<Label> txtGold, txtRuby;
    Ref<Object> goldHolder, rubyHolder;
};
