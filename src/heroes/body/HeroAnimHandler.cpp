#include "heroes/body/HeroAnimHandler.h"

#include "engine/figures/Skeleton.h"

REFLECT(StateNameToAnimationReference, stateName, animation)
REFLECT(AnimationTransition, from, to, transition)
REFLECT_COMPONENT(HeroAnimHandler, Component, FIELDS(skeletonAnimation, statesAndAnimations, transitions), METHODS())
REFLECT_COMPONENT(HeroAnimHolder, Component, FIELDS(m_Anim), METHODS())

const AnimationTransition* HeroAnimHandler::FindTransition(const Text& from, const Text& to) const {
    for (const AnimationTransition& known : transitions)
        if (known.from == from && known.to == to) return &known;
    return nullptr;
}

void HeroAnimHandler::PlayAnimationForState(const Text& stateName, int layer) {
    const auto state = std::find_if(statesAndAnimations.begin(), statesAndAnimations.end(),
                                    [&](const auto& known) { return known.stateName == stateName; });
    if (state == statesAndAnimations.end()) return;
    TargetAnimation = state->animation;
    const auto* between = FindTransition(skeletonAnimation->CurrentAnimation(layer), TargetAnimation);
    if (!between) {
        skeletonAnimation->SetAnimation(layer, TargetAnimation, true);
        return;
    }
    skeletonAnimation->SetAnimation(layer, between->transition, false);
    skeletonAnimation->AddAnimation(layer, TargetAnimation, true);
}

void HeroAnimHandler::PlayOneShot(const Text& animation) {
    skeletonAnimation->SetAnimation(0, animation, false);
    if (const auto* back = FindTransition(animation, TargetAnimation))
        skeletonAnimation->AddAnimation(0, back->transition, false);
    skeletonAnimation->AddAnimation(0, TargetAnimation, true);
}

void HeroAnimHandler::SetFlip(float horizontal) { skeletonAnimation->SetFacing(horizontal); }
