#pragma once
#include "data/models/Shared.h"
#include "data/records/CombatConfig.h"
#include "data/records/Kinds.h"

enum class EnemyClass : std::int32_t; // EnemyKinds.h names them
enum class BossClass : std::int32_t;
enum class MoveType : std::int32_t { Runner, Fly, Swim };
enum class AttackType : std::int32_t { Melee, Gunner };
enum class FireType : std::int32_t { None, AimShot, Throw };

// The stats of an enemy or a boss: those of its kind, or the current ones of a single enemy.
struct ZombieModel {
    int m_EnemyId = -1;
    Text m_Name;
    Text m_Desc;
    EnemyClass m_Class{};    // Runner
    BossClass m_BossClass{}; // None
    MoveType m_MoveType = MoveType::Runner;
    AttackType m_AttackType = AttackType::Melee;
    FireType m_FireType = FireType::None;
    bool IS_ELITE = false;
    float m_HP = 100;
    float m_Dmg = 10;
    float m_CoolDownATK = 1; // seconds
    float m_RunSpeed = 3;
    float m_WalkSpeed = 0.5f;
    float m_Range = 1;
    float m_RangeDetect = 20;
    int m_Evolve = 1;
    float m_DEF = 0;
    float m_TimeUpdate = 0.5f; // seconds between its actions
    Vec2 m_PosSpawn;
    std::optional<DBEnemyData> m_EnemyData;

    bool IsBoss() const { return m_BossClass != BossClass(); }
    Text GetEnemyClass() const; // the name code of its configuration
    void Normalize();
    Shared<ZombieModel> Clone() const { return CopyNormalized(*this); }
    Shared<ZombieModel> CalcStats() const; // as configured, at this one's evolve
};

struct ZombieBulletModel {
    float m_BulletSpeed = 0;
    float m_BulletRange = 0;
    bool m_CollideWithGround = false;
    float m_Dam = 0;

    void Normalize();
    Shared<ZombieBulletModel> Clone() const { return CopyNormalized(*this); }
};
