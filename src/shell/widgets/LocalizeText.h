#pragma once
#include "engine/ui/UI.h"

// Keeps the label of its object in the player's language. Without such a key the label stays as it is.
class LocalizeText : public Component {
    COMPONENT(LocalizeText)
public:
    Text name_code;

    virtual void OnLocalizeChange();

protected:
    void OnEnable() override;
    void OnStart() override { OnLocalizeChange(); }
    void OnDisable() override;

    bool isCap = false;
};

// Every label of a template has one: the words in the file are their own key. What code has put there is left alone.
class FixedWords : public LocalizeText {
    COMPONENT(FixedWords)
public:
    void OnLocalizeChange() override;

protected:
    void OnCreate() override;

private:
    Text m_Shown; // a field, so that a copy knows it too
};
