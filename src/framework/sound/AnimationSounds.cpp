/*
 * Turns skeleton events into sounds by building a path: the event "bite" with the folder "Dog"
 * loads Audio/Dog/bite.
 */
#include "framework/sound/AnimationSounds.h"

#include "engine/core/Make.h"
#include "engine/figures/Skeleton.h"
#include "framework/sound/SoundManager.h"

REFLECT_COMPONENT(AnimationSounds, Component, FIELDS(m_Folder), METHODS())

void AnimationSounds::OnCreate() {
    Need<Skeleton>(*this).OnEvent(this, [this](const TrackEntry&, const Text& event) {
        SoundManager::getInstance()->PlaySound(Clip::Load("Audio/" + m_Folder + "/" + event));
    });
}
