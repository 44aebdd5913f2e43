#pragma once
#include <string>
#include <vector>

// What the command line asks for.
struct Options {
    std::string dataFolder, scene, screenshot;
    bool isHeadless = false, wantsHelp = false;
    double seconds = 0; // of play; 0: until the player ends it
    double speed = 1;

    static Options Parse(const std::vector<std::string>& words); // throws std::invalid_argument with what is wrong
    static std::string Help();
};
