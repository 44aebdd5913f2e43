#pragma once
#include <atomic>
#include <condition_variable>
#include <deque>
#include <future>
#include <mutex>
#include <thread>

#include "engine/draw/Picture.h"

// The pixels of one or more pictures, painted once by whoever comes first.
class PaintJob {
public:
    using Work = std::function<std::vector<Pixels>()>; // may run on any thread: it owns all that it reads

    explicit PaintJob(Work work) : m_Work(std::move(work)), m_Result(m_Promise.get_future()) {}
    void Run(); // unless somebody else has begun
    bool IsDone(double waitSeconds = 0) const;
    const Pixels& Layer(std::size_t index) const { return m_Result.get().at(index); } // waits for the end

private:
    Work m_Work;
    std::atomic_flag m_IsTaken;
    std::promise<std::vector<Pixels>> m_Promise;
    std::shared_future<std::vector<Pixels>> m_Result;
};

// Threads that paint pictures before they are drawn. Without them, as in tests, each is painted when it is first drawn.
class Painters {
public:
    using Job = std::shared_ptr<PaintJob>;
    static Painters& Get() { return World::Get().Module<Painters>(); }
    static Job Order(PaintJob::Work work);

    void Start();
    bool AreAtWork() const { return !m_Threads.empty(); }
    void BeginFrame(double patience) { m_Patience = patience; } // the seconds that it may wait, all in all
    void Hurry(const Job& job);                                 // before all others
    bool Await(const Job& job);                                 // false when the frame's patience ends first

private:
    void Work(const std::stop_token& stop);

    std::mutex m_Lock;
    std::condition_variable_any m_HasWork;
    std::deque<Job> m_Queue;
    double m_Patience = 0;
    std::vector<std::jthread> m_Threads; // last, so that they end first
};
