/*
 * Shows one reusable clone, which stays hidden until StartFX places it, idles in a loop, and hides
 * itself once the ending clip has run out.
 */
#include "heroes/roster/jenny/FXMelt.h"

#include "enemies/body/ZombieTargetAttack.h"
#include "engine/figures/Skeleton.h"

REFLECT_COMPONENT(FXMelt, Component, FIELDS(m_SkeletonAnim, m_ZombieTargetAttack), METHODS())

namespace {
constexpr char kIdle[] = "skill_Melt_clone_idle", kEnd[] = "skill_Melt_clone_end";
}

void FXMelt::OnCreate() {
    SetActive(false);
    m_SkeletonAnim->OnComplete(this, [this](const TrackEntry& entry) {
        // The looping idle can report completions too, so the name is checked before hiding.
        if (entry.animation == kEnd) SetActive(false);
    });
}

void FXMelt::StartFX(Vec2 position, int facing) {
    SetPosition(position);
    // Mirrors the figure for a negative facing; 0 counts as facing right.
    GetObject()->SetLocalScale({facing < 0 ? -1.0f : 1.0f, 1});
    SetActive(true);
    Play(kIdle, /*isLoop*/ true);
}

void FXMelt::EndEffect() { Play(kEnd, /*isLoop*/ false); }

void FXMelt::Play(const Text& animation, bool isLoop) {
    // Clears what the last clip left on the skeleton, so the next starts from the setup pose
    // without a blend.
    m_SkeletonAnim->ClearTracks();
    m_SkeletonAnim->SetToSetupPose();
    m_SkeletonAnim->SetAnimation(0, animation, isLoop).mixSeconds = 0;
}
