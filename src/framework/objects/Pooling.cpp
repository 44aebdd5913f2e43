/*
 * Hands out copies of templates and takes them back for reuse. A spawn prefers an idle object from
 * the bin of that name and copies the template only when the bin is empty; a return switches the
 * object off and puts it under the bin. Return an object under the name it was spawned with, or a
 * later spawn gets the wrong kind.
 */
#include "framework/objects/Pooling.h"

REFLECT_COMPONENT(Pooling, Component, FIELDS(), METHODS())

Object* Pooling::Bin(const Text& name) {
    for (int i = 0; Object* bin = GetObject()->Child(i); i++) // FindChild would take a "/" in the name for a path
        if (bin->Name() == name) return bin;
    return Object::Create(name, GetObject());
}

Object* Pooling::SpawnObject(const Text& name, bool isEnable) {
    Object* object = Bin(name)->Child(0);
    // Leaving the bin marks the object as in use; otherwise the next spawn would take it again.
    if (object)
        object->SetParent(nullptr);
    else
        object = Singletons::CopyTemplate("Prefabs/" + name, name);
    object->SetActive(isEnable);
    return object;
}

Object* Pooling::SpawnObject(const Text& name, bool isEnable, Vec2 position) {
    // Spawned inactive and moved first, so that a reused object does not become active at its old
    // place.
    Object* object = SpawnObject(name, false);
    object->SetPosition(position);
    object->SetActive(isEnable);
    return object;
}

void Pooling::ReturnObject(const Text& name, Object* obj, float delayTime) {
    if (delayTime <= 0)
        ReturnImmediately(name, obj);
    else
        StartRoutine(ReturnLater(name, obj, delayTime));
}

// Holds a copy of the name and a Ref, since the object may be destroyed during the wait;
// ReturnImmediately then ignores it.
Routine Pooling::ReturnLater(Text name, Ref<Object> obj, float delayTime) {
    co_await RealSeconds(delayTime);
    ReturnImmediately(name, obj.Get());
}

void Pooling::ReturnImmediately(const Text& name, Object* obj) {
    if (!obj || obj->IsDying()) return;
    obj->SetName(name);
    obj->SetActive(false);
    obj->SetParent(Bin(name));
}
