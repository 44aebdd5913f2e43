/*
 * Adds two skills and a heal on kills to a HeroController that sits beside this component.
 * OnCreate hooks into that controller's skills and events, so data loading, casts and death all
 * arrive here through it, while kills come as a notification that is observed as long as the
 * component is enabled. The knives are thrown by a routine that runs apart from the skill, and the
 * retreat combines a leap with a blast left at the starting point. Damage is worked out at the
 * moment a knife or a blast is spawned.
 */
#include "heroes/roster/ruzuzo/HeroRuzuzo.h"

#include "data/facade/HeroSkills.h"
#include "data/models/SkillCodes.h"
#include "engine/core/Notifications.h"
#include "engine/physics/Body.h"
#include "engine/pool/Pool.h"
#include "framework/objects/Notices.h"
#include "framework/sound/SoundConfig.h"
#include "heroes/body/HeroHealth.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/skills/SkillKit.h"
#include "weapons/bullets/SkillBullets.h"
#include "weapons/explosives/RocketLauncherController.h"

REFLECT_COMPONENT(HeroRuzuzo, Component, FIELDS(m_HeroController, m_PrefabTrickKnife, m_PrefabRetreat, m_TimeRetreat),
                  METHODS(OnBulletKillEnemy))

namespace {
using enum HeroSkill::NameCode;

constexpr int kRetreatTrack = kFirstSkillTrack, kKnifeTrack = kSecondSkillTrack;
// Seven knives make one full fan at an evolve of 5, as GetNumberKnife adds the evolve to
// kFewestKnives.
constexpr int kKnives = 7, kBlasts = 3; // made in advance
constexpr int kFewestKnives = 2;
constexpr float kKnifeAngle = 7.5f;                                  // degrees between two
constexpr float kKnifeGap = 0.075f, kKnifeLife = 2, kThrowLasts = 1; // seconds
constexpr Vec2 kLeap{1.5f, 0.8f};                                    // times his speed and that of a jump
}

void HeroRuzuzo::OnCreate() {
    HeroController& hero = *m_HeroController;
    hero.m_Skills.Add(TrickKnife, this, &HeroRuzuzo::DoStartSkillTrickKnife);
    hero.m_Skills.Add(Retreat, this, &HeroRuzuzo::DoStartSkillRetreat);
    hero.m_OnLoadHeroDataFinish.Add(this, &HeroRuzuzo::LoadSkillData);
    hero.m_OnDie.Add(this, [this] { StopAllRoutines(); }); // the knives that are still in his hand
}

void HeroRuzuzo::OnStart() {
    // Outside a game nothing is thrown, so no stock is made.
    if (!m_HeroController->IS_INGAME) return;
    SkillKit::Stock(*m_HeroController, m_PrefabTrickKnife, kKnives);
    SkillKit::Stock(*m_HeroController, m_PrefabRetreat, kBlasts);
    m_PrefabTrickKnife->LoadSubPrefabs();
}

void HeroRuzuzo::OnEnable() { Notifications::Observe(this, NotificationKey::OnBulletKillEnemy); }
void HeroRuzuzo::OnDisable() { Notifications::Leave(this); }

void HeroRuzuzo::LoadSkillData() {
    const HeroModel& hero = *m_HeroController->m_HeroDataCurrent;
    const SkillRef knife = SkillKit::Find(hero, TrickKnife);
    m_TrickKnifeDamRatio = SkillKit::Read(*knife, "dmg", 1);
    m_BonusTrickKnifeDamRatio = SkillKit::ActiveBonus(*knife, "trick_knife");

    const SkillRef retreat = SkillKit::Find(hero, Retreat);
    m_RetreatDamRatio = SkillKit::Read(*retreat, "dmg", 1);
    m_BonusRetreatDamRatio = SkillKit::ActiveBonus(*retreat, "retreat");

    // TricksterLoot has no handler in OnCreate; its value is put to use in OnBulletKillEnemy.
    const SkillRef loot = SkillKit::Find(hero, TricksterLoot);
    m_LifeStealTricksterLoot = DBHelper::GetFinalSkillValue(*loot, hero, loot->m_Level);
}

void HeroRuzuzo::OnBulletKillEnemy() {
    HeroController& hero = *m_HeroController;
    // A kill can be reported before the hero data is there or after his death, by a knife still in
    // flight; neither may heal. Otherwise a share of 0.05 with 2000 health gives back 100.
    if (!hero.m_HeroData || hero.IsDead()) return;
    hero.Health().SetHPChange(hero.m_HeroData->m_HP * m_LifeStealTricksterLoot, /*showsNumber*/ true);
}

// ---- trick knife

int HeroRuzuzo::GetNumberKnife() const { return kFewestKnives + m_HeroController->m_HeroDataCurrent->m_Evolve; }

float HeroRuzuzo::GetDamTrickKnife() const {
    return SkillKit::Damage(*m_HeroController, m_TrickKnifeDamRatio, m_BonusTrickKnifeDamRatio);
}

void HeroRuzuzo::DoStartSkillTrickKnife(RunningSkill& skill) {
    skill.Play(kKnifeTrack, "skill_trick_knife");
    skill.FollowAim();
    SoundConfig::PlaySoundSkillTrickKnife();
    // The knives leave at the animation's own event, not at the press, so they match the movement
    // of his hand.
    skill.OnEvent("throw_knife", [this] { StartRoutine(ThrowKnives()); });
    skill.EndWith("skill_trick_knife");
    // A second end beside that of the animation: the skill is also limited to one second.
    skill.EndAfter(kThrowLasts);
}

// A wide fan takes longer than the throw's animation, so it is no part of the skill.
Routine HeroRuzuzo::ThrowKnives() {
    HeroController& hero = *m_HeroController;
    // Start and direction are taken once, before the first wait, so the fan keeps its shape even
    // if he moves or aims elsewhere during the throw.
    const Vec2 from = SkillKit::FirePoint(hero), way = SkillKit::AimPoint(hero) - from;
    const int count = GetNumberKnife();
    for (int i = 0; i < count; i++) {
        if (i > 0) co_await Seconds(kKnifeGap);
        // The fan is centred on the aim: 3 knives fly at -7.5, 0 and 7.5 degrees, 4 at -11.25,
        // -3.75, 3.75 and 11.25. An even count leaves the middle free.
        const float angle = (static_cast<float>(i) - static_cast<float>(count - 1) / 2) * kKnifeAngle;
        BulletController* knife = BulletController::Spawn(*m_PrefabTrickKnife, from, &hero);
        knife->m_Dmg = GetDamTrickKnife();
        knife->StartMove(from + way.Rotated(angle), 0, kKnifeLife, /*isScale*/ true);
    }
}

// ---- retreat

float HeroRuzuzo::GetDamRetreat() const {
    return SkillKit::Damage(*m_HeroController, m_RetreatDamRatio, m_BonusRetreatDamRatio);
}

void HeroRuzuzo::DoStartSkillRetreat(RunningSkill& skill) {
    HeroController& hero = *m_HeroController;
    // The heading is read before DoIdle changes his state. If he moves he leaps that way; if he
    // stands he leaps backwards, so facing 1 gives a way of -1.
    const bool stands = hero.Legs().Heading() == MoveDirect::None;
    const float way =
        stands ? -static_cast<float>(hero.Legs().TowardDirect()) : static_cast<float>(hero.Legs().Heading());
    skill.Take(Hold::Moving | Hold::Pose);
    hero.Legs().DoIdle(/*isForced*/ true);
    // The velocity comes after the forced idle, which would otherwise undo it. With a move speed
    // of 8 and a way of -1, the leap starts at -12 across and 0.8 of a jump upwards.
    hero.Legs().SetVelocity(kLeap * Vec2{hero.Legs().MoveSpeed() * way, hero.Legs().JumpSpeed().y});
    skill.Play(kRetreatTrack, "skill_retreat");
    skill.ShowAfterimages();
    skill.EndAfter(m_TimeRetreat);
    LeaveBlast();
}

// The blast stays where he stood when the leap began. Its owner and damage are filled in before
// StartBoom, as a pooled object may still hold those of its last use.
void HeroRuzuzo::LeaveBlast() {
    RetreatController* blast = Pool::Spawn(m_PrefabRetreat, Position());
    blast->m_Hero = m_HeroController;
    blast->m_Dam = GetDamRetreat();
    blast->StartBoom();
}
