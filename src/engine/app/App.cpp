#include "engine/app/App.h"

#include <malloc.h>

#include <chrono>
#include <iostream>
#include <thread>

#include "engine/app/Events.h"
#include "engine/app/Options.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Stage.h"
#include "engine/draw/Window.h"
#include "engine/figures/PaintAhead.h"
#include "engine/resources/Files.h"
#include "engine/resources/Resources.h"
#include "engine/sound/Sound.h"

namespace {

constexpr double kFrame = 1.0 / 60;
constexpr double kHaste = 1.1;         // wait a little less than a frame, for the display sets the pace
constexpr double kLongestUnsaved = 10; // seconds
constexpr int kMostUndrawnFrames = 10; // one scene may lead straight to the next

using Steady = std::chrono::steady_clock;

double Since(Steady::time_point start) { return std::chrono::duration<double>(Steady::now() - start).count(); }
void SleepUntil(Steady::time_point start, double seconds) {
    std::this_thread::sleep_until(start +
                                  std::chrono::duration_cast<Steady::duration>(std::chrono::duration<double>(seconds)));
}

// Before there are other threads.
void SetUpAllocator() {
    // Else it raises this limit by itself, and each thread holds on to the room of its largest paintings.
    constexpr int kOwnMappingFrom = 256 << 10; // bytes
    mallopt(M_MMAP_THRESHOLD, kOwnMappingFrom);
    // That also pins how much free room it keeps: too little for the driver, whose every frame would fetch it anew.
    constexpr int kKeepsFree = 16 << 20; // bytes
    mallopt(M_TRIM_THRESHOLD, kKeepsFree);
}

void Begin(const App::Game& game, const std::string& wanted) {
    if (!wanted.empty()) {
        if (!Resources::Exists("Scenes/" + wanted)) throw std::invalid_argument("there is no scene '" + wanted + "'");
        game.leadTo(wanted);
    }
    if (!Resources::LoadScene(game.firstScene)) throw std::runtime_error("there is no scene " + game.firstScene);
}

// Frames of one length, whatever the machine does meanwhile.
void PlayHeadless(World& world, const Options& options) {
    const auto start = Steady::now();
    for (double played = 0; !Screen::IsQuitting() && (options.seconds == 0 || played < options.seconds);
         played += kFrame) {
        world.Frame(kFrame);
        SleepUntil(start, played / options.speed);
    }
}

void PlayInWindow(World& world, const Options& options) {
    Events events;
    double played = 0;
    for (auto last = Steady::now(); !Screen::IsQuitting() && (options.seconds == 0 || played < options.seconds);) {
        if (events.IsMinimized()) {
            events.Wait();
            last = Steady::now();
        }
        events.Gather();
        if (events.IsMinimized()) continue;
        Sound::FollowCard();
        const double passed = Since(last) * options.speed;
        last = Steady::now();
        // A faster game takes more frames, not longer ones; only the last of them is seen.
        const int frames = static_cast<int>(std::ceil(options.speed));
        for (int i = 1; i <= frames; i++) {
            Stage::Get().Hide(i < frames);
            world.Frame(passed / frames);
        }
        played += passed;
        SleepUntil(last, 1 / (kHaste * Screen::FrameRate()));
    }
}

void KeepLastFrame(World& world, const std::string& file) {
    Pixels last;
    Screen::Capture([&](const Pixels& pixels) { last = pixels; });
    for (int i = 0; i < kMostUndrawnFrames && last.argb.empty(); i++) world.Frame(0);
    last.SavePng(file);
}

}

void App::PassUntilSaved(const std::function<bool()>& isUnsaved) {
    Stage::Get().Hide(true);
    for (double passed = 0; isUnsaved() && passed < kLongestUnsaved; passed += kFrame) World::Get().Frame(kFrame);
}

int App::Run(const Game& game, const std::vector<std::string>& arguments) {
    SetUpAllocator();
    try {
        const Options options = Options::Parse(arguments);
        if (options.wantsHelp) {
            std::cout << Options::Help();
            return 0;
        }
        if (!options.dataFolder.empty()) Resources::SetPersistentFolder(options.dataFolder);
        // Two copies would overwrite each other's progress. Static: the last values are written when statics end.
        static const Files::Claim alone(Resources::PersistentFolder());
        if (!options.isHeadless) Window::Open(game.title);
        World world;
        if (!options.isHeadless) PaintAhead();
        Begin(game, options.scene);
        options.isHeadless ? PlayHeadless(world, options) : PlayInWindow(world, options);
        if (!options.screenshot.empty()) KeepLastFrame(world, options.screenshot);
        PassUntilSaved(game.isUnsaved);
        return 0;
    } catch (const std::invalid_argument& mistake) {
        std::cerr << "./play: " << mistake.what() << ". ./play --help tells the options.\n";
        return 2;
    } catch (const std::exception& failure) {
        std::cerr << "./play: " << failure.what() << ".\n";
        return 1;
    }
}
