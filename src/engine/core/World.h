#pragma once
#include <functional>
#include <memory>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/Time.h"

// Where an engine module joins the frame; docs/architecture.md gives the order.
enum class Phase {
    Input,     // events were gathered; fill our own input state
    FixedStep, // after the fixed hooks: bodies move, contacts are dispatched
    Tweens,
    Skeletons,
    Layout, // after the late hooks
    Draw,
    Count
};

// All objects, their time and the frame loop. There is one at a time; a test makes its own.
class World {
public:
    World();
    ~World();
    static World& Get() {
        if (!s_Current) [[unlikely]]
            ThrowMissing();
        return *s_Current;
    }
    static bool Exists() { return s_Current; }

    void Frame(double realSeconds);
    void Run(double gameSeconds, double frame = 1.0 / 60); // many frames; for tests

    // A module's state lives in the world: made at its first use, gone after the objects.
    template <class T>
    T& Module() {
        const std::size_t index = s_ModuleIndex<T>;
        if (m_Modules.size() <= index) m_Modules.resize(index + 1);
        if (!m_Modules[index]) {
            m_Modules[index] = std::make_shared<T>();
            m_ModuleOrder.push_back(index);
        }
        return *static_cast<T*>(m_Modules[index].get());
    }
    void On(Phase phase, std::function<void()> step);

    Object* Scene() const { return m_Scene; } // the current scene's root
    Object* Persistent() const { return m_Persistent; }
    Object* Templates() const { return m_Templates; } // templates live here; their hooks never run
    std::string_view SceneName() const { return m_SceneName; }

    // Queued: the caller's remaining lines run first. `fill` builds the new scene's objects below Scene(); all their
    // OnCreate and OnEnable run before any OnStart.
    void LoadScene(std::string name, std::function<void()> fill);
    bool IsLoadingScene() const { return static_cast<bool>(m_NextScene); }

    void PauseApplication(bool isPaused);
    void FocusApplication(bool hasFocus);
    bool HasFocus() const { return m_HasFocus; } // else another window has the keys

    // Runs f; what it throws is logged under this name, and the frame goes on.
    template <class F>
    static void Guard(std::string_view where, F&& f) noexcept {
        try {
            f();
        } catch (...) {
            LogCaught(where, {});
        }
    }
    template <class F>
    static void Guard(const Component& where, std::string_view hook, F&& f) noexcept {
        const char* name = where.GetRecord().name; // read before f, which may end the component
        try {
            f();
        } catch (...) {
            LogCaught(name ? name : "component", hook);
        }
    }

private:
    friend class Object;
    friend class Component;
    friend class Instantiator;
    static std::size_t NextModuleIndex();
    template <class T>
    static inline const std::size_t s_ModuleIndex = NextModuleIndex();
    static inline World* s_Current = nullptr;
    [[noreturn]] static void ThrowMissing();
    static void LogCaught(std::string_view where, std::string_view hook) noexcept; // the exception being handled

    void Awaken(Object& object);
    void Awaken(Component& component);
    void SetLive(Component& component, bool on);
    void RunStarts();
    void RunFixedSteps(double gameSeconds);
    void RunPhase(Phase phase);
    void SwitchScene();
    void FlushDestroyed();
    void TearDown(Object& object);
    void TearDown(Component& component);
    void Doom(Object* object);

    std::unique_ptr<Object> m_Root;
    Object *m_Scene = nullptr, *m_Persistent = nullptr, *m_Templates = nullptr;
    std::string m_SceneName;
    std::function<void()> m_NextScene;
    std::string m_NextSceneName;
    std::vector<std::shared_ptr<void>> m_Modules;
    std::vector<std::size_t> m_ModuleOrder;
    std::vector<std::function<void()>> m_Phases[static_cast<int>(Phase::Count)];
    std::vector<Ref<Component>> m_StartQueue;
    std::vector<Ref<Object>> m_Doomed;
    std::vector<Ref<Component>> m_DoomedComponents;
    double m_UnspentFixedTime = 0;
    bool m_HasFocus = true;
};
