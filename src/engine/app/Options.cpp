/*
 * Fills an Options from the words of the command line by way of one table, which also yields the
 * help text. Parse finds the row for a word and lets its function write the field; whatever
 * doesn't fit ends in std::invalid_argument.
 */
#include "engine/app/Options.h"

#include "engine/values/Number.h"

namespace {

struct Option {
    const char* name;
    const char* value; // null: takes none
    const char* help;
    void (*apply)(Options&, const std::string& value);
};

double Positive(const std::string& text) {
    const std::optional<double> number = ParseNumber<double>(text);
    // Written as a negation so that NaN, for which every comparison is false, is refused too.
    if (!number || !(*number > 0) || !std::isfinite(*number))
        throw std::invalid_argument("'" + text + "' is no number above 0");
    return *number;
}

const Option kOptions[] = {
    {"--data", "DIR", "keep the player's files there, not in the user's data folder",
     [](Options& o, const std::string& v) { o.dataFolder = v; }},
    {"--headless", nullptr, "play without a window and without sound",
     [](Options& o, const std::string&) { o.isHeadless = true; }},
    {"--scene", "NAME", "go to this scene once the player is loaded",
     [](Options& o, const std::string& v) { o.scene = v; }},
    {"--seconds", "N", "play for so long, then end", [](Options& o, const std::string& v) { o.seconds = Positive(v); }},
    {"--speed", "X", "play so many times as fast", [](Options& o, const std::string& v) { o.speed = Positive(v); }},
    {"--screenshot", "FILE", "keep the last frame as a PNG file",
     [](Options& o, const std::string& v) { o.screenshot = v; }},
    {"--help", nullptr, "tell the options", [](Options& o, const std::string&) { o.wantsHelp = true; }},
};

const Option& Find(const std::string& word) {
    for (const Option& option : kOptions)
        if (word == option.name) return option;
    throw std::invalid_argument("there is no option '" + word + "'");
}

}

Options Options::Parse(const std::vector<std::string>& words) {
    Options options;
    for (std::size_t i = 0; i < words.size(); i++) {
        const Option& option = Find(words[i]);
        // Steps on to the value only if the option takes one: for "--speed 2" i goes from 0 to 1.
        // As the last word, i reaches the size and words[i] isn't read. Without a value, words[i]
        // below is the option's own name, which its function ignores.
        if (option.value && (++i == words.size() || words[i].empty()))
            throw std::invalid_argument(std::string(option.name) + " needs a " + option.value);
        try {
            option.apply(options, words[i]);
        } catch (const std::invalid_argument& mistake) {
            // Gives, for instance, "--speed: '0' is no number above 0".
            throw std::invalid_argument(std::string(option.name) + ": " + mistake.what());
        }
    }
    return options;
}

std::string Options::Help() {
    std::string help = "./play [options]\n";
    for (const Option& option : kOptions) {
        std::string usage = std::string("  ") + option.name + (option.value ? std::string(" ") + option.value : "");
        // Lines up the help texts; a longer usage would be cut off. "  --screenshot FILE" takes 19
        // of the 22 places.
        usage.resize(22, ' ');
        help += usage + option.help + "\n";
    }
    return help;
}
