#pragma once
#include "data/models/HeroSkill.h"
#include "engine/ui/UI.h"

// A skill of the selected hero, lit when it can be upgraded.
class IconSkill : public Component {
    COMPONENT(IconSkill)
public:
    Ref<Image> imageIcon;
    Ref<Label> level;
    Ref<Object> upgrade_icon;
    std::function<void(const Shared<HeroSkill>&)> OnClickSkill;

    void SetSkill(const Shared<HeroSkill>& skill);
    void OnClick();

private:
    Shared<HeroSkill> m_Skill;
};
