#include "engine/resources/Templates.h"
#include "framework/SingletonPopup.h"

REFLECT_COMPONENT(PopupBase, Component, FIELDS(), METHODS(Show, Hide, RemovePopup))
static const Templates::RegisterFrame s_Frame(reflect::recordOf<PopupBase>, Templates::Frame::Dialog, 100);

void PopupBase::Show() {
    if (GetObject()->IsDying()) return;
    GetObject()->SetAsLastSibling(); // above the dialogs that were shown before
    SetActive(true);
}
void PopupBase::Hide() { SetActive(false); }
void PopupBase::RemovePopup() {
    SetActive(false);
    Object::Destroy(GetObject());
}
void PopupBase::ReleaseInstance() { Object::Destroy(GetObject()); }
