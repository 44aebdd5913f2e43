#pragma once
#include "data/models/HeroModel.h"
#include "engine/ui/UI.h"

// A skill of the selected hero, lit when it can be upgraded.
class IconSkill : public Component {
    COMPONENT(IconSkill)
public:
    Ref<Image> imageIcon;
    Ref<Label> level;
    Ref<Object> bg_upgrade, bg_unupgrade, upgrade_icon;
    std::function<void(const Shared<HeroSkill>&)> OnClickSkill;

    void SetSkill(const Shared<HeroSkill>& skill);
    void OnClick();

private:
    Shared<HeroSkill> m_Skill;
};

// What a hero can do without being asked.
class IconPassiveSkill : public Component {
    COMPONENT(IconPassiveSkill)
public:
    Ref<Image> imageIcon;
    std::function<void(const Shared<HeroModel>&)> OnClickPassiveSkill;

    void SetHero(const Shared<HeroModel>& hero);
    void OnClick();

private:
    Shared<HeroModel> m_Hero;
};
