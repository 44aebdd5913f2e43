#pragma once
#include "engine/core/Object.h"

// Copies of templates, and what a template has to have. Where a text lacks it, these throw: the log tells what is
// missing, and the program goes on.

struct TemplateOrigins {
    std::map<const Object*, std::string> places; // where each template begins, as "file:line"
};
std::string OriginOf(const Object& object); // "file:line: ", for the log; of a copy nothing

[[noreturn]] void ThrowMissing(const Object& object, std::string_view part);

template <class T>
T& Need(const Object& object) {
    if (T* found = object.GetComponent<T>()) return *found;
    ThrowMissing(object, reflect::recordOf<T>.name);
}
template <class T>
T& Need(const Component& component) {
    return Need<T>(*component.GetObject());
}
template <class T>
T& NeedBelow(const Object& object) { // on it, or on an active object below it
    if (T* found = object.GetComponentInChildren<T>()) return *found;
    ThrowMissing(object, reflect::recordOf<T>.name);
}
Object& NeedBelow(const Object& object, std::string_view name);

// A copy, as its component. None is left when it lacks that, or gave up its own creation.
template <class T, class... Place>
T* Make(const Object* original, Place... place) {
    if (!original) throw std::runtime_error(std::string("there is no template for ") + reflect::recordOf<T>.name);
    Need<T>(*original);
    const Object* copy = Object::Instantiate(*original, place...);
    if (copy->IsDying()) throw std::runtime_error(OriginOf(*original) + copy->Name() + " could not be made");
    return copy->GetComponent<T>();
}
