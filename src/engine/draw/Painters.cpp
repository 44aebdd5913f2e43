/*
 * Paints pictures on worker threads and lets a frame wait for them within a limit. Order queues a
 * job weakly, and a worker locks and runs it. Await moves an unfinished job to the front and
 * charges the wait to m_Patience, which BeginFrame sets anew. m_Lock guards the queue, and is let
 * go before a job runs.
 */
#include "engine/draw/Painters.h"

using Span = std::chrono::duration<double>;

void PaintJob::Run() {
    // A worker, Await and a second place in the queue may all lead here; the first to set the flag
    // paints.
    if (m_IsTaken.test_and_set()) return;
    try {
        std::vector<PackedPixels> packed;
        // Frees a layer's raw pixels as soon as they are packed, not after the last layer.
        for (Pixels& layer : std::exchange(m_Work, nullptr)()) packed.emplace_back(std::exchange(layer, {}));
        m_Promise.set_value(std::move(packed));
    } catch (...) {
        // A failed job counts as done, too; Layer throws its exception again.
        m_Promise.set_exception(std::current_exception());
    }
}

bool PaintJob::IsDone(double waitSeconds) const {
    return m_Result.wait_for(Span(waitSeconds)) == std::future_status::ready;
}

Painters::Job Recipe::Job() {
    Painters::Job job = m_Job.lock();
    if (!job) m_Job = job = Painters::Order(m_Work);
    return job;
}

Painters::Job Painters::Order(PaintJob::Work work) {
    Job job = std::make_shared<PaintJob>(std::move(work));
    if (!World::Exists() || !Get().AreAtWork()) return job;
    Painters& painters = Get();
    const std::lock_guard hold(painters.m_Lock);
    painters.m_Queue.push_back(job);
    painters.m_HasWork.notify_one();
    return job;
}

void Painters::Start() {
    constexpr std::size_t kThreads = 2; // what is urgent seldom waits behind a large picture
    while (m_Threads.size() < kThreads) m_Threads.emplace_back([this](const std::stop_token& stop) { Work(stop); });
}

void Painters::BeginFrame(double patience) {
    m_Patience = patience;
    m_HaveFailedFrame = false;
}

void Painters::Hurry(const Job& job) {
    if (!AreAtWork() || job->IsDone()) return;
    const std::lock_guard hold(m_Lock);
    // Compares owners, which also works for entries whose job is gone.
    std::erase_if(m_Queue, [&](const auto& other) { return !other.owner_before(job) && !job.owner_before(other); });
    m_Queue.push_front(job);
    m_HasWork.notify_one();
}

bool Painters::Await(const Job& job) {
    if (!AreAtWork()) job->Run();
    if (job->IsDone()) return true;
    Hurry(job);
    const auto start = std::chrono::steady_clock::now();
    // Once the patience is used up, this asks without waiting.
    const bool isDone = job->IsDone(std::max(0.0, m_Patience));
    m_Patience -= Span(std::chrono::steady_clock::now() - start).count();
    m_HaveFailedFrame = m_HaveFailedFrame || !isDone;
    return isDone;
}

void Painters::Work(const std::stop_token& stop) {
    while (!stop.stop_requested()) {
        std::unique_lock hold(m_Lock);
        if (!m_HasWork.wait(hold, stop, [this] { return !m_Queue.empty(); })) return;
        const Job job = m_Queue.front().lock();
        m_Queue.pop_front();
        hold.unlock();
        if (job) job->Run();
    }
}
