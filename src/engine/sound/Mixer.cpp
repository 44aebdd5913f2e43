#include "engine/sound/Mixer.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <chrono>
#include <future>
#include <thread>

#include "engine/draw/Screen.h"
#include "engine/sound/Clip.h"
#include "engine/sound/Limiter.h"
#include "engine/sound/Synth.h"
#include "engine/sound/Voices.h"

constexpr int kFadeMilliseconds = 15; // of one that ends early, or it would click

// On the sound's own thread.
static void Limit(void*, Uint8* bytes, int count) {
    static Limiter limiter;
    limiter.Apply({reinterpret_cast<std::int16_t*>(bytes), count / sizeof(std::int16_t)});
}

// On whichever thread notices it.
static int OnEvent(void* hasLostCard, SDL_Event* event) {
    const bool isOpenOne = event->type == SDL_AUDIODEVICEREMOVED && !event->adevice.iscapture && event->adevice.which;
    if (isOpenOne) *static_cast<std::atomic<bool>*>(hasLostCard) = true;
    return 0;
}

Mixer& Mixer::Get() {
    static Mixer mixer(!Screen::IsHeadless());
    return mixer;
}

// Its thread must not go on while the program ends around it, unless a server that takes no sound holds it for ever.
Mixer::~Mixer() {
    if (m_Card == Card::Open || m_Card == Card::Silent) {
        std::packaged_task<void()> close(Mix_CloseAudio);
        const std::future<void> end = close.get_future();
        std::thread(std::move(close)).detach();
        end.wait_for(std::chrono::seconds(1));
    }
    SDL_DelEventWatch(OnEvent, &m_HasLostCard);
}

bool Mixer::OpenCard() {
    // Whatever the card wants, the mix keeps the form that the clips and the limiter have.
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return false;
    if (Mix_OpenAudioDevice(Synth::kRate, AUDIO_S16SYS, 1, 1024, nullptr, 0) != 0) {
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        return false;
    }
    Mix_SetPostMix(Limit, nullptr);
    return Mix_AllocateChannels(kChannels) == kChannels;
}

bool Mixer::IsAudible() {
    if (m_Card == Card::Unknown) {
        m_Card = OpenCard() ? Card::Open : Card::None;
        if (m_Card == Card::Open) {
            SDL_AddEventWatch(OnEvent, &m_HasLostCard);
            // While its server is away, nothing else may take the card: the server would find it in use.
            SDL_SetHint(SDL_HINT_AUDIODRIVER, SDL_GetCurrentAudioDriver());
        }
        if (m_Card == Card::None) Log::Info(std::string("There is no sound: ") + SDL_GetError());
    }
    return m_Card == Card::Open || m_Card == Card::Lost;
}

Mix_Chunk* Mixer::Read(std::string_view bytes) {
    if (!IsAudible() && m_Card != Card::Silent) { // files are converted for a card, so one has to be open
        SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
        if (OpenCard()) m_Card = Card::Silent;
    }
    return Mix_LoadWAV_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1);
}

void Mixer::FollowCard() {
    constexpr double kBetweenTries = 2; // seconds
    if (m_HasLostCard.exchange(false) && m_Card == Card::Open) {
        Mix_AllocateChannels(0); // or a change of the volume would still reach for them
        Mix_CloseAudio();
        SDL_QuitSubSystem(SDL_INIT_AUDIO); // which remembers the server that has gone
        m_Card = Card::Lost;
    }
    if (m_Card != Card::Lost || Time::RealNow() < m_NextTry) return;
    m_NextTry = Time::RealNow() + kBetweenTries;
    if (!OpenCard()) return;
    m_Card = Card::Open;
    for (int i = 0; i < kChannels; i++) {
        if (!m_Channels[i].isLooping) continue;
        Refresh(i);
        Mix_PlayChannel(i, m_Channels[i].clip->NextTake(), -1);
    }
}

void Mixer::Play(const AudioSource& owner, const PlayableClip& clip, float share, bool isLooping) {
    if (!IsAudible()) return;
    if (m_Card == Card::Lost) { // a loop is heard once there is one again
        const auto free = std::ranges::find(m_Channels, false, &Channel::isLooping);
        if (isLooping && free != m_Channels.end()) *free = {&owner, &clip, share, 0, true};
        return;
    }
    const double now = static_cast<double>(SDL_GetTicks64()) / 1000;
    std::vector<Voices::Voice> same; // a loop is never left out or cut short: it wouldn't come again
    for (int i = 0; i < kChannels && !isLooping; i++)
        if (m_Channels[i].clip == &clip && !m_Channels[i].isLooping && Mix_Playing(i) &&
            Mix_FadingChannel(i) == MIX_NO_FADING)
            same.push_back({i, m_Channels[i].startedAt});
    const Voices::Choice choice = Voices::Choose(same, now, clip.ShortestGap());
    if (!choice.isHeard) return;
    if (choice.ends) Mix_FadeOutChannel(*choice.ends, kFadeMilliseconds);
    const int channel = Mix_GroupAvailable(-1);
    Mix_Chunk* sound = channel < 0 ? nullptr : clip.NextTake();
    if (!sound) return; // too many at once: nobody misses this one
    m_Channels[channel] = {&owner, &clip, share, now, isLooping};
    Refresh(channel); // before it starts, or its beginning has the volume of the sound before
    Mix_PlayChannel(channel, sound, isLooping ? -1 : 0);
}

void Mixer::Stop(const AudioSource& owner) {
    for (int i = 0; i < kChannels; i++)
        if (m_Channels[i].owner == &owner) {
            Mix_FadeOutChannel(i, kFadeMilliseconds);
            m_Channels[i] = {};
        }
}

void Mixer::Refresh(int channel) const {
    const AudioSource* owner = m_Channels[channel].owner;
    if (!owner) return;
    const float volume = owner->m_IsMuted ? 0 : owner->m_Volume * m_Channels[channel].share * m_MasterVolume;
    Mix_Volume(channel, static_cast<int>(std::ceil(Clamp01(volume) / Limiter::kRoom * MIX_MAX_VOLUME)));
}
void Mixer::Refresh(const AudioSource& owner) {
    for (int i = 0; i < kChannels; i++)
        if (m_Channels[i].owner == &owner) Refresh(i);
}
void Mixer::SetMasterVolume(float volume) {
    m_MasterVolume = volume;
    for (int i = 0; i < kChannels; i++) Refresh(i);
}
void Mixer::Hold(bool on) const {
    if (m_Card == Card::Open) on ? Mix_Pause(-1) : Mix_Resume(-1);
}
