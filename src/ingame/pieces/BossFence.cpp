#include "ingame/pieces/BossFence.h"

#include "enemies/body/ZombieController.h"
#include "heroes/body/HeroController.h"
#include "heroes/run/InGameManager.h"

REFLECT_COMPONENT(BossFence, Component, FIELDS(m_Wall), METHODS())

namespace {
constexpr float kShoves = 14; // a second: faster than any hero runs
}

// A hero who is behind it when the boss comes, or who blinks through, is shoved out before the wall closes.
void BossFence::OnFixedUpdate() {
    HeroController* hero = InGameManager::getInstance()->m_Hero.Get();
    const bool isUp = hero && hero->m_Boss && !hero->m_Boss->IsDead();
    const Vec2 barred = Vec2{1, 0}.Rotated(GetObject()->Rotation());
    const bool isBehind = isUp && (hero->Position().x - Position().x) * barred.x > 0;
    m_Wall->SetActive(isUp && !isBehind);
    if (isBehind) hero->SetPosition(hero->Position() - barred * (kShoves * static_cast<float>(Time::kFixedDelta)));
}
