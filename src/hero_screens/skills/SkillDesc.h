#pragma once
#include "data/models/HeroSkill.h"
#include "engine/ui/UI.h"

// A tip in a small box.
// Nothing uses it yet.
class SkillDesc : public Component {
    COMPONENT(SkillDesc)
public:
    void ShowSkill(const HeroSkill& skill); // for a few seconds
    void ShowText(const Text& key);         // until it is hidden
    void Hide() { SetActive(false); }

private:
    void Show(const Text& text);

    Ref<Label> txtSkillDesc;
};
