#pragma once
#include "data/models/HeroModel.h"
#include "engine/ui/UI.h"
#include "framework/SingletonPopup.h"

// What a skill does now and on its next level, and that level's price in skill points.
class PopupSkillDetail : public SingletonPopup<PopupSkillDetail> {
    COMPONENT(PopupSkillDetail)
public:
    using PopupBase::Show;
    Ref<Image> m_SkillImg;
    Ref<Label> m_SkillName, m_SkillDesc, m_Level1, m_Level2, m_Value1, m_Value2, m_Desc1, m_SkillPointRequire;
    Ref<Object> m_Skill2Stat;
    Ref<Button> m_UpgradeBtn;
    std::function<void()> onChange;

    static PopupSkillDetail* getInstance() {
        return SingletonObject::getInstance("Prefabs/UI/Equipment/PopupSkillDetail", "PopupSkillDetail");
    }
    void Show(const Shared<HeroSkill>& skill, const Shared<HeroModel>& hero);
    void UpgradeSkill();
    void ClosePopup() { Hide(); }

private:
    void UpdateUI();

    Shared<HeroSkill> m_Skill;
    Shared<HeroModel> m_Hero;
};
