/*
 * Draws one kind of chest and passes its clicks on. Show keeps the kind and the ids of the chests,
 * and the Click methods hand these to the Action callbacks, so a click acts on what was drawn
 * last. MinutesToFreeChest decides whether the box offers a free chest, a countdown or neither.
 */
#include "shop/ChestBox.h"

#include "data/facade/Account.h"
#include "engine/values/Case.h"
#include "framework/DurationTexts.h"
#include "framework/LanguageUtils.h"
#include "shell/ChestAnimation.h"

REFLECT_COMPONENT(ChestBox, Component,
                  FIELDS(txtChestName, txtCount, txtTimeCountDown, txtPriceRuby1, txtPriceRuby10, chestAnimation,
                         btnOpenOne, btnOpenAll, btnOpenFree, btnOpenOneRuby, btnOpenTenRuby),
                  METHODS(ClickOpenOne, ClickOpenAll, ClickOpenFree, ClickOpenOneRuby, ClickOpenTenRuby))

std::optional<int> ChestBox::MinutesToFreeChest(const ChestBoxItem& item) {
    // No value means that waiting won't help: data is missing or the free chests are used up. Zero
    // means that one can be opened now.
    const auto save = DBHelper::GetGameData();
    if (!save || !save->chest_time || !item.chestConfig || !item.chestConfig->data) return std::nullopt;
    const ChestTime& times = *save->chest_time;
    const auto& config = *item.chestConfig->data;
    const auto left = [&](const auto& record) -> std::optional<int> {
        if (!record || record->free_open >= config.free_time) return std::nullopt;
        if (!record->last_free_open) return 0;
        // From seconds to minutes. Rounding up keeps the result above zero until the wait is over:
        // with a wait of 60 and the last opening 90 seconds ago, 58.5 are left and 59 is returned.
        const double passed = (Time::UtcNow() - *record->last_free_open) / 60;
        return std::max(static_cast<int>(std::ceil(config.free_time_wait - passed)), 0);
    };
    if (item.chestType == "wood") return left(times.chest_wood);
    if (item.chestType == "iron") return left(times.chest_iron);
    if (item.chestType == "gold") return left(times.chest_gold);
    // Every kind not named above is read as a shard chest.
    return left(times.chest_shard);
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
    // An optional without a value is neither equal to 0 nor greater than 0, so both the button and
    // the countdown are then hidden.
    btnOpenFree->SetActive(wait == 0);
    txtTimeCountDown->SetActive(wait > 0);
    if (wait > 0) txtTimeCountDown->SetText("FREE IN " + MyUtils::FormatTimeMinutes(*wait));

    const bool isSold = m_Type != "wood" && item.chestConfig;
    btnOpenOneRuby->SetActive(isSold);
    btnOpenTenRuby->SetActive(isSold);
    // The price labels keep their old text, but their buttons are hidden by now.
    if (!isSold) return;
    txtPriceRuby1->SetText("1x   " + std::to_string(item.chestConfig->price_ruby_1));
    txtPriceRuby10->SetText("10x   " + std::to_string(item.chestConfig->price_ruby_10));
}

// Reads the first id, so it needs at least one chest; Show hides this button when the count is 0.
void ChestBox::ClickOpenOne() { ActionOpen(m_Type, {*m_Uids.begin()}); }
void ChestBox::ClickOpenAll() { ActionOpen(m_Type, m_Uids); }
void ChestBox::ClickOpenFree() { ActionOpenFreeChest(m_Type); }
void ChestBox::ClickOpenOneRuby() { ActionOpenRuby(m_Type, 1); }
void ChestBox::ClickOpenTenRuby() { ActionOpenRuby(m_Type, 10); }
