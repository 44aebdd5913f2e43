/*
 * Runs three skills as routines: a hunt with its kind's own attacks, glides along a tween, and
 * bites under the hero. The last two begin with Submerge, which sets m_IsSubmerged and books
 * Surface for the end of the skill, so hits, focus and shadow stay off in between. Both set the
 * damage and renew m_DamBox before they strike.
 */
#include "bosses/sharky/BossSharky.h"

#include "enemies/body/ZombieDamBox.h"
#include "engine/core/Random.h"
#include "engine/physics/Body.h"
#include "heroes/hud/BloodBar.h"

REFLECT_COMPONENT(BossSharky, Z_Runner, FIELDS(m_DamBox, m_DiveMoveSpeed), METHODS())

namespace {
constexpr float kHunts = 10, kLurks = 0.5f, kBitesEvery = 2.5f, kAfterLastBite = 3, kRests = 1.5f; // seconds
constexpr int kBehindGround = -101;
constexpr float kMargin = 2;
}

void BossSharky::OnCreate() {
    Boss::OnCreate();
    m_ArenaMargin = kMargin;
    AddSkill(Skill::Smash, &BossSharky::DoSkill_Smash);
    AddSkill(Skill::Dive, &BossSharky::DoSkill_Dive);
    AddSkill(Skill::Sharkbite, &BossSharky::DoSkill_Sharkbite);
}

void BossSharky::LoadConfig() {
    Boss::LoadConfig();
    // The glide takes its damage from the FireBreath entry.
    ReadSkillDamages({{"SharkBite", m_DamSharkBite}, {"FireBreath", m_DamDive}});
}

bool BossSharky::DoHitted(const DamModel& dam, Vec2 collidePoint, bool isCorrected) {
    return !IsDead() && !m_IsSubmerged && Boss::DoHitted(dam, collidePoint, isCorrected);
}

void BossSharky::StartFight() {
    m_HasDrawn = false;
    DoSkill(Skill::Smash);
}

// The opening hunt wasn't drawn, so the first draw may be another one.
BossSkill BossSharky::ChooseSkill() {
    // The exchange returns the old flag as it sets it, so m_OldSkill is cleared on the first draw
    // of a fight alone.
    if (!std::exchange(m_HasDrawn, true)) m_OldSkill = {};
    return DrawSkill();
}

// ---- on foot

// Its bites do the damage of the last skill.
Routine BossSharky::DoSkill_Smash() {
    m_BloodBar->Show();
    FightAsItsKind();
    co_await Seconds(kHunts);
    Rest(0);
}

// ---- the glide

Routine BossSharky::DoSkill_Dive() {
    Submerge();
    SetDamage(m_DamDive);
    ChooseDash();
    co_await PlayToEnd("skill2_start");
    for (int countDive = 1;; countDive++) {
        co_await EndOf(Glide());
        SetDirectToward(m_Dash.Back(), /*force*/ false);
        // The limit is drawn anew after each glide; there is at least one and never more than
        // three.
        if (countDive >= Random::Range(1, 3)) break;
        ChooseDash();
    }
    co_await PlayToEnd("skill2_end");
    // The rest counts from the start of the closing animation: one of 0.6 s leaves 0.9 s.
    Rest(kRests - m_SkeletonAnim->AnimationLength("skill2_end"));
}

Tween BossSharky::Glide() {
    m_DamBox->RefreshDamBox();
    Animate("skill2_attack", /*isLoop*/ true);
    // The time follows from the distance, so the pace stays the same: 30 units at 20 a second take
    // 1.5 s.
    const float end = m_Dash.m_EndPos.x, seconds = std::abs(end - Position().x) / m_DiveMoveSpeed;
    return TweenForSkill(GetObject()).Wait(kLurks).MoveX(end, seconds).Wait(kLurks);
}

// ---- bites from below

Routine BossSharky::DoSkill_Sharkbite() {
    Submerge();
    Animate("skill4_start");
    for (int countSharkbite = 0;; countSharkbite++) {
        co_await Seconds(kBitesEvery);
        Bite();
        // Counted from 0, so even the lowest limit of 1 gives two bites.
        if (countSharkbite >= Random::Range(1, 5)) break;
    }
    co_await Seconds(kAfterLastBite);
    DoSharkbiteEnd();
    co_await PlayToEnd("skill4_end");
    Rest(kRests);
}

void BossSharky::Bite() {
    SetDamage(m_DamSharkBite);
    m_DamBox->ResetData();
    MoveToX(AimPoint().x);
    Animate("skill4_attack");
}

// It comes up at the edge that it would glide towards the hero from.
void BossSharky::DoSharkbiteEnd() {
    ChooseDash();
    MoveToX((m_Dash.m_Direct == MoveDirect::Right ? m_Arena.m_LeftPos : m_Arena.m_RightPos).x);
}

// ---- under the ground

void BossSharky::Submerge() {
    m_IsSubmerged = true;
    CAN_FOCUS = false;
    m_BloodBar->Hide();
    HideShadow();
    m_SkeletonAnim->m_SortingOrder = kBehindGround;
    AtSkillEnd([this] { Surface(); });
}

void BossSharky::Surface() {
    // Comes first, because ShowShadow does nothing while it is set.
    m_IsSubmerged = false;
    CAN_FOCUS = true;
    m_BloodBar->Show();
    ShowShadow();
    UpdateRenderOrder();
}

void BossSharky::ShowShadow() {
    if (!m_IsSubmerged) Boss::ShowShadow();
}

void BossSharky::MoveToX(float x) {
    m_RigidBody->SetVelocity({});
    SetPosition({x, Position().y});
}
