#include "framework/sound/SoundManager.h"

#include "engine/core/Make.h"
#include "engine/resources/Resources.h"
#include "framework/objects/Pooling.h"
#include "framework/settings/GameSetting.h"

REFLECT_COMPONENT(SoundManager, Component, FIELDS(), METHODS())

static const char* const kPooledSource = "SoundObject";

void SoundManager::OnCreate() {
    SingletonObject::OnCreate();
    LoadSoundFromResources();
    UpdateSoundMusicSetup(); // now, for it is made by the first sound that is asked for
}

void SoundManager::LoadSoundFromResources() {
    listSounds.clear();
    for (const std::string& path : Resources::List("Sound")) {
        listSounds[path] = Clip::Load(path);
        Log::Info("Sound load: " + path);
    }
}

// ---- the switches

bool SoundManager::GetSoundOn() { return GameSetting::getInstance()->SOUND; }
bool SoundManager::GetMusicOn() { return GameSetting::getInstance()->MUSIC; }
void SoundManager::SetSoundOn(bool isOn) {
    isSoundOn = isOn;
    GameSetting::getInstance()->SaveSetting_Sound(isOn);
}
void SoundManager::SetMusicOn(bool isOn) {
    isMusicOn = isOn;
    GameSetting::getInstance()->SaveSetting_Music(isOn);
}
void SoundManager::UpdateSoundMusicSetup() {
    isSoundOn = GetSoundOn();
    isMusicOn = GetMusicOn();
    if (isMusicOn)
        getInstance()->UnMuteLoopSound();
    else
        getInstance()->MuteLoopSound();
}

// ---- playing

static bool Plays(const Ref<AudioSource>& source, const ClipRef& clip) { return source && source->GetClip() == clip; }

AudioSource* SoundManager::PlaySound(const ClipRef& clip, bool isLoop, float volume) {
    if (!clip || (!isSoundOn && !isLoop)) return nullptr;
    if (isLoop && std::any_of(loopAudioSources.begin(), loopAudioSources.end(),
                              [&](const Ref<AudioSource>& source) { return Plays(source, clip); }))
        return nullptr;

    Object* object = Pooling::Instance()->SpawnObject(kPooledSource, true, Position());
    object->SetParent(GetObject()); // a click is heard to its end though its scene goes
    AudioSource* source = &Need<AudioSource>(*object);
    source->SetClip(clip);
    source->SetVolume(volume);
    source->m_IsLooping = isLoop;
    if (!isLoop || isMusicOn) source->Play();
    if (isLoop)
        loopAudioSources.push_back(source); // to be heard once music is on
    else
        Pooling::Instance()->ReturnObject(kPooledSource, object, clip->Length());
    return source;
}

AudioSource* SoundManager::PlaySound(const Text& soundName, bool isLoop, float volume) {
    Log::Info("Play sound: " + soundName);
    if (!isSoundOn) return nullptr;
    auto known = listSounds.find(soundName);
    if (known == listSounds.end()) {
        const ClipRef clip = Clip::Load(soundName);
        if (!clip) return nullptr;
        known = listSounds.emplace(soundName, clip).first;
    }
    return PlaySound(known->second, isLoop, volume);
}

void SoundManager::PlaySoundCoroutine(const ClipRef& clip, bool isLoop, float volume) {
    StartRoutine(PlayNextFrame(clip, isLoop, volume));
}
Routine SoundManager::PlayNextFrame(ClipRef clip, bool isLoop, float volume) {
    co_await NextFrame();
    PlaySound(clip, isLoop, volume);
}

// ---- loops

static void ReturnToPool(AudioSource& source) {
    source.Stop();
    Pooling::Instance()->ReturnImmediately(kPooledSource, source.GetObject());
}

void SoundManager::StopSoundLoop(const ClipRef& clip) {
    const auto found = std::find_if(loopAudioSources.begin(), loopAudioSources.end(),
                                    [&](const Ref<AudioSource>& source) { return Plays(source, clip); });
    if (found == loopAudioSources.end()) return;
    ReturnToPool(**found);
    loopAudioSources.erase(found);
}

void SoundManager::StopAllLoopsBut(const ClipRef& music) {
    std::erase_if(loopAudioSources, [&](const Ref<AudioSource>& source) {
        if (music && Plays(source, music)) return false;
        if (source) ReturnToPool(*source);
        return true;
    });
}

void SoundManager::MuteLoopSound() {
    for (const auto& source : loopAudioSources)
        if (source) source->Stop();
}
void SoundManager::UnMuteLoopSound() {
    for (const auto& source : loopAudioSources)
        if (source && !source->IsPlaying()) source->Play();
}
