#pragma once
#include "data/models/HeroModel.h"
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

// What a skill gives at one of its levels.
class SkillStat : public Component {
    COMPONENT(SkillStat)
public:
    Ref<Label> m_Level, m_Desc;

    void Show(const HeroSkill& skill, const HeroModel& hero, int level);

private:
    Ref<Label> m_Value, m_PowerTxt, m_Power;
    Ref<Image> m_IconValue;
    Ref<Object> m_Max; // the highest one
};

// A skill as it is and as it would be, and the way there.
class PopupSkillDetail : public PopupBase {
    COMPONENT(PopupSkillDetail)
public:
    Ref<SkillStat> m_Skill1Stat, m_Skill2Stat;
    std::function<void()> OnUpgraded;

    using PopupBase::Show;
    void Show(const Shared<HeroSkill>& skill, const Shared<HeroModel>& hero); // with computed stats
    void UpgradeSkill();
    void ClosePopup() { Hide(); }

private:
    void ShowUpgraded(int level);

    Ref<Image> m_SkillImg;
    Ref<Label> m_SkillName, m_SkillDesc, m_SkillPointRequire;
    Ref<Object> m_UpgradeBtn, m_GrayBtn;
    Shared<HeroSkill> m_Skill;
    Shared<HeroModel> m_Hero;
    int hero_skill_require = 0;
};
