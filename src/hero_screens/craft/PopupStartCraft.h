#pragma once
#include "framework/dialogs/SingletonPopup.h"
#include "hero_screens/craft/PanelCraftSelect.h"

// The last look at a craft before it is paid.
class PopupStartCraft : public SingletonPopup<PopupStartCraft> {
    COMPONENT(PopupStartCraft)
public:
    using PopupBase::Show;
    void Show(CraftItemType type, const Row<DBComposeGearConfig>& recipe, const Shared<HeroModel>& hero,
              std::function<void(bool isOk)> onAnswer);

private:
    void ClickStart() { CloseWith(true); }
    void ClickCancel();
    void CloseWith(bool isOk);

    Ref<PanelCraftSelect> panelInfo;
    std::function<void(bool)> m_OnAnswer;
};
