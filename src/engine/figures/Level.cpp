/*
 * Turns the lines of a level's text into a Level and remembers the levels that were found. Find
 * gets the lines from the FigureLibrary; Read hands each line after the first to the reader that
 * its first word selects, and that reader adds to the Level or overwrites a part of it. Lines take
 * effect in their order: `surfaces` has to stand above the blocks that shall use it, as AddBlock
 * settles a block's surface at once.
 */
#include "engine/figures/Level.h"

#include "engine/draw/Shapes.h"
#include "engine/figures/FigureLibrary.h"

namespace figures {

namespace {

void ReadSky(Level& level, const TextLine& line) {
    for (std::size_t i = 1; i < line.Count(); i += 2) level.sky.push_back({line.Number(i), FindColor(line[i + 1], {})});
}

void ReadDisc(Level& level, const TextLine& line) {
    level.discs.push_back({line.Point(1), line.Number(3), FindColor(line[4], {})});
}

void ReadLayer(Level& level, const TextLine& line) {
    Level::Layer layer{.scroll = line.Number(1), .y = line.Number(2), .color = FindColor(line[3], {})};
    // Words before the colon come in any order; each branch also steps over the numbers that
    // belong to its word, so that the loop's own step lands on the next word.
    std::size_t i = 4;
    for (; line[i] != ":"; i++) {
        if (line[i] == "float")
            layer.isFloating = true;
        else if (line[i] == "hanging")
            layer.isHanging = true;
        else if (line[i] == "seed")
            layer.seed = static_cast<std::uint32_t>(line.Number(++i));
        else if (line[i] == "rise")
            layer.rise = line.Number(++i);
        else if (line[i] == "gap" || line[i] == "scale") {
            (line[i] == "gap" ? layer.gap : layer.scale) = line.Point(i + 1);
            i += 2;
        } else {
            throw std::invalid_argument("unknown word '" + line[i] + "'");
        }
    }
    layer.pictures.assign(line.Words().begin() + static_cast<std::ptrdiff_t>(i) + 1, line.Words().end());
    // DrawLayer divides by the mean gap, so a smallest gap of 0 is refused here. Without the word
    // `gap` the default of 1 to 1 holds.
    if (layer.pictures.empty() || layer.gap.x <= 0) throw std::invalid_argument("a layer needs pictures and a gap");
    level.layers.push_back(std::move(layer));
}

void ReadHaze(Level& level, const TextLine& line) {
    level.haze = {line.Number(1), line.Number(2), FindColor(line[3], {}).WithAlpha(line.Number(4))};
}

void ReadColours(Level& level, const TextLine& line) {
    for (std::size_t i = 1; i < line.Count(); i += 2) {
        // Checked first, since the choice below would take any other word for soil.
        if (line[i] != "turf" && line[i] != "soil") throw std::invalid_argument("unknown colour '" + line[i] + "'");
        (line[i] == "turf" ? level.turf : level.soil) = FindColor(line[i + 1], {});
    }
}

void ReadSurfaces(Level& level, const TextLine& line) {
    level.groundSurface = Surface::Named(line[1]).name;
    level.platformSurface = Surface::Named(line[2]).name;
}

void ReadDepth(Level& level, const TextLine& line) {
    const bool isSheer = line.Count() > 4;
    if (isSheer && line[4] != "sheer") throw std::invalid_argument("unknown word '" + line[4] + "'");
    level.depth = {FindColor(line[1], {}), FindColor(line[2], {}), FindColor(line[3], {}), isSheer};
}

void ReadBlock(Level& level, const TextLine& line) {
    using Kind = Level::Block::Kind;
    const Vec2 corner = line.Point(1), size = line.Point(3);
    // The file gives the upper left corner, a Rect its lower one: `block 2 0 10 4` becomes an area
    // from height -4 up to 0. A height of exactly 1 is already Solid.
    level.AddBlock({corner.x, corner.y - size.y, size.x, size.y}, size.y < 1 ? Kind::Open : Kind::Solid);
}

void ReadProp(Level& level, const TextLine& line) { level.props.push_back(Level::Prop::Read(line)); }

}

Level::Prop Level::Prop::Read(const TextLine& line) {
    Prop prop{line[1], line.Point(2)};
    // Any word but `behind` is read as the scale; of two scales the later one counts.
    for (std::size_t i = 4; i < line.Count(); i++) {
        if (line[i] == "behind")
            prop.isBehind = true;
        else
            prop.scale = line.Number(i);
    }
    return prop;
}

void Level::AddBlock(Rect area, Block::Kind kind, const std::string& surface) {
    if (area.w <= 0 || area.h <= 0) throw std::invalid_argument("this has no size");
    const std::string& usual = kind == Block::Kind::Open ? platformSurface : groundSurface;
    blocks.push_back({area, kind, Surface::Named(surface.empty() ? usual : surface)});
}

std::optional<float> Level::GroundBelow(Vec2 place) const {
    // Feet that have sunk a little into the ground still find it: from height 1.995 a top at 2
    // counts, from 1.98 it doesn't.
    constexpr float kSunk = 0.01f;
    std::optional<float> top;
    // Open and Behind blocks don't count as ground. Both side edges belong to a block, and of
    // several tops the highest wins; with none the result stays empty.
    for (const auto& [area, kind, surface] : blocks)
        if (kind == Block::Kind::Solid && place.x >= area.x && place.x <= area.Right() && area.Top() <= place.y + kSunk)
            top = std::max(top.value_or(area.Top()), area.Top());
    return top;
}

Level Level::Read(const std::vector<TextLine>& lines) {
    static const std::map<std::string_view, void (*)(Level&, const TextLine&)> kReaders = {
        {"block", ReadBlock}, {"colour", ReadColours}, {"disc", ReadDisc},
        {"haze", ReadHaze},   {"layer", ReadLayer},    {"put", ReadProp},
        {"sky", ReadSky},     {"depth", ReadDepth},    {"surfaces", ReadSurfaces},
    };
    Level level;
    for (std::size_t i = 1; i < lines.size(); i++)
        lines[i].Guard([&] {
            const auto reader = kReaders.find(lines[i][0]);
            if (reader == kReaders.end()) throw std::invalid_argument("unknown word '" + lines[i][0] + "'");
            reader->second(level, lines[i]);
        });
    return level;
}

const Level* Level::Find(const std::string& name) {
    // The pointers handed out stay valid when more levels are added, as a map doesn't move its
    // entries.
    static std::map<std::string, Level> levels;
    if (const auto found = levels.find(name); found != levels.end()) return &found->second;
    const std::vector<TextLine>* lines = FigureLibrary::Get().FindLevel(name);
    // A missing name isn't remembered, so the next call asks the library again.
    if (!lines) return nullptr;
    // Read runs before the entry is made, so if it throws, no empty level stays behind under this
    // name.
    Level& level = levels[name] = Read(*lines);
    level.name = name;
    return &level;
}

}
