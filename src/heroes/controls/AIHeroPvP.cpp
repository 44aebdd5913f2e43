/*
 * SetHero ties the bot to its hero and EnableAI starts it; from then on UpdateAI counts the fixed
 * steps and calls Decide when enough time has gone by. Decide first settles on a rival, which sets
 * m_CurHeroFocus, the aim and the two range flags, and then takes the first action that applies.
 * The actions rely on those values, so the search has to come before them. Hits taken shorten the
 * running cooldowns, and the hero's death switches the bot off.
 */
#include "heroes/controls/AIHeroPvP.h"

#include "data/state/ArenaManager.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroHealth.h"
#include "heroes/body/HeroHitboxController.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/controls/BtnSkill.h"
#include "heroes/controls/CountDownProgress.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "heroes/run/InGameManager.h"
#include "weapons/damage/DamModel.h"
#include "weapons/damage/Target.h"

REFLECT_COMPONENT(AIHeroPvP, Component, FIELDS(), METHODS(SecondJump, ResetActiveSkill))

namespace {
constexpr float kUsualRange = 10;
constexpr float kOtherFloor = 2;                                 // of height
constexpr float kSecondJumpAfter = 0.5f, kNextSkillAfter = 0.3f; // seconds
constexpr float kLooksBeyondRange = 10;                          // times its own

bool IsOnScreen(Vec2 place) { return InGameManager::CheckPointInsideScreen(place.x, place.y); }
MoveDirect DirectionOf(float way) { return way >= 0 ? MoveDirect::Right : MoveDirect::Left; }
MoveDirect Opposite(MoveDirect side) { return side == MoveDirect::Right ? MoveDirect::Left : MoveDirect::Right; }
}

void AIHeroPvP::SetHero(HeroController* hero) {
    m_Hero = hero;
    // Needs m_Hero, which is why it is set first.
    CalcStats();
    hero->m_OnDie.Add(this, &AIHeroPvP::OnHeroDie);
    hero->Health().m_OnHitted.Add(this, &AIHeroPvP::OnHitted);
    CAN_ACTIVE_SKILL = true;
    m_TotalDamPvP = 0;
}

void AIHeroPvP::CalcStats() {
    const auto& model = m_Hero->m_HeroData;
    m_PvPRange = model ? model->m_Data.Get("range_pvp", kUsualRange) : kUsualRange;
}

void AIHeroPvP::EnableAI(bool on) {
    ENABLE_AI = on;
    // A full timer makes the first step in which the hero can act decide at once, not a quarter of
    // a second later.
    m_TimeCount = m_TimeUpdateAI;
    // A second jump that is still waiting would otherwise move a hero whose bot was switched off.
    CancelCalls(&AIHeroPvP::SecondJump);
    m_Hero->Aim().HideMarker(); // six of them would cover the fighters
    on ? m_Hero->StartControl() : m_Hero->StopControl();
}

void AIHeroPvP::UpdateAI() {
    // Steps in which the hero can't act don't count towards the next decision.
    if (!ENABLE_AI || !m_Hero || !m_Hero->CanControl() || m_Hero->IsDead() || m_Hero->IS_SLEEPING) return;
    m_TimeCount += static_cast<float>(Time::kFixedDelta);
    if (m_TimeCount < m_TimeUpdateAI) return;
    m_TimeCount = 0;
    Decide();
}

void AIHeroPvP::Decide() {
    m_Hero->Aim().ShowAimingLine(false); // a revive shows it
    UpdateFindTargetAttack();
    if (!m_CurHeroFocus) {
        m_Hero->Gun().DoEndShootImmediate();
        m_Hero->Aim().DoEndAim();
        return m_Hero->Legs().DoIdle();
    }
    // The order is the priority: another floor, then the first skill, then the second. Each check
    // that acts returns true and ends the decision, so at most one skill is used in it.
    if (AI_CheckEnemyToJump() || AI_CheckSkill(0) || AI_CheckSkill(1)) return;
    AI_CheckMoveAndShoot();
}

// ---- the target

void AIHeroPvP::UpdateFindTargetAttack() {
    HeroAim& aim = m_Hero->Aim();
    // The focus must go together with the aim target, or the bot would run after somebody who has
    // left the scene.
    if (!aim.CurAimTarget() || (m_CurHeroFocus && !aim.CurAimTarget()->IsActiveInTree())) {
        aim.ForgetTarget();
        m_CurHeroFocus = nullptr;
    }
    IS_OUT_RANGE_PVP = false;
    // Until the ranges are measured the weapon counts as out of reach, so the bot approaches and
    // holds its fire.
    IS_OUT_RANGE_SHOOT = true;
    if (KeepsTarget()) return MeasureRanges();

    HeroController* rival = FindTarget();
    aim.AimAt(rival ? rival->m_HitBox->GetObject() : nullptr);
    if (!rival) return; // it goes on towards the last one
    m_CurHeroFocus = rival;
    if (aim.SortType() == ZombieSortType::Distance) MeasureRanges();
    aim.DoStartAim();
    Face(aim.CurAimTarget()->Position());
}

bool AIHeroPvP::KeepsTarget() {
    HeroAim& aim = m_Hero->Aim();
    HeroController* rival = Target::Of(aim.CurAimTarget()).Hero();
    if (!rival || !rival->CanFocus() || !aim.IsAiming()) return false;
    // Focus and aim are renewed even if the distance below then fails; in that case the caller
    // searches anew.
    m_CurHeroFocus = rival; // a skill may have turned to another one
    aim.AimAt(aim.CurAimTarget());
    const Vec2 place = aim.CurAimTarget()->Position();
    return Vec2::Distance(place, Position()) <= aim.DetectRange() && IsOnScreen(place);
}

// The weakest, or one who is at least as near and as level as all before him; of equal ones the last.
HeroController* AIHeroPvP::FindTarget() const {
    const bool isByHealth = m_Hero->Aim().SortType() == ZombieSortType::HP;
    constexpr float kAny = std::numeric_limits<float>::max();
    float leastHealth = kAny, leastHeight = kAny, leastDistance = kLooksBeyondRange * m_Hero->Aim().DetectRange();
    HeroController* found = nullptr;
    for (const Ref<AIHeroPvP>& bot : m_ListEnemies) {
        HeroController* rival = bot ? bot->m_Hero.Get() : nullptr;
        if (!rival || !rival->CanFocus() || !IsOnScreen(rival->m_HitBox->Position())) continue;
        const Vec2 way = rival->m_HitBox->Position() - Position();
        const float health = rival->m_HeroDataCurrent->m_HP, distance = way.Length(), height = std::abs(way.y);
        // By distance a rival must be no worse in both measures: after one at distance 6 and
        // height 3, another at distance 5 and height 4 is passed over though he is nearer. By
        // health the distance has no say, and ten times the detecting range is no limit.
        if (isByHealth ? health > leastHealth : distance > leastDistance || height > leastHeight) continue;
        leastHealth = health;
        leastDistance = distance;
        leastHeight = height;
        found = rival;
    }
    return found;
}

void AIHeroPvP::MeasureRanges() {
    // Needs an aim target; both callers have made sure of one. Skills look only at the way
    // sideways, the weapon at the straight line: for a rival 8 aside and 6 above, a skill range of
    // 9 is enough, but a weapon range of 9 isn't, since he is 10 away.
    const Vec2 way = m_Hero->Aim().CurAimTarget()->Position() - Position();
    IS_OUT_RANGE_PVP = std::abs(way.x) > m_PvPRange;
    IS_OUT_RANGE_SHOOT = way.Length() > m_Hero->Gun().CurrentWeapon()->m_Range;
}

void AIHeroPvP::Face(Vec2 place) const { m_Hero->Legs().Face(DirectionOf(place.x - Position().x)); }

// ---- what it does about him

bool AIHeroPvP::AI_CheckEnemyToJump() {
    // With either of them in the air the difference in height says nothing about floors. It also
    // keeps the next decision from starting another jump during this one.
    if (!m_Hero->Legs().IsOnGround() || !m_CurHeroFocus->Legs().IsOnGround()) return false;
    const float above = m_CurHeroFocus->Position().y - Position().y;
    if (std::abs(above) < kOtherFloor) return false;
    if (above > 0) {
        m_Hero->Legs().DoJump();
        CallLater(&AIHeroPvP::SecondJump, kSecondJumpAfter);
    } else {
        m_Hero->Legs().DoJumpDown();
    }
    return true;
}

void AIHeroPvP::SecondJump() { m_Hero->Legs().DoJump(); }

bool AIHeroPvP::AI_CheckSkill(std::size_t button) {
    const HeroControlEventHandler* controls = m_Hero->m_HeroControlEventHandler.Get();
    if (!CAN_ACTIVE_SKILL || IS_OUT_RANGE_PVP || !controls || button >= controls->m_BtnSkills.size()) return false;
    BtnSkill& skill = *controls->m_BtnSkills[button];
    if (!skill.CanActive()) return false;
    // Shooting ends before the skill starts, and the hero turns first so that the skill goes the
    // right way.
    m_Hero->Gun().DoEndShootImmediate();
    Face(m_Hero->Aim().CurAimTarget()->Position());
    skill.DoPrepareSkill();
    skill.DoActiveSkill();
    // Decisions come about every 0.25 s and the pause is 0.3 s, so the next decision uses no skill
    // and the one after it may.
    CAN_ACTIVE_SKILL = false;
    CallLater(&AIHeroPvP::ResetActiveSkill, kNextSkillAfter);
    return true;
}

void AIHeroPvP::AI_CheckMoveAndShoot() {
    HeroController& hero = *m_Hero;
    if (!hero.Legs().CanMove() || !hero.Legs().IsOnGround() || hero.IS_BLINDING) return;
    const Vec2 way = m_CurHeroFocus->Position() - Position();
    // With a minimum distance of 1.5, a bot 1 away from a standing rival steps back; if that rival
    // is running, it stays and faces him.
    if (IS_OUT_RANGE_PVP || IS_OUT_RANGE_SHOOT) {
        hero.Legs().DoStartMove(DirectionOf(way.x));
    } else if (way.Length() < m_MinDistance && m_CurHeroFocus->m_CurrentState == HeroState::Idle) {
        hero.Legs().DoStartMove(Opposite(DirectionOf(way.x)));
    } else {
        hero.Legs().DoIdle();
        Face(m_CurHeroFocus->Position());
    }
    // Apart from the movement: a bot beyond its skill range but within that of its weapon runs and
    // shoots at once.
    IS_OUT_RANGE_SHOOT ? hero.Gun().DoEndShoot() : hero.Gun().DoStartShoot();
}

// ---- damage

void AIHeroPvP::OnDamToHero(const DamModel& dam) {
    // Added before the event, so that listeners read the new total.
    m_TotalDamPvP += dam.m_Dam;
    m_OnDamToHero(*this);
}

// Who loses a tenth of his health is a tenth of each cooldown nearer to his skills.
void AIHeroPvP::OnHitted(const DamModel& dam) {
    if (!ENABLE_AI || !m_Hero->m_HeroControlEventHandler) return;
    // With 200 health, a hit of 20 and a factor of 1 the share is 0.1, which takes 1.2 s off a
    // cooldown of 12 s.
    const float share = dam.m_Dam / m_Hero->m_HeroData->m_HP * ArenaManager::getInstance()->m_PvPCDReduce;
    for (const Ref<BtnSkill>& button : m_Hero->m_HeroControlEventHandler->m_BtnSkills) {
        CountDownProgress& timer = *button->m_Progress;
        if (!timer.COUNTING) continue;
        // Timers run either way: one that counts up is moved forward, one that counts down is
        // lowered.
        timer.currentTimeCount += (timer.INCREASE ? share : -share) * timer.m_TimeCount;
        timer.UpdateProgress();
    }
}

void AIHeroPvP::OnHeroDie() {
    // The event alone isn't enough; the bot stops only if the hero is dead at this moment.
    if (m_Hero->IsDead()) EnableAI(false);
}
