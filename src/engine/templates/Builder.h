#pragma once
#include <set>

#include "engine/templates/Fields.h"
#include "engine/templates/Names.h"
#include "engine/templates/Templates.h"

// Completes what a template file says about a UI component: a frame by its base class, the file's own nodes in it, a
// fitting one for each declared field that the file leaves out, and handlers for the buttons.
class TemplateBuilder {
public:
    TemplateBuilder(TemplateNode& root, const reflect::Record& type, Templates::Frame frame, bool isPart,
                    Problems& problems);
    void Build();
    void ResolveChildren(); // only what the file says, for a canvas in the world

private:
    using Node = TemplateNode;
    using Role = TemplateFields::Role;
    using Item = TemplateFields::Item;

    void Fail(const Node& node, const std::string& what);

    // What the file says.
    void Resolve(TemplateNodePtr& node, bool isTop);
    void ResolveField(TemplateNodePtr& node, const Item& item);
    void ResolveWidget(TemplateNodePtr& node);
    void NameAfterType(Node& node) const;
    void FindCell(Node& list) const;
    void MarkUsed(const Node& node);

    // The frame and its slots.
    void MakeFrame();
    void MakeDialog();
    void MakeScreen();
    void MakeBar();
    void MakePlain();
    void PlaceOwn(std::vector<TemplateNodePtr> own);
    void FillSlot(Node& from);
    std::string SlotFor(const Item& item) const;
    Node& Put(const std::string& slot, TemplateNodePtr node);

    // What the file leaves out.
    void AddMissing();
    void AddMissing(const Item& item);
    bool IsTable() const;
    void AddText(const Item& item, TemplateNodePtr node);
    void AddButton(const Item& item, TemplateNodePtr node);
    void AddImage(TemplateNodePtr node);
    void AddList(const Item& item, TemplateNodePtr node);
    void AddWidget(const Item& item);
    Node* GroupFor(const Item& item) const;
    Node* ButtonFor(const Item& label) const;
    void AddRow(const Item& item, TemplateNodePtr value);
    void AddCard(const Item& item, TemplateNodePtr content);

    static void CollectButtons(Node& node, std::vector<Node*>& buttons);
    void PairHandlers();
    void AddButtonFor(const std::string& handler);
    void StyleButton(Node& button);
    void AddClosing();
    void GiveHandler(Node& button, const std::string& handler);
    void Tidy();

    Node& m_Root;
    const reflect::Record& m_Type;
    const Templates::Frame m_Frame;
    const bool m_IsPart; // of a larger template, so it has no box of its own
    Problems& m_Problems;
    std::vector<Item> m_Items;
    std::set<std::string, std::less<>> m_Used, m_Handled;
    std::map<std::string, Node*, std::less<>> m_Slots, m_ByName;
    Node* m_MainList = nullptr;
    bool m_IsHandMade = false;
    int m_Buttons = 0;
};
