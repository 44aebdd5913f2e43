#include "weapons/damage/AreaDamage.h"

#include "data/state/GameDataManager.h"
#include "enemies/body/ZombieController.h"
#include "engine/physics/Physics.h"
#include "framework/objects/GameTag.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroHitboxController.h"
#include "heroes/controls/AIHeroPvP.h"
#include "heroes/run/InGameManager.h"
#include "ingame/traps/ShootableObjectController.h"

namespace {

// Everyone whom `find` sees behind the colliders of this layer and tag.
template <class T, class F>
std::vector<Ref<T>> FindIn(Vec2 centre, float radius, std::string_view layerAndTag, F&& find) {
    std::vector<Ref<T>> found;
    for (Collider* collider : Physics::OverlapCircle(centre, radius, Layers::Mask({layerAndTag}))) {
        if (collider->GetObject()->Tag() != layerAndTag) continue;
        T* target = find(*collider);
        if (target && std::find(found.begin(), found.end(), target) == found.end()) found.push_back(target);
    }
    return found;
}

}

// ---- who was touched

ZombieController* Targets::EnemyOf(const Collider& touched) {
    const bool isHitBox = touched.m_IsTrigger && touched.GetObject()->Tag() == GameTag::ZOMBIE;
    return isHitBox ? touched.GetComponentInParent<ZombieController>() : nullptr;
}

HeroController* Targets::RivalOf(const HeroController* shooter, const Collider& touched) {
    HeroController* other = HeroHitboxController::HeroOf(touched);
    return shooter && other && IsRival(*shooter, *other) ? other : nullptr;
}

CharacterBase* Targets::FoeOf(const HeroController& hero, const Collider& touched) {
    if (GameDataManager::IsPvP()) return RivalOf(&hero, touched);
    ZombieController* enemy = EnemyOf(touched);
    return enemy && enemy->CanHitted() ? enemy : nullptr;
}

// ---- who is there

std::vector<Ref<ZombieController>> Targets::Enemies(Vec2 centre, float radius) {
    return FindIn<ZombieController>(centre, radius, GameTag::ZOMBIE, EnemyOf);
}

std::vector<Ref<HeroController>> Targets::Heroes(Vec2 centre, float radius) {
    return FindIn<HeroController>(centre, radius, GameTag::HERO_HITBOX, HeroHitboxController::HeroOf);
}

std::vector<Ref<HeroController>> Targets::Rivals(const Ref<HeroController>& shooter, Vec2 centre, float radius) {
    const HeroController* hero = shooter.Get();
    if (!hero) return {};
    auto found = Heroes(centre, radius);
    std::erase_if(found, [&](const Ref<HeroController>& other) { return !IsRival(*hero, *other.Get()); });
    return found;
}

std::vector<Ref<ShootableObjectController>> Targets::Objects(Vec2 centre, float radius) {
    return FindIn<ShootableObjectController>(centre, radius, GameTag::SHOOTABLE_OBJ, [](Collider& c) {
        return c.GetComponentInParent<ShootableObjectController>();
    });
}

bool Targets::IsRival(const HeroController& shooter, const HeroController& other) {
    return shooter.m_CurrentState != HeroState::Die && shooter.m_PlayTeam != other.m_PlayTeam && other.CanHitted();
}

bool Targets::HitRival(HeroController& shooter, HeroController& rival, const DamModel& dam) {
    if (!rival.DoHitted(dam)) return false;
    if (dam.m_DamBySkill) rival.DoHittedBySkillFX();
    if (AIHeroPvP* bot = shooter.m_AIPvP.Get()) bot->OnDamToHero(dam);
    return true;
}

// ---- the damage

int AreaDamage::Instance() const { return instanceID ? instanceID : InGameManager::getInstance()->GenDamInstanceID(); }

DamModel AreaDamage::RecordFor(const CharacterBase& target, int instance) const {
    return {.m_Dam = damage,
            .m_DamType = type,
            .m_InstanceID = instance,
            .m_ImpactDirect = direction == Vec2{} ? (target.Position() - centre).Normalized() : direction,
            .m_IsCrit = Random::Chance(critChance),
            .m_DamBySkill = isBySkill};
}

template <class T, class Hit>
int AreaDamage::HitEach(const std::vector<Ref<T>>& targets, Hit&& hit) const {
    const int instance = Instance();
    int count = 0;
    for (const Ref<T>& target : targets) {
        if (!target) continue; // the ones before may have taken it along
        const DamModel dam = RecordFor(*target.Get(), instance);
        if (!hit(*target.Get(), dam)) continue;
        count++;
        if (onHit && target) onHit(*target.Get(), dam);
    }
    return count;
}

int AreaDamage::HitEnemies() const {
    return HitEach(Targets::Enemies(centre, radius), [](ZombieController& enemy, const DamModel& dam) {
        return enemy.DoHitted(dam, {}, /*isCorrected*/ false);
    });
}
int AreaDamage::HitHeroes() const {
    return HitEach(Targets::Heroes(centre, radius),
                   [](HeroController& hero, const DamModel& dam) { return hero.DoHitted(dam); });
}
int AreaDamage::HitRivals() const {
    return HitEach(Targets::Rivals(shooter, centre, radius), [&](HeroController& rival, const DamModel& dam) {
        return shooter && Targets::HitRival(*shooter.Get(), rival, dam);
    });
}
int AreaDamage::HitFoes() const { return GameDataManager::IsPvP() ? HitRivals() : HitEnemies(); }

int AreaDamage::HitObjects() const {
    int count = 0;
    for (const auto& object : Targets::Objects(centre, radius)) count += object && object->DoHitted(damage);
    return count;
}
