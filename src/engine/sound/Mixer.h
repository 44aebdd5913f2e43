#pragma once
#include <atomic>
#include <cstdint>

#include "engine/sound/Sound.h"

struct Mix_Chunk;
class PlayableClip;

// What can be heard. Headless and without a sound card that is nothing, and every call is harmless.
class Mixer {
public:
    static Mixer& Get();
    explicit Mixer(bool mayUseCard) : m_Card(mayUseCard ? Card::Unknown : Card::None) {}
    ~Mixer();

    // A sound file's; null when it is unreadable.
    Mix_Chunk* Read(std::string_view bytes);

    bool IsAudible();
    void Play(const AudioSource& owner, const PlayableClip& clip, float share, bool isLooping);
    void Stop(const AudioSource& owner);
    void Refresh(const AudioSource& owner); // its volume has changed
    void SetMasterVolume(float volume);
    void Hold(bool on) const;
    void FollowCard(); // in each frame: the card may go, or its server, and come back or another in its place

private:
    static constexpr int kChannels = 48;
    struct Channel {
        const AudioSource* owner = nullptr;
        const PlayableClip* clip = nullptr;
        float share = 1; // of the owner's volume
        double startedAt = 0;
        bool isLooping = false;
    };
    static bool OpenCard();
    void Refresh(int channel) const;

    std::array<Channel, kChannels> m_Channels;
    float m_MasterVolume = 1;
    enum class Card { Unknown, None, Silent, Open, Lost } m_Card;
    std::atomic<bool> m_HasLostCard{false};
    double m_NextTry = 0; // to open it again
};
