/*
 * Drives a boss that borrows Z_Dog's body and adds scripted skills to it. OnCreate registers three
 * routines, ChooseSkill picks among them, and each routine ends in Rest. Slam hands control to
 * Z_Dog's own code for a while, whereas the breath and the howl are timed here step by step.
 * OnPhase sets the counts and times that the routines read. m_ListDogs ties the rest together: the
 * howl fills it, a dog's death shortens it, ChooseSkill decides by it and OnDeath empties it.
 */
#include "bosses/garm/BossGarm.h"

#include "bosses/garm/GarmFireBullet.h"
#include "enemies/body/ZombieDamBox.h"
#include "enemies/body/ZombieTargetAttack.h"
#include "engine/pool/Pool.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/sound/SoundManager.h"
#include "heroes/body/HeroController.h"

REFLECT_COMPONENT(BossGarm, Z_Dog,
                  FIELDS(m_DamBox, m_PrefBullet, m_PrefDog, m_PrefFXLand, m_ListFireFX, m_RangeSlam, m_RangeFireBreath,
                         maxDog),
                  METHODS())

namespace {
constexpr int kOrder = 99, kDogOrder = 103;
constexpr int kGobsInStock = 6, kDustsInStock = 2;
constexpr float kMargin = 2;
constexpr float kComesDown = 1, kDustLasts = 3;                              // seconds
constexpr float kSpitsEvery = 0.1f, kGasps = 0.5f, kRestsAfterBreath = 0.1f; // seconds
constexpr float kGobsApart = 6, kGobRises = 0.25f;
constexpr float kShortestFlight = 1.2f, kFlightPerGob = 0.2f;                                     // seconds
constexpr float kHowlsAfter = 0.75f, kRestsAfterHowl = 0.2f, kFirstDog = 0.5f, kDogsEvery = 1.2f; // seconds
}

void BossGarm::OnCreate() {
    m_MaxSpeed = 16;
    m_MinSpeed = 12;
    m_ArenaMargin = kMargin;
    m_RenewsSecondPhase = true;
    // Set before the base runs, because Boss::LoadConfig carries over whatever class it finds here
    // while the kind loads its own.
    m_ZombieData->m_BossClass = BossClass::Garm;
    Boss::OnCreate();
    AddSkill(Skill::Slam, &BossGarm::DoSkill_Slam);
    AddSkill(Skill::FireBreath, &BossGarm::DoSkill_FireBreath);
    AddSkill(Skill::CallOfThePack, &BossGarm::DoSkill_CallOfThePack);
    // Registered once for his whole life and not inside a skill: the attacks during Slam are run
    // by Z_Dog, which knows nothing of m_DamBox.
    Whenever("dame", [this] {
        m_DamBox->RefreshDamBox();
        ShakeCamera(Shake::Soft);
    });
}

void BossGarm::LoadPrefabs() {
    Boss::LoadPrefabs();
    // Six gobs are one full burst of the later phase.
    Stock(m_PrefBullet, kGobsInStock);
    Stock(m_PrefDog, maxDog);
    Stock(m_PrefFXLand, kDustsInStock);
}

void BossGarm::LoadAudio() {
    Boss::LoadAudio();
    if (!m_SoundBreath) m_SoundBreath = GameUtils::LoadAudio("shot", "Audio/Character/boss/garm/shot");
}

void BossGarm::LoadConfig() {
    Boss::LoadConfig();
    ReadSkillDamages({{"Slam", m_DamSlam}, {"FireBreath", m_DamFireBreath}});
}

void BossGarm::UpdateRenderOrder() {
    Boss::UpdateRenderOrder();
    // Comes after the base call so that this value stands. His dogs get 103 and up, which sorts
    // them above him.
    m_SkeletonAnim->m_SortingOrder = kOrder;
}

void BossGarm::OnPhase(int phase) {
    const bool isFirst = phase == 1;
    // Drawn once for each call, so every breath until the next call has the same number of bursts.
    roundFireBreath = isFirst ? Random::Range(1, 3) : Random::Range(2, 5);
    m_TimeSkill_Slam = isFirst ? 7 : 10;
    numberBullet = isFirst ? 4 : 6;
    numberDog = isFirst ? 1 : 2;
}

void BossGarm::StartFight() {
    SetBorders(m_Arena.m_LeftPos.x - kMargin, m_Arena.m_RightPos.x + kMargin);
    NextSkill();
}

// His shortest leap is ten long, and would often end outside the view.
void BossGarm::OnFixedUpdate() {
    Boss::OnFixedUpdate();
    const bool isOutside = Position().x < m_MinPosX || Position().x > m_MaxPosX;
    // He is held only after his entrance, which may begin beyond the borders, and only under a
    // locked camera, since a moving view has no fixed edges.
    if (IS_APPEAR_FINISH && m_Arena.m_IsLockCam && isOutside) UpdateFixPosition();
}

BossSkill BossGarm::ChooseSkill() {
    // With no dog left he always howls, so the fight also opens with a howl.
    if (m_ListDogs.empty()) return Skill::CallOfThePack;
    // The remainder folds the draw onto the skills and the 1 steps over None. With three skills a
    // 7 becomes 7 % 3 + 1 = 2, FireBreath. A howl drawn while the pack is full turns into a Slam.
    const auto drawn = static_cast<Skill>(Random::Range(1, 10) % SkillCount() + 1);
    return drawn == Skill::CallOfThePack && std::ssize(m_ListDogs) >= maxDog ? Skill::Slam : drawn;
}

void BossGarm::BeginSkill(float damage, float range) {
    TakeStance(damage, range);
    DoTurnTowardTarget();
}

// ---- the hunt

Routine BossGarm::DoSkill_Slam() {
    BeginSkill(m_DamSlam, m_RangeSlam);
    // Registered before the hunt begins, so the cleanup is in place however early the skill ends.
    AtSkillEnd([this] { OnEndSlam(); });
    // Until this is taken back, Boss lets Z_Dog's fixed update and DoAttack through, and those do
    // the leaping and biting.
    FightAsItsKind();
    co_await Seconds(m_TimeSkill_Slam);
    FightAsItsKind(false);
    // Time may run out in the middle of a leap. This is a fixed second for coming down, not a wait
    // for the landing itself.
    if (!IsOnGround()) co_await Seconds(kComesDown);
    Rest(0);
}

// What is left of a bite or a leap must not reach into the next skill.
void BossGarm::OnEndSlam() {
    // A delayed call is found by the member it was made with, so both versions of OnAttackFinish
    // have to be named.
    CancelCalls(&ZombieController::OnAttackFinish);
    CancelCalls(&Z_Dog::OnAttackFinish);
    // Otherwise a landing after the skill would still count as an attack in OnLanding, with dust
    // and a strong shake.
    m_WaitAttackLand = false;
    m_SlamState = SlamState::None;
}

void BossGarm::OnLanding() {
    // Only the landing of an attack leap stops him and raises dust; a plain fall goes straight to
    // the base.
    if (m_WaitAttackLand && !IsDead()) {
        m_RigidBody->SetVelocityX(0);
        ShakeCamera(Shake::Strong);
        Particles* dust = Pool::Spawn(m_PrefFXLand, m_PrefFXLand->Position());
        dust->Play();
        Pool::Return(dust->GetObject(), kDustLasts);
    }
    Boss::OnLanding();
}

void BossGarm::OnJumpFinish() {
    Boss::OnJumpFinish();
    CAN_MOVE = true;
}

// ---- the fire

Routine BossGarm::DoSkill_FireBreath() {
    for (int countFireBreath = 0; countFireBreath <= roundFireBreath; countFireBreath++) {
        // Repeated for each burst, so he turns again toward a hero who has run past him in the
        // meantime.
        BeginSkill(m_DamFireBreath, m_RangeFireBreath);
        co_await PlayToEnd("fire_breath_start");
        Animate("fire_breath_loop", /*isLoop*/ true);
        SoundManager::getInstance()->PlaySound(m_SoundBreath);
        // Counts down, so the farthest gob leaves first. Four gobs leave at 0, 0.1, 0.2 and 0.3
        // seconds and fly for 2.0, 1.8, 1.6 and 1.4, so they are due at 2.0, 1.9, 1.8 and 1.7: the
        // nearest comes down first.
        for (int number = numberBullet; number > 0; number--) {
            SpawnFireBullet(number);
            co_await Seconds(kSpitsEvery);
        }
        m_ZombieDamBox->ResetData(); // both heads snap
        Animate("fire_breath_end");
        co_await Seconds(kGasps);
    }
    Rest(kRestsAfterBreath);
}

// The higher its number, the further and longer it flies. The heads take turns.
void BossGarm::SpawnFireBullet(int number) {
    const bool isSecondHead = number % 2 == 1;
    const Vec2 mouth = m_SkeletonAnim->BonePosition(isSecondHead ? "fire_mouth_2" : "fire_mouth_1");
    const Vec2 ahead = m_SkeletonAnim->BonePosition(isSecondHead ? "gun_direct2" : "gun_direct1");
    const auto steps = static_cast<float>(number);
    GarmFireBullet* gob = Pool::Spawn(m_PrefBullet, mouth);
    // Each gob gets its own copy, so that writing its damage leaves his model and the other gobs
    // alone.
    gob->m_ZombieData = m_ZombieData->Clone();
    gob->m_ZombieData->m_Dmg = gob->m_BulletData->m_Dam = m_DamFireBreath;
    // Must be set before ThrowToPos, which works out the speed from it at once.
    gob->m_TimeFly = kShortestFlight + kFlightPerGob * steps;
    // Number 3 aims 18 units ahead of the mouth, at the height of his own position and not of the
    // mouth.
    gob->ThrowToPos({mouth.x + steps * static_cast<float>(m_TowardDirect) * kGobsApart, Position().y},
                    (ahead - mouth).Normalized() + Vec2{0, kGobRises * steps});
}

// ---- the pack

Routine BossGarm::DoSkill_CallOfThePack() {
    DoTurnTowardTarget();
    // The animation starts here and is awaited further down, so the dogs are called in the middle
    // of it.
    const AnimationWait end = PlayToEnd("call_of_the_pack");
    co_await Seconds(kHowlsAfter);
    OnHowl();
    co_await end;
    Rest(kRestsAfterHowl);
}

void BossGarm::OnHowl() {
    for (int i = 0; i < numberDog; i++) SpawnDogs(i);
    StartFireFX();
    SoundManager::getInstance()->PlaySound(m_SoundHowl);
}

Vec2 BossGarm::PlaceOfDog(int index) const {
    const Vec2 behind{static_cast<float>(index), 0};
    // Without a target the dogs line up from the middle of the arena, two units apart.
    if (!m_TargetAttack) return m_Arena.m_FirstPos - behind * 2;
    const bool isHeroRight = m_TargetAttack->Position().x > m_Arena.m_FirstPos.x;
    // They come from the edge away from the hero, so he stands between them and the far side. At
    // either edge each further dog is placed one unit more to the left.
    return (isHeroRight ? m_Arena.m_LeftPos : m_Arena.m_RightPos) - behind;
}

void BossGarm::SpawnDogs(int index) {
    Z_Dog* dog = Pool::Spawn(m_PrefDog, PlaceOfDog(index));
    // The first dog appears after 0.5 seconds, the second after 1.7.
    dog->DoAppear({.m_Delay = kFirstDog + kDogsEvery * static_cast<float>(index),
                   .m_Hero = m_Hero,
                   .m_Direct = MoveDirect::Left,
                   .m_IsLastOfWave = Spawned().m_IsLastOfWave,
                   .CAN_ATTACK_OVER_SCREEN = true});
    dog->SetTarget(m_TargetAttack);
    // Without this the list would stay full after their deaths, and ChooseSkill would turn each
    // further howl into a Slam.
    dog->m_OnDie.Add(this, &BossGarm::OnDogDie);
    dog->m_SkeletonAnim->m_SortingOrder = kDogOrder + index;
    m_ListDogs.push_back(dog);
}

void BossGarm::OnDogDie(ZombieController* dog) {
    // References whose dog no longer exists are dropped along with the dead one.
    std::erase_if(m_ListDogs, [dog](const Ref<Z_Dog>& each) { return !each || each.Get() == dog; });
}

// ---- flames and death

Routine BossGarm::ISwitchFlames(bool on) {
    for (const Ref<Particles>& flame : m_ListFireFX) {
        flame->SetEmitting(on);
        co_await Seconds(Random::Range(0.08f, 0.12f));
    }
}

void BossGarm::OnDeath() {
    StopFireFX();
    // A dog that is still in the ground can't be killed with the rest.
    for (const Ref<Z_Dog>& dog : std::exchange(m_ListDogs, {})) {
        // The list was swapped out before the loop, so a dog's callback that erases from
        // m_ListDogs can't disturb this walk.
        if (!dog || dog->IS_ALIVE) continue;
        // Its delayed calls and callbacks go first, so nothing planned for its appearance runs
        // once it is disappearing.
        dog->CancelCalls();
        dog->ClearCallback();
        dog->DoDisappear();
    }
}
