/*
 * Starts and stops the sounds of a component through the one shared Mixer. Play notes the real
 * time even when nothing can be heard, so IsPlaying goes by the clock and the clip's length, not
 * by the sound card.
 */
#include "engine/sound/Clip.h"
#include "engine/sound/Mixer.h"

REFLECT_COMPONENT(AudioSource, Component, FIELDS(m_Clip, m_Volume, m_IsLooping, m_IsMuted, m_PlayOnEnable),
                  METHODS(Play, Stop))

static const PlayableClip& Playable(const ClipRef& clip) {
    return static_cast<const PlayableClip&>(*clip); // nothing else is a Clip
}

void AudioSource::OnEnable() {
    if (m_PlayOnEnable) Play();
}

void AudioSource::SetClip(ClipRef clip) {
    m_Set = std::move(clip);
    // GetClip prefers a path, so it has to go or the clip set here would be ignored.
    m_Clip = nullptr;
}
ClipRef AudioSource::GetClip() const { return m_Clip.empty() ? m_Set : Clip::Load(m_Clip); }

void AudioSource::Play() {
    // This also ends a routine still waiting from an earlier Play, which would otherwise start its
    // clip later on top of this one.
    Stop();
    const ClipRef clip = GetClip();
    if (!clip) return;
    m_StartedAt = Time::RealNow();
    if (!Mixer::Get().IsAudible()) return;
    // A clip that isn't ready would block the frame while it is made, so a routine waits for it
    // instead.
    if (Playable(clip).IsReady())
        Mixer::Get().Play(*this, Playable(clip), 1, m_IsLooping);
    else
        m_Waiting = StartRoutine(PlayWhenReady(clip));
}
Routine AudioSource::PlayWhenReady(ClipRef clip) {
    co_await [&] { return Playable(clip).IsReady(); };
    Mixer::Get().Play(*this, Playable(clip), 1, m_IsLooping);
}
void AudioSource::PlayOneShot(const ClipRef& clip, float volume) {
    if (clip && Mixer::Get().IsAudible()) Mixer::Get().Play(*this, Playable(clip), volume, false);
}
void AudioSource::Stop() {
    m_StartedAt = -1;
    StopRoutine(m_Waiting);
    Mixer::Get().Stop(*this);
}

void AudioSource::SetVolume(float volume) {
    m_Volume = volume;
    Mixer::Get().Refresh(*this);
}

bool AudioSource::IsPlaying() const {
    const ClipRef clip = GetClip();
    return m_StartedAt >= 0 && clip && (m_IsLooping || Time::RealNow() - m_StartedAt < clip->Length());
}

void Sound::SetMasterVolume(float volume) { Mixer::Get().SetMasterVolume(volume); }
void Sound::Hold(bool on) { Mixer::Get().Hold(on); }
void Sound::FollowCard() { Mixer::Get().FollowCard(); }
