#pragma once
#include "engine/core/Component.h"

// A sound of the assets by path: a text that describes it (.sound), or .ogg or .wav. It has a length also where nothing
// can be heard.
class Clip {
public:
    virtual ~Clip() = default;
    virtual float Length() const = 0;
    static std::shared_ptr<const Clip> Load(std::string_view path); // none when missing
};
using ClipRef = std::shared_ptr<const Clip>;

class AudioSource : public Component {
    COMPONENT(AudioSource)
public:
    Text m_Clip;
    float m_Volume = 1;
    bool m_IsLooping = false;
    bool m_IsMuted = false;
    bool m_PlayOnEnable = false;

    void SetClip(ClipRef clip); // instead of the path
    ClipRef GetClip() const;
    void Play();                                             // from the start
    void PlayOneShot(const ClipRef& clip, float volume = 1); // over whatever plays
    void Stop();
    void SetVolume(float volume);
    bool IsPlaying() const;

protected:
    void OnEnable() override;
    void OnDisable() override { Stop(); }

private:
    Routine PlayWhenReady(ClipRef clip);

    ClipRef m_Set;
    double m_StartedAt = -1; // in real time; -1: silent
    RoutineId m_Waiting;     // for a tune that is being made
};

namespace Sound {
void SetMasterVolume(float volume);
void Hold(bool on); // all of it stands still, and later goes on from there
void FollowCard();  // in each frame, for one that comes back, or another in its place
}
