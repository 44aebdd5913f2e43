/*
 * Gives dialogs their common showing, hiding and handling of the back key. Show raises the dialog
 * to the top, records it as the newest and registers a back handler that clicks the first active
 * way out. NewestDialog reads that record, which is kept in the World and shared by all dialogs,
 * so a later Show replaces an earlier one.
 */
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
    // A dialog shown in frame 41 is returned in frames 41 and 42, and from 43 on the answer is
    // null.
    return Time::Frame() <= newest.frame + 1 ? newest.dialog.Get() : nullptr;
}

// Its X, its SKIP or CANCEL, or what goes on after a result.
static std::vector<Button*> WaysOut(const PopupBase& dialog) {
    std::vector<Button*> ways;
    // The order is the priority for the back key: an active Close is clicked before btnContinue. A
    // button under another name isn't found.
    for (const char* name : {"Close", "btnX", "btnSkip", "btnCancel", "btnReceive", "btnContinue"})
        if (const Object* found = dialog.GetObject()->FindBelow(name))
            if (auto* way = found->GetComponent<Button>()) ways.push_back(way);
    return ways;
}
// A dialog without one keeps the key from those below.
static void AnswerBackKey(const PopupBase& dialog) {
    // Looked up anew at each press, so a button that was hidden or revealed after Show is judged
    // by its present state.
    for (Button* way : WaysOut(dialog))
        if (way->GetObject()->IsActiveInTree()) return way->Click();
}

void PopupBase::Show() {
    // A dialog already marked for destruction must not become the newest one or take the back key.
    if (GetObject()->IsDying()) return;
    GetObject()->SetAsLastSibling(); // above the dialogs that were shown before
    SetActive(true);
    World::Get().Module<Newest>() = {this, Time::Frame()};
    for (Button* way : WaysOut(*this)) way->m_IsWayOut = true;
    // Popping first keeps a single handler for a dialog that is shown again and moves it to the
    // top.
    UI::PopBackHandler(this);
    UI::PushBackHandler(this, [this] { AnswerBackKey(*this); });
}
void PopupBase::Hide() { SetActive(false); }
// Unlike Hide, this ends the object, so the dialog can't be shown again afterwards.
void PopupBase::RemovePopup() {
    SetActive(false);
    Object::Destroy(GetObject());
}
void PopupBase::ReleaseInstance() { Object::Destroy(GetObject()); }
