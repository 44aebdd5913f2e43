#pragma once
#include <initializer_list>
#include <vector>

#include "enemies/body/ZombieController.h"

// Where a boss fights: the width of the view when it appeared.
struct BossArena {
    Vec2 m_LeftPos, m_RightPos, m_FirstPos;
};

struct BossDash {
    MoveDirect m_Direct = MoveDirect::None;
    Vec2 m_StartPos, m_EndPos;
};

// What bosses have in common, whatever kind of enemy they derive from.
namespace BossKit {
// What a hit of each skill does, in the order of the keys. The boss's row names them as factors of its damage; when one
// is missing, all skills do the plain damage.
std::vector<float> SkillDamages(const ZombieModel& boss, std::initializer_list<const char*> keys);

// One of the skills from 1 to `count`, never the last one again. Before the first, that is 0.
int DrawSkill(int count, int last);
bool IsInSecondPhase(const ZombieController& boss); // half of its health is gone; to be asked after each hit

bool IsCameraLocked(); // on the arena, rather than on the hero
BossArena FindArena(const ZombieController& boss, float margin, float halfWidthWithoutCamera);
// Towards the target, else the other way than the last time; to the arena's edge, or past the target where the camera
// goes along.
BossDash ChooseDash(const ZombieController& boss, const BossArena& arena, MoveDirect last, bool isCameraLocked);
void KeepInside(const ZombieController& boss, const BossArena& arena); // stops it at the edge
}
