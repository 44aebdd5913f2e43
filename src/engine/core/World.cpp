/*
 * Advances the clock once a frame, then runs queued work, hooks, routines and engine phases in a
 * fixed order. Hooks are called through Guard, so one that throws is logged and the frame goes on.
 * Ending an object takes two steps: Doom marks its tree and takes it off the hook lists, and
 * FlushDestroyed later runs the last hooks and frees it. Lists that hooks may lengthen are walked
 * by index, and the queues hold Refs, which are checked for a target that has gone before its
 * turn.
 */
#include "engine/core/World.h"

#include <mutex>

#include "engine/core/Caught.h"
#include "engine/core/Clock.h"
#include "engine/core/DelayedCalls.h"
#include "engine/core/HookLists.h"
#include "engine/core/Hooks.h"
#include "engine/core/Routines.h"

namespace {
constexpr double kLongestFrame = 0.1; // after a hitch the game goes on instead of leaping

struct MainThreadQueue {
    std::mutex lock;
    std::vector<std::function<void()>> work;
};
MainThreadQueue& TheQueue() {
    static MainThreadQueue queue;
    return queue;
}
void DrainMainThreadQueue() {
    std::vector<std::function<void()>> work;
    {
        std::lock_guard hold(TheQueue().lock);
        // The work runs after the lock is released, so it may call RunOnMainThread itself without
        // a deadlock; what it adds waits for the next frame.
        work.swap(TheQueue().work);
    }
    for (auto& f : work) World::Guard("work for the main thread", f);
}
}

void RunOnMainThread(std::function<void()> work) {
    std::lock_guard hold(TheQueue().lock);
    TheQueue().work.push_back(std::move(work));
}

World::World() : m_Root(new Object("root")) {
    if (s_Current) throw std::logic_error("there is a world already");
    s_Current = this;
    m_Root->m_IsActiveInTree = true;
    m_Persistent = Object::Create("persistent", m_Root.get());
    m_Scene = Object::Create("scene", m_Root.get());
    m_Templates = Object::Create("templates", m_Root.get());
    // Awaken passes these marks down to trees copied below this root, which keeps their hooks from
    // running.
    m_Templates->m_IsTemplate = true;
    m_Templates->m_IsActive = m_Templates->m_IsActiveInTree = false;
}

World::~World() {
    m_NextScene = nullptr;
    m_Scene->EachChild([&](Object& child) { Doom(&child); });
    m_Persistent->EachChild([&](Object& child) { Doom(&child); });
    FlushDestroyed();
    m_Root.reset();
    // Objects went first, as their teardown still uses the hook lists. A module that asks for
    // another one in its constructor is listed after it, and so goes before it.
    for (auto index = m_ModuleOrder.rbegin(); index != m_ModuleOrder.rend(); ++index) m_Modules[*index].reset();
    s_Current = nullptr;
    std::lock_guard hold(TheQueue().lock);
    TheQueue().work.clear();
}

void World::ThrowMissing() { throw std::logic_error("there is no world"); }

// An index belongs to the type for the whole program, not to one world, so m_Modules can have
// empty slots for modules that this world hasn't used.
std::size_t World::NextModuleIndex() {
    static std::size_t next = 0;
    return next++;
}
void World::On(Phase phase, std::function<void()> step) {
    m_Phases[static_cast<int>(phase)].push_back(std::move(step));
}
void World::RunPhase(Phase phase) {
    auto& steps = m_Phases[static_cast<int>(phase)];
    for (std::size_t i = 0; i < steps.size(); i++) {
        // The copy keeps the running function alive if the vector has to grow; a step added now
        // still runs in this pass.
        const std::function<void()> step = steps[i]; // it may bring in a module that joins this phase
        Guard("engine", step);
    }
}

void World::LogCaught(std::string_view where, std::string_view hook) noexcept {
    const std::string place = hook.empty() ? std::string(where) : std::string(where) + " (" + std::string(hook) + ")";
    try {
        // This needs an exception that is being handled: outside a catch block it would end the
        // program.
        throw;
    } catch (const std::exception& e) {
        Log::Caught(place, e.what());
        if (Caught::listener) Caught::listener(hook, e);
    } catch (...) {
        Log::Caught(place, "unknown exception");
    }
}

// ---- the frame

void World::Frame(double realSeconds) {
    Clock& clock = Module<Clock>();
    Routines& routines = Module<Routines>();
    HookLists& hooks = Module<HookLists>();
    clock.frame++;
    clock.realDelta = realSeconds;
    clock.real += realSeconds;
    // Real time takes a hitch in full, game time at most 0.1 seconds of it before scaling: a stall
    // of 3 seconds at scale 2 adds 3 to real and 0.2 to now.
    clock.delta = std::min(realSeconds, kLongestFrame) * clock.scale;
    clock.now += clock.delta;

    DrainMainThreadQueue();
    RunPhase(Phase::Input);
    RunStarts();
    RunFixedSteps(clock.delta);
    hooks.Run(HookLists::kFrame);
    Module<DelayedCalls>().Run();
    routines.Run(Routines::Moment::Frame);
    RunPhase(Phase::Tweens);
    RunPhase(Phase::Skeletons);
    hooks.Run(HookLists::kLate);
    RunPhase(Phase::Layout);
    // The new scene is already there for this frame's Draw, but its OnStart calls wait for
    // RunStarts in the next frame.
    if (m_NextScene) SwitchScene();
    FlushDestroyed();
    RunPhase(Phase::Draw);
    routines.Run(Routines::Moment::EndOfFrame);
    routines.Compact();
    hooks.Compact();
}

void World::Run(double gameSeconds, double frame) {
    // Stopping at half a frame keeps rounding errors from adding or losing one: 1 second in frames
    // of 0.3 gives three. The sum is game time only at scale 1 and with frames of at most 0.1
    // seconds.
    for (double left = gameSeconds; left > frame / 2; left -= frame) Frame(frame);
}

void World::RunFixedSteps(double gameSeconds) {
    Clock& clock = Module<Clock>();
    m_UnspentFixedTime += gameSeconds;
    // What is left over carries into the next frame: 0.05 seconds give two steps and keep 0.01.
    // The small slack lets a step that is due run now even if rounding left the sum just below it.
    while (m_UnspentFixedTime >= Time::kFixedDelta - 1e-9) {
        m_UnspentFixedTime -= Time::kFixedDelta;
        clock.step++;
        // While this is set, Time::Delta returns the fixed step. It is cleared before RunStarts,
        // so an OnStart sees the frame's delta.
        clock.isInFixedStep = true;
        Module<HookLists>().Run(HookLists::kFixed);
        RunPhase(Phase::FixedStep);
        Module<Routines>().Run(Routines::Moment::FixedStep);
        clock.isInFixedStep = false;
        RunStarts();
        if (clock.scale == 0) m_UnspentFixedTime = 0; // paused in the middle: nothing moves any more
    }
}

void World::RunStarts() {
    // An OnStart may enable further components; they join the end of the queue and start in this
    // same pass.
    for (std::size_t i = 0; i < m_StartQueue.size(); i++) {
        Component* component = m_StartQueue[i].Get();
        if (!component) continue;
        // Cleared before the checks, so that a component disabled before its start can be queued
        // again when it is next enabled.
        component->m_IsStartQueued = false;
        if (component->m_IsStarted || !component->m_IsLive || component->m_Object->m_IsDying) continue;
        component->m_IsStarted = true;
        // Listed before OnStart, so that SetLive can take it off again if the component disables
        // itself in there.
        Module<HookLists>().Add(*component);
        Guard(*component, "start", [&] { component->OnStart(); });
    }
    m_StartQueue.clear();
}

// ---- lives

void World::SetLive(Component& component, bool on) {
    // Nothing is enabled before its OnCreate, and a repeated call runs no hook twice.
    if (component.m_IsLive == on || (on && !component.m_IsCreated)) return;
    component.m_IsLive = on;
    if (!on) {
        Module<HookLists>().Remove(component);
        Guard(component, "disabled", [&] { component.OnDisable(); });
        return;
    }
    // One that hasn't started is listed by RunStarts instead, so its frame hooks can't come before
    // OnStart.
    if (component.m_IsStarted) Module<HookLists>().Add(component);
    Guard(component, "enabled", [&] { component.OnEnable(); });
    // Checked again because OnEnable may have disabled the component, or switched it off and on
    // and so queued it already.
    if (!component.m_IsLive || component.m_IsStarted || component.m_IsStartQueued) return;
    component.m_IsStartQueued = true;
    m_StartQueue.push_back(&component);
}

void World::Awaken(Component& component) {
    Object& object = *component.m_Object;
    if (object.m_IsTemplate || component.m_IsCreated) return;
    component.m_IsCreated = true;
    Guard(component, "created", [&] { component.OnCreate(); });
    // Read after OnCreate, which may have changed any of these.
    SetLive(component, component.m_IsEnabled && object.m_IsActiveInTree && !object.m_IsDying && !component.m_IsDying);
}

namespace {
template <class F>
void EachInTree(Object& object, const F& f) {
    f(object);
    object.EachChild([&](Object& child) { EachInTree(child, f); });
}
}

// A copied tree comes alive: every OnCreate in it runs before the first OnEnable. The hooks may move objects elsewhere,
// so the rounds walk a list instead of the tree.
void World::Awaken(Object& root) {
    std::vector<Object*> all;
    // Parents are visited before their children, so each object copies marks that its parent has
    // just received.
    EachInTree(root, [&](Object& o) {
        o.m_IsTemplate = o.m_Parent->m_IsTemplate;
        o.m_IsActiveInTree = o.m_IsActive && o.m_Parent->m_IsActiveInTree;
        o.m_IsDying = o.m_Parent->m_IsDying;
        all.push_back(&o);
    });
    if (root.m_IsTemplate) return;
    for (Object* o : all) {
        for (std::size_t i = 0; i < o->m_Components.size(); i++) {
            Component& component = *o->m_Components[i];
            if (std::exchange(component.m_IsCreated, true)) continue;
            Guard(component, "created", [&] { component.OnCreate(); });
        }
    }
    for (Object* o : all) {
        // The object's state is read again for each component: if one OnEnable deactivates it, the
        // others stay off.
        for (std::size_t i = 0; i < o->m_Components.size() && o->m_IsActiveInTree && !o->m_IsDying; i++) {
            Component& component = *o->m_Components[i];
            SetLive(component, component.m_IsEnabled && !component.m_IsDying);
        }
    }
}

void World::Doom(Object* object) {
    if (!object || object->m_IsDying) return;
    // Only the top of the tree is queued. A later Doom of something below it returns early, as the
    // mark is set there, too. OnDisable and OnDestroy wait for the flush.
    m_Doomed.push_back(object);
    EachInTree(*object, [this](Object& o) {
        o.m_IsDying = true;
        for (auto& component : o.m_Components) Module<HookLists>().Remove(*component);
    });
}

void World::TearDown(Component& component) {
    component.m_IsDying = true;
    SetLive(component, false);
    component.StopAllRoutines();
    if (component.m_IsCreated) Guard(component, "destroyed", [&] { component.OnDestroy(); });
    // OnDestroy may have started new routines.
    component.StopAllRoutines();
}
void World::TearDown(Object& object) {
    object.m_IsDying = true;
    for (std::size_t i = 0; i < object.m_Components.size(); i++) TearDown(*object.m_Components[i]);
    for (std::size_t i = 0; i < object.m_Children.size(); i++) TearDown(*object.m_Children[i]);
}

static void DropRefs(Object& object) {
    for (auto& component : object.Components()) component->DropRefs();
    object.DropRefs();
}

void World::FlushDestroyed() {
    // Hooks may doom more while this runs: further components are handled in this loop, but those
    // doomed during the objects' loop below wait for the next flush.
    for (std::size_t i = 0; i < m_DoomedComponents.size(); i++) {
        Component* component = m_DoomedComponents[i].Get();
        if (!component) continue;
        TearDown(*component);
        auto& siblings = component->m_Object->m_Components;
        auto here = std::find_if(siblings.begin(), siblings.end(), [&](auto& c) { return c.get() == component; });
        // Taken out before the erase, so the destructor runs when the list of siblings is in order
        // again.
        std::unique_ptr<Component> last = std::move(*here);
        siblings.erase(here);
    }
    m_DoomedComponents.clear();
    for (std::size_t i = 0; i < m_Doomed.size(); i++) {
        Object* object = m_Doomed[i].Get();
        if (!object) continue;
        TearDown(*object);
        // Only after the whole tree was torn down, so none of its OnDestroy hooks runs between the
        // drops.
        EachInTree(*object, DropRefs);
        for (auto& child : object->m_Children) EachInTree(*child, DropRefs);
        auto& siblings = object->m_Parent->m_Children;
        auto here = std::find_if(siblings.begin(), siblings.end(), [&](auto& c) { return c.get() == object; });
        std::unique_ptr<Object> last = std::move(*here);
        siblings.erase(here);
    }
    m_Doomed.clear();
}

// ---- scenes and the application

void World::LoadScene(std::string name, std::function<void()> fill) {
    // A second call before the switch replaces the first.
    m_NextSceneName = std::move(name);
    m_NextScene = std::move(fill);
}

void World::SwitchScene() {
    // Emptied before fill runs, so a LoadScene inside fill queues another switch for the next
    // frame.
    const std::function<void()> fill = std::exchange(m_NextScene, nullptr);
    m_Scene->EachChild([&](Object& child) { Doom(&child); });
    // The old scene's last hooks run before fill makes anything new; persistent objects stay.
    FlushDestroyed();
    m_SceneName = m_NextSceneName;
    Guard("loading the scene " + m_SceneName, fill);
}

template <class F>
static void TellAll(const F& tell) {
    // The live ones are picked before the first call: one that an earlier hook disables is still
    // told, one that has been freed is skipped.
    std::vector<Ref<Component>> all;
    for (Component* component : Object::FindAllOfType<Component>())
        if (component->IsLive()) all.push_back(component);
    for (auto& component : all)
        if (component) tell(*component);
}
void World::PauseApplication(bool isPaused) {
    TellAll([&](Component& c) { Guard(c, "application pause", [&] { Hooks::ApplicationPause(c, isPaused); }); });
}
void World::FocusApplication(bool hasFocus) {
    // Set first, so hooks that ask HasFocus get the new answer.
    m_HasFocus = hasFocus;
    TellAll([&](Component& c) { Guard(c, "application focus", [&] { Hooks::ApplicationFocus(c, hasFocus); }); });
}
