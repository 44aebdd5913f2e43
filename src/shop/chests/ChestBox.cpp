#include "shop/chests/ChestBox.h"

#include "data/facade/Account.h"
#include "economy/chests/ChestCosts.h"
#include "economy/chests/ChestOpenings.h"
#include "engine/values/Case.h"
#include "framework/text/DurationTexts.h"
#include "framework/text/LanguageUtils.h"
#include "shell/rewards/ChestAnimation.h"
#include "shell/widgets/PriceLabel.h"

REFLECT_COMPONENT(ChestBox, Component,
                  FIELDS(txtChestName, txtCount, txtTimeCountDown, txtPriceRuby1, txtPriceRuby10, chestAnimation,
                         btnOpenOne, btnOpenAll, btnOpenFree, btnOpenOneRuby, btnOpenTenRuby),
                  METHODS(ClickOpenOne, ClickOpenAll, ClickOpenFree, ClickOpenOneRuby, ClickOpenTenRuby))

std::optional<int> ChestBox::MinutesToFreeChest(const ChestBoxItem& item) {
    const auto save = DBHelper::GetGameData();
    if (!save || !item.chestConfig || !item.chestConfig->data) return std::nullopt;
    const auto& config = *item.chestConfig->data;
    return ChestOpenings::Free(*save, item.chestType).MinutesToNext(config.free_time, config.free_time_wait);
}

static void ShowOffer(Label& label, const DBChestConfig& chest, int num) {
    PriceLabel::Show(label, PriceOfChests(chest, num));
    label.SetText(std::to_string(num) + "x   " + label.GetText());
}

void ChestBox::Show(const ChestBoxItem& item) {
    m_Type = item.chestType;
    m_Uids = List<Text>::Empty();
    for (const auto& chest : item.listChest) m_Uids.Add(chest->uid);
    txtChestName->SetText(ToUpper(LanguageUtils::GetLocalizeString("chest_name_" + m_Type, m_Type)));
    chestAnimation->ShowAnim(m_Type);
    txtCount->SetText(std::to_string(item.ChestCount()));
    btnOpenOne->SetActive(item.ChestCount() > 0);
    btnOpenAll->SetActive(item.ChestCount() > 1);

    const auto wait = MinutesToFreeChest(item);
    btnOpenFree->SetActive(wait == 0);
    txtTimeCountDown->SetActive(wait > 0);
    if (wait > 0) txtTimeCountDown->SetText("FREE IN " + MyUtils::FormatTimeMinutes(*wait));

    const bool isSold = m_Type != "wood" && item.chestConfig;
    btnOpenOneRuby->SetActive(isSold);
    btnOpenTenRuby->SetActive(isSold);
    if (!isSold) return;
    ShowOffer(*txtPriceRuby1, *item.chestConfig, 1);
    ShowOffer(*txtPriceRuby10, *item.chestConfig, 10);
}

void ChestBox::ClickOpenOne() { ActionOpen(m_Type, {*m_Uids.begin()}); }
void ChestBox::ClickOpenAll() { ActionOpen(m_Type, m_Uids); }
void ChestBox::ClickOpenFree() { ActionOpenFreeChest(m_Type); }
void ChestBox::ClickOpenOneRuby() { ActionOpenRuby(m_Type, 1); }
void ChestBox::ClickOpenTenRuby() { ActionOpenRuby(m_Type, 10); }
