#pragma once
#include <functional>

#include "engine/figures/Skeleton.h"

// The animated sign of a result: plays once and tells, or loops.
class LogoAnim : public Component {
    COMPONENT(LogoAnim)
public:
    Ref<Skeleton> skelGraphic;

    void ShowAnim(const Text& animation, std::function<void()> onFinish = nullptr);
    void SetRepeatAnim(const Text& animation);
    void ShowAnimAndRepeat(const Text& first, const Text& looped);

protected:
    void OnCreate() override;

private:
    void HandleEvent();

    std::function<void()> OnAnimFinish;
};
