/*
 * Reads the layer table at first use and answers lookups from it. A layer's index is its place in
 * the order of naming and also its bit in the masks. Names are looked up while reading, so a layer
 * must be listed before a solid or never line uses it.
 */
#include "engine/physics/Layers.h"

#include <bit>

#include "engine/resources/Resources.h"

namespace Layers {

namespace {
struct Table {
    std::vector<std::string> names;
    std::array<std::uint32_t, kMost> solid{}, never{};

    Table();
    void Read(const std::string& line);
    void AddLayer(const std::string& name);
    int Find(std::string_view name) const;
};

Table::Table() {
    std::istringstream lines(Resources::ReadText("layers").value());
    std::string line;
    for (int number = 1; std::getline(lines, line); number++) try {
            // Everything from # on is a comment; without one, find gives npos and the whole line
            // is kept.
            Read(line.substr(0, line.find('#')));
        } catch (const std::exception& e) {
            throw std::runtime_error("layers.txt:" + std::to_string(number) + ": " + e.what());
        }
}

void Table::Read(const std::string& line) {
    std::istringstream words(line);
    std::string what, first, name;
    // Blank lines and those with just a comment end here.
    if (!(words >> what)) return;
    if (what == "layers") {
        while (words >> name) AddLayer(name);
        return;
    }
    if (what != "solid" && what != "never") throw std::runtime_error("neither layers, solid nor never: " + what);
    auto& pairs = what == "solid" ? solid : never;
    words >> first;
    const int a = Find(first);
    while (words >> name) {
        const int b = Find(name);
        // Both directions are set, so the order of asking does not matter: layers 1 and 3 put bit
        // 3 in row 1 and bit 1 in row 3.
        pairs[static_cast<std::size_t>(a)] |= 1u << b;
        pairs[static_cast<std::size_t>(b)] |= 1u << a;
    }
}

void Table::AddLayer(const std::string& name) {
    // A mask has 32 bits, so there is no bit for a further layer.
    if (names.size() == kMost) throw std::runtime_error("one layer too many: " + name);
    names.push_back(name);
}

int Table::Find(std::string_view name) const {
    const auto found = std::find(names.begin(), names.end(), name);
    if (found == names.end()) throw std::logic_error("unknown layer " + std::string(name));
    return static_cast<int>(found - names.begin());
}

const Table& All() {
    // If reading throws, the table stays unmade and the next call tries again.
    static const Table table;
    return table;
}
}

int Index(std::string_view name) { return All().Find(name); }
std::string_view Name(int index) { return All().names.at(static_cast<std::size_t>(index)); }
std::uint32_t Mask(std::initializer_list<std::string_view> names) {
    std::uint32_t mask = 0;
    for (std::string_view name : names) mask |= 1u << Index(name);
    return mask;
}
bool AreSolid(int a, int b) { return All().solid[static_cast<std::size_t>(a)] >> b & 1; }
// Layers meet unless a never line parts them: an empty row gives all bits set.
std::uint32_t MaskOfMeeting(int layer) { return ~All().never[static_cast<std::size_t>(layer)]; }

}
