#pragma once
#include "data/models/HeroModel.h"
#include "engine/ui/UI.h"

// A skill of the selected hero, lit when it can be upgraded.
class IconSkill : public Component {
    COMPONENT(IconSkill)
public:
    Ref<Label> level;
    std::function<void(const Shared<HeroSkill>&)> OnClickSkill;

    void SetSkill(const Shared<HeroSkill>& skill);
    void OnClick();

private:
    Ref<Image> imageIcon;
    Ref<Object> bg_upgrade, bg_unupgrade, upgrade_icon;
    Shared<HeroSkill> m_Skill;
};

// What a hero can do without being asked.
class IconPassiveSkill : public Component {
    COMPONENT(IconPassiveSkill)
public:
    std::function<void(const Shared<HeroModel>&)> OnClickPassiveSkill;

    void SetHero(const Shared<HeroModel>& hero);
    void OnClick();

private:
    Ref<Image> imageIcon;
    Shared<HeroModel> m_Hero;
};
