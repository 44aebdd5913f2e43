#pragma once
#include <string_view>

#include "engine/core/Ref.h"
#include "engine/core/Routine.h"
#include "engine/reflect/Reflect.h"
#include "engine/values/Vec2.h"

class Object;
class Collider;
struct PointerEvent;

// A piece of behaviour or display on an object. It is the first base class of every component.
class Component : public Tracked {
public:
    virtual const reflect::Record& GetRecord() const { return reflect::recordOf<Component>; }

    Object* GetObject() const { return m_Object; }
    template <class T>
    T* GetComponent() const; // on the same object
    template <class T>
    T* GetComponentInChildren() const;
    template <class T>
    T* GetComponentInParent() const;
    Vec2 Position() const; // in the world
    void SetPosition(Vec2 p);
    void SetActive(bool on); // the whole object

    bool IsEnabled() const { return m_IsEnabled; }
    void SetEnabled(bool on);
    bool IsLive() const { return m_IsLive; } // enabled, on an object that is active in the tree

    // Runs it up to its first wait. Deactivating the object stops its routines.
    RoutineId StartRoutine(Routine routine);
    void StopRoutine(RoutineId id);
    void StopAllRoutines();
    bool IsRunning(RoutineId id) const;

    // Calls a method without arguments later, in game time; 0 s means the next frame. The same call may be pending
    // several times. Deactivating doesn't cancel it. An unknown name throws at once.
    using Call = void (Component::*)();
    template <class T>
    void CallLater(void (T::*method)(), float seconds) {
        AddCall(static_cast<Call>(method), nullptr, seconds);
    }
    void CallLater(std::string_view method, float seconds);
    template <class T>
    void CancelCalls(void (T::*method)()) {
        CancelCall(static_cast<Call>(method), nullptr);
    }
    void CancelCalls(std::string_view method);
    void CancelCalls(); // all of this component
    bool IsCallPending(std::string_view method) const;

protected:
    // Hooks, in the order of a life. OnStart comes once, before the first fixed or frame hook.
    virtual void OnCreate() {}
    virtual void OnEnable() {}
    virtual void OnStart() {}
    virtual void OnFixedUpdate() {}
    virtual void OnUpdate() {}
    virtual void OnLateUpdate() {}
    virtual void OnDisable() {}
    virtual void OnDestroy() {}

    virtual void OnTriggerEnter(Collider&) {}
    virtual void OnTriggerExit(Collider&) {}
    virtual void OnApplicationPause(bool /*isPaused*/) {}
    virtual void OnApplicationFocus(bool /*hasFocus*/) {}

    virtual void OnPointerDown(const PointerEvent&) {}
    virtual void OnPointerUp(const PointerEvent&) {}
    virtual void OnPointerClick(const PointerEvent&) {}
    virtual void OnPointerEnter(const PointerEvent&) {}
    virtual void OnPointerExit(const PointerEvent&) {}
    virtual void OnBeginDrag(const PointerEvent&) {}
    virtual void OnDrag(const PointerEvent&) {}
    virtual void OnEndDrag(const PointerEvent&) {}

private:
    friend class Object;
    friend class World;
    friend class Routines;
    friend class DelayedCalls;
    friend class HookLists;
    friend class Instantiator;
    friend class Hooks; // lets the engine's other modules raise the protected hooks

    void AddCall(Call method, const reflect::Method* named, float seconds);
    void CancelCall(Call method, const reflect::Method* named);

    Object* m_Object = nullptr;
    bool m_IsEnabled = true, m_IsCreated = false, m_IsLive = false, m_IsStarted = false, m_IsStartQueued = false;
    bool m_IsDying = false;
    std::uint32_t m_FirstRoutine = 0;
    std::uint32_t m_PendingCalls = 0;
    // Places in the lists of the fixed, frame and late hooks.
    std::int32_t m_HookIndex[3] = {-1, -1, -1};
};
