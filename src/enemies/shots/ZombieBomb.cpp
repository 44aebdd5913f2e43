#include "enemies/shots/ZombieBomb.h"

#include "data/state/GameDataManager.h"
#include "engine/core/Random.h"
#include "engine/figures/Skeleton.h"
#include "engine/physics/Physics.h"
#include "engine/pool/Pool.h"
#include "engine/tween/Tween.h"
#include "framework/objects/GameTag.h"
#include "framework/objects/Show.h"
#include "framework/sound/SoundConfig.h"
#include "heroes/run/InGameManager.h"
#include "weapons/damage/AreaDamage.h"
#include "weapons/damage/ShootableObjectController.h"

REFLECT_COMPONENT(ZombieBomb, Component,
                  FIELDS(m_DamRadius, m_TimeLive, m_ZombieData, m_SkeletonHolder, m_SkeletonAnim, m_AnimBoom,
                         m_SmokeEffect, m_ParticleBoomFX, m_RigidBody2D, m_Collider, COLLIDE_GROUND, SHAKE_WHEN_BOOM),
                  METHODS())
REFLECT_COMPONENT(Keg, ZombieBomb, FIELDS(m_ShootableObj, m_AnimBreak, m_HP), METHODS())
REFLECT_COMPONENT(Z_IceBomb, ZombieBomb, FIELDS(m_ParticleStartFX, m_ListRender), METHODS())
REFLECT_COMPONENT(Z_MagmaStone, Z_IceBomb, FIELDS(), METHODS())
REFLECT_COMPONENT(Z_SnowBomb, ZombieBomb, FIELDS(), METHODS())

namespace {
constexpr int kOrder = 122;
constexpr float kWarns = 1, kEnds = 3; // seconds: before its fuse is over, after its explosion
constexpr float kIceGrows = 1;

}

void ZombieBomb::OnCreate() {
    if (!m_ZombieData) m_ZombieData = std::make_shared<ZombieModel>();
    for (const Ref<Skeleton>& figure : {m_SkeletonAnim, m_AnimBoom})
        if (figure) figure->m_SortingOrder = kOrder;
    Show(m_SmokeEffect, false);
    Show(m_ParticleBoomFX, false);
    LoadConfig();
}

void ZombieBomb::LoadDamage(const char* row, float otherwise) {
    const auto configured = GameDataManager::GetEnemyData(row);
    m_ZombieData = m_ZombieData->Clone();
    m_ZombieData->m_Dmg =
        (configured ? configured->m_Dmg : otherwise) * GameDataManager::getInstance()->m_EnemyDMGScaleStats;
}

void ZombieBomb::ResetData() {
    CancelCalls(&ZombieBomb::EndMove);
    m_Collider->SetEnabled(true);
    m_RigidBody2D->SetSimulated(false);
    IS_ALIVE = true;
    Tween::KillOn(GetObject());
    m_DamInstanceID = InGameManager::getInstance()->GenDamInstanceID();
    Show(m_SmokeEffect, false);
    if (m_SmokeEffect) m_SmokeEffect->Clear();
    Show(m_SkeletonAnim, true);
    Show(m_AnimBoom, false);
}

// ---- its life

void ZombieBomb::DoDrop(Vec2 position) {
    ResetData();
    m_TargetPos = position;
    SetPosition(position);
    m_RigidBody2D->SetSimulated(true);
    m_RigidBody2D->SetVelocity({});
    Tween::On(this)
        .Wait(m_TimeLive > kWarns ? m_TimeLive - kWarns : m_TimeLive)
        .Then([this] { DoPrepareBoom(); })
        .Wait(kWarns)
        .Then([this] { BurnDown(); });
    Burst(m_SmokeEffect);
}

// Only what hits something shakes the ground.
void ZombieBomb::BurnDown() {
    const bool shakes = std::exchange(SHAKE_WHEN_BOOM, false);
    DoBoom();
    SHAKE_WHEN_BOOM = shakes;
}

void ZombieBomb::OnTriggerEnter(Collider& other) {
    const std::string& tag = other.GetObject()->Tag();
    const bool isGround = tag == GameTag::GROUND && COLLIDE_GROUND;
    if (isGround || (tag == GameTag::HERO_HITBOX && other.m_IsTrigger)) DoBoom();
}

void ZombieBomb::Disarm() {
    IS_ALIVE = false;
    m_Collider->SetEnabled(false);
    m_RigidBody2D->SetSimulated(false);
    Tween::KillOn(GetObject());
    Show(m_SkeletonAnim, false);
    if (m_SmokeEffect) m_SmokeEffect->Stop();
    CallLater(&ZombieBomb::EndMove, kEnds);
}

bool ZombieBomb::DoBoom() {
    if (!IS_ALIVE) return false;
    Disarm();
    PlayOnce(m_AnimBoom);
    Burst(m_ParticleBoomFX);
    CheckDam();
    if (SHAKE_WHEN_BOOM) InGameManager::ShakeCamBig();
    if (InGameManager::CheckPointInsideScreen(Position().x, Position().y)) SoundConfig::PlaySoundEnemyBoom();
    return true;
}

void ZombieBomb::CheckDam() { AreaDamage::Blast(Position(), m_DamRadius, m_ZombieData->m_Dmg, m_DamInstanceID); }

void ZombieBomb::EndMove() {
    CancelCalls(&ZombieBomb::EndMove);
    m_RigidBody2D->SetSimulated(false);
    Tween::KillOn(GetObject());
    Show(m_SmokeEffect, false); // else they would play where it is used again
    Show(m_ParticleBoomFX, false);
    Show(m_AnimBoom, false);
    Pool::Return(GetObject());
}

void ZombieBomb::ForceDestroy() {
    IS_ALIVE = false;
    m_Collider->SetEnabled(false);
    EndMove();
}

void ZombieBomb::Burst(const Ref<Particles>& particles) {
    Show(particles, true);
    if (particles) particles->Play();
}
void ZombieBomb::PlayOnce(const Ref<Skeleton>& figure) {
    Show(figure, true);
    if (!figure) return;
    figure->ClearTracks();
    figure->PlayOnce(figure->m_InitialAnimation);
}

// ---- the barrel

void Keg::OnCreate() {
    ZombieBomb::OnCreate();
    Show(m_AnimBreak, false);
    m_ShootableObj->OnHitted.Add(this, [this](float) { OnHitted(); });
    m_ShootableObj->OnBreak.Add(this, &Keg::OnBreak);
    m_ShootableObj->m_HP = m_HP;
}

void Keg::LoadRow(const char* row) {
    const auto configured = GameDataManager::GetEnemyData(row);
    if (configured) m_HP = configured->m_HP;
    m_HP *= GameDataManager::getInstance()->m_EnemyHPScaleStats * (1 + InGameManager::FAKE_HP_ENEMY);
    LoadDamage(row, m_ZombieData->m_Dmg);
}

void Keg::ResetData() {
    ZombieBomb::ResetData();
    m_ShootableObj->m_HP = m_HP;
    m_SkeletonAnim->ClearTracks(); // it may have been shot apart in the middle of a warning
    m_SkeletonAnim->SetToSetupPose();
    m_SkeletonAnim->SetAnimation(0, m_SkeletonAnim->m_InitialAnimation, true);
}

void Keg::Disarm() {
    ZombieBomb::Disarm();
    m_ShootableObj->m_HP = 0; // what has blown up stops no bullet
}

void Keg::DoPrepareBoom() { m_SkeletonAnim->SetAnimation(2, "warning_keg", false); }
void Keg::OnHitted() { m_SkeletonAnim->SetAnimation(3, "hitted", false); }

void Keg::OnBreak() {
    Disarm();
    PlayOnce(m_AnimBreak);
    Burst(m_ParticleBoomFX);
}

void Keg::EndMove() {
    ZombieBomb::EndMove();
    Show(m_AnimBreak, false);
}

// ---- what falls from above

void Z_IceBomb::DoDrop(Vec2 position) {
    m_TargetPos = position;
    SetPosition(position);
    m_RigidBody2D->SetSimulated(false);
    Burst(m_ParticleStartFX);
    CallLater(&Z_IceBomb::DropIce, kIceGrows);
}

void Z_IceBomb::DropIce() {
    CancelCalls(&Z_IceBomb::DropIce);
    if (m_ParticleStartFX) m_ParticleStartFX->Stop();
    ZombieBomb::DoDrop(m_TargetPos);
    const int look = Random::Range(0, static_cast<int>(m_ListRender.size()) - 1);
    for (int i = 0; i < static_cast<int>(m_ListRender.size()); i++) m_ListRender[i]->SetActive(i == look);
}

void Z_MagmaStone::LoadConfig() {
    constexpr float kDamage = 100;
    LoadDamage("MagmaStone", kDamage);
    m_ZombieData->m_Dmg *= 1 + InGameManager::FAKE_DAM_ENEMY;
}

void Z_SnowBomb::LoadConfig() { LoadDamage("SnowBomb", m_ZombieData->m_Dmg); }
