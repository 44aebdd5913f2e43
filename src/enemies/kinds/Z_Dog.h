#pragma once
#include "enemies/kinds/Z_Chaser.h"
#include "engine/sound/Sound.h"

// Bites whoever is near, and leaps at whoever is further away.
class Z_Dog : public Z_Chaser {
    COMPONENT(Z_Dog)
public:
    enum class SlamState : std::int32_t { None, Up, Down };

    SlamState m_SlamState = SlamState::None; // of its leap
    Vec2 m_TargetPos;                        // where it leaps to
    Vec2 m_FirstPos;                         // where it had appeared
    ClipRef m_SoundSlam;

    void LoadPrefabs() override;
    void UpdateRenderOrder() override;
    void LoadConfig() override;
    void ResetData() override;
    void OnLanding() override;
    void UpdateKeepMoving() override;
    void UpdateFindTargetAttack() override;
    void UpdateAttack() override;
    void DoAnimAttack() override;
    void PlaySoundDie() override;
    Text GetAnimMove() const override { return "walk"; }
    void ActionAppearFinish() override;
    Text GetAnimFall() const override { return GetAnimJumpUp(); }
    Text GetAnimJumpUp() const override;

    virtual void LoadAudio();
    virtual void DoJumpToTarget();
    virtual void OnJumpFinish();

protected:
    void OnCreate() override;
    void OnAnimComplete(const TrackEntry& entry) override;

    bool m_WaitAttackLand = false;          // it leaps to attack
    float m_MaxSpeed = 15, m_MinSpeed = 10; // of the leap
    ClipRef m_SoundHowl;

private:
    void ApplyJumpForce();
    void ResetTimeUpdate();

    ClipRef m_SoundDie, m_SoundSlamWarning, m_SoundAttack;
};
