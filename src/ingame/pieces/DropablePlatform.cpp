/*
 * Runs a platform that hangs still until its engine is shot to pieces, then falls and stays on the
 * ground it meets. The main body's type carries the state: Static while it hangs, Dynamic while it
 * falls, Static again once it has landed. The engine's events drive the change, with a short pause
 * between the break and the fall. Whoever builds the platform has to call SetDeck, because the
 * foot gets its size there.
 */
#include "ingame/pieces/DropablePlatform.h"

#include "data/state/GameDataManager.h"
#include "engine/core/Make.h"
#include "framework/objects/GameTag.h"
#include "framework/sound/SoundConfig.h"
#include "heroes/run/InGameManager.h"
#include "ingame/pieces/PieceSound.h"
#include "weapons/damage/ShootableObjectController.h"

REFLECT_COMPONENT(ShootableSignal, Component, FIELDS(SHOW_BG, m_SprBG, m_Anim), METHODS())
REFLECT_COMPONENT(DropablePlatform, TrapController,
                  FIELDS(m_Engine, m_AnimEngine, m_AnimBreak, m_ParticleBoomFX, m_AnimSignal, m_RbMain, m_Foot),
                  METHODS())

namespace {
constexpr float kUsualHealth = 100;
constexpr float kFallsAfter = 0.2f; // seconds
}

void ShootableSignal::OnCreate() {
    if (m_SprBG) m_SprBG->SetActive(SHOW_BG);
}

void DropablePlatform::OnCreate() {
    LoadConfig();
    m_Engine->m_HP = m_HP;
    m_Engine->OnHitted.Add(this, [this](float) { OnEngineHitted(); });
    m_Engine->OnBreak.Add(this, &DropablePlatform::OnEngineBreak);
    m_RbMain->SetType(BodyType::Static);
}

void DropablePlatform::LoadConfig() {
    const auto configured = GameDataManager::GetEnemyData("DropablePlatform");
    // Without configured data, a scale of 1.5 and a FAKE_HP_ENEMY of 0.2 give 100 * 1.5 * 1.2 =
    // 180. The result replaces the value that m_HP starts with.
    m_HP = (configured ? configured->m_HP : kUsualHealth) * GameDataManager::getInstance()->m_EnemyHPScaleStats *
           (1 + InGameManager::FAKE_HP_ENEMY);
}

// With a body of its own the deck stays open from below while it falls, and crushes nobody.
void DropablePlatform::SetDeck(BoxCollider& deck) {
    deck.GetObject()->AddComponent<Body>()->SetType(BodyType::Static);
    m_Foot->m_Size = deck.m_Size;
    // For a deck 0.47 thick this is -0.235, as far down as AddBlock in Piece.cpp puts the block
    // itself.
    m_Foot->m_Offset = {0, -deck.m_Size.y / 2};
    Collider::Ignore(*m_Foot, deck);
}

void DropablePlatform::OnStart() { m_AnimEngine->PlayLoop("idle"); }

void DropablePlatform::OnEngineHitted() {
    m_AnimEngine->SetAnimation(2, "hitted", false);
    m_AnimSignal->DoHitted();
}

void DropablePlatform::OnEngineBreak() {
    m_AnimSignal->DoBoom();
    m_AnimEngine->ClearTracks();
    m_AnimEngine->PlayOnce("break");
    m_AnimBreak->SetActive(true);
    m_AnimBreak->PlayOnce(m_AnimBreak->m_InitialAnimation);
    m_ParticleBoomFX->SetActive(true);
    Need<Collider>(*m_Engine).SetEnabled(false);
    SoundConfig::PlaySoundEnemyBoom();
    InGameManager::ShakeCamBig();
    CallLater(&DropablePlatform::OnAnimBreakFinish, kFallsAfter);
}

void DropablePlatform::OnAnimBreakFinish() { m_RbMain->SetType(BodyType::Dynamic); }

void DropablePlatform::OnTriggerEnter(Collider& other) {
    // Ground touched while it hangs doesn't count, and after the landing the body is Static again,
    // so a second contact neither shakes nor sounds.
    if (m_RbMain->m_Type != BodyType::Dynamic || other.GetObject()->Tag() != GameTag::GROUND) return;
    IS_LANDED = true;
    m_RbMain->SetType(BodyType::Static);
    m_RbMain->SetVelocity({});
    InGameManager::ShakeCamBig();
    PlayPieceSound(*this, "platform_lands");
}
