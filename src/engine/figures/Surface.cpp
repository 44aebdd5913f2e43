/*
 * Builds a surface from its lines of text, where the first word of a line picks the reader that
 * fills the matching field. A surface can start from another one, which is read first and then
 * changed by its own lines. Unknown words, unknown surfaces and chains that are too deep end in an
 * exception.
 */
#include "engine/figures/Surface.h"

#include "engine/draw/Shapes.h"
#include "engine/figures/FigureLibrary.h"

namespace figures {

namespace {

void ReadColours(Surface& surface, const TextLine& line) {
    // Words come in pairs of part and colour after the first word, so one line can set both top
    // and body.
    for (std::size_t i = 1; i < line.Count(); i += 2) {
        if (line[i] != "top" && line[i] != "body") throw std::invalid_argument("unknown colour '" + line[i] + "'");
        (line[i] == "top" ? surface.top : surface.body) = FindColor(line[i + 1], {});
    }
}

std::vector<std::string> Rest(const TextLine& line) { return {line.Words().begin() + 1, line.Words().end()}; }

// A repeated word replaces what was there, including a list taken from the base surface, which
// isn't extended.
void Read(Surface& surface, const TextLine& line) {
    static const std::map<std::string_view, void (*)(Surface&, const TextLine&)> kReaders = {
        {"colour", ReadColours},
        {"edge", [](Surface& s, const TextLine& l) { s.edge = l[1]; }},
        {"crest", [](Surface& s, const TextLine& l) { s.crest = l[1]; }},
        {"tufts", [](Surface& s, const TextLine& l) { s.tufts = Rest(l); }},
        {"specks", [](Surface& s, const TextLine& l) { s.specks = Rest(l); }},
        {"fringe", [](Surface& s, const TextLine& l) { s.fringe = Rest(l); }},
        {"flank", [](Surface& s, const TextLine& l) { s.flank = Rest(l); }},
        {"joints", [](Surface& s, const TextLine& l) { s.joints = l.Point(1); }},
        {"posts", [](Surface& s, const TextLine&) { s.hasPosts = true; }},
        {"unseen", [](Surface& s, const TextLine&) { s.isUnseen = true; }},
    };
    const auto reader = kReaders.find(line[0]);
    if (reader == kReaders.end()) throw std::invalid_argument("unknown word '" + line[0] + "'");
    reader->second(surface, line);
}

Surface Find(const std::string& name, int depth) {
    constexpr int kDeepest = 8;
    const std::vector<TextLine>* lines = FigureLibrary::Get().FindSurface(name);
    if (!lines) throw std::invalid_argument("there is no surface '" + name + "'");
    // Bounds the recursion: depths 0 to 8 are read, so a surface that leads back to itself ends
    // here.
    if (depth > kDeepest) throw std::invalid_argument("the surface '" + name + "' starts from itself");
    const TextLine& header = lines->front();
    // The header's third word, if there is one, names the base.
    Surface surface = header.Count() > 2 ? Find(header[2], depth + 1) : Surface();
    // Set after copying the base, which brought its own name along.
    surface.name = name;
    for (std::size_t i = 1; i < lines->size(); i++) (*lines)[i].Guard([&] { Read(surface, (*lines)[i]); });
    return surface;
}

}

Surface Surface::Named(const std::string& name) { return Find(name, 0); }

std::vector<std::string> Surface::Pictures() const {
    std::vector<std::string> all = {edge, crest};
    for (const auto* some : {&tufts, &specks, &fringe, &flank}) all.insert(all.end(), some->begin(), some->end());
    // A surface may lack an edge or a crest, and those blanks are no picture names. Duplicates
    // stay.
    std::erase(all, "");
    return all;
}

}
