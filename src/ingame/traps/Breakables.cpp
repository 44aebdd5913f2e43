/*
 * Lets a wall and a box be shot to pieces. Both take damage through ShootableObjectController and
 * answer with animations, and breaking takes away their collision. Their one setting comes from
 * the TrapController on the same object: OnCreate hangs a callback on it, which its ApplyData
 * calls with the extra data. OnStart puts them into the unbroken state.
 */
#include "ingame/traps/Breakables.h"

#include "enemies/waves/LevelNumber.h"
#include "engine/figures/Skeleton.h"
#include "engine/json/Json.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "ingame/traps/TrapController.h"

REFLECT_COMPONENT(WallBreakable, ShootableObjectController,
                  FIELDS(m_Height, m_SkeletonAnim, m_WallCollider, m_SkeletonHolder, m_TrapController), METHODS())
REFLECT_COMPONENT(BreakableBox, ShootableObjectController,
                  FIELDS(m_Anim, m_Collider, m_Renderer, m_RigidBody, IS_STATIC, m_TrapController, m_ParticleBoomFX),
                  METHODS())

namespace {
constexpr float kHealth = 3; // any shot breaks them
constexpr float kWallMiddle = 1.25f;

// Unreadable data gives an empty node, so the callers fall back on the value they already have.
json::Node Parse(const Text& data) {
    try {
        return json::Node::Parse(data);
    } catch (const JsonError&) { // nothing is set
        return {};
    }
}
}

// ---- wall

void WallBreakable::OnCreate() {
    m_HP = kHealth;
    m_TrapController = GetComponent<TrapController>();
    if (m_TrapController) {
        m_TrapController->m_TrapData->m_TrapType = TrapType::BreakableWall;
        m_TrapController->m_OnApplyData = [this](const Text& data) { OnApplyData(data); };
    }
    // Applies the preset height, so the wall stands right even if no data ever comes.
    UpdateHeight();
}

void WallBreakable::OnStart() {
    m_SkeletonAnim->SetToSetupPose();
    m_SkeletonAnim->SetAnimation(0, "idle", true);
    m_WallCollider->SetEnabled(true);
}

void WallBreakable::OnApplyData(const Text& data) {
    m_Height = LevelNumber(Parse(data)["height"], m_Height);
    UpdateHeight();
}
void WallBreakable::UpdateHeight() {
    // The collider's middle lies 1.25 above the foot: with m_Height 2 it is at 3.25, while the
    // figure is placed at 2.
    m_WallCollider->m_Offset = {0, m_Height + kWallMiddle};
    m_SkeletonHolder->SetLocalPosition({0, m_Height});
}

bool WallBreakable::DoHitted(float damage) {
    if (!ShootableObjectController::DoHitted(damage)) return false;
    // Track 1 plays over the idle loop on track 0 without ending it. A hit that the base refuses
    // shows nothing.
    m_SkeletonAnim->SetAnimation(1, "hitted", false);
    return true;
}

void WallBreakable::DoBreak() {
    ShootableObjectController::DoBreak();
    m_SkeletonAnim->SetToSetupPose();
    m_SkeletonAnim->SetAnimation(0, "break", false);
    m_SkeletonAnim->AddAnimation(0, "idle_broke", true);
    // The broken figure stays to be seen, but no longer blocks the way.
    m_WallCollider->SetEnabled(false);
}

// ---- box

void BreakableBox::OnCreate() {
    m_HP = kHealth;
    // Brings the body in line with the preset flag; data may change both later.
    SetIsStatic(IS_STATIC);
    m_TrapController = GetComponent<TrapController>();
    if (m_TrapController) {
        m_TrapController->m_TrapData->m_TrapType = TrapType::BreakableBox;
        m_TrapController->m_OnApplyData = [this](const Text& data) { OnApplyData(data); };
    }
    if (m_ParticleBoomFX) m_ParticleBoomFX->SetActive(false);
}

void BreakableBox::OnStart() {
    m_Renderer->SetActive(true);
    m_Collider->SetActive(true);
    // Collider and simulation are what DoBreak switches off, so both are switched on here.
    m_RigidBody->SetSimulated(true);
    m_Anim->ClearTracks();
    m_Anim->SetAnimation(0, "idle", true);
}

void BreakableBox::OnApplyData(const Text& data) { SetIsStatic(Parse(data)["is_static"].AsBool(IS_STATIC)); }
void BreakableBox::SetIsStatic(bool on) {
    IS_STATIC = on;
    m_RigidBody->SetType(on ? BodyType::Static : BodyType::Dynamic);
}

bool BreakableBox::DoHitted(float damage) {
    if (!ShootableObjectController::DoHitted(damage)) return false;
    m_Anim->SetAnimation(1, "hitted", false);
    return true;
}

void BreakableBox::DoBreak() {
    ShootableObjectController::DoBreak();
    // Also drops a hit animation still running on track 1, which would play over the boom.
    m_Anim->ClearTracks();
    m_Anim->SetAnimation(0, "boom", false);
    m_Collider->SetActive(false);
    m_RigidBody->SetSimulated(false);
    if (!m_ParticleBoomFX) return;
    // OnCreate left it inactive, so it is woken before it plays.
    m_ParticleBoomFX->SetActive(true);
    m_ParticleBoomFX->Play();
}
