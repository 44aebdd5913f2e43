#pragma once
#include "data/models/MissionModel.h"
#include "data/models/ZombieModel.h"
#include "framework/objects/Event.h"
#include "heroes/body/CharacterBase.h"
#include "heroes/body/SpeedBuffs.h"
#include "weapons/damage/DamModel.h"

class BloodBar;
class Body;
class Collider;
class EnemyZoneController;
class FXBoomSeri;
class HeroController;
class OnPlatformDetect;
class Skeleton;
class ZombieController;
class ZombieDamBox;
class ZombieTargetAttack;
struct TrackEntry;

enum class ZombieState : std::int32_t { None, Appear, Idle, Walk, Run, Jump, Attack, Hitted, Die, Fall };

// Events of enemies' animations.
namespace ZombieAnimEvent {
constexpr char Fire[] = "fire";
constexpr char AppearFinish[] = "appear_finnish"; // so it is written in the figures
}

// What a kill tells the scene.
struct EnemyKill {
    Ref<ZombieController> enemy;
    DamModel dam_model;
};

// What whoever sends an enemy says of it. What isn't named is as for one that stands on its own.
struct Spawning {
    float m_Delay = 0; // seconds until it appears
    Ref<HeroController> m_Hero;
    Ref<EnemyZoneController> m_CurZone;      // none: it came without one
    MoveDirect m_Direct = MoveDirect::Right; // where it looks at first
    float m_MinPosX = 0, m_MaxPosX = 0;      // its zone; both 0: around its place
    float m_ScaleHP = 1;
    float m_CustomRange = 0; // above 0: how far it sees
    PlayType m_PlayType = PlayType::Normal;
    bool m_IsLastOfWave = false;
    bool IS_AUTO_SPAWN = false;    // came with the map, waits for DoActive
    bool ACTIVE_WITH_ZONE = false; // its zone calls DoActive
    bool NEED_WARNING = true;      // a boss is announced
    bool CAN_ATTACK_OVER_SCREEN = false;
};

// Whoever the heroes fight. Kinds and bosses derive from it.
//
// ZombieController.cpp holds its life from the pool back to the pool, ZombieFight.cpp how it hunts, attacks and takes
// hits. Spawners take one from the pool, place it and call DoAppear.
class ZombieController : public CharacterBase {
    COMPONENT(ZombieController)
public:
    Shared<ZombieModel> m_ZombieData;        // as configured for this run; in a template, what it is
    Shared<ZombieModel> m_ZombieDataCurrent; // as it is now
    Ref<Body> m_RigidBody;
    Ref<Object> m_HitBox;     // heroes aim at it
    Ref<Collider> m_Collider; // and hit it on this one
    Ref<Skeleton> m_SkeletonAnim;
    ZombieState m_CurrentState = ZombieState::None;
    Event<ZombieController*> m_OnDie;    // once
    Event<ZombieController*> m_OnHitted; // bosses only

    // ---- CharacterBase
    bool CanHitted() const override;
    void DoPause() override;
    void DoResume() override;
    Vec2 GetTextFXPosition() const override;
    void DoSleepStart(float timeSleep) override;
    void DoSleepEnd() override;
    void DoBlindStart(float timeBlind) override;

    // ---- what kinds and bosses replace
    virtual void LoadPrefabs(); // on the template, before the fight: what its copies will make copies of
    virtual void DoActive();    // it can be hit and aimed at from now on
    virtual void InitAnim();
    virtual void UpdateRenderOrder();
    virtual void LoadConfig();
    virtual float CalcDmgAfterScale(float damage) const { return damage * m_EnemyDMGScaleStats; }
    virtual float CalcHpAfterScale(float health) const { return health * m_EnemyHPScaleStats; }
    virtual void CalcScaleStats();
    virtual void OnTakeOff();
    virtual void OnLanding();
    virtual void ClearCallback();
    virtual void ResetData(); // fresh from the pool
    virtual void ShowShadow();
    virtual void HideShadow();
    virtual void UpdateKeepMoving() {}
    virtual void DoFindTargetAttack();
    virtual void DoTurnTowardTarget();
    virtual void UpdateFindTargetAttack(); // chase or attack
    virtual void UpdateAttack();
    virtual void DoAttack();
    virtual void DoAnimAttack();
    virtual Text GetAnimAttack() const { return "attack"; }
    virtual void OnAttackFinish();
    virtual void DoKnockBack(float /*knockBackRange*/, MoveDirect) {}
    // Whether the hit counts: a bullet that hit nothing flies on.
    virtual bool DoHitted(const DamModel& dam, Vec2 collidePoint, bool isCorrected);
    virtual void UpdateGetDamEffect(float dam, bool isCrit);
    virtual void DoDisappear();
    virtual void DoDie(float dam, DamType damType, bool animDie);
    virtual void SpawnBloodDieFX();
    virtual void PlaySoundDie();
    virtual void OnDieFallEnd() {} // the dead body has landed
    virtual void UpdateMove(MoveDirect direction);
    virtual void DoAnimMove();
    virtual Text GetAnimMove() const { return "run"; }
    void DoAppear(const Spawning& spawning); // resets it; it comes out of the ground when its time has come
    virtual void AppearBoss();
    virtual void Appear();
    virtual Text GetAnimAppear();
    virtual void OnBossIntroFinish() {} // the mission scene has introduced it
    virtual void OnAppearFinish();
    virtual void ActionAppearFinish(); // it lives and fights from now on
    virtual void DoAnimWin();
    virtual void DoIdle(bool isForce = false);
    virtual void SetDirectToward(MoveDirect direction, bool force);
    virtual void OnHeroDie();

    // ---- for everyone
    bool IsBoss() const { return m_ZombieData && m_ZombieData->IsBoss(); }
    bool IsDead() const { return m_CurrentState == ZombieState::Die; }
    bool IsOnGround() const;
    bool IsOnScreen() const;
    void DisablePhysicsCollider();
    void EnablePhysicsCollider();
    void TriggerAnimAppearFinish();
    void ForceAppearFinish();
    bool IsExistAnim(const Text& animName) const;   // says so where it doesn't
    bool IsPlayingAnim(const Text& animName) const; // as its reaction to a hit
    void ForceDie();
    float GetHPRatio() const;
    void ApplySpeedBuff(const Text& nameCode, float speedbuff, float duration);
    void CheckSpeedBuff();
    void ResetSpeedBuff();
    void UpdateFixPosition(); // back into its zone
    void SetBorders(float left, float right);
    void SetHero(const Ref<HeroController>& hero) { m_Hero = hero; }
    void SetTarget(const Ref<ZombieTargetAttack>& target) { m_TargetAttack = target; } // none: it looks for one
    void Expose() { CAN_FOCUS = CAN_GET_DAM = true; } // it can be aimed at and hurt, whatever it is doing

    const Spawning& Spawned() const { return m_Spawned; }
    ZombieTargetAttack* Target() const;
    MoveDirect TowardDirect() const { return m_TowardDirect; } // where it looks
    bool HasAppeared() const { return IS_APPEAR_FINISH; }
    bool IsWaiting() const { return m_Spawned.IS_AUTO_SPAWN && !CAN_GET_DAM; } // for its zone
    bool HasTaken(int instanceID) const { return !m_DamHistory.CheckCanReceiveDam(instanceID); }
    int CountAttack() const { return m_CountAttack; } // it remembers them in the pool, too
    float SpeedBuff() const { return m_SpeedBuff; }   // the sum of its changes of speed, a share

protected:
    // ---- its parts; those that a kind lacks are none
    Ref<Collider> m_PhysicsCollider; // it stands on this one
    Ref<OnPlatformDetect> m_OnPlatformDetect;
    Ref<Object> m_SkeletonHolder; // its x scale is where it looks
    Ref<ZombieDamBox> m_ZombieDamBox;
    Ref<BloodBar> m_BloodBar;

    // ---- set by kinds and templates
    float m_GravityScale = 1;
    float m_TimeWaitDisappear = 1.5f; // seconds
    float m_TimeDelayBoomDieFX = 0;

    // ---- whom it hunts, and how it stands
    Ref<HeroController> m_Hero;
    Ref<ZombieTargetAttack> m_TargetAttack;
    float m_MinPosX = 0, m_MaxPosX = 0; // its zone
    MoveDirect m_TowardDirect = MoveDirect::Right;
    bool CAN_ATTACK_OVER_SCREEN = false;
    bool CAN_GET_DAM = true;
    bool CAN_MOVE = false;
    bool IS_MOVING = false;
    bool IS_DETECT_ENEMY = false;
    bool IS_APPEAR_FINISH = false;
    double timeAttack = 0; // when the last one began or ended
    float timeUpdateCount = 0;
    DamHistory m_DamHistory;

    void OnCreate() override;
    void OnDestroy() override;
    void OnStart() override;
    void OnFixedUpdate() override;

    virtual void OnAnimEvent(const TrackEntry& entry, const Text& event);
    virtual void OnAnimComplete(const TrackEntry& entry);

    Vec2 WayToTarget() const;
    static MoveDirect DirectionOf(Vec2 way) { return way.x > 0 ? MoveDirect::Right : MoveDirect::Left; }
    Vec2 Middle() const { return m_HitBox ? m_HitBox->Position() : Position(); }
    bool HasSpeedFor(MoveDirect direction) const;            // it runs, or strolls while it sees nobody
    void Play(int track, const Text& animName, bool isLoop); // on a cleared track, at once
    void PlayAlone(const Text& animName, bool isLoop);       // from the set-up pose, all other tracks cleared
    void PostKill(const DamModel& dam);

private:
    friend class BossKit; // the half of a boss that all have in common

    void InitGroundDetect();
    void EnableHitCollider(bool on);
    bool MeetsItsTutorial();
    void SendBossAppear();
    void SendBossAppearFinish();
    void UpdateSpeed();
    bool IsInReach(Vec2 way) const;
    void TakeDamage(const DamModel& dam);
    void EndFight();
    void ShowDeath();
    Routine IBoomDie();

    Spawning m_Spawned;
    float m_EnemyDMGScaleStats = 1, m_EnemyHPScaleStats = 1; // of this run
    std::uint32_t m_LayerTargetAttack = 0;
    MoveDirect m_CurrentDirect = MoveDirect::None; // where it runs
    bool m_HasSetOut = false;                      // it is on its way out of the ground, or done
    float m_TimeAutoDie = 120;                     // seconds after its appearance; bosses stay
    int m_CountAttack = 0;
    double m_TimeTakeOff = 0; // 0: not since it landed

    // ---- speed
    float m_OriginSpeed = 0; // before its changes
    float m_SpeedBuff = 0;   // their sum, a share
    SpeedBuffs m_ListSpeedBuff;

    // ---- what it shows
    Ref<Object> m_Shadow;
    Ref<Object> m_TextDamSpawner; // where numbers and status effects appear
    int m_BloodFXType = 1;        // 1 to 3
    bool NEED_ANIM_DIE = false;   // its body falls and lies there
    Ref<Skeleton> m_AnimBoomDie;  // shown when it dies
    Text m_AnimBoomDieName;
    Ref<FXBoomSeri> m_FXBoomSeri;
    Text m_AnimAppearName = "appear_1"; // the one that was chosen
};
