#pragma once
#include "data/records/TextConfig.h"
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

// News that greets the player at the home, perhaps with a way to a screen or a page.
class PopupHomeNotice : public SingletonPopup<PopupHomeNotice> {
    COMPONENT(PopupHomeNotice)
public:
    Ref<Label> title;

    static bool Trigger(const Text& trigger); // shows the first that is due, and tells whether there was one
    static Rows<DBHomeNotice> getListActiveNotice();
    static bool CanShowNotice(const DBHomeNotice& notice, const DBGameData& save);

    using PopupBase::Show;
    void Show(const Row<DBHomeNotice>& notice);

private:
    void ClickAction();
    void ClickHidePopup();

    static inline auto& showedPopup = Resettable(std::map<std::string, int>()); // times, in this run of the game

    Ref<Label> desc, txtBtnAction, txtNote;
    Ref<Object> imgIcon;
    Ref<Image> bg;
    Row<DBHomeNotice> _currentNotice;
};
