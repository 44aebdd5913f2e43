#include "engine/sound/Mixer.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include "engine/draw/Screen.h"
#include "engine/sound/Synth.h"

Mixer& Mixer::Get() {
    static Mixer mixer;
    return mixer;
}

bool Mixer::OpenCard() {
    return SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && Mix_OpenAudio(Synth::kRate, AUDIO_S16SYS, 1, 1024) == 0 &&
           Mix_AllocateChannels(kChannels) == kChannels;
}

bool Mixer::IsAudible() {
    if (m_Card == Card::Unknown) {
        m_Card = !Screen::IsHeadless() && OpenCard() ? Card::Open : Card::None;
        if (m_Card == Card::None && !Screen::IsHeadless())
            Log::Info(std::string("There is no sound: ") + SDL_GetError());
    }
    return m_Card == Card::Open;
}

Mix_Chunk* Mixer::Read(std::string_view bytes) {
    if (!IsAudible() && m_Card != Card::Silent) { // files are converted for a card, so one has to be open
        SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
        if (OpenCard()) m_Card = Card::Silent;
    }
    return Mix_LoadWAV_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1);
}

void Mixer::Play(const AudioSource& owner, Mix_Chunk* sound, float share, bool isLooping) {
    if (!IsAudible() || !sound) return;
    const int channel = Mix_PlayChannel(-1, sound, isLooping ? -1 : 0);
    if (channel < 0) return; // too many at once: nobody misses this one
    m_Channels[channel] = {&owner, share};
    Refresh(channel);
}

void Mixer::Stop(const AudioSource& owner) {
    for (int i = 0; i < kChannels; i++)
        if (m_Channels[i].owner == &owner) {
            Mix_HaltChannel(i);
            m_Channels[i] = {};
        }
}

void Mixer::Refresh(int channel) const {
    const AudioSource* owner = m_Channels[channel].owner;
    if (!owner) return;
    const float volume = owner->m_IsMuted ? 0 : owner->m_Volume * m_Channels[channel].share * m_MasterVolume;
    Mix_Volume(channel, static_cast<int>(Clamp01(volume) * MIX_MAX_VOLUME));
}
void Mixer::Refresh(const AudioSource& owner) {
    for (int i = 0; i < kChannels; i++)
        if (m_Channels[i].owner == &owner) Refresh(i);
}
void Mixer::SetMasterVolume(float volume) {
    m_MasterVolume = volume;
    for (int i = 0; i < kChannels; i++) Refresh(i);
}
