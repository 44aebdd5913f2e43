/*
 * Runs a boss that fights with a saw and a flame thrower, each skill being a coroutine that ends
 * in Rest. ChooseSkill picks the next skill from m_OldSkill. The saw cut lets the walking
 * behaviour of its kind bring the boss into reach and waits for DoAttack, while the whirl and the
 * flame work on the spot. Events in the animations switch the saw's damage box, so the routines
 * themselves only set its damage. OnPhase makes whirls and flames repeat as often as the phase
 * number says.
 */
#include "bosses/demolisher/BossDemolisher.h"

#include "enemies/body/ZombieDamBox.h"
#include "framework/sound/SoundConfig.h"
#include "ingame/traps/BeamTrap.h"

REFLECT_COMPONENT(BossDemolisher, Z_Runner,
                  FIELDS(m_SawDamBox, m_TrailSlash, m_FireThrower, m_AnimFootstepLeft, m_AnimFootstepRight,
                         m_ParticleDieFX, numberDemolisherSaw, m_TimeFlameThrower),
                  METHODS())

namespace {
constexpr int kDustsInStock = 4;
constexpr float kReach = 6, kSees = 50;
constexpr float kRests = 1, kBladeSoundsAfter = 1, kBurstsAfter = 0.7f;  // seconds
constexpr float kOpensAfter = 0.1f, kIgnites = 0.5f, kFlameFades = 0.5f; // seconds
}

void BossDemolisher::OnCreate() {
    Boss::OnCreate();
    AddSkill(Skill::FlameThrower, &BossDemolisher::DoSkill_FlameThrower);
    AddSkill(Skill::DemolisherSaw, &BossDemolisher::DoSkill_DemolisherSaw);
    AddSkill(Skill::WhirlingDeath, &BossDemolisher::DoSkill_WhirlingDeath);
    Whenever("foot_step_Left", [this] { Footstep(m_AnimFootstepLeft); });
    Whenever("foot_step_Right", [this] { Footstep(m_AnimFootstepRight); });
    for (const char* event : {"dam_enable", "pull_saw_back"}) Whenever(event, [this] { m_SawDamBox->RefreshDamBox(); });
    Whenever("dam_disable", [this] { m_SawDamBox->DisableDamBox(); });
}

void BossDemolisher::LoadPrefabs() {
    Boss::LoadPrefabs();
    for (const auto& dust : {m_AnimFootstepLeft, m_AnimFootstepRight}) Stock(dust, kDustsInStock);
}

void BossDemolisher::LoadConfig() {
    Boss::LoadConfig();
    // Set after the base call, so these fixed ranges win over whatever it put there.
    m_ZombieData->m_Range = kReach;
    m_ZombieData->m_RangeDetect = kSees;
    ReadSkillDamages({{"DemolisherSaw", m_DamDemolisherSaw},
                      {"WhirlingDeath", m_DamWhirlingDeath},
                      {"FlameThrower", m_DamFlameThrower}});
}

void BossDemolisher::Appear() {
    Boss::Appear();
    ShakeCamera(Shake::Strong);
}

BossSkill BossDemolisher::ChooseSkill() {
    DoTurnTowardTarget();
    // The saw cut opens the fight and follows each flame. After a saw cut or a whirl the roll
    // decides: odd whirls, even burns, so two whirls can come in a row.
    if (m_OldSkill == Skill::None || m_OldSkill == Skill::FlameThrower) return Skill::DemolisherSaw;
    return Random::Range(1, 100) % 2 == 1 ? Skill::WhirlingDeath : Skill::FlameThrower;
}

void BossDemolisher::OnDeath() {
    ShakeCamera(Shake::Strong);
    ShowParticleDieFXIn(kBurstsAfter);
}

// ---- the saw

Routine BossDemolisher::DoSkill_DemolisherSaw() {
    StartSaw(m_DamDemolisherSaw);
    for (int countDemolisherSaw = 0; countDemolisherSaw < numberDemolisherSaw; countDemolisherSaw++) {
        // Cleared before the hunt begins. A DoAttack left over from the last swing would otherwise
        // end the wait below at once, and the saw would strike out of reach.
        m_IsReadyToSwing = false;
        FightAsItsKind();
        co_await [this] { return m_IsReadyToSwing; };
        FightAsItsKind(false);
        Idle();
        // Runs beside the animation. Awaiting it here would hold the swing back by the second that
        // the sound waits.
        Meanwhile(PlaySoundBlade());
        co_await PlayToEnd("skill_DemolisherSaw");
        timeAttack = Time::Now();
        Idle();
    }
    FightAsItsKind(); // it walks on while it chooses
    co_await Seconds(kRests);
    Rest(0);
}

Routine BossDemolisher::DoSkill_WhirlingDeath() {
    StartSaw(m_DamWhirlingDeath);
    for (int countWhirlingDeath = 1;; countWhirlingDeath++) {
        Meanwhile(PlaySoundBlade());
        co_await PlayToEnd("skill_WhirlingDeath");
        // Tested before the pause, so no rest is added after the last whirl. With a count of 2:
        // whirl, one second idle, whirl, then Rest.
        if (countWhirlingDeath >= numberWhirlingDeath) break;
        Idle();
        co_await Seconds(kRests);
    }
    Rest(kRests);
}

void BossDemolisher::StartSaw(float damage) {
    // Both saw skills share one damage box, so each has to set its own damage before its first
    // swing.
    m_SawDamBox->SetOwnDamage(damage);
    ShowForSkill(m_TrailSlash);
}

Routine BossDemolisher::PlaySoundBlade() {
    co_await Seconds(kBladeSoundsAfter);
    SoundConfig::PlaySoundEnemyMeleeAttack(2);
}

// ---- the flame

Routine BossDemolisher::DoSkill_FlameThrower() {
    m_FireThrower->m_Dam = m_DamFlameThrower;
    m_FireThrower->IS_ACTIVE = true;
    // The loop leaves before its own DoOff in the last round, so this call is what puts out the
    // last flame.
    AtSkillEnd([this] { m_FireThrower->DoOff(); });
    for (int countFlameThrower = 1;; countFlameThrower++) {
        Animate("skill_FlameThrower_start");
        m_SkeletonAnim->AddAnimation(0, "skill_FlameThrower_loop", true);
        co_await Seconds(kOpensAfter);
        m_FireThrower->DoOn();
        co_await Seconds(kIgnites);
        m_FireThrower->EnableDam();
        // The two waits above count as part of the flame's time: of 4 seconds, 4 - 0.1 - 0.5 = 3.4
        // remain here. m_TimeFlameThrower must therefore stay above 0.6.
        co_await Seconds(m_TimeFlameThrower - kOpensAfter - kIgnites);
        Animate("skill_FlameThrower_end");
        co_await Seconds(kFlameFades);
        if (countFlameThrower >= numberFlameThrower) break;
        m_FireThrower->DoOff();
        Idle();
        // The fading took 0.5 of the one second of rest, so only the other half is waited for,
        // here and in the final Rest.
        co_await Seconds(kRests - kFlameFades);
    }
    Rest(kRests - kFlameFades);
}
