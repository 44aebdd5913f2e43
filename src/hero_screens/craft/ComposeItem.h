/*
 * Declares the row of a craft job, whose three buttons share one callback and differ only in the
 * open type they pass.
 */
#pragma once
#include "hero_screens/craft/ComposeItemIcon.h"
#include "shell/cards/ItemHero.h"

// The row of a running job.
class ComposeItem : public Component {
    COMPONENT(ComposeItem)
public:
    // Has to be set before a button is pressed, as the clicks call it without a test.
    std::function<void(CraftItemType, const Text& jobUid, const Text& openType)> OpenItem;

    void SetItem(const DBPlayerComposeGear& job, const DBComposeGearConfig& recipe);
    void SetItem(const DBPlayerComposeMaterial& job, const DBComposeMaterialConfig& recipe);

protected:
    void OnUpdate() override;

private:
    // The auto parameters make this a template, so one body serves both kinds of job; it is
    // defined in the .cpp and usable only there.
    void Follow(CraftItemType type, const auto& job, const auto& recipe);
    void UpdateTime();
    void ClickReceive() { OpenItem(m_Type, m_JobUid, "normal"); }
    void ClickRuby() { OpenItem(m_Type, m_JobUid, "ruby"); }
    void ClickAds() { OpenItem(m_Type, m_JobUid, "ads"); }

    Ref<ComposeItemIcon> info;
    Ref<ItemHero> itemHero;
    Ref<FillBar> m_ProgressBar;
    Ref<Button> btnReceive, btnRuby, btnAds;
    Ref<Object> m_IconRuby;
    Ref<Label> txtRuby, txtAds;
    CraftItemType m_Type = CraftItemType::Weapon;
    Text m_JobUid;
    std::function<TimedJob()> m_Progress;
    // Starts at 0 and is moved on by each UpdateTime.
    double m_NextLook = 0;
};
