#pragma once
#include <atomic>
#include <condition_variable>
#include <deque>
#include <future>
#include <mutex>
#include <thread>

#include "engine/draw/PixelRows.h"

// The pixels of one or more pictures, painted once by whoever comes first.
class PaintJob {
public:
    using Work = std::function<std::vector<Pixels>()>; // may run on any thread: what it reads never changes

    static std::vector<Pixels> Layers(std::same_as<Pixels> auto... pixels) { // a braced list would copy them
        std::vector<Pixels> layers;
        (layers.push_back(std::move(pixels)), ...);
        return layers;
    }

    explicit PaintJob(Work work) : m_Work(std::move(work)), m_Result(m_Promise.get_future()) {}
    void Run(); // unless somebody else has begun
    bool IsDone(double waitSeconds = 0) const;
    const PackedPixels& Layer(std::size_t index) const { return m_Result.get().at(index); } // waits for the end

private:
    Work m_Work;
    std::atomic_flag m_IsTaken;
    std::promise<std::vector<PackedPixels>> m_Promise;
    std::shared_future<std::vector<PackedPixels>> m_Result;
};

// How pictures are painted, as often as they were let go of. Their pixels last as long as somebody holds the job.
class Recipe {
public:
    explicit Recipe(PaintJob::Work work) : m_Work(std::move(work)) {}
    std::shared_ptr<PaintJob> Job();                       // the one that is held, else a new order
    std::vector<Pixels> Paint() const { return m_Work(); } // at once, on any thread

private:
    const PaintJob::Work m_Work;
    std::weak_ptr<PaintJob> m_Job;
};

// Threads that paint pictures before they are drawn. Without them, as in tests, each is painted when it is first drawn.
class Painters {
public:
    using Job = std::shared_ptr<PaintJob>;
    static Painters& Get() { return World::Get().Module<Painters>(); }
    static Job Order(PaintJob::Work work); // void when nobody holds it until its turn

    void Start();
    bool AreAtWork() const { return !m_Threads.empty(); }
    void BeginFrame(double patience);                          // the seconds that it may wait, all in all
    bool HaveFailedFrame() const { return m_HaveFailedFrame; } // it goes without a picture that it needs
    void Hurry(const Job& job);                                // before all others
    bool Await(const Job& job);                                // false when the frame's patience ends first

private:
    void Work(const std::stop_token& stop);

    std::mutex m_Lock;
    std::condition_variable_any m_HasWork;
    std::deque<std::weak_ptr<PaintJob>> m_Queue;
    double m_Patience = 0;
    bool m_HaveFailedFrame = false;
    std::vector<std::jthread> m_Threads; // last, so that they end first
};
