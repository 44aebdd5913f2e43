#pragma once
#include <functional>
#include <string>
#include <vector>

namespace App {

struct Game {
    std::string title, firstScene;
    std::function<void(const std::string& scene)> leadTo; // where the command line wants the first scene to go on
    std::function<bool()> isUnsaved;                      // what the next seconds would save
};

// Runs the program until the player ends it. Returns the exit status: 0 after a clean end, 1 when it cannot run here, 2
// for a wrong command line.
int Run(const Game& game, const std::vector<std::string>& arguments);

// Whoever closes the game waits for nothing: the seconds until all is saved pass at once, unseen.
void PassUntilSaved(const std::function<bool()>& isUnsaved);

}
