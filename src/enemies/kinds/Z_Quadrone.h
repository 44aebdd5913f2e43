#pragma once
#include "enemies/kinds/Z_DragonFly.h"

class LineController;

// A drone whose marker follows the hero. It locks the marker, then fires its four barrels at that place.
class Z_Quadrone : public Z_DragonFly {
    COMPONENT(Z_Quadrone)
public:
    Ref<Skeleton> m_AnimLockTarget; // the marker
    Ref<LineController> m_LineAim;

    void InitEnemy() override;
    void LoadPrefabs() override;
    void NormalizeAim() override {}
    void DoAttack() override;
    void OnAttackFinish() override;
    void DoSleepStart(float timeSleep) override;
    void DoBlindStart(float timeBlind) override;
    void DoDie(float dam, DamType damType, bool animDie) override;

protected:
    void OnFixedUpdate() override;
    void OnAnimEvent(const TrackEntry& entry, const Text& event) override;

private:
    void ShowAimLockTarget(bool isShow);
    void DoFollowTarget();
    void DoLockTarget();
    void OnFireTop() { FireBarrels(1, 2); }
    void OnFireBottom() { FireBarrels(3, 4); }
    void FireBarrels(int first, int second);

    Vec2 m_Marked;
};
