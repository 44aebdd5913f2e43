#pragma once
#include "enemies/body/ZombieController.h"

// A boss that moves by its own steps only. Other bosses derive from the kind of enemy that moves or shoots as they do;
// what all of them need stands in BossKit.h.
//
// A boss does one skill at a time. Each is a chain of animations that end, events in them and delayed calls; every step
// of it does nothing once the boss is dead.
class BossController : public ZombieController {
    COMPONENT(BossController)
public:
    void UpdateRenderOrder() override;
    void LoadConfig() override;
    void PlaySoundDie() override {}

protected:
    void OnFixedUpdate() override {}
};
