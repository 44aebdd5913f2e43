#include "hero_screens/craft/CraftPicker.h"

#include "framework/objects/Notices.h"

REFLECT_COMPONENT(CraftPicker, PopupBase, FIELDS(listItemHolder), METHODS(ClickCancel))

void CraftPicker::ClickCancel() {
    Notifications::Post(GameEvent::EVENT_CRAFT_CANCEL);
    RemovePopup();
}
