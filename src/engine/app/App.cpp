#include "engine/app/App.h"

#include <chrono>
#include <iostream>
#include <thread>

#include "engine/app/Events.h"
#include "engine/app/Options.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Stage.h"
#include "engine/draw/Window.h"
#include "engine/resources/Resources.h"

namespace {

constexpr double kFrame = 1.0 / 60;
constexpr double kShortestFrame = 1.0 / 250; // where the display doesn't set the pace

using Clock_ = std::chrono::steady_clock;

double Since(Clock_::time_point start) { return std::chrono::duration<double>(Clock_::now() - start).count(); }
void SleepUntil(Clock_::time_point start, double seconds) {
    std::this_thread::sleep_until(start +
                                  std::chrono::duration_cast<Clock_::duration>(std::chrono::duration<double>(seconds)));
}

bool LoadFirst(const std::vector<std::string>& scenes) {
    return std::any_of(scenes.begin(), scenes.end(), [](const std::string& s) { return Resources::LoadScene(s); });
}

// Frames of one length, whatever the machine does meanwhile.
void PlayHeadless(World& world, const Options& options) {
    const auto start = Clock_::now();
    for (double played = 0; !Screen::IsQuitting() && (options.seconds == 0 || played < options.seconds);
         played += kFrame) {
        world.Frame(kFrame);
        SleepUntil(start, played / options.speed);
    }
}

void PlayInWindow(World& world, const Options& options) {
    Events events;
    double played = 0;
    for (auto last = Clock_::now(); !Screen::IsQuitting() && (options.seconds == 0 || played < options.seconds);) {
        events.Gather();
        if (events.IsMinimized()) {
            events.Wait();
            last = Clock_::now();
            continue;
        }
        const double passed = Since(last) * options.speed;
        last = Clock_::now();
        // A faster game takes more frames, not longer ones; only the last of them is seen.
        const int frames = static_cast<int>(std::ceil(options.speed));
        for (int i = 1; i <= frames; i++) {
            Stage::Get().Hide(i < frames);
            world.Frame(passed / frames);
        }
        played += passed;
        SleepUntil(last, kShortestFrame);
    }
}

void KeepLastFrame(World& world, const std::string& file) {
    Screen::SaveScreenshot(file);
    world.Frame(0);
}

}

int App::Run(const std::string& title, const std::vector<std::string>& arguments,
             const std::vector<std::string>& scenes) {
    try {
        const Options options = Options::Parse(arguments);
        if (options.wantsHelp) {
            std::cout << Options::Help();
            return 0;
        }
        if (!options.dataFolder.empty()) Resources::SetPersistentFolder(options.dataFolder);
        if (!options.isHeadless) Window::Open(title);
        World world;
        if (!LoadFirst(options.scene.empty() ? scenes : std::vector{options.scene}))
            throw std::invalid_argument("there is no scene '" +
                                        (options.scene.empty() ? scenes.front() : options.scene) + "'");
        options.isHeadless ? PlayHeadless(world, options) : PlayInWindow(world, options);
        if (!options.screenshot.empty()) KeepLastFrame(world, options.screenshot);
        return 0;
    } catch (const std::invalid_argument& mistake) {
        std::cerr << "./play: " << mistake.what() << ". ./play --help tells the options.\n";
        return 2;
    } catch (const std::exception& failure) {
        std::cerr << "./play: " << failure.what()
                  << (Screen::IsHeadless() ? ". ./play --headless needs no display.\n" : ".\n");
        return 1;
    }
}
