#pragma once
#include <atomic>
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

// Behaviour spread over frames: a member function of a component that returns Routine.
//
//     Routine DoOpen() {
//         m_Lid->PlayOnce("open");
//         co_await Seconds(0.5f);
//         ShowItems();
//     }
//     ... StartRoutine(DoOpen());
//
// It runs at once up to its first wait, and takes its parameters by value. After each wait other objects may be gone;
// after stopping or destroying oneself, co_return.
class Component;

struct RoutineId {
    std::uint32_t index = 0, generation = 0;
};

struct JobState {
    std::atomic<bool> isDone{false};
    std::exception_ptr error;
};
using Job = std::shared_ptr<JobState>;

struct [[nodiscard]] Wait {
    enum class For : std::uint8_t { NextFrame, FixedStep, EndOfFrame, GameTime, RealTime, Condition, Routine, Job };
    For what = For::NextFrame;
    double until = 0; // for a condition: when to go on without it; 0: never
    RoutineId routine{};
    bool (*test)(void*) = nullptr;
    void* tested = nullptr;
    JobState* job = nullptr;
};

inline Wait NextFrame() { return {Wait::For::NextFrame}; }
inline Wait FixedStep() { return {Wait::For::FixedStep}; }
inline Wait EndOfFrame() { return {Wait::For::EndOfFrame}; }
Wait Seconds(double gameSeconds);
Wait RealSeconds(double seconds);

// Runs on another thread; it owns its data and touches no object. Await it: its exception arrives there.
Job RunJob(std::function<void()> work);
// Runs on the main thread at the start of the next frame; may be called from any thread.
void RunOnMainThread(std::function<void()> work);

class [[nodiscard]] Routine {
public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    struct Resume {
        bool await_ready() noexcept { return false; }
        void await_suspend(std::coroutine_handle<>) noexcept {}
        void await_resume() noexcept {}
    };
    struct ResumeAfterJob : Resume {
        JobState* job;
        void await_resume() {
            if (job->error) std::rethrow_exception(job->error);
        }
    };

    struct promise_type {
        Wait wait;
        std::exception_ptr error;

        Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() noexcept { error = std::current_exception(); }

        Resume await_transform(const Wait& w) noexcept {
            wait = w;
            return {};
        }
        Resume await_transform(RoutineId other) noexcept {
            wait = {.what = Wait::For::Routine, .routine = other};
            return {};
        }
        ResumeAfterJob await_transform(const Job& job) noexcept {
            wait = {.what = Wait::For::Job, .job = job.get()};
            return {{}, job.get()};
        }
        template <class F>
        requires std::is_invocable_r_v < bool, std::remove_reference_t<F>
        & > Resume await_transform(F&& condition) noexcept {
            using Condition = std::remove_reference_t<F>;
            wait = {.what = Wait::For::Condition,
                    .test = [](void* c) { return bool((*static_cast<Condition*>(c))()); },
                    .tested = const_cast<void*>(static_cast<const void*>(&condition))};
            return {};
        }
    };

    explicit Routine(Handle handle) : m_Handle(handle) {}
    Routine(Routine&& o) noexcept : m_Handle(std::exchange(o.m_Handle, {})) {}
    Routine& operator=(Routine&&) = delete;
    ~Routine() {
        if (m_Handle) m_Handle.destroy();
    }
    Handle Release() { return std::exchange(m_Handle, {}); }

private:
    Handle m_Handle;
};

template <class C, class... A>
struct std::coroutine_traits<Routine, C, A...> {
    static_assert(std::is_base_of_v<Component, std::remove_cvref_t<C>>,
                  "a Routine is a member function of a component, no lambda and no free function");
    static_assert(!(std::is_reference_v<A> || ...), "a Routine takes its parameters by value");
    using promise_type = Routine::promise_type;
};
