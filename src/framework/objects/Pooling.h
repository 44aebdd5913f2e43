#pragma once
#include "framework/objects/SingletonObject.h"

// Bins of reusable objects, one a template below Prefabs/. Idle ones wait as its children, across scene loads.
class Pooling : public SingletonObject<Pooling> {
    COMPONENT(Pooling)
public:
    static Pooling* Instance() { return getInstance(); }

    Object* SpawnObject(const Text& name, bool isEnable = true);
    Object* SpawnObject(const Text& name, bool isEnable, Vec2 position);
    // After a delay in real time; at once when it is 0 or less.
    void ReturnObject(const Text& name, Object* obj, float delayTime);
    void ReturnImmediately(const Text& name, Object* obj);

private:
    Object* Bin(const Text& name);
    Routine ReturnLater(Text name, Ref<Object> obj, float delayTime);
};
