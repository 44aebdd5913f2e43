/*
 * Measures how long the hero goes without a living enemy in view, a trap close by or a main chaser
 * in view. Each Look either adds the time since the last one to the running stretch, or starts
 * that anew at the hero's place. The longest stretch is kept beside it.
 */
#include "support/Encounters.h"

#include "enemies/body/ZombieController.h"
#include "heroes/body/HeroController.h"
#include "heroes/run/InGameManager.h"
#include "ingame/mission/InGameBase.h"
#include "ingame/pieces/Chasers.h"
#include "ingame/traps/AutoSpawnBombTrap.h"
#include "ingame/traps/DartTrap.h"
#include "ingame/traps/TrapDPS.h"

namespace {
template <class T>
bool IsAny(auto&& isMet) {
    return std::ranges::any_of(Object::FindAllOfType<T>(), [&](const T* thing) { return isMet(*thing); });
}

bool IsInView(Vec2 place) { return InGameManager::CheckPointInsideCamera(place.x, place.y); }

bool IsEnemyInView() {
    constexpr Vec2 kToMiddle{0, 0.5f};
    return IsAny<ZombieController>(
        [&](const auto& enemy) { return !enemy.IsDead() && IsInView(enemy.Position() + kToMiddle); });
}

bool IsTrapNear(Vec2 hero) {
    constexpr float kNear = 4;
    const auto isNear = [&](const TrapController& trap) {
        return std::abs(trap.Position().x - hero.x) < kNear && IsInView(trap.Position());
    };
    return IsAny<TrapDPS>(isNear) || IsAny<DartTrap>(isNear) || IsAny<AutoSpawnBombTrap>(isNear);
}

bool IsChaserInView(Vec2 hero) {
    return IsAny<ChasingHazard>([&](const ChasingHazard& chaser) {
        // The front is tested at the hero's own height, so the chaser's height does not matter.
        return chaser.IS_MAIN && IsInView({chaser.Front().x, hero.y});
    });
}
}

std::string Encounters::Calm::Tell() const {
    char text[80];
    std::snprintf(text, sizeof text, "nothing to meet for %.1f s, from %.0f to %.0f", seconds, double(from),
                  double(to));
    return text;
}

void Encounters::Look(const InGameBase& scene) {
    const Vec2 hero = scene.m_Hero->Position();
    // The first look finds m_LookedAt at -1 and adds no time.
    const double now = Time::Now(), passed = m_LookedAt < 0 ? 0 : now - m_LookedAt;
    m_LookedAt = now;

    const bool isChaserSeen = IsChaserInView(hero);
    // Counts the change from unseen to seen, so a chaser that stays in view over ten looks adds
    // one at most.
    if (isChaserSeen && !m_IsChaserSeen) m_TimesCaughtUp++;
    m_IsChaserSeen = isChaserSeen;

    if (isChaserSeen || IsEnemyInView() || IsTrapNear(hero)) {
        m_Now = {0, hero.x, hero.x};
        return;
    }
    m_Now.seconds += passed;
    m_Now.to = hero.x;
    if (m_Now.seconds > m_Longest.seconds) m_Longest = m_Now;
}
