#pragma once
#include <string>
#include <vector>

namespace App {
// Runs the program until the player ends it, starting with the first of these scenes that exists. Returns the exit
// status: 0 after a clean end, 1 when it cannot run here, 2 for a wrong command line.
int Run(const std::string& title, const std::vector<std::string>& arguments, const std::vector<std::string>& scenes);
}
