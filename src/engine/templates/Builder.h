#pragma once
#include <set>

#include "engine/templates/Fields.h"
#include "engine/templates/Templates.h"

// Completes the lines of a UI component: it puts them into the frame of its base class, gives each field's line the
// kind of the field's type, and fills the components inside from their own files. It adds nothing but the frame.
class TemplateBuilder {
public:
    TemplateBuilder(TemplateNode& root, const reflect::Record& type, Templates::Frame frame, bool isPart,
                    Problems& problems);
    void Build();
    void ResolveChildren(); // without a frame, for a canvas in the world

private:
    using Node = TemplateNode;
    using Item = TemplateFields::Item;

    void Fail(const Node& node, const std::string& what);

    void Resolve(TemplateNodePtr& node, bool isTop);
    std::string KindFor(Node& node, const Item* item, bool isTop);
    void ResolveWidget(TemplateNodePtr& node);
    void ResolveMineInside(Node& widget, const std::vector<Item>& its);
    void FindCell(Node& list) const;

    void MakeFrame();
    void MakeDialog();
    void MakeScreen();
    void MakeBar();
    void MakePlain();
    void FillSlot(Node& from);
    void AddClosing();
    void HideEmptySlots();

    Node& m_Root;
    const reflect::Record& m_Type;
    const Templates::Frame m_Frame;
    const bool m_IsPart; // of a larger template, so it has no box of its own
    Problems& m_Problems;
    const std::vector<Item> m_Items;
    std::set<std::string, std::less<>> m_Placed;
    std::map<std::string, Node*, std::less<>> m_Slots;
};
