#pragma once
#include "engine/figures/FigureReader.h"

namespace figures {

// Items worn instead of the figure's own, by slot. "weapon" is held, an empty name shows nothing there; other slots
// only tell the items apart.
using Outfit = std::map<std::string, std::string>;

// The figures, clothes and levels of the text files. Each is built when it is first asked for and then kept.
class FigureLibrary {
public:
    static FigureLibrary& Get(); // of assets/figures

    void Add(std::string_view file, std::string_view text);
    const Figure* FindFigure(const std::string& name, const Outfit& outfit = {}); // none when missing
    void ForgetDrafts() { m_Drafts.clear(); } // they are read again for a figure that is new
    const Item* FindItem(const std::string& name);
    const std::vector<TextLine>* FindLevel(const std::string& name) const;
    const std::vector<TextLine>* FindSurface(const std::string& name) const;
    std::vector<std::string> FigureNames() const;
    std::vector<std::string> SkinsOf(const std::string& name) const; // as names of figures
    std::vector<std::string> LevelNames() const;

private:
    using Lines = std::vector<TextLine>; // the first one names the thing
    using LinesByName = std::map<std::string, Lines>;
    const Figure* FindDraft(const std::string& name);
    void StartDraft(Figure& draft, const TextLine& header);
    const Item& NeedItem(const std::string& name);
    Item ReadWeapon(const TextLine& header);
    Item ReadItem(const Lines& lines);

    Palette m_Palette;
    LinesByName m_FigureLines, m_ItemLines, m_LevelLines, m_SurfaceLines, m_OtherLines;
    std::map<std::string, Figure> m_Drafts; // as read; others start from them
    std::map<std::pair<std::string, Outfit>, Figure> m_Figures;
    std::map<std::string, Item> m_Items;
};

}
