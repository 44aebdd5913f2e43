#pragma once
#include "engine/ui/UI.h"

// The entrance of a panel or a row: it grows, or slides in the direction that its type names. In a pause, and for a
// player who has switched such things off, it is simply there.
class AnimShowUI : public Component {
    COMPONENT(AnimShowUI)
public:
    enum class AnimType : std::int32_t { None = -1, Scale, MoveLeft, MoveRight, MoveUp, MoveDown };

    float m_DelayAnim = 0, m_TimeAnim = 0.35f;

    void StartAnim();
    void AnimShow();
    void AnimHide(); // back to where it came from; it stays active

protected:
    void OnStart() override { StartAnim(); }

private:
    void RememberPlace();
    void InitData();
    void TweenTo(Vec2 scale, Vec2 position);

    AnimType m_AnimType = AnimType::Scale;
    bool m_KnowsPlace = false;
    Vec2 m_FirstScale, m_FirstPos, m_DeltaMove;
    std::uint64_t m_Tween = 0;
};
