#pragma once
#include "framework/dialogs/SingletonPopup.h"
#include "shell/cards/BasicSlotItem.h"
#include "shell/cards/ItemReward.h"

// Shows the items that are about to be taken apart, and the material that they give.
class PopupDisassemble : public SingletonPopup<PopupDisassemble> {
    COMPONENT(PopupDisassemble)
public:
    Ref<Object> listItemHolder;

    using PopupBase::Show;
    void Show(const List<Text>& gearUids, const List<Text>& weaponUids, std::function<void(bool isOk)> onAnswer);

private:
    void ClickOk() { CloseWith(true); }
    void clickCancel() { CloseWith(false); }
    void CloseWith(bool isOk);

    Ref<BasicSlotItem> m_PrefabSlotItem;
    Ref<ItemReward> itemReward;
    std::function<void(bool)> actionCallack;
};
