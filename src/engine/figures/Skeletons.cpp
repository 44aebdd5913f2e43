/*
 * Runs the skeletons in two passes each frame, so that callbacks of one see the advanced poses of
 * the others.
 */
#include "engine/figures/Skeletons.h"

Skeletons::Skeletons() {
    World::Get().On(Phase::Skeletons, [this] { Update(); });
}

void Skeletons::Remove(Skeleton* skeleton) {
    const auto here = std::find(m_All.begin(), m_All.end(), skeleton);
    // Cleared, not erased: a callback may remove a skeleton during Update, whose indices must stay
    // valid. The next Update erases it.
    if (here != m_All.end()) *here = nullptr;
}

void Skeletons::Update() {
    std::erase_if(m_All, [](const Ref<Skeleton>& s) { return !s; });
    const std::size_t count = m_All.size(); // callbacks may add more; those begin with the next frame
    for (std::size_t i = 0; i < count; i++) {
        Skeleton& skeleton = *m_All[i];
        const bool isOnRealTime = skeleton.m_IgnoresTimeScale && !areAllOnGameTime;
        skeleton.Advance(isOnRealTime ? Time::RealDelta() : Time::Delta());
    }
    for (std::size_t i = 0; i < count; i++)
        if (Skeleton* skeleton = m_All[i].Get()) skeleton->TellWhatHappened();
}
