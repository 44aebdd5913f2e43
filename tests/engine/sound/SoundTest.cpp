/*
 * Checks sound from its text description to the mixer: Score turns text into tones, Synth turns
 * them into samples, Limiter evens out the loudness, and Voices decides whether one more play of a
 * clip is heard. Most tests compare samples or lengths worked out from the text. The last two
 * follow time and the sound card, with SDL's dummy driver in place of real hardware.
 */
#include "engine/sound/Sound.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <gtest/gtest.h>

#include <thread>

#include "engine/resources/Resources.h"
#include "engine/sound/Clip.h"
#include "engine/sound/Limiter.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/Synth.h"
#include "engine/sound/Voices.h"
#include "support/LoggedErrors.h"

namespace {

// Half a second at 441 Hz has 220.5 waves, counted by their rises through zero. The peak is
// tanh(0.5) * 32000, about 14788.
TEST(Sounds, PlayWhatTheirTextSays) {
    const Synth tone("tone", "sine for .5 volume .5 pitch 441 441 fade 0 attack 0\n");
    const Synth::Samples samples = tone.Play();
    ASSERT_EQ(samples.size(), Synth::kRate / 2u);
    int rises = 0;
    for (std::size_t i = 1; i < samples.size(); i++) rises += samples[i - 1] < 0 && samples[i] >= 0;
    EXPECT_NEAR(rises, 220, 1);
    EXPECT_NEAR(*std::max_element(samples.begin(), samples.end()), std::tanh(0.5f) * 32000, 100);
}

// Part a has four beats of 0.5, so 2 seconds, and b+a lasts as long as its longer part, 3. Three
// notes give 3 tones in the first layer and 6 in the second, whose echo doubles them: 9 for a, 1
// for the noise and 9 for a again. The held a3 sounds for 0.5 + 0.4 seconds.
TEST(Sounds, TunesHaveVoicesChordsAndParts) {
    const Score tune("tune",
                     "beat .5\n"
                     "voice bell sine for .4\n"
                     "voice bell sine for .2 up 12 echo 1 .5\n"
                     "part a\n"
                     "bell notes a3 - | a3+e4 .\n"
                     "part b\n"
                     "noise for 3\n"
                     "play a b+a\n");
    EXPECT_FLOAT_EQ(tune.Length(), 2 + 3);
    const std::vector<Tone>& tones = tune.Tones();
    ASSERT_EQ(tones.size(), 9 + 1 + 9u);
    EXPECT_FLOAT_EQ(tones[0].pitch.from, 220);
    EXPECT_FLOAT_EQ(tones[0].seconds, 0.9f);
    EXPECT_FLOAT_EQ(tones[3].pitch.from, 440); // the second layer, an octave higher
    EXPECT_FLOAT_EQ(tones[4].volume, tones[3].volume / 2);
    EXPECT_FLOAT_EQ(tones[10].at, 2);
}

// The note starts at 0.1 after a rest and lasts 0.15. Played once, the sound grows to 0.25; the
// loop stays two beats long, and the remaining 0.05 is mixed into its start, where the rest would
// be silent.
TEST(Sounds, ALoopRingsOnAtItsStart) {
    const std::string tone = "beat .1\nsine for .15 attack 0 fade 0 notes . a4\n";
    const Synth once("once", tone), loop("loop", "loop\n" + tone);
    EXPECT_FLOAT_EQ(once.Length(), 0.25f);
    EXPECT_FLOAT_EQ(loop.Length(), 0.2f);
    const auto loudestAtStart = [](const Synth::Samples& samples) {
        return *std::max_element(&samples[0], &samples[2000]);
    };
    EXPECT_EQ(loudestAtStart(once.Play()), 0);
    EXPECT_GT(loudestAtStart(loop.Play()), 10000);
}

// Four of the five lines hold one mistake each and are left out; the last alone sets the length.
TEST(Sounds, MistakesAreToldAndTheRestIsHeard) {
    ExpectError("bad:");
    const int before = Log::ErrorCount();
    EXPECT_FLOAT_EQ(Synth("bad", "tuba for 3\nsine for x\nsine four 2\nsine notes h4\nsine for .3").Length(), 0.3f);
    EXPECT_EQ(Log::ErrorCount(), before + 4);
}

TEST(Sounds, AllOfTheAssetsCanBeHeard) {
    const int before = Log::ErrorCount();
    const std::vector<std::string> paths = Resources::List("Audio");
    EXPECT_GT(paths.size(), 50u);
    for (const std::string& path : paths) {
        const std::string text = Resources::ReadFile(path + ".sound").value();
        const Synth sound(path, text);
        const Synth::Samples samples = sound.Play();
        const auto [low, high] = std::minmax_element(samples.begin(), samples.end());
        EXPECT_GT(*high - *low, 3000) << path << " is too quiet";
        int leap = 3000;
        if (sound.Text().IsLoop()) // its own waves may have steeper edges
            for (std::size_t i = 1; i < samples.size(); i++)
                leap = std::max(leap, std::abs(samples[i] - samples[i - 1]));
        // What is heard after the last sample: the start again in a loop, silence otherwise. A
        // loop may leap there as far as it does anywhere within itself.
        const int next = sound.Text().IsLoop() ? samples.front() : 0;
        EXPECT_LE(std::abs(next - samples.back()), leap) << path << " ends with a click";
    }
    EXPECT_EQ(Log::ErrorCount(), before);
}

TEST(Sounds, ALongTuneIsMadeMeanwhile) {
    const ClipRef tune = Clip::Load("Audio/music/home");
    const auto& playable = static_cast<const PlayableClip&>(*tune);
    EXPECT_FALSE(playable.IsReady());
    while (!playable.IsReady()) std::this_thread::yield();
}

TEST(Sounds, ALoudMixIsTurnedDownWithoutBeingCutAndComesBack) {
    const auto peakOf = [](std::span<const std::int16_t> samples) { return *std::ranges::max_element(samples); };
    const Synth::Samples quiet = Synth("quiet", "sine for 1 volume .1 fade 0").Play();
    Synth::Samples before = quiet, loud = Synth("loud", "sine for .2 volume 1 fade 0").Play(), after = quiet;
    Limiter limiter;
    // One limiter hears all three in a row, so what it learned from the loud part still acts on
    // the quiet one that follows. The end of that part must be back at the first one's peak.
    for (Synth::Samples* part : {&before, &loud, &after}) limiter.Apply(*part);

    EXPECT_LT(peakOf(loud), 30000);
    // A pure sine spends about 4.5 percent of its samples within 1 percent of its peak. Cut tops
    // would stay there much longer.
    const auto nearTop = std::ranges::count_if(loud, [&](int sample) { return sample > peakOf(loud) * 0.99; });
    EXPECT_LT(nearTop, loud.size() / 10) << "its tops are flat";
    EXPECT_GT(peakOf(before), 2 * peakOf(quiet));
    EXPECT_EQ(peakOf(std::span(after).last(1000)), peakOf(before));
}

// A start less than 0.05 ago mutes the new one: 0.96 is only 0.04 before now. With three already
// playing the oldest makes room, here 7, begun at 0.7.
TEST(Sounds, OneClipIsHeardThreeTimesAtOnceAtMost) {
    const struct {
        std::vector<Voices::Voice> playing;
        bool isHeard;
        std::optional<int> ends;
    } cases[] = {
        {{}, true, std::nullopt},
        {{{4, 0.8}, {2, 0.9}}, true, std::nullopt},
        {{{4, 0.8}, {2, 0.96}}, false, std::nullopt}, // in the same moment
        {{{4, 0.8}, {7, 0.7}, {2, 0.9}}, true, 7},
    };
    for (const auto& c : cases) {
        const Voices::Choice choice = Voices::Choose(c.playing, /*now*/ 1, /*shortestGap*/ 0.05);
        EXPECT_EQ(choice.isHeard, c.isHeard) << c.playing.size();
        EXPECT_EQ(choice.ends, c.ends) << c.playing.size();
    }
}

TEST(Sounds, SourcesKeepTimeWithoutASoundCard) {
    World world;
    EXPECT_EQ(Clip::Load("Audio/UI/nothing"), nullptr);
    const ClipRef click = Clip::Load("Audio/UI/click");
    ASSERT_TRUE(click);
    EXPECT_NEAR(click->Length(), 0.05f, 0.001f);

    auto* source = Object::Create("source")->AddComponent<AudioSource>();
    source->SetClip(click);
    EXPECT_FALSE(source->IsPlaying());
    source->Play();
    EXPECT_TRUE(source->IsPlaying());
    Time::SetScale(0); // sounds go on in a pause
    world.Run(0.1);
    EXPECT_FALSE(source->IsPlaying());
    source->m_IsLooping = true;
    source->Play();
    world.Run(0.1);
    EXPECT_TRUE(source->IsPlaying());
    source->SetActive(false);
    EXPECT_FALSE(source->IsPlaying());
}

TEST(Sounds, ALostCardIsClosedOnceAndItsLoopsGoOnWithTheNext) {
    const auto offer = [](const char* driver) {
        // Overriding priority lets the hint win over an environment variable.
        SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, driver, SDL_HINT_OVERRIDE);
    };
    offer("dummy");
    SDL_InitSubSystem(SDL_INIT_EVENTS); // as the window does
    World world;
    const ClipRef click = Clip::Load("Audio/UI/click");
    AudioSource* sources[] = {Object::Create("before")->AddComponent<AudioSource>(),
                              Object::Create("meanwhile")->AddComponent<AudioSource>()};
    Mixer mixer(/*mayUseCard*/ true);
    const auto loop = [&](const AudioSource* source) {
        mixer.Play(*source, static_cast<const PlayableClip&>(*click), 1, /*isLooping*/ true);
    };
    loop(sources[0]);
    EXPECT_EQ(Mix_Playing(-1), 1);

    // Names no driver, so a card can't be opened until "dummy" is offered again.
    offer("none");
    SDL_Event lost{.type = SDL_AUDIODEVICEREMOVED};
    lost.adevice.which = 2;
    SDL_PushEvent(&lost);
    for (int seconds = 0; seconds < 100; seconds++) {
        mixer.FollowCard();
        mixer.Hold(seconds % 2);
        mixer.SetMasterVolume(0.5f);
        world.Frame(1);
    }
    // SDL counts how often a subsystem was started, and audio starts events too. Closing the lost
    // card again in each of the 100 rounds would use up the count taken above and end the events.
    EXPECT_TRUE(SDL_WasInit(SDL_INIT_EVENTS)) << "nothing else reaches the game any more";
    loop(sources[1]);
    offer("dummy");
    world.Frame(2);
    mixer.FollowCard();
    // One loop was playing when the card went, the other was started while there was none; both
    // must sound on the new card.
    EXPECT_EQ(Mix_Playing(-1), 2);
    SDL_QuitSubSystem(SDL_INIT_EVENTS);
}

}
