#pragma once
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

struct BaseRewardData;

// Takes a code and pays what the backend says it is worth.
class PopupGiftCode : public SingletonPopup<PopupGiftCode> {
    COMPONENT(PopupGiftCode)
protected:
    void OnStart() override;

private:
    void ClickRedeem();
    void ClickText();
    void ShowRedeemed(const BaseRewardData& reward);
    static void OnReward(bool gotoChest);

    Ref<InputField> txtName;
    Ref<Object> m_BtnLink; // where codes are given away
};
