#include "engine/sound/Clip.h"
#include "engine/sound/Mixer.h"

REFLECT_COMPONENT(AudioSource, Component, FIELDS(m_Clip, m_Volume, m_IsLooping, m_IsMuted, m_PlayOnEnable),
                  METHODS(Play, Stop))

static void Hear(const AudioSource& source, const Clip& clip, float share, bool isLooping) {
    if (!Mixer::Get().IsAudible()) return;
    const auto& playable = static_cast<const PlayableClip&>(clip); // nothing else is a Clip
    Mixer::Get().Play(source, playable.Sound(), share, isLooping);
}

void AudioSource::OnEnable() {
    if (m_PlayOnEnable) Play();
}

void AudioSource::SetClip(ClipRef clip) {
    m_Set = std::move(clip);
    m_Clip = nullptr;
}
ClipRef AudioSource::GetClip() const { return m_Clip.empty() ? m_Set : Clip::Load(m_Clip); }

void AudioSource::Play() {
    Stop();
    const ClipRef clip = GetClip();
    if (!clip) return;
    m_StartedAt = Time::RealNow();
    Hear(*this, *clip, 1, m_IsLooping);
}
void AudioSource::PlayOneShot(const ClipRef& clip, float volume) {
    if (clip) Hear(*this, *clip, volume, false);
}
void AudioSource::Stop() {
    m_StartedAt = -1;
    Mixer::Get().Stop(*this);
}

void AudioSource::SetVolume(float volume) {
    m_Volume = volume;
    Mixer::Get().Refresh(*this);
}
void AudioSource::SetMuted(bool on) {
    m_IsMuted = on;
    Mixer::Get().Refresh(*this);
}

bool AudioSource::IsPlaying() const {
    const ClipRef clip = GetClip();
    return m_StartedAt >= 0 && clip && (m_IsLooping || Time::RealNow() - m_StartedAt < clip->Length());
}

void Sound::SetMasterVolume(float volume) { Mixer::Get().SetMasterVolume(volume); }
