/*
 * Fills the input fields from the save row and writes one field back at a time. Each setter passes
 * its own field and a small writer to Set, which parses, writes, saves, redraws and then starts
 * the confirmation. The row is fetched anew for each edit and each redraw, so no copy of it is
 * kept between clicks.
 */
#include "shell/testers/UITestGameData.h"

#include "data/facade/Account.h"
#include "engine/core/Notifications.h"
#include "engine/values/Number.h"
#include "framework/dialogs/PopupLoading.h"
#include "framework/dialogs/Toast.h"
#include "framework/objects/CallFuncDelay.h"
#include "framework/objects/Notices.h"
#include "shell/header/UIHeader.h"

REFLECT_COMPONENT(UITestGameData, Component,
                  FIELDS(m_EdtGold, m_EdtRuby, m_EdtStamina, m_EdtEventToken_Silver, m_EdtEventToken_Gold, m_EdtEXP,
                         m_EdtLevel),
                  METHODS(SetGold, SetRuby, SetStamina, SetEventToken_Silver, SetEventToken_Gold, SetLevel, SetEXP))

namespace {

constexpr float kConfirmAfter = 1, kConfirmationStays = 2;

void SetToken(DBGameData& save, const Text& name, int count) {
    // The token map may be null in a row; it gets an empty one before it is indexed.
    if (save.tokens.IsNull()) save.tokens = Map<Text, int>::Empty();
    save.tokens[name] = count;
}

void Confirm() {
    PopupLoading::Show("Loading");
    // The data is already saved by now; only the loading popup and the toast wait. Real time lets
    // them finish in a pause too.
    CallFuncDelay::CallFunc(kConfirmAfter, /*isRealTime*/ true, [] {
        PopupLoading::Hide();
        Notifications::Post(GameEvent::UPDATE_MONEY); // the header hears it too
        Toast::getInstance()->showToast("Set data complete!", kConfirmationStays);
    });
}

}

void UITestGameData::Show(bool isShown) {
    SetActive(isShown);
    // Filled on each showing, because the row may have changed while the panel was hidden.
    if (isShown) UpdateUI();
}

void UITestGameData::UpdateUI() {
    const auto save = DBHelper::GetGameData();
    if (!save) return;
    m_EdtGold->SetText(std::to_string(save->gold));
    m_EdtRuby->SetText(std::to_string(save->ruby));
    // A row without stamina reads as 0, and looking at it does not create the record.
    m_EdtStamina->SetText(std::to_string(save->stamina ? save->stamina->value : 0));
    m_EdtEventToken_Silver->SetText(std::to_string(save->GetTokenCount("silver")));
    m_EdtEventToken_Gold->SetText(std::to_string(save->GetTokenCount("gold")));
    m_EdtEXP->SetText(std::to_string(save->exp));
    m_EdtLevel->SetText(std::to_string(save->level));
    // Only a header that already exists is redrawn; none is made for this.
    if (UIHeader* header = UIHeader::Existing()) header->UpdateUI();
}

// The writer is a plain function pointer, so the lambdas passed in can capture nothing and get the
// row and the number as arguments.
void UITestGameData::Set(const InputField& input, void (*write)(DBGameData&, int)) {
    const auto value = ParseNumber<int>(input.GetText());
    const auto save = DBHelper::GetGameData();
    // Text that is no whole number, or a missing row, ends it here: nothing is saved and no
    // confirmation appears.
    if (!value || !save) return;
    write(*save, *value);
    DBHelper::SaveGameData(save);
    // Comes after the save, since it reads the row again. It refills all the fields, also those
    // typed in but not yet set.
    UpdateUI();
    Confirm();
}

void UITestGameData::SetGold() {
    Set(*m_EdtGold, [](DBGameData& save, int value) { save.gold = value; });
}
void UITestGameData::SetRuby() {
    Set(*m_EdtRuby, [](DBGameData& save, int value) { save.ruby = value; });
}
void UITestGameData::SetStamina() {
    Set(*m_EdtStamina, [](DBGameData& save, int value) {
        // Only a new record gets its type here; an existing one keeps its own and changes its
        // value alone.
        if (!save.stamina) save.stamina.emplace().type = DBStamina::kRegenerates;
        save.stamina->value = value;
    });
}
void UITestGameData::SetEventToken_Silver() {
    Set(*m_EdtEventToken_Silver, [](DBGameData& save, int value) { SetToken(save, "silver", value); });
}
void UITestGameData::SetEventToken_Gold() {
    Set(*m_EdtEventToken_Gold, [](DBGameData& save, int value) { SetToken(save, "gold", value); });
}
void UITestGameData::SetLevel() {
    Set(*m_EdtLevel, [](DBGameData& save, int value) { save.level = value; });
}
void UITestGameData::SetEXP() {
    Set(*m_EdtEXP, [](DBGameData& save, int value) { save.exp = value; });
}
