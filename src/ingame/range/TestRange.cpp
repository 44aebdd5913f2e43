/*
 * Runs an endless practice scene in place of a mission. OnStart makes the town solid, builds the
 * controls, then the hero who needs them, and then starts the chain of enemies, which looks at the
 * hero. Timers keep it going: SendEnemy books its own next call, and a dead hero gets up after a
 * pause. TakeHero ties a hero to controls, camera, manager and living enemies, both at the start
 * and at a change of hero. Fixed steps steer the hero until the first input sets m_IsPlayed, which
 * stays set.
 */
#include "ingame/range/TestRange.h"

#include "data/facade/Enemies.h"
#include "data/facade/Heroes.h"
#include "data/store/DBService.h"
#include "enemies/body/ZombieController.h"
#include "enemies/camera/GameCameraController.h"
#include "engine/core/Make.h"
#include "engine/figures/Ground.h"
#include "engine/figures/Scenery.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/pool/Pool.h"
#include "engine/resources/Resources.h"
#include "framework/assets/TemplateLoaders.h"
#include "framework/objects/GameTag.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroController.h"
#include "heroes/controls/BtnSkill.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "heroes/controls/Joystick.h"
#include "heroes/run/GamePrefabManager.h"
#include "heroes/run/InGameManager.h"
#include "heroes/run/PlatformController.h"
#include "ingame/range/RangeThings.h"

REFLECT_COMPONENT(TestRange, InGameBase, FIELDS(m_Camera, m_Town, m_Popup, m_LbScore, m_LbHero),
                  METHODS(NextHero, Pause, Resume, SendEnemy, GetUpAgain))

namespace {

constexpr const char* kFirstHero = "Hank";
constexpr const char* kEnemies[] = {"Runner", "Chaser", "Runner", "Poggy", "Ticky"};
constexpr Vec2 kStart{-3, 0.1f};
constexpr float kEyeHeight = 2.8f;
constexpr float kLeftEnd = -7, kRightEnd = 27;
constexpr float kEnemyEvery = 2.5f, kEnemyDistance = 8;
constexpr std::size_t kMostEnemies = 5;
constexpr float kLiesFor = 2.5f; // seconds

BoxCollider& AddBox(Object& object, Vec2 size, const char* layer) {
    auto* collider = object.AddComponent<BoxCollider>();
    collider->m_Size = size;
    // For a height of 0.64 the offset is 0.35, which leaves the lower edge 0.03 above the prop's
    // place.
    collider->m_Offset = {0, size.y / 2 + 0.03f}; // props stand on their place, with a line around them
    object.SetLayer(Layers::Index(layer));
    return *collider;
}

void AddWall(Object* parent, float x) {
    Object* wall = Object::Create("wall", parent);
    wall->SetPosition({x, 10});
    wall->SetLayer(Layers::Index(GameTag::GROUND));
    wall->AddComponent<BoxCollider>()->m_Size = {1, 24};
}

bool IsSomebodyThere() {
    // Counts from 1, so key 0 is left out. Of the pad, just button 0 and axis 0 are asked.
    for (int key = 1; key < static_cast<int>(Key::Count); key++)
        if (Input::IsHeld(static_cast<Key>(key))) return true;
    return !Input::Touches().empty() || Input::IsPadHeld(0) || Input::PadAxis(0) != 0;
}

}

void TestRange::OnStart() {
    MyScene::OnStart();
    DBService::getInstance();
    GamePrefabManager::getInstance()->LoadPrefabs();
    for (GroundBlock* block : m_Town->GetObject()->GetComponentsInChildren<GroundBlock>())
        PlatformController::MakeSolid(*block);
    // Props are told apart by name alone; one with a name that BringToLife doesn't know stays mere
    // scenery.
    m_Town->GetObject()->EachChild([this](Object& prop) { BringToLife(prop); });
    AddWall(GetObject(), kLeftEnd);
    AddWall(GetObject(), kRightEnd);
    m_Camera->SetCameraProperties({.m_CameraWidth = 18,
                                   .m_DeltaX = 0.1f,
                                   .m_DeltaY = 0.5f,
                                   .m_MinHeight = kEyeHeight,
                                   .m_Damping = 0.3f,
                                   .m_CanMoveBack = true});
    m_Controls = HeroControlEventHandler::MakeForPlayer();
    TakeHero(kFirstHero, kStart);
    // Adds nothing, but writes the first 0 into the label.
    AddScore(0);
    SendEnemy();
}
void TestRange::OnDestroy() { InGameManager::GoOn(); }

void TestRange::BringToLife(Object& prop) {
    if (prop.Name() == "ashlar") {
        AddBox(prop, {0.64f, 0.64f}, GameTag::PHYSICS_OBJECT);
        Body* body = prop.AddComponent<Body>();
        body->m_GravityScale = 3;
        body->m_CanRotate = true;
        body->m_Friction = 0.6f;
    } else if (prop.Name() == "coin" || prop.Name() == "heart") {
        // As a trigger it doesn't block the hero, and touching it reaches
        // RangeCoin::OnTriggerEnter.
        AddBox(prop, {0.35f, 0.35f}, "Coin").m_IsTrigger = true;
        prop.AddComponent<RangeCoin>();
    }
}

// ---- heroes

std::vector<Text> TestRange::Heroes() {
    std::vector<Text> nameCodes;
    // A hero without a loadable template is left out, so NextHero can't land on one that TakeHero
    // is unable to make.
    for (const auto& config : DBHelper::GetListHeroConfigs())
        if (GameUtils::LoadPrefabHero(*DBHelper::GetHeroFromConfig(config)))
            nameCodes.push_back(config->hero_name_code);
    return nameCodes;
}

void TestRange::TakeHero(const Text& nameCode, Vec2 place) {
    const auto model = DBHelper::GetHeroByNameCode(nameCode)->CalcStats();
    m_Hero = Make<HeroController>(GameUtils::LoadPrefabHero(*model), place);
    m_Hero->IS_INGAME = true;
    m_Hero->SetHeroControl(m_Controls.Get());
    m_Hero->SetHeroData(*model);
    for (const Ref<BtnSkill>& button : m_Controls->m_BtnSkills) button->Setup(); // without the last hero's cooldowns
    m_Hero->m_OnDie.Add(this, &TestRange::OnHeroDie);
    InGameManager::getInstance()->m_Hero = m_Hero;
    m_Camera->StartFollow(m_Hero->GetObject());
    m_Camera->ShowHero(m_Hero.Get());
    m_Hero->StartMission();
    // After a change the enemies on the field still hunt the old hero, and the new one's aim
    // doesn't know them. Both sides are joined again here.
    for (ZombieController* enemy : Object::FindAllOfType<ZombieController>()) {
        enemy->SetHero(m_Hero);
        m_Hero->Aim().AddEnemyToList(enemy);
    }
    m_LbHero->SetText(model->m_Name);
}

void TestRange::NextHero() {
    // Read before the old hero is destroyed, since the new one takes over the same spot.
    const Vec2 place = m_Hero->Position();
    const std::vector<Text> heroes = Heroes();
    // One past the current hero. The last hero gives end(), and then the list starts again at its
    // front: of three, the third is followed by the first.
    const auto next = std::ranges::find(heroes, m_Hero->m_HeroData->m_NameCode) + 1;
    Object::Destroy(m_Hero->GetObject());
    TakeHero(next == heroes.end() ? heroes.front() : *next, place);
}

void TestRange::OnHeroDie() { CallLater(&TestRange::GetUpAgain, kLiesFor); }
void TestRange::GetUpAgain() {
    // The call is booked on the scene, not on the hero, so NextHero may have put a living hero in
    // place during the 2.5 seconds. That one must not be respawned.
    if (!m_Hero->IsDead()) return;
    m_Hero->m_HeroDataCurrent->m_HP = m_Hero->m_HeroData->m_HP;
    m_Hero->DoRespawn(0, /*isForced*/ true);
}

// ---- enemies

void TestRange::SendEnemy() {
    // Booked before the checks below: a full field or a dead hero skips one turn, but the chain
    // goes on.
    CallLater(&TestRange::SendEnemy, kEnemyEvery);
    const auto all = Object::FindAllOfType<ZombieController>();
    if (all.size() >= kMostEnemies || m_Hero->IsDead()) return;
    // The kind is picked with m_Sent before the next statement raises it, so a skipped turn
    // doesn't use up a place in the list.
    const Object* original = Resources::LoadTemplate(std::string("Prefabs/GamePlay/Characters/Zombies/") +
                                                     kEnemies[m_Sent % std::size(kEnemies)]);
    // Two come from the right, then one from the left: m_Sent 0 and 1 give side 1, 2 gives -1.
    const float side = m_Sent++ % 3 == 2 ? -1 : 1, x = m_Hero->Position().x + side * kEnemyDistance;
    // Kept 2 units inside the wall positions, so between -5 and 25. With the hero at -3, an enemy
    // from the left would be due at -11 and appears at -5.
    auto* enemy =
        Pool::Spawn(*original, {std::clamp(x, kLeftEnd + 2, kRightEnd - 2), 0.05f})->GetComponent<ZombieController>();
    // Enemies come from a pool and may have lived before. Old callbacks go first, or one death
    // could score more than once.
    enemy->ClearCallback();
    enemy->m_OnDie.Add(this, [this](ZombieController*) { AddScore(5); });
    enemy->DoAppear({.m_Hero = m_Hero, .m_MinPosX = kLeftEnd, .m_MaxPosX = kRightEnd});
}

void TestRange::AddScore(int points) {
    m_Score += points;
    m_LbScore->SetText(std::to_string(m_Score));
}

// ---- the player's view

void TestRange::OnUpdate() {
    if (Input::IsDown(Key::Escape)) InGameManager::IS_PAUSE ? Resume() : Pause();
    // Happens once, at the first input. The stick is reset because PlayByItself has left its last
    // direction in it.
    if (!m_IsPlayed && IsSomebodyThere()) {
        m_IsPlayed = true;
        m_Controls->m_MoveJoystick->ResetControl();
        m_Controls->SetInputType(m_Controls->m_InputType); // aims as the device does
        m_Controls->SwitchLayoutShootMode();               // and fires as before
    }
}
void TestRange::Pause() {
    InGameManager::PauseGame();
    m_Popup->SetActive(true);
}
void TestRange::Resume() {
    InGameManager::ResumeGame();
    m_Popup->SetActive(false);
}

// ---- while nobody plays

ZombieController* TestRange::FindNearestEnemy() const {
    ZombieController* nearest = nullptr;
    const auto distance = [&](const ZombieController* z) { return std::abs(z->Position().x - m_Hero->Position().x); };
    for (const Ref<ZombieController>& enemy : m_Hero->Aim().ListEnemies())
        if (enemy && enemy->CanHitted() && (!nearest || distance(enemy.Get()) < distance(nearest)))
            nearest = enemy.Get();
    return nearest;
}

void TestRange::OnFixedUpdate() {
    if (!m_IsPlayed && m_Hero->CanControl()) PlayByItself();
}

// Comes near enough to shoot, steps back from those who come too near, jumps about and tries the skills.
void TestRange::PlayByItself() {
    constexpr float kComfortable = 5, kTooNear = 2.5f;
    constexpr int kJumpsEvery = 150, kSkillEvery = 220;      // steps
    m_Controls->m_ToggleAutoAim->Set(true, /*tells*/ false); // the player has chosen nothing
    m_Hero->IS_AUTO_SHOOT = true;
    m_Steps++;
    // Two presses 18 steps apart in each round of 150.
    if (m_Steps % kJumpsEvery == 100 || m_Steps % kJumpsEvery == 118) m_Controls->OnClickJump();
    // The button changes every 220 steps. At step 220 button 1 is pressed and at 240 released,
    // still within its own turn; at 440 it is button 0's turn. Without an enemy the press is left
    // out, but the release still comes.
    BtnSkill& skill = *m_Controls->m_BtnSkills[m_Steps / kSkillEvery % 2];
    if (m_Steps % kSkillEvery == 20) skill.Release();

    const ZombieController* enemy = FindNearestEnemy();
    const float way = enemy ? enemy->Position().x - m_Hero->Position().x : 0, distance = std::abs(way);
    // 1 means go to the enemy, -1 away from it, and between 2.5 and 5 units the hero stands.
    const float towards = distance > kComfortable ? 1 : distance < kTooNear ? -1 : 0;
    // Turns that into left or right. An enemy 8 to the left: way -8, towards 1, product -8, so the
    // stick goes to -1. An enemy 2 to the right: towards -1, product -2, so again -1, now as a
    // step back.
    m_Controls->m_MoveJoystick->input = {enemy ? std::copysign(towards, towards * way) : 0, 0};
    if (enemy && m_Steps % kSkillEvery == 0) skill.Press();
}
