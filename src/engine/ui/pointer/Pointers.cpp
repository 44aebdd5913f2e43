#include "engine/ui/pointer/Pointers.h"

#include "engine/core/Hooks.h"
#include "engine/core/Time.h"
#include "engine/ui/layout/Canvases.h"
#include "engine/ui/pointer/Fingertip.h"
#include "engine/ui/pointer/QuickPresses.h"
#include "engine/ui/widgets/ScrollView.h"

namespace {

constexpr float kDragBegins = 10; // units from where it was pressed
constexpr float kThumbRolls = 13; // while it taps
constexpr float kNotch = 60;      // how far the wheel moves a list

using Raise = void (*)(Component&, const PointerEvent&);
using Answers = bool (*)(const Component&);

// Also to a hidden one: what was pressed gets its release.
void Tell(const Ref<Object>& object, Raise raise, const PointerEvent& event) {
    if (!object) return;
    std::vector<Ref<Component>> components;
    for (const auto& component : object->Components()) components.push_back(component.get());
    for (const auto& component : components)
        if (component && component->IsEnabled()) World::Guard(*component, "pointer", [&] { raise(*component, event); });
}

bool IsInteractable(const Object& object) {
    for (const Object* o = &object; o; o = o->Parent())
        if (const auto* group = o->GetComponent<CanvasGroup>(); group && !group->m_Interactable) return false;
    return true;
}

// The first object from here upwards that has such a hook.
Object* FindAnswer(Object* from, Answers answers) {
    for (Object* o = from; o; o = o->Parent())
        for (const auto& component : o->Components())
            if (component->IsLive() && answers(*component)) return IsInteractable(*o) ? o : nullptr;
    return nullptr;
}

// A list that can't move this way leaves the drag to what is around it.
Object* FindDragged(Object* from, Vec2 direction) {
    Object* found = FindAnswer(from, Hooks::AnswersDrag);
    const auto* scroll = found ? found->GetComponent<ScrollView>() : nullptr;
    return scroll && !scroll->CanScroll(direction) ? FindDragged(found->Parent(), direction) : found;
}

}

Pointers::Pointers() {
    Input::Touches(); // the input's own step comes first
    World::Get().On(Phase::Input, [this] { Update(); });
}

void Pointers::Block(Component* owner, bool on) {
    std::erase_if(m_Blockers, [&](const Ref<Component>& b) { return !b || b == owner; });
    if (on) m_Blockers.push_back(owner);
}
bool Pointers::IsBlocked() {
    return std::any_of(m_Blockers.begin(), m_Blockers.end(), [](const Ref<Component>& b) { return bool(b); });
}
bool Pointers::IsOverUI(int finger) const {
    for (const auto& f : m_Fingers)
        if (f->event.finger == finger) return bool(f->event.pressed);
    return false;
}

// The lists that still moved there.
static bool StopLists(const Object* under) {
    bool haveStopped = false;
    for (const Object* o = under; o; o = o->Parent())
        if (auto* list = o->GetComponent<ScrollView>()) haveStopped |= list->Stop();
    return haveStopped;
}

static Object* FindUnder(Vec2 position, bool isMouse) {
    return isMouse ? World::Get().Module<Canvases>().TopAt(position) : Fingertip::FindPressed(position);
}
Object* Pointers::Finger::Under() const { return FindUnder(event.position, isMouse); }
Object* Pointers::FindClicked(Vec2 position, bool isMouse) {
    return FindAnswer(FindUnder(position, isMouse), Hooks::AnswersClick);
}

void Pointers::Update() {
    QuickPresses::Watch();
    const std::vector<Touch> touches = Input::Touches(); // a handler may run a frame of its own input
    for (const Touch& touch : touches) Take(touch);
    TurnWheel(Input::TakeWheel());
    if (Input::IsDown(Key::Escape)) AnswerBackKey();
}

Pointers::Finger* Pointers::Find(int number) const {
    const auto found = std::ranges::find_if(m_Fingers, [&](const auto& f) { return f->event.finger == number; });
    return found == m_Fingers.end() ? nullptr : found->get();
}
Pointers::Finger& Pointers::Add(const Touch& touch) {
    Finger& finger = *m_Fingers.emplace_back(std::make_unique<Finger>());
    finger.event.finger = touch.finger;
    finger.event.pressedAt = touch.position;
    return finger;
}

void Pointers::Take(const Touch& touch) {
    Finger* known = Find(touch.finger);
    if (!known && (!touch.isDown || IsBlocked())) return;
    Finger& finger = known ? *known : Add(touch);
    finger.isMouse = touch.isMouse;
    finger.event.position = touch.position;
    finger.event.moved = touch.moved;
    if (touch.isDown) Down(finger);
    Move(finger);
    if (!touch.isUp) return;
    Up(finger);
    std::erase_if(m_Fingers, [&](const auto& f) { return f.get() == &finger; });
}

// It is pulled from where it landed.
void Pointers::PressWaiting(Object& element) {
    if (IsBlocked()) return;
    for (const Touch& touch : std::vector(Input::Touches())) {
        if (touch.isDown || touch.isUp) continue; // that one presses and lets go by itself
        Finger* known = Find(touch.finger);
        const auto isTaken = [&](const Ref<Object>& by) { return by && by != &element; };
        if (known && (isTaken(known->press) || isTaken(known->click) || isTaken(known->drag))) continue;
        const Object* top = FindUnder(touch.position, touch.isMouse);
        if (!top || !top->IsBelow(element)) continue;
        Finger& finger = known ? *known : Add(touch);
        const Vec2 landed = finger.event.pressedAt;
        finger.event.position = UIRect::Of(element).ContainsPoint(landed) ? landed : touch.position;
        Down(finger);
        finger.event.moved = touch.position - finger.event.position;
        finger.event.position = touch.position;
        return Move(finger);
    }
}

void Pointers::Hover(Finger& finger, Object* over) {
    const Ref<Object> before = std::exchange(finger.event.over, over);
    if (before == over) return;
    const auto tell = [&](Object* from, const Object* other, Raise raise) {
        for (Object* o = from; o && !(other && other->IsBelow(*o)); o = o->Parent()) Tell(o, raise, finger.event);
    };
    tell(before.Get(), over, Hooks::PointerExit);
    tell(over, before.Get(), Hooks::PointerEnter);
}

void Pointers::Down(Finger& finger) {
    Object* top = finger.Under();
    finger.event.pressedAt = finger.event.position;
    finger.event.moved = {};
    finger.event.pressed = top;
    finger.ground = World::Get().Module<Canvases>().TopAt(finger.event.position);
    finger.press = FindAnswer(top, Hooks::AnswersPress);
    finger.drag = nullptr;
    const bool isMeant = QuickPresses::IsMeant(finger.event.finger, finger.event.position, finger.isMouse);
    finger.click = isMeant ? FindAnswer(top, Hooks::AnswersClick) : nullptr;
    finger.isDragging = false;
    if (StopLists(finger.ground.Get())) finger.press = finger.click = nullptr; // that is all it was meant for
    Hover(finger, top);
    Tell(finger.press, Hooks::PointerDown, finger.event);
}

void Pointers::BeginDrag(Finger& finger) {
    const Vec2 way = finger.event.position - finger.event.pressedAt;
    finger.drag = FindDragged(finger.ground.Get(), way);
    if (!finger.drag) finger.drag = FindDragged(finger.event.pressed.Get(), way);
    finger.isDragging = true;
    if (!finger.drag) return;
    if (finger.drag != finger.press) { // the list moves, so the button on it is let go
        Tell(std::exchange(finger.press, nullptr), Hooks::PointerUp, finger.event);
    }
    if (finger.drag != finger.click) finger.click = nullptr;
    Tell(finger.drag, Hooks::BeginDrag, finger.event);
}

void Pointers::Move(Finger& finger) {
    if (finger.event.moved == Vec2()) return;
    Hover(finger, finger.Under());
    if (!finger.isDragging) {
        const float begins = finger.click && !finger.isMouse ? kThumbRolls : kDragBegins;
        if (Vec2::Distance(finger.event.position, finger.event.pressedAt) < begins) return;
        BeginDrag(finger);
    }
    Tell(finger.drag, Hooks::Drag, finger.event);
}

void Pointers::Up(Finger& finger) {
    Tell(finger.press, Hooks::PointerUp, finger.event);
    if (finger.click && FindAnswer(finger.Under(), Hooks::AnswersClick) == finger.click.Get() && !IsBlocked()) {
        const Ref<Object> clicked = finger.click;
        for (const auto& each : m_Fingers) each->click = nullptr; // the others pressed what may be on its way out now
        Tell(clicked, Hooks::PointerClick, finger.event);
    }
    if (finger.isDragging) Tell(finger.drag, Hooks::EndDrag, finger.event);
    Hover(finger, nullptr);
}

// The innermost list under the mouse that has more than it shows.
void Pointers::TurnWheel(Vec2 notches) {
    if (notches == Vec2() || IsBlocked()) return;
    for (Object* o = World::Get().Module<Canvases>().TopAt(Input::MousePosition()); o; o = o->Parent()) {
        auto* list = o->GetComponent<ScrollView>();
        if (!list || !list->IsLive() || list->Overflow() == Vec2() || !IsInteractable(*o)) continue;
        const bool isRow = list->Overflow().y <= 0; // most mice have only one wheel
        return list->ScrollBy((isRow ? Vec2{notches.x - notches.y, 0} : Vec2{notches.x, -notches.y}) * kNotch);
    }
}

// Who lies on top answers; of those on one canvas, who came last.
void Pointers::AnswerBackKey() {
    std::erase_if(backHandlers, [](const BackHandler& h) { return !h.owner; });
    const BackHandler* top = nullptr;
    for (const BackHandler& handler : backHandlers)
        if (handler.owner->IsLive() && (!top || !Canvases::IsBelow(*handler.owner, *top->owner))) top = &handler;
    if (!top) return;
    const BackHandler answering = *top; // its answer may change the list
    World::Guard(*answering.owner, "back key", answering.call);
}
