#pragma once
#include <functional>

#include "engine/figures/Skeleton.h"
#include "framework/objects/SingletonObject.h"

// "FIGHT!", after a boss's entrance.
class UIFight : public SingletonObject<UIFight> {
    COMPONENT(UIFight)
public:
    static UIFight* getInstance();
    void Show(std::function<void()> onFinish);
    void OnFinish(); // also before its animation has ended

protected:
    void OnStart() override;

private:
    Routine IFinish();

    Ref<Skeleton> m_Anim;
    std::function<void()> m_OnFinish;
};

// "Danger!", before it.
class UIBossWarning : public Component {
    COMPONENT(UIBossWarning)
public:
    void ShowWarning();
    void HideWarning();

private:
    Ref<Skeleton> m_AnimWarning;
};
