/*
 * Turns a path into a clip that the mixer can play: samples made from a .sound text, or a
 * recording. Load shares one object among those who ask for the same path. For a long described
 * take, IsReady starts a thread and later sees it done; NextTake then collects the samples and
 * moves on to the next take.
 */
#include "engine/sound/Clip.h"

#include <SDL_mixer.h>

#include <chrono>
#include <future>

#include "engine/resources/Resources.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/Synth.h"

namespace {

constexpr float kLong = 1; // seconds: to make that many may hold up a frame

// Each take is made when it is first heard, a long one on a thread of its own.
class DescribedClip final : public PlayableClip {
public:
    DescribedClip(std::string_view file, std::string_view text)
        : m_Synth(file, text), m_Takes(m_Synth.Text().Takes().size()) {}
    float Length() const override { return m_Synth.Length(); }
    float ShortestGap() const override { return m_Synth.Text().ShortestGap(); }
    bool IsReady() const override {
        if (Length() < kLong || m_Takes[m_Next].sound) return true;
        // The index is copied, so the thread doesn't read m_Next; it only reads m_Synth, which
        // stays unchanged.
        if (!m_Making.valid()) m_Making = std::async(std::launch::async, [this, take = m_Next] { return Make(take); });
        return m_Making.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    }
    Mix_Chunk* NextTake() const override {
        Take& take = m_Takes[m_Next];
        if (!take.sound) {
            // get() waits if the thread is still busy, and leaves m_Making invalid so that the
            // next take can start its own.
            take.samples = m_Making.valid() ? m_Making.get() : Make(m_Next);
            // The chunk points at these samples without copying them, so they must stay in the
            // take as long as it may be played.
            take.sound = Mix_QuickLoad_RAW(reinterpret_cast<Uint8*>(take.samples.data()),
                                           static_cast<Uint32>(take.samples.size() * sizeof(take.samples[0])));
        }
        m_Next = (m_Next + 1) % m_Takes.size();
        return take.sound;
    }

private:
    struct Take {
        Synth::Samples samples;
        Mix_Chunk* sound = nullptr;
    };
    Synth::Samples Make(std::size_t take) const { return m_Synth.Play(m_Synth.Text().Takes()[take]); }

    Synth m_Synth;
    mutable std::vector<Take> m_Takes;
    mutable std::size_t m_Next = 0;
    mutable std::future<Synth::Samples> m_Making; // last, so that it ends first
};

class RecordedClip final : public PlayableClip {
public:
    explicit RecordedClip(Mix_Chunk* sound) : m_Sound(sound) {}
    // Bytes to seconds: 88200 bytes are 44100 samples, one second.
    float Length() const override { return static_cast<float>(m_Sound->alen) / sizeof(std::int16_t) / Synth::kRate; }
    Mix_Chunk* NextTake() const override { return m_Sound; }

private:
    Mix_Chunk* m_Sound;
};

ClipRef LoadNew(const std::string& path) {
    if (const auto text = Resources::ReadFile(path + ".sound"))
        return std::make_shared<DescribedClip>(path + ".sound", *text);
    // An .ogg that can't be read doesn't end the search; the .wav is tried next.
    for (const char* extension : {".ogg", ".wav"})
        if (const auto bytes = Resources::ReadFile(path + extension))
            if (Mix_Chunk* sound = Mixer::Get().Read(*bytes)) return std::make_shared<RecordedClip>(sound);
    return nullptr;
}

}

// Clips stay: the mixer may still play one that nobody holds any more, even while statics end.
ClipRef Clip::Load(std::string_view path) {
    static auto& loaded = *new std::map<std::string, ClipRef, std::less<>>;
    if (const auto found = loaded.find(path); found != loaded.end()) return found->second;
    if (!Resources::Exists(path)) return nullptr;
    return loaded.emplace(path, LoadNew(std::string(path))).first->second;
}
