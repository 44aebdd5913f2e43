#pragma once
#include <map>

#include "engine/core/Object.h"
#include "engine/resources/TextLines.h"

namespace figures {
struct Level;
}

// What is placed with a map, outside its level data: `piece KIND X Y`, then its settings. The kinds are one table in
// Piece.cpp.
class Piece {
public:
    std::string kind;
    Vec2 at;
    std::vector<Vec2> route; // each `to X Y`

    static Piece Read(const TextLine& line); // throws std::invalid_argument with what is wrong
    Object* Build(const figures::Level& look, Object& parent) const;

    // As written, else as usual for its kind.
    const std::string& Word(const std::string& setting) const { return m_Settings.at(setting); }
    float operator[](const std::string& setting) const { return TextLine::ToNumber(Word(setting)); }

private:
    std::map<std::string, std::string> m_Settings;
};
