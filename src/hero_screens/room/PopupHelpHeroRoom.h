#pragma once
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

// How the hero room works, on a few pages.
class PopupHelpHeroRoom : public SingletonPopup<PopupHelpHeroRoom> {
    COMPONENT(PopupHelpHeroRoom)
public:
    static constexpr int kSetBonusPage = 1;

    void Show() override;
    void ShowPage(int index);
    void NextPage() { Turn(1); }
    void PrevPage() { Turn(-1); }

private:
    void Turn(int by);

    List<Ref<Object>> listPage;
    Ref<Label> pageText, page1_desc, page2_desc, page3_1_desc, page3_2_desc, page3_3_desc;
    int currentIndexPage = 0;
};
