/*
 * Acts as a finger on the running interface: it feeds touches to the input and runs a frame after
 * each one. Elements are found by name or by the text they show. Click first checks what lies on
 * top at the centre of the element and throws if a press wouldn't reach it; Tap and Drag press at
 * the given points without that check.
 */
#include "engine/ui/pointer/Finger.h"

#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/ui/layout/Canvases.h"
#include "engine/ui/text/Label.h"

namespace {

constexpr int kFinger = 1; // 0 is the mouse
constexpr double kFrame = 1.0 / 60;

void Hold(Vec2 canvas, bool isDown) {
    Input::FeedTouch(kFinger, canvas, isDown);
    World::Get().Frame(kFrame);
}

std::string Read(const Label& label) { return TextFlow::Of(label.m_Text, label.m_FontSize).Plain(); }

std::vector<const Object*> FindShown(std::string_view nameOrText) {
    std::vector<const Object*> named, labelled;
    for (const UIRect* rect : Object::FindAllOfType<UIRect>()) {
        const Object& object = *rect->GetObject();
        if (object.Name() == nameOrText) named.push_back(&object);
        if (const auto* label = object.GetComponent<Label>(); label && Read(*label) == nameOrText)
            labelled.push_back(&object);
    }
    // Names go first: texts count only where no object has that name.
    return named.empty() ? labelled : named;
}
std::vector<const Object*> MustFind(std::string_view nameOrText) {
    auto found = FindShown(nameOrText);
    if (found.empty()) throw std::runtime_error("'" + std::string(nameOrText) + "' is not on the screen");
    return found;
}

bool IsReached(const Object* top, const Object& element) {
    return top && (top == &element || element.IsBelow(*top)); // a caption is pressed with its button
}

}

const Object* Finger::WhatCovers(const Object& element) {
    const Object* top = World::Get().Module<Canvases>().TopAt(UIRect::Of(element).CanvasCenter());
    // A hit on a part of the element, such as its caption, counts as the element itself.
    return top && top->IsBelow(element) ? &element : top;
}

void Finger::Tap(Vec2 canvas) {
    Hold(canvas, true);
    Hold(canvas, false);
}

void Finger::Click(const Object& element) {
    const Object* top = WhatCovers(element);
    if (!IsReached(top, element))
        throw std::runtime_error("'" + element.Name() + "' can't be pressed: " +
                                 (top ? "'" + top->Name() + "' lies over it" : "no element is there"));
    Tap(UIRect::Of(element).CanvasCenter());
}

void Finger::Click(std::string_view name) {
    const std::vector<const Object*> found = MustFind(name);
    // Several elements may share a name, so the first that can be reached is pressed. If none can,
    // Click gets the first one and throws with the reason.
    const auto reached =
        std::find_if(found.begin(), found.end(), [](const Object* o) { return IsReached(WhatCovers(*o), *o); });
    Click(reached == found.end() ? *found[0] : **reached);
}

void Finger::Drag(Vec2 from, Vec2 to, int frames) {
    Hold(from, true);
    // From 0 to 100 in 4 frames the finger is held at 25, 50, 75 and 100, then released there.
    // With 0 frames it is released at the end straight after the press.
    for (int i = 1; i <= frames; i++)
        Hold(Vec2::Lerp(from, to, static_cast<float>(i) / static_cast<float>(frames)), true);
    Hold(to, false);
}

Text Finger::TextOf(const Object& element) {
    const auto* label = element.GetComponentInChildren<Label>();
    if (!label) throw std::runtime_error("'" + element.Name() + "' shows no text");
    return Read(*label);
}
Text Finger::TextOf(std::string_view name) { return TextOf(*MustFind(name)[0]); }
bool Finger::IsShown(std::string_view name) { return !FindShown(name).empty(); }
