#pragma once
#include "bosses/kit/Boss.h"

// A boss that is no kind of enemy: it moves by its own steps only.
class BossController : public Boss<ZombieController> {
    COMPONENT(BossController)
public:
    void UpdateRenderOrder() override;
    void PlaySoundDie() override {}
};
