/*
 * Passes a component's calls on to its object and to the world's modules for routines and delayed
 * calls. Calls by name are first looked up in the class's record and then go the same way as calls
 * by pointer.
 */
#include "engine/core/Component.h"

#include "engine/core/DelayedCalls.h"
#include "engine/core/Routines.h"

static const reflect::Register s_Component(reflect::recordOf<Component>,
                                           {.name = "Component", .size = sizeof(Component)});

Vec2 Component::Position() const { return m_Object->Position(); }
void Component::SetPosition(Vec2 p) { m_Object->SetPosition(p); }
void Component::SetActive(bool on) { m_Object->SetActive(on); }

void Component::SetEnabled(bool on) {
    m_IsEnabled = on;
    // Before creation only the flag is kept. Afterwards enabling alone doesn't make it live: the
    // object must be active in the tree and not dying.
    if (m_IsCreated) World::Get().SetLive(*this, on && m_Object->IsActiveInTree() && !m_Object->IsDying());
}

static Routines& AllRoutines() { return World::Get().Module<Routines>(); }
static DelayedCalls& AllCalls() { return World::Get().Module<DelayedCalls>(); }

RoutineId Component::StartRoutine(Routine routine) { return AllRoutines().Start(*this, std::move(routine)); }
void Component::StopRoutine(RoutineId id) { AllRoutines().Stop(id); }
void Component::StopAllRoutines() { AllRoutines().StopAll(*this); }
bool Component::IsRunning(RoutineId id) const { return AllRoutines().IsRunning(id); }

static const reflect::Method& MethodOf(const Component& component, std::string_view name) {
    const reflect::Method* method = component.GetRecord().FindMethod(name);
    // A delayed call has no argument to give, so a method that takes one is refused like an
    // unknown name, at once and not when the call is due.
    if (method && !method->takesArgument) return *method;
    throw std::logic_error(std::string(component.GetRecord().name) + " lists no method " + std::string(name));
}

void Component::AddCall(Call method, const reflect::Method* named, float seconds) {
    AllCalls().Add(*this, method, named, seconds);
}
void Component::CancelCall(Call method, const reflect::Method* named) { AllCalls().Cancel(*this, method, named); }
void Component::CallLater(std::string_view method, float seconds) {
    const reflect::Method& found = MethodOf(*this, method);
    // Hands over the record's entry too; calls by pointer pass null in its place.
    AddCall(found.plain, &found, seconds);
}
void Component::CancelCalls(std::string_view method) {
    const reflect::Method& found = MethodOf(*this, method);
    CancelCall(found.plain, &found);
}
void Component::CancelCalls() { AllCalls().CancelAll(*this); }
bool Component::IsCallPending(std::string_view method) const {
    return AllCalls().IsPending(*this, MethodOf(*this, method));
}
