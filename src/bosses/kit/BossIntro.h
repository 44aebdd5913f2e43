#pragma once
#include "data/models/ZombieModel.h"
#include "engine/sound/Sound.h"
#include "framework/objects/SingletonObject.h"

class Label;
class Skeleton;

// Presents a boss: its portrait, its name, how it sounds, and what it is known for. "FIGHT!" follows.
// Nothing uses it yet.
class BossIntro : public SingletonObject<BossIntro> {
    COMPONENT(BossIntro)
public:
    Ref<Label> m_LbBossName;
    Ref<Object> m_BossAnimParent;
    std::function<void()> m_OnIntroFinish;
    ClipRef m_AudioIntro;

    static BossIntro* getInstance();
    void ShowIntroBoss(const ZombieModel& boss, std::function<void()> onFinish);
    void SetDataBoss(const ZombieModel& boss);
    void LoadBossAnim();

protected:
    void OnCreate() override;

private:
    void OnFinish();
    Routine IShow();

    Ref<Skeleton> m_AnimIntro;
    Shared<ZombieModel> m_BossData; // whom it shows
    Ref<Label> m_LbBossIntro;
    float m_TimeShow = 3; // seconds
};
