/*
 * Gives hero classes a skill's numbers, its button, aim points and pools filled ahead of use. The
 * functions keep no state: all they need comes from the hero or skill passed in. Find hands out a
 * copy, which ShortenCooldown can change before writing the result to the button that ButtonOf
 * finds. AimPoint starts from FirePoint and picks between the barrel's line, the target and a
 * point ahead.
 */
#include "heroes/skills/SkillKit.h"

#include "data/facade/HeroSkills.h"
#include "data/state/GameDataManager.h"
#include "enemies/body/ZombieController.h"
#include "engine/figures/Skeleton.h"
#include "engine/physics/Physics.h"
#include "engine/pool/Pool.h"
#include "framework/objects/GameTag.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/controls/BtnSkill.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "weapons/damage/Target.h"

namespace {
constexpr float kAhead = 10;
}

// ---- numbers

SkillRef SkillKit::Find(const HeroModel& hero, HeroSkill::NameCode code) {
    for (const SkillRef& skill : hero.m_ListSkill)
        if (skill && skill->m_NameCode == code) return skill->Clone();
    return std::make_shared<HeroSkill>();
}

float SkillKit::Read(const HeroSkill& skill, const Text& key, float otherwise) {
    // The plain key is read first and becomes the default for the arena's: with "dmg" 3 and no
    // "dmg_pvp", both modes get 3.
    const float usual = skill.m_SkillData.Get(key, otherwise);
    return GameDataManager::IsPvP() ? skill.m_SkillData.Get(key + "_pvp", usual) : usual;
}

float SkillKit::ReadRatio(const HeroSkill& skill, float otherwise) {
    const float ratio = Read(skill, "dmg", otherwise);
    return ratio > 0 ? ratio : 1;
}

float SkillKit::ActiveBonus(const HeroSkill& skill, std::string_view name) {
    return DBHelper::GetBonusValueActiveSkill(skill, skill.m_Level, "upgrade_value_" + std::string(name),
                                              "0.02|0.015|0.01|0.005|0.003");
}

float SkillKit::PassiveBonus(const HeroSkill& skill) {
    return DBHelper::GetBonusValuePassiveSkill(skill, skill.m_Level);
}

// ---- buttons

BtnSkill* SkillKit::ButtonOf(const HeroController& hero, HeroSkill::NameCode code) {
    if (!hero.m_HeroControlEventHandler) return nullptr;
    // Buttons without skill data are passed over, so callers may use m_SkillData of the result
    // unchecked.
    for (const Ref<BtnSkill>& button : hero.m_HeroControlEventHandler->m_BtnSkills)
        if (button->m_SkillData && button->m_SkillData->m_NameCode == code) return button.Get();
    return nullptr;
}

// The button was given a copy of its own before the share was known.
void SkillKit::ShortenCooldown(const HeroController& hero, HeroSkill& skill, float share) {
    // Each call shortens what is left: a share of 0.2 takes 10 to 8, a second one 8 to 6.4. The
    // button gets the result, not the share, so both stay equal.
    skill.m_CoolDown *= 1 - share;
    if (BtnSkill* button = ButtonOf(hero, skill.m_NameCode)) button->m_SkillData->m_CoolDown = skill.m_CoolDown;
}

// ---- aim

Vec2 SkillKit::FirePoint(const HeroController& hero) {
    return hero.Gun().BulletStart(hero.m_SkeletonAnim->BonePosition(kBoneFirePoint));
}

Object& SkillKit::AimedAt(const HeroController& hero) { return hero.Aim().AimedAt(); }

Vec2 SkillKit::AimPoint(const HeroController& hero, float nearest) {
    const Vec2 from = FirePoint(hero), alongBarrel = hero.m_SkeletonAnim->BonePosition(kBoneGunDirect);
    if (!hero.Aim().AimsByItself()) return alongBarrel;
    const Object* aimedAt = hero.Aim().CurAimTarget();
    // The far marker counts as no target. The point keeps the fire point's height, so the shot
    // flies level.
    if (!aimedAt || aimedAt == &hero.Aim().FarAhead())
        return from + Vec2{kAhead * static_cast<float>(hero.Legs().TowardDirect()), 0};
    const Vec2 target = aimedAt->Position();
    // With `nearest` 3, a target 2 away leaves the shot on the barrel's line; one at exactly 3 is
    // aimed at.
    return Vec2::Distance(from, target) >= nearest ? target : alongBarrel;
}

MoveDirect SkillKit::Heading(const HeroController& hero) {
    return hero.Legs().Heading() == MoveDirect::None ? hero.Legs().TowardDirect() : hero.Legs().Heading();
}

Collider* SkillKit::FoeInReach(const HeroController& hero, float distance) {
    // For a distance of 4 the box is 8 wide and 4 high, so its middle is raised by 2 to rest on
    // the hero's position.
    const Vec2 middle = hero.Position() + Vec2{0, distance / 2};
    const std::uint32_t hitBoxes = Layers::Mask({GameTag::HERO_HITBOX, GameTag::ZOMBIE});
    for (Collider* near : Physics::OverlapBox(middle, {2 * distance, distance}, 0, hitBoxes))
        if (Targets::FoeOf(&hero, *near).CanHitted()) return near;
    return nullptr;
}

// ---- at load

void SkillKit::Stock(const HeroController& hero, const Ref<Object>& original, int count) {
    if (hero.IS_INGAME && original) Pool::Prepare(*original, count);
}
void SkillKit::Stock(const HeroController& hero, const Ref<Component>& original, int count) {
    if (original) Stock(hero, Ref(original->GetObject()), count);
}
