/*
 * Starts and stops the shared flame loop by a count of burning flames that is kept in the World.
 */
#include "framework/sound/FlameSound.h"

#include "framework/sound/SoundConfig.h"
#include "framework/sound/SoundManager.h"

namespace {
struct Roaring {
    int flames = 0;
};
Roaring& All() { return World::Get().Module<Roaring>(); }
}

void FlameSound::Start() {
    // A repeated Start returns here, so that one flame is never counted twice.
    if (std::exchange(m_IsOn, true)) return;
    SoundManager& sounds = *SoundManager::getInstance();
    const SoundConfig& config = *SoundConfig::getInstance();
    sounds.PlaySound(config.sfx_flame_start);
    sounds.PlaySound(config.sfx_flame_loop, /*isLoop*/ true); // one is enough: it refuses a second
    All().flames++;
}

void FlameSound::Stop() {
    // Only a flame that was on lowers the count. With two burning, the first Stop leaves 1 and the
    // loop goes on; the second reaches 0 and ends it.
    if (!std::exchange(m_IsOn, false) || --All().flames > 0) return;
    SoundManager::getInstance()->StopSoundLoop(SoundConfig::getInstance()->sfx_flame_loop);
}
