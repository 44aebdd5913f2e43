#pragma once
#include "data/records/PlayerAccount.h"
#include "engine/ui/UI.h"

// The testers' editor of the save row. It tells the backend nothing: the row goes there with the next action.
class UITestGameData : public Component {
    COMPONENT(UITestGameData)
public:
    Ref<InputField> m_EdtGold, m_EdtRuby, m_EdtStamina, m_EdtEventToken_Silver, m_EdtEventToken_Gold, m_EdtEXP,
        m_EdtLevel;

    void Show(bool isShown);

private:
    void SetGold();
    void SetRuby();
    void SetStamina();
    void SetEventToken_Silver();
    void SetEventToken_Gold();
    void SetLevel();
    void SetEXP();
    void Set(const InputField& input, void (*write)(DBGameData& save, int value));
    void UpdateUI();
};
