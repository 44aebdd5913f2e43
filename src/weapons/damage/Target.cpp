/*
 * Gives weapons one handle for enemies, heroes and breakable things, and finds such handles by
 * touch or by area. The accessors Enemy, Hero and Thing check anew at each call whether the target
 * is still there, and the other methods go through them, so an answer can change between two
 * calls. Hits are passed on to whichever kind it is. The Targets functions ask the physics for
 * colliders, turn them into handles without duplicates in Behind, and drop whoever is no foe in
 * FoesAmong.
 */
#include "weapons/damage/Target.h"

#include "enemies/body/ZombieController.h"
#include "engine/physics/Physics.h"
#include "framework/objects/GameTag.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroHealth.h"
#include "heroes/body/HeroHitboxController.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/controls/AIHeroPvP.h"
#include "heroes/run/InGameManager.h"
#include "weapons/damage/ShootableObjectController.h"

// ---- who it is

Target::Target(ZombieController* enemy) : m_Enemy(enemy), m_Life(enemy ? enemy->m_Life : 0) {
    // Stored at once, so that Middle has an answer even if the target is gone before anybody asks.
    if (enemy) m_LastSeen = enemy->m_HitBox ? enemy->m_HitBox->Position() : enemy->Position();
}
// The life number ties the handle to this one life: made in life 3, it reads as empty when the
// hero's number is 4.
Target::Target(HeroController* hero) : m_Hero(hero), m_Life(hero ? hero->m_Life : 0) {
    if (hero) m_LastSeen = hero->m_HitBox ? hero->m_HitBox->Position() : hero->Position();
}
// Things have no life number; Thing goes by their hit points instead.
Target::Target(ShootableObjectController* thing) : m_Thing(thing) {
    if (thing) m_LastSeen = thing->Position();
}

Target Target::Of(const Collider& touched) {
    const std::string& tag = touched.GetObject()->Tag();
    if (tag == GameTag::SHOOTABLE_OBJ) return touched.GetComponentInParent<ShootableObjectController>();
    // An enemy's solid colliders do not count as its hit box, only its triggers do.
    if (tag == GameTag::ZOMBIE && touched.m_IsTrigger) return touched.GetComponentInParent<ZombieController>();
    if (tag == GameTag::HERO_HITBOX) return HeroHitboxController::HeroOf(touched);
    return {};
}

Target Target::Of(const Object* hitBox) {
    if (!hitBox) return {};
    // Each kind is tried in turn. If none is found, the last lookup yields null, which makes an
    // empty target.
    if (const auto* ofHero = hitBox->GetComponent<HeroHitboxController>()) return ofHero->m_Hero.Get();
    if (auto* thing = hitBox->GetComponentInParent<ShootableObjectController>()) return thing;
    return hitBox->GetComponentInParent<ZombieController>();
}

bool Target::operator==(const Target& other) const {
    // Two targets that are both gone compare as equal, since all their accessors return null; test
    // for emptiness first where that matters.
    return Character() == other.Character() && Thing() == other.Thing();
}

ZombieController* Target::Enemy() const {
    ZombieController* enemy = m_Enemy.Get();
    return enemy && enemy->m_Life == m_Life && enemy->IsLive() && !enemy->IsDead() ? enemy : nullptr;
}
HeroController* Target::Hero() const {
    HeroController* hero = m_Hero.Get();
    return hero && hero->m_Life == m_Life && hero->IsLive() && !hero->IsDead() ? hero : nullptr;
}
ShootableObjectController* Target::Thing() const {
    ShootableObjectController* thing = m_Thing.Get();
    return thing && thing->IsLive() && thing->m_HP > 0 ? thing : nullptr;
}
CharacterBase* Target::Character() const {
    if (CharacterBase* enemy = Enemy()) return enemy;
    return Hero();
}

Object* Target::HitBox() const {
    if (const ZombieController* enemy = Enemy()) return enemy->m_HitBox ? enemy->m_HitBox.Get() : enemy->GetObject();
    if (const HeroController* hero = Hero()) return hero->m_HitBox ? hero->m_HitBox->GetObject() : hero->GetObject();
    return Thing() ? m_Thing->GetObject() : nullptr;
}

Vec2 Target::Middle() const {
    // Asking also refreshes the remembered place, which is why m_LastSeen is mutable.
    if (const Object* hitBox = HitBox()) m_LastSeen = hitBox->Position();
    return m_LastSeen;
}

bool Target::IsBoss() const { return Enemy() && m_Enemy->IsBoss(); }

bool Target::CanHitted() const {
    const CharacterBase* character = Character();
    return character ? character->CanHitted() : Thing() != nullptr;
}

bool Target::HasTaken(int instanceID) const {
    // Things keep no record of ids, so for them the answer is false.
    if (const ZombieController* enemy = Enemy()) return enemy->HasTaken(instanceID);
    return Hero() && m_Hero->Health().HasTaken(instanceID);
}

bool Target::IsOfOtherTeam(const HeroController* shooter) const {
    if (!shooter) return Enemy() != nullptr;
    const CharacterBase* character = Character();
    return character && character->m_PlayTeam != shooter->m_PlayTeam;
}

bool Target::IsFoeOf(const HeroController* shooter) const {
    if (!IsOfOtherTeam(shooter)) return false;
    // A null shooter does not get as far as IsDead: the team test lets only enemies through for
    // it.
    return Enemy() || (CanHitted() && !shooter->IsDead());
}

// ---- what is done to it

bool Target::Hit(const DamModel& dam, std::optional<Vec2> point) const {
    if (ZombieController* enemy = Enemy()) return enemy->DoHitted(dam, point.value_or(Vec2{}), point.has_value());
    if (HeroController* hero = Hero()) return hero->DoHitted(dam);
    // A thing learns only the amount, so the same damage id can hurt it more than once.
    return Thing() && m_Thing->DoHitted(dam.m_Dam);
}

bool Target::HitBy(const HeroController* shooter, const DamModel& dam, std::optional<Vec2> point) const {
    // Things pass whoever shoots, as they have no team.
    if (!Thing() && !IsOfOtherTeam(shooter)) return false;
    HeroController* rival = Hero();
    if (!rival) {
        // All of this is asked before the hit, since afterwards the boss may be dead and read as
        // empty, and the id would count as taken.
        const bool hurtsBoss = shooter && !shooter->IsDead() && IsBoss() && !HasTaken(dam.m_InstanceID);
        const bool slowsTime = hurtsBoss && shooter->Gun().DoCanKillBossEffect(dam.m_Dam);
        const bool counts = Hit(dam, point);
        if (slowsTime && !counts) InGameManager::DoSlowMotionEnd(); // a boss may refuse it, below the ground
        return counts;
    }
    // The shooter cannot be null from here on: with a null one, the team test above has turned
    // heroes away.
    if (!rival->CanHitted() || !rival->DoHitted(dam)) return false;
    if (dam.m_DamBySkill) rival->DoHittedBySkillFX();
    if (AIHeroPvP* bot = shooter->m_AIPvP.Get()) bot->OnDamToHero(dam);
    return true;
}

bool Target::HitBySkill(const HeroController* shooter, float damage, Vec2 from) const {
    // The fresh id keeps earlier blows from blocking this one.
    return HitBy(shooter, {.m_Dam = damage,
                           .m_InstanceID = InGameManager::getInstance()->GenDamInstanceID(),
                           .m_ImpactDirect = Middle() - from,
                           .m_DamBySkill = true});
}

void Target::ApplySpeedBuff(const Text& nameCode, float share, float seconds) const {
    // At most one of these two applies; for a thing or an empty target nothing happens.
    if (ZombieController* enemy = Enemy()) enemy->ApplySpeedBuff(nameCode, share, seconds);
    if (HeroController* hero = Hero()) hero->Legs().ApplySpeedBuff(nameCode, share, seconds);
}

// ---- who is where

namespace {
constexpr float kBeyondAnyScreen = 100;

std::uint32_t HitBoxes() { return Layers::Mask({GameTag::ZOMBIE, GameTag::HERO_HITBOX}); }

std::vector<Target> Behind(const std::vector<Collider*>& colliders) {
    std::vector<Target> found;
    for (const Collider* collider : colliders) {
        // A body may have several colliders in the area. The first one met decides its place in
        // the list, so the order of the query is kept.
        const Target target = Target::Of(*collider);
        if (target && std::ranges::find(found, target) == found.end()) found.push_back(target);
    }
    return found;
}

std::vector<Target> FoesAmong(std::vector<Target> all, const HeroController* shooter) {
    // Erasing leaves the order of the rest as it was, which callers rely on for nearest first.
    std::erase_if(all, [&](const Target& target) { return !target.IsFoeOf(shooter); });
    return all;
}
}

Target Targets::FoeOf(const HeroController* shooter, const Collider& touched) {
    const Target target = Target::Of(touched);
    return target.IsFoeOf(shooter) ? target : Target();
}

Target Targets::FoeOrThingOf(const HeroController* shooter, const Collider& touched) {
    const Target target = Target::Of(touched);
    // The thing is tested first because IsFoeOf is false for things.
    return target.Thing() || target.IsFoeOf(shooter) ? target : Target();
}

std::vector<Target> Targets::Foes(const HeroController* shooter, Vec2 centre, float radius) {
    return FoesAmong(Behind(Physics::OverlapCircle(centre, radius, HitBoxes())), shooter);
}

std::vector<Target> Targets::FoesInBox(const HeroController* shooter, Vec2 centre, Vec2 size, float degrees) {
    return FoesAmong(Behind(Physics::OverlapBox(centre, size, degrees, HitBoxes())), shooter);
}

std::vector<Target> Targets::FoesOnScreen(const HeroController& shooter) {
    // The wide circle gives the order by distance, and the screen test then thins it out. Only the
    // middle counts: a foe whose edge alone is in view is left out.
    std::vector<Target> foes = Foes(&shooter, shooter.Position(), kBeyondAnyScreen);
    std::erase_if(foes, [](const Target& foe) {
        const Vec2 at = foe.Middle();
        return !InGameManager::CheckPointInsideScreen(at.x, at.y);
    });
    return foes;
}

std::vector<Target> Targets::KnownFoes(const HeroController& shooter) {
    std::vector<Target> known;
    // A reference that has become null makes an empty target, which FoesAmong drops at the end.
    for (const Ref<ZombieController>& enemy : shooter.Aim().ListEnemies()) known.emplace_back(enemy.Get());
    if (const AIHeroPvP* bot = shooter.m_AIPvP.Get())
        for (const Ref<AIHeroPvP>& other : bot->m_ListEnemies)
            if (other) known.emplace_back(other->m_Hero.Get());
    return FoesAmong(std::move(known), &shooter);
}

std::vector<Target> Targets::Heroes(Vec2 centre, float radius) {
    // There is no test of team or of whether they can be hit; that is left to the hit itself.
    return Behind(Physics::OverlapCircle(centre, radius, Layers::Mask({GameTag::HERO_HITBOX})));
}

std::vector<Target> Targets::Things(Vec2 centre, float radius) {
    return Behind(Physics::OverlapCircle(centre, radius, Layers::Mask({GameTag::SHOOTABLE_OBJ})));
}
