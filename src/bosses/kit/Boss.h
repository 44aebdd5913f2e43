#pragma once
#include "bosses/kit/BossKit.h"
#include "data/models/EnemyKinds.h"
#include "engine/figures/Skeleton.h"

// Makes a boss of a kind of enemy, whose ways of moving or shooting its skills can then use:
//
//     class BossGarm : public Boss<Z_Dog> { ... };
//     REFLECT_COMPONENT(BossGarm, Z_Dog, FIELDS(...), METHODS())
template <class Kind>
class Boss : public Kind, public BossKit {
public:
    Boss() : BossKit(static_cast<ZombieController&>(*this)) {}

    // A kind writes its own class into the model, and a model that has one is no boss after the next copy.
    void LoadConfig() override {
        const BossClass boss = this->m_ZombieData->m_BossClass;
        Kind::LoadConfig();
        this->m_ZombieData->m_Class = EnemyClass::None;
        this->m_ZombieData->m_BossClass = boss;
    }
    void ResetData() override {
        Kind::ResetData();
        ResetFight();
    }
    void ActionAppearFinish() override {
        if (this->IsDead() || this->IS_APPEAR_FINISH) return;
        Kind::ActionAppearFinish();
        BeginFight();
    }

    void DoIdle(bool isForce = false) final {
        if (MayIdle()) ShowIdle(isForce);
    }
    void DoAttack() override {
        if (m_FightsAsItsKind) Kind::DoAttack();
    }

    bool DoHitted(const DamModel& dam, Vec2 collidePoint, bool isCorrected) override {
        const bool counts = Kind::DoHitted(dam, collidePoint, isCorrected);
        if (counts && !this->IsDead()) NoteHit();
        return counts;
    }
    void DoDie(float dam, DamType damType, bool animDie) final {
        if (!this->IS_ALIVE || this->IsDead()) return;
        EndWithDeath();
        DieAsItsKind(dam, damType, animDie);
        OnDeath();
    }

protected:
    void OnFixedUpdate() override {
        if (this->IS_PAUSE || this->IsDead()) return;
        Step();
        if (m_FightsAsItsKind) Kind::OnFixedUpdate();
    }
    void OnAnimEvent(const TrackEntry& entry, const Text& event) override {
        Kind::OnAnimEvent(entry, event);
        NoteEvent(event);
    }
    void OnAnimComplete(const TrackEntry& entry) override {
        Kind::OnAnimComplete(entry);
        NoteEnd(entry.animation);
    }

    void ShowIdle(bool isForce) override { Kind::DoIdle(isForce); }
    virtual void DieAsItsKind(float dam, DamType damType, bool animDie) { Kind::DoDie(dam, damType, animDie); }

private:
    void EndRest() { NextSkill(); }
    void NextSkillIn(float seconds) final { this->CallLater(&Boss::EndRest, seconds); }
    void CancelNextSkill() final { this->CancelCalls(&Boss::EndRest); }
};
