/*
 * Loads the three clips of a laser; each one's name is also the last part of its path.
 */
#pragma once
#include "framework/assets/AssetLoaders.h"

// How the laser of a boss sounds.
struct LaserSounds {
    ClipRef m_SoundLaserStart, m_SoundLaserLoop, m_SoundLaserEnd;

    static LaserSounds Load() {
        const auto load = [](const Text& name) {
            return GameUtils::LoadAudio(name, "Audio/Character/boss/bulldozer/" + name);
        };
        return {load("Laser Start"), load("Laser Loop"), load("Laser end")};
    }
};
