#include "engine/sound/Clip.h"

#include <SDL_mixer.h>

#include "engine/resources/Resources.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/Synth.h"

namespace {

class DescribedClip final : public PlayableClip {
public:
    DescribedClip(std::string_view file, std::string_view text) : m_Synth(file, text) {}
    float Length() const override { return m_Synth.Length(); }
    Mix_Chunk* Sound() const override {
        if (!m_Sound) {
            m_Samples = m_Synth.Play();
            m_Sound = Mix_QuickLoad_RAW(reinterpret_cast<Uint8*>(m_Samples.data()),
                                        static_cast<Uint32>(m_Samples.size() * sizeof(m_Samples[0])));
        }
        return m_Sound;
    }

private:
    Synth m_Synth;
    mutable Synth::Samples m_Samples;
    mutable Mix_Chunk* m_Sound = nullptr;
};

class RecordedClip final : public PlayableClip {
public:
    explicit RecordedClip(Mix_Chunk* sound) : m_Sound(sound) {}
    float Length() const override { return static_cast<float>(m_Sound->alen) / sizeof(std::int16_t) / Synth::kRate; }
    Mix_Chunk* Sound() const override { return m_Sound; }

private:
    Mix_Chunk* m_Sound;
};

ClipRef LoadNew(const std::string& path) {
    if (const auto text = Resources::ReadFile(path + ".sound"))
        return std::make_shared<DescribedClip>(path + ".sound", *text);
    for (const char* extension : {".ogg", ".wav"})
        if (const auto bytes = Resources::ReadFile(path + extension))
            if (Mix_Chunk* sound = Mixer::Get().Read(*bytes)) return std::make_shared<RecordedClip>(sound);
    return nullptr;
}

}

// Clips stay: the mixer may still play one that nobody holds any more.
ClipRef Clip::Load(std::string_view path) {
    static std::map<std::string, ClipRef, std::less<>> loaded;
    if (const auto found = loaded.find(path); found != loaded.end()) return found->second;
    if (!Resources::Exists(path)) return nullptr;
    return loaded.emplace(path, LoadNew(std::string(path))).first->second;
}
