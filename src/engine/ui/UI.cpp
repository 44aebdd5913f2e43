/*
 * Offers UI functions that mostly pass through to the world's Pointers module, which keeps the
 * back handlers and input blocks.
 */
#include "engine/ui/UI.h"

#include "engine/ui/pointer/Pointers.h"

static Pointers& ThePointers() { return World::Get().Module<Pointers>(); }

void UI::PushBackHandler(Component* owner, std::function<void()> f) {
    ThePointers().backHandlers.push_back({owner, std::move(f)});
}
void UI::PopBackHandler(Component* owner) {
    auto& handlers = ThePointers().backHandlers;
    const auto newest =
        std::find_if(handlers.rbegin(), handlers.rend(), [&](const auto& handler) { return handler.owner == owner; });
    // A reverse iterator's base lies one place behind its element, hence the step before the
    // erase. Just the owner's newest handler goes; without one nothing happens.
    if (newest != handlers.rend()) handlers.erase(std::next(newest).base());
}

Object* UI::CreateCanvas(std::string name, int sortingOrder) {
    Object* object = Object::Create(std::move(name));
    object->AddComponent<Canvas>()->m_SortingOrder = sortingOrder;
    return object;
}

void UI::BlockInput(Component* owner, bool on) { ThePointers().Block(owner, on); }
bool UI::IsPointerOverUI(int finger) { return ThePointers().IsOverUI(finger); }

Object* UI::FindElement(std::string_view name) {
    // With duplicate names the first one found wins.
    for (UIRect* rect : Object::FindAllOfType<UIRect>())
        if (rect->GetObject()->Name() == name) return rect->GetObject();
    return nullptr;
}
