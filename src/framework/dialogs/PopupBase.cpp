#include "engine/templates/Templates.h"
#include "engine/ui/UI.h"
#include "framework/dialogs/NewestDialog.h"
#include "framework/dialogs/SingletonPopup.h"

REFLECT_COMPONENT(PopupBase, Component, FIELDS(), METHODS(Show, Hide, RemovePopup))
static const Templates::RegisterFrame s_Frame(reflect::recordOf<PopupBase>, Templates::Frame::Dialog, 100);

namespace {
struct Newest {
    Ref<PopupBase> dialog;
    std::uint64_t frame = 0;
};
}

PopupBase* NewestDialog() {
    const Newest& newest = World::Get().Module<Newest>();
    return Time::Frame() <= newest.frame + 1 ? newest.dialog.Get() : nullptr;
}

// As its X does, its SKIP, or what goes on after a result. A dialog without one keeps the key from those below.
static void AnswerBackKey(const PopupBase& dialog) {
    for (const char* name : {"Close", "btnX", "btnSkip", "btnReceive", "btnContinue"}) {
        const Object* close = dialog.GetObject()->FindBelow(name);
        if (close && close->IsActiveInTree()) return close->GetComponent<Button>()->Click();
    }
}

void PopupBase::Show() {
    if (GetObject()->IsDying()) return;
    GetObject()->SetAsLastSibling(); // above the dialogs that were shown before
    SetActive(true);
    World::Get().Module<Newest>() = {this, Time::Frame()};
    UI::PopBackHandler(this);
    UI::PushBackHandler(this, [this] { AnswerBackKey(*this); });
}
void PopupBase::Hide() { SetActive(false); }
void PopupBase::RemovePopup() {
    SetActive(false);
    Object::Destroy(GetObject());
}
void PopupBase::ReleaseInstance() { Object::Destroy(GetObject()); }
