#pragma once
#include <map>

#include "engine/sound/Sound.h"
#include "framework/objects/SingletonObject.h"

// Plays clips on pooled sources. Effects follow the sound switch; whatever loops, music first, follows the music
// switch.
class SoundManager : public SingletonObject<SoundManager> {
    COMPONENT(SoundManager)
public:
    std::vector<Ref<AudioSource>> loopAudioSources; // playing or silenced

    // The source that plays; none when nothing does, or when this loop already runs.
    AudioSource* PlaySound(const ClipRef& clip, bool isLoop = false, float volume = 1);
    AudioSource* PlaySound(const Text& soundName, bool isLoop, float volume); // by path, "Sound/..."
    void PlaySoundCoroutine(const ClipRef& clip, bool isLoop, float volume);  // a frame later
    void StopSoundLoop(const ClipRef& clip);
    void StopAllLoopsBut(const ClipRef& music); // what a scene leaves behind when it goes
    void MuteLoopSound();
    void UnMuteLoopSound();

    static bool GetSoundOn();
    static bool GetMusicOn();
    static void SetSoundOn(bool isOn);
    static void SetMusicOn(bool isOn);
    static void UpdateSoundMusicSetup(); // brings what loops in line with the switches

protected:
    void OnCreate() override;

private:
    void LoadSoundFromResources();
    Routine PlayNextFrame(ClipRef clip, bool isLoop, float volume);

    static inline bool& isSoundOn = Resettable(true);
    static inline bool& isMusicOn = Resettable(true);
    std::map<Text, ClipRef> listSounds;
};
