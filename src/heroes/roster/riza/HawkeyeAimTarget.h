#pragma once
#include "weapons/damage/Target.h"

class Skeleton;

// Riza's mark on one whom she is going to shoot. It comes from the pool, and goes back when it has hidden.
class HawkeyeAimTarget : public Component {
    COMPONENT(HawkeyeAimTarget)
public:
    void SetTarget(const Target& target, float showDelay);
    bool Marks(const Target& target) const { return m_Target == target; }
    void AutoHide(float delay) { CallLater(&HawkeyeAimTarget::Hide, delay); }
    void Hide();
    void Show() { GetObject()->SetLocalScale(1); }

protected:
    void OnEnable() override { GetObject()->SetLocalScale(0); }
    void OnUpdate() override;

private:
    void AnimAppear();
    void OnHideFinish();

    std::optional<Target> m_Target; // none while it hides; one that has died keeps the marker where it was
    Ref<Skeleton> m_Anim;
};
