#include "shop/shortages/ItemStamina.h"

#include "data/facade/Config.h"
#include "data/tuning/StaminaTuning.h"
#include "economy/shop/StaminaUtils.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/DurationTexts.h"
#include "framework/text/LanguageUtils.h"
#include "services/ads/ButtonAds.h"
#include "shell/cards/ItemPowerUp.h"
#include "shell/header/PanelCurrency.h"
#include "shell/widgets/PriceLabel.h"

REFLECT_COMPONENT(ItemStamina, Component, FIELDS(iconStamina, m_ImgPack, txtAvail, txtRuby, txtAd, btnAd, listButtons),
                  METHODS(UpdateTime, ClickAds, ClickRuby))

namespace {

constexpr float kBetweenUpdates = 1;

int SecondsUntilNextVideo() {
    const int since = GamePlayerPrefs::CheckLastTime(GamePlayerPrefs::LAST_TIME_STAMINA_ADS);
    return since < 0 ? 0 : std::max(DBHelper::GetConfigInt(Tuning::STAMINA_ADS_WAIT) * 60 - since, 0);
}

const char* PictureOf(const DBStaminaConfig& pack) {
    if (pack.value < 50) return "Images/Shop/stamina_1";
    return pack.value < 100 ? "Images/Shop/stamina_2" : "Images/Shop/stamina_3";
}

}

void ItemStamina::SetConfig(const Row<DBStaminaConfig>& pack) {
    staminaConfig = pack;
    iconStamina->SetValue(pack->type, pack->value, "+");
    m_ImgPack->SetPicture(GameUtils::LoadImageAt(PictureOf(*pack)));
    ShowButton({pack->price_unit});
    PriceLabel::Show(*txtRuby, StaminaUtils::PriceOf(*pack));
    SetInteract(ShowWhatIsLeft());
    if (pack->price_unit == "ad") UpdateTime();
}

bool ItemStamina::ShowWhatIsLeft() {
    const int left = StaminaUtils::GetCount(*staminaConfig);
    txtAvail->SetText(LanguageUtils::Caption("available") + ": " + std::to_string(left) + "/" +
                      std::to_string(staminaConfig->count));
    return left > 0 && !StaminaUtils::IsUnlimited();
}

void ItemStamina::ShowButton(const List<Text>& names) { NamedButton::Show(names, listButtons); }

void ItemStamina::SetInteract(bool isUsable) {
    for (const auto& button : listButtons) button->SetInteractable(isUsable);
}

void ItemStamina::UpdateTime() {
    CallLater(&ItemStamina::UpdateTime, kBetweenUpdates);
    const bool isOnOffer = ShowWhatIsLeft();
    const int wait = isOnOffer ? SecondsUntilNextVideo() : 0;
    const bool isReady = isOnOffer && wait == 0;
    txtAd->SetText(wait > 0 ? MyUtils::FormatTimeSeconds(wait) : LanguageUtils::GetLocalizeShort("watch"));
    btnAd->SetInteractable(isReady);
    if (auto* video = btnAd->GetComponent<ButtonAds>(); video && isReady) video->UpdateUI();
}

void ItemStamina::ClickAds() {
    if (WatchAdAction) WatchAdAction(staminaConfig);
}
void ItemStamina::ClickRuby() {
    if (BuyRubyAction) BuyRubyAction(staminaConfig);
}
