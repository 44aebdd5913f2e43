#pragma once
#include "engine/core/Object.h"
#include "engine/resources/TemplatesNode.h"
#include "engine/ui/UI.h"

// Turns a complete tree of nodes into objects below World::Templates().
class TemplateMaker {
public:
    explicit TemplateMaker(Problems& problems) : m_Problems(problems) {}

    // `announce` gets the root before its children are made: templates may lead to each other in circles.
    Object* Make(const TemplateNode& root, bool isUI, const std::function<void(Object*)>& announce);

private:
    struct Place { // where a node is made
        Object* parent = nullptr;
        const TemplateNode* above = nullptr;
        bool isUI = false;
    };
    // A reference that is resolved when every object exists.
    struct Link {
        Component* component;
        const reflect::Field* field;
        std::string target;
        const TemplateNode* node;
    };

    void Fail(const TemplateNode& node, const std::string& what);
    Object* MakeNode(const TemplateNode& node, const Place& place);
    void AddComponentLine(const TemplateNode& line, Object& object);

    void PlaceInWorld(const TemplateNode& node, Object& object);
    void PlaceElement(const TemplateNode& node, const Place& place, Object& object);
    void AddLook(const TemplateNode& node, const Place& place, Object& object);
    void AddGroup(const TemplateNode& node, Object& object);
    void AddLabel(const TemplateNode& node, const Place& place, Object& object);
    void AddControl(const TemplateNode& node, const Place& place, Object& object);
    void AddButton(const TemplateNode& node, Object& object);
    void MakeScrollable(const TemplateNode& node, Object& object);
    void SetPadding(const TemplateNode& node, LayoutGroup& group);

    void SetFields(const TemplateNode& node, Object& object);
    void SetField(const TemplateNode& node, Component& component, const reflect::Field& field,
                  const std::string& value);
    void Bind(const TemplateNode& node, const std::string& name, Object& object);
    void LinkTemplates(const TemplateNode& node, Component& owner);
    static void Point(const reflect::RefBox& ref, void* place, Object& target);
    void BindHandler(const TemplateNode& node, Object& object);
    static void SetHandler(const TemplateNode& node, Object& object, Component* owner);
    void GatherLists(Component& owner);
    void FindInWorld(Component& owner);
    void Resolve(const Link& link, Object& root);

    Problems& m_Problems;
    std::vector<Component*> m_Owners; // components whose fields the nodes may name, outermost first
    std::vector<Link> m_Links;
    std::function<void(Object*)> m_Announce; // until the root exists
};
