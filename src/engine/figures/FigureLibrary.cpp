/*
 * Sorts the lines of the text files under the names they belong to and builds figures and items
 * from them on demand. Add fills the maps of lines. A figure's lines become a draft that starts
 * from its parent's draft, and a dressed copy of that draft becomes the figure handed out. The
 * reader of figures gets its items through a callback into the library. Text has to be added
 * before a lookup needs it: a figure already built doesn't change with later lines.
 */
#include "engine/figures/FigureLibrary.h"

#include "engine/resources/Resources.h"

namespace figures {

FigureLibrary& FigureLibrary::Get() {
    static FigureLibrary library = [] {
        FigureLibrary all;
        for (const std::string& path : Resources::List("figures"))
            if (const auto file = Resources::TextFile(path)) all.Add(*file, Resources::ReadFile(*file).value_or(""));
        return all;
    }();
    return library;
}

// A header word picks the map, and the lines below it go there until the next header. When a name
// comes twice in one map, even from another file, the later lines replace the earlier ones.
void FigureLibrary::Add(std::string_view file, std::string_view text) {
    const std::map<std::string_view, LinesByName*> kinds = {
        {"rig", &m_FigureLines}, {"figure", &m_FigureLines}, {"item", &m_ItemLines},       {"weapon", &m_ItemLines},
        {"pic", &m_OtherLines},  {"level", &m_LevelLines},   {"surface", &m_SurfaceLines},
    };
    Lines colours; // before the first name: everybody's
    Lines* current = &colours;
    for (TextLine& line : TextLine::Read(file, text)) {
        if (const auto kind = kinds.find(line[0]); kind != kinds.end()) {
            current = &(*kind->second)[line.Count() > 1 ? line[1] : ""];
            if (!current->empty()) line.Complain("a second " + line[0] + " of this name");
            current->clear();
        }
        current->push_back(std::move(line));
    }
    Figure everybody;
    for (const TextLine& line : colours) line.Guard([&] { FigureReader(everybody, {}).Read(line); });
    // merge keeps the colours that are already there: if two files both set "skin" before their
    // first name, the file added first wins.
    m_Palette.merge(everybody.palette);
}

// Dresses a copy, so the draft stays bare for other outfits. An unknown item throws out of here
// before anything is stored. The pointer stays good while other figures are added, as map entries
// don't move.
const Figure* FigureLibrary::FindFigure(const std::string& name, const Outfit& outfit) {
    if (const auto found = m_Figures.find({name, outfit}); found != m_Figures.end()) return &found->second;
    const Figure* draft = FindDraft(name);
    if (!draft) return nullptr;
    Figure figure = *draft;
    FigureReader reader(figure, [this](auto& item) -> const Item& { return NeedItem(item); });
    // Goes by slot name in sorted order, so "boots" is worn before "hat", and its shapes come
    // first if both are on one bone.
    for (const auto& [slot, item] : outfit) {
        // An empty weapon has to reach Hold too, as that is what takes the figure's own weapon
        // away.
        if (slot == "weapon")
            reader.Hold(item);
        else if (!item.empty())
            reader.Wear(item);
    }
    figure.Finish();
    return &m_Figures.emplace(std::pair(name, outfit), std::move(figure)).first->second;
}

const Figure* FigureLibrary::FindDraft(const std::string& name) {
    const auto lines = m_FigureLines.find(name);
    if (lines == m_FigureLines.end()) return nullptr;
    // The entry exists, still without a name, before its lines are read. A figure that descends
    // from itself meets it there, and StartDraft refuses it as a parent instead of recursing
    // without end.
    const auto [found, isNew] = m_Drafts.try_emplace(name);
    Figure& draft = found->second;
    if (!isNew) return &draft;
    const TextLine& header = lines->second[0];
    header.Guard([&] { StartDraft(draft, header); });
    FigureReader reader(draft, [this](auto& item) -> const Item& { return NeedItem(item); });
    for (std::size_t i = 1; i < lines->second.size(); i++)
        lines->second[i].Guard([&] { reader.Read(lines->second[i]); });
    return &draft;
}

void FigureLibrary::StartDraft(Figure& draft, const TextLine& header) {
    if (header[0] == "figure") {
        const Figure* parent = FindDraft(header[2]);
        if (!parent || parent->name.empty())
            throw std::invalid_argument("there is no figure or rig '" + header[2] + "' to start from");
        draft = *parent;
        // A child of a hero is a hero as well; the word can only add this, not take it back.
        for (std::size_t i = 3; i < header.Count(); i++) draft.isHero |= header[i] == "hero";
    } else {
        draft.palette = m_Palette;
    }
    draft.name = header[1]; // last: a figure without a name is still being read
}

const Item* FigureLibrary::FindItem(const std::string& name) {
    if (const auto found = m_Items.find(name); found != m_Items.end()) return &found->second;
    const auto lines = m_ItemLines.find(name);
    return lines == m_ItemLines.end() ? nullptr : &(m_Items[name] = ReadItem(lines->second));
}
const Item& FigureLibrary::NeedItem(const std::string& name) {
    const Item* item = FindItem(name);
    if (!item) throw std::invalid_argument("there is no item '" + name + "'");
    return *item;
}

// It may start from another one.
Item FigureLibrary::ReadWeapon(const TextLine& header) {
    Item item = header.Count() > 2 ? NeedItem(header[2]) : Item();
    // Set after the copy, so it also overrides the bone of the item it started from.
    item.bone = "gun";
    return item;
}

Item FigureLibrary::ReadItem(const Lines& lines) {
    Item item;
    lines[0].Guard([&] {
        if (lines[0][0] == "weapon")
            item = ReadWeapon(lines[0]);
        else
            item.bone = lines[0][2];
    });
    for (std::size_t i = 1; i < lines.size(); i++)
        lines[i].Guard([&] {
            if (lines[i][0] == "point")
                item.points[lines[i][1]] = lines[i].Point(2);
            else
                item.shapes.push_back(Shape::Parse(lines[i].Words()));
        });
    return item;
}

const std::vector<TextLine>* FigureLibrary::FindLevel(const std::string& name) const {
    const auto lines = m_LevelLines.find(name);
    return lines == m_LevelLines.end() ? nullptr : &lines->second;
}

const std::vector<TextLine>* FigureLibrary::FindSurface(const std::string& name) const {
    const auto lines = m_SurfaceLines.find(name);
    return lines == m_SurfaceLines.end() ? nullptr : &lines->second;
}

std::vector<std::string> FigureLibrary::FigureNames() const {
    std::vector<std::string> names;
    // Rigs share the map with figures, and only the header word tells them apart.
    for (const auto& [name, lines] : m_FigureLines)
        if (lines[0][0] == "figure") names.push_back(name);
    return names;
}
std::vector<std::string> FigureLibrary::SkinsOf(const std::string& name) const {
    const std::string below = name + "/";
    std::vector<std::string> names;
    // The map is sorted, so names with this beginning stand together. For "knight" that gives
    // "knight/blue" and "knight/red" but not "knights".
    for (auto it = m_FigureLines.lower_bound(below); it != m_FigureLines.end() && it->first.starts_with(below); ++it)
        names.push_back(it->first);
    return names;
}
std::vector<std::string> FigureLibrary::LevelNames() const {
    std::vector<std::string> names;
    for (const auto& [name, unused] : m_LevelLines) names.push_back(name);
    return names;
}

}
