/*
 * Builds the nodes of a template tree and lays one tree over another. TakeOver() merges settings,
 * matches children by name or component and goes down into the matches, while children without a
 * match are moved over.
 */
#include "engine/templates/Node.h"

TemplateNodePtr TemplateNode::Make(std::string kind, std::string name, Settings settings,
                                   std::optional<std::string> text) {
    auto node = std::make_unique<TemplateNode>();
    node->kind = std::move(kind);
    node->name = std::move(name);
    node->settings = std::move(settings);
    node->text = std::move(text);
    return node;
}

std::string TemplateNode::Get(std::string_view key, std::string_view otherwise) const {
    const auto found = settings.find(key);
    return found == settings.end() ? std::string(otherwise) : found->second;
}
TemplateNode& TemplateNode::Set(std::string key, std::string value) {
    settings[std::move(key)] = std::move(value);
    return *this;
}
TemplateNode& TemplateNode::Default(std::string key, std::string value) {
    // An existing value stays, unlike in Set().
    settings.emplace(std::move(key), std::move(value));
    return *this;
}
void TemplateNode::Drop(std::string_view key) {
    if (const auto found = settings.find(key); found != settings.end()) settings.erase(found);
}
TemplateNode* TemplateNode::Add(TemplateNodePtr child) {
    children.push_back(std::move(child));
    // The node lives on the heap, so this pointer survives further children being added.
    return children.back().get();
}

static TemplateNode* FindNamed(TemplateNode& node, const std::string& name) {
    for (TemplateNodePtr& child : node.children) {
        // A child is checked before what is below it, and an empty name matches nothing.
        if (!name.empty() && child->name == name) return child.get();
        if (TemplateNode* found = FindNamed(*child, name)) return found;
    }
    return nullptr;
}

// A line with a name alone changes that part, "+ Component" the component that is there already.
void TemplateNode::TakeOver(TemplateNode& from) {
    // Fields declared empty add up: "m_A" and then "m_B" give "m_A|m_B". Any other key is
    // replaced.
    for (auto& [key, value] : from.settings)
        settings[key] = key == "empty" && Has(key) ? Get(key) + "|" + value : value;
    // Only components from before the merge are matched, so two new "+" lines for the same
    // component stay two.
    const std::size_t inherited = children.size();
    const auto findComponent = [&](const std::string& component) -> TemplateNode* {
        for (std::size_t i = 0; i < inherited; i++)
            if (children[i]->kind == "+" && children[i]->name == component) return children[i].get();
        return nullptr;
    };
    // A child with a kind of its own is always added as a new one. Moving leaves null pointers in
    // from.children, so `from` must not be walked afterwards.
    for (TemplateNodePtr& child : from.children) {
        TemplateNode* same = child->kind.empty()  ? FindNamed(*this, child->name)
                             : child->kind == "+" ? findComponent(child->name)
                                                  : nullptr;
        if (same)
            same->TakeOver(*child);
        else
            children.push_back(std::move(child));
    }
    if (from.text) text = from.text;
    if (!from.handler.empty()) {
        handler = from.handler;
        argument = from.argument;
    }
    // Later problems with this node then point to the line that changed it last.
    line = from.line;
    file = from.file;
}
