#pragma once
#include "data/models/HeroModel.h"
#include "data/models/MissionModel.h"
#include "framework/objects/Event.h"
#include "heroes/body/CharacterBase.h"
#include "heroes/run/ItemInGame.h"
#include "heroes/skills/SkillSet.h"

class AIHeroPvP;
class BulletController;
class EnemyZoneController;
class HeroAim;
class HeroControlEventHandler;
class HeroEquipmentManager;
class HeroGun;
class HeroHealth;
class HeroHitboxController;
class HeroLegs;
class HeroPos;
class Skeleton;
class WeaponDamBox;
class ZombieController;
class ZombieTargetAttack;
struct DamModel;
struct FireDirect;

enum class HeroState : std::int32_t {
    None,
    Idle,
    Run,
    Roll,
    RunShoot,
    IdleShoot,
    Hitted,
    Jump,
    Fall,
    Crouch,
    Skill,
    Die,
    Win,
    FlyParachute
};

// A hero: the player's in a mission, a fighter of the arena, or a figure that dances in a menu. Heroes of their own
// kind derive from it, or sit beside it on the same object.
//
// Its legs, aim, gun and health are parts of their own, which it leads through each step and through its life.
// HeroController.cpp sets it up and switches its states and its control; HeroLife.cpp lets it die and come back,
// HeroSkills.cpp knows its buttons.
class HeroController : public CharacterBase {
    COMPONENT(HeroController)
public:
    Shared<MissionModel> m_MissionData;
    bool IS_INGAME = false; // in a mission or in the arena
    bool SHOW_BLOOD = true; // its health bar and damage numbers
    bool IS_AUTO_SHOOT = false;
    Shared<HeroModel> m_HeroData;        // m_HP is full health
    Shared<HeroModel> m_HeroDataCurrent; // the running copy: m_HP and m_Dmg as they are now, its own skills
    SkillSet m_Skills{*this};
    HeroState m_CurrentState = HeroState::None; // only the hero and its parts write it
    float m_SqrRangeMagnetCoin = 9;
    Ref<EnemyZoneController> m_CurZone;
    Ref<ZombieController> m_Boss; // of the current fight
    Ref<AIHeroPvP> m_AIPvP;
    Ref<HeroControlEventHandler> m_HeroControlEventHandler;
    Ref<HeroHitboxController> m_HitBox;
    Ref<ZombieTargetAttack> m_ZombieTargetAttack; // CAN_ATTACK: whether enemies go for it
    Ref<Skeleton> m_SkeletonAnim;

    Event<> m_OnDie;
    Event<HeroController*> m_OnHeroDie; // after all others have heard of it
    Event<> m_OnLoadHeroDataFinish;
    // m_Skills answers these, and calls back when the skill really is in use; that starts the cooldown.
    Event<const SkillRef&, const SkillCallback&> m_OnPrepareSkill, m_OnStartSkill;
    Event<const SkillRef&, const SkillCallback&> m_OnEndSkill; // the other button is free again; nothing to call back

    HeroLegs& Legs() const { return *m_Legs; }
    HeroAim& Aim() const { return *m_Aim; }
    HeroGun& Gun() const { return *m_Gun; }
    HeroHealth& Health() const { return *m_Health; }

    // ---- what it may do, and what it is up to. Skills take what they need through RunningSkill.
    bool CanControl() const { return m_IsObeying && !m_Skills.Holds(Hold::Control); } // orders are obeyed
    bool CanResetPose() const { return !m_Skills.Holds(Hold::Pose); }
    bool CanFlipTowardDirect() const { return !m_Skills.Holds(Hold::Turning); } // to where it faces
    bool IsDead() const { return m_CurrentState == HeroState::Die; }
    bool IsOver() const { return IsDead() || m_CurrentState == HeroState::Win; }
    bool HasWon() const { return m_HasWon; } // nothing hurts it any more, whatever it does
    bool CanDie() const { return !IsDead() && !m_HasWon; }
    bool IsAnimWin() const { return m_IsAnimWin; }      // it celebrates
    bool IsRespawning() const { return m_WaitRespawn; } // until it is back
    bool IsUsingSkill() const { return bool(m_CurrentSkill); }
    float GetDPS() const { return m_HeroData->GetDPS(); }

    // ---- CharacterBase
    bool CanHitted() const override { return CharacterBase::CanHitted() && !m_Skills.Holds(Hold::Hits); }
    void DoPause() override;
    void DoResume() override;
    Vec2 GetTextFXPosition() const override;
    void DoSleepStart(float timeSleep) override;
    void DoSleepEnd() override;
    void DoBlindStart(float timeBlind) override;
    void DoHittedBySkillFX() override;

    // ---- what heroes' classes replace
    virtual void UpdateRenderOrder();
    virtual void LoadPrefabs();
    virtual void LoadHeroData();
    virtual void InitHeroAnim();
    virtual void DoDieFX() {}
    virtual void DoDie();
    virtual bool DoHitted(const DamModel& dam); // whether the hit counts
    virtual void PlaySoundHitted();
    virtual void DoRespawn(float timeWait, bool isForced); // forced: a revive
    virtual void OnBurstStart() {}
    virtual void OnBurstEnd() {}
    virtual void OnBulletFired(BulletController& /*bullet*/) {}
    virtual int GetAttackTrack() const; // asked before GetAnimAttack
    virtual bool CheckCanSpawnGunFire() const { return m_CurrentState != HeroState::Jump; }
    virtual Text GetAnimAttack() { return GetAnimNameByWeaponPose("attack"); }
    virtual Text GetAnimNameByWeaponPose(const Text& name) const; // "w2_run"
    virtual FireDirect GetFireDirect() const;
    virtual float GetDamBullet(bool isSpecial);
    virtual float GetSubDamRatioByHero() const { return 1; } // of what follows a bullet's first hit
    virtual bool KeepsAiming() const { return false; }       // when told to end that

    // ---- set-up and control
    void SetHeroControl(HeroControlEventHandler* controls);
    void SetHeroData(const HeroModel& model);
    void CalcSkillDataPvP();
    void SetAIPvP(AIHeroPvP* bot);
    void StartMission();
    void StartControl();
    void StopControl();
    void CountAsWinner(); // it still runs
    void DoWin();
    void AnimWin(); // a second later
    void DoAppearAndDance();
    void DoTakeWeapon();
    bool ResetAnim(bool endsAim); // false while a skill owns the pose; the tracks of running skills stay
    void PlayAtOnce(int track, const Text& animation); // once, without blending from what the track showed
    void ShowUIInfo(bool on);
    void HandleStateChanged(HeroState state, bool isForced = false);

    // ---- for its parts
    void TurnFigure(MoveDirect side);
    void ScaleHitBox(float height);
    void SetObeying(bool on);
    void AllowAttacks(bool on);
    void StandAsWinner();
    void FinishRespawn();

    // ---- damage and skills
    void ApplyItem(ItemInGame::ItemType type);
    void DoPrepareSkill(const SkillRef& skill, const SkillCallback& onPrepared);
    void DoStartSkill(const SkillRef& skill, const SkillCallback& onStarted);
    void DoEndSkill(); // frees the other button

protected:
    void OnCreate() override;
    void OnDestroy() override;
    void OnStart() override;
    void OnFixedUpdate() override;
    void OnLateUpdate() override;

    Ref<WeaponDamBox> m_HeroDamBox;

    static bool IsOnJetRace();
    void Collapse();        // all of a death but its news
    virtual void DoDance(); // as the winner

private:
    friend class RunningSkill;
    friend class SkillSet;

    // set-up and control
    void InitHeroControl();
    void UpdateSkin();
    void UpdateWeaponImage();
    void SuspendControl();
    void DoScheduleIdleSpecial();
    void SwitchAutoShoot();
    void UpdateWeapon();
    void ShowControls(bool on);
    void LookAround();

    // damage and skills
    void EndEffects();
    void DoRespawnEnd();
    void LogEventHeroDie() const;
    void ReduceCooldowns();
    void UseSkill(const SkillRef& skill, bool isStarted);
    void FreeSkillButtons(HeroSkill::NameCode used);
    void RecoverFrom(Hold held);

    // On the hero's own object: they live as long as the hero.
    HeroLegs* m_Legs = nullptr;
    HeroAim* m_Aim = nullptr;
    HeroGun* m_Gun = nullptr;
    HeroHealth* m_Health = nullptr;

    bool IS_FEMALE = false;
    bool m_HasWon = false;     // HeroState::Win lasts only until its next move
    bool m_HasControl = false; // as the last one wished who wasn't the pause
    bool m_IsObeying = false;  // it would obey, but for the skills
    bool m_IsAnimWin = false;
    bool m_WaitRespawn = false, m_WaitRespawnFinish = false; // until it is back, and until it has landed, too
    SkillRef m_CurrentSkill;                                 // in use
    float m_ScaleHitBoxCrouch = 0.5f;                        // its height
    Ref<Object> m_SkeletonHolder;                            // mirrored when it faces left
    Ref<Object> m_TextDamSpawner;
    Ref<HeroEquipmentManager> m_EquipManager;
    Ref<HeroPos> m_HeroPos;
};
