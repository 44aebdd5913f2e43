#pragma once
#include "enemies/waves/LevelData.h"
#include "heroes/body/CharacterBase.h"

class ColliderDetector;

// What a level places besides enemies and item boxes. It is active while the hero is near, or always.
class TrapController : public CharacterBase {
    COMPONENT(TrapController)
public:
    Shared<TrapModel> m_TrapData = std::make_shared<TrapModel>();
    std::function<void(const Text&)> m_OnApplyData; // takes what only this kind knows
    Ref<ColliderDetector> m_DetectCollider;         // feels the hero come and go
    bool IS_ACTIVE = false;

    virtual void ActiveTrap() { IS_ACTIVE = true; }
    virtual void DeActiveTrap() { IS_ACTIVE = false; }
    virtual void ApplyData(); // takes its place and its settings from m_TrapData

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    void OnHeroJoin(const Collider& other);
    void OnHeroLeft(const Collider& other);

    bool IS_FIX_TRAP = false; // active from the start on, whoever comes
};
