#pragma once
#include <set>

#include "engine/core/Object.h"
#include "engine/templates/Node.h"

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
    struct Owner {
        Component* component;
        const TemplateNode* node; // the line that adds it
    };
    struct RefPlace {
        const reflect::Type* type = nullptr;
        void* place = nullptr;

        Tracked* Get() const { return type->ref->get(place); }
        void Set(Tracked* target) const { type->ref->set(place, target); }
    };

    void Fail(const TemplateNode& node, const std::string& what);
    Object* MakeNode(const TemplateNode& node, const Place& place);
    void AddOwner(const TemplateNode& node, const reflect::Record& type, Object& object);
    void AddComponentLine(const TemplateNode& line, Object& object);
    void SetLayer(const TemplateNode& node, Object& object);
    void PlaceInWorld(const TemplateNode& node, Object& object);

    void SetFields(const TemplateNode& node, Object& object);
    void SetField(const TemplateNode& node, Component& component, const reflect::Field& field,
                  const std::string& value);
    void DeclareEmpty(const TemplateNode& node, Object& object);
    static RefPlace PlaceOfRef(Component& component, const reflect::Field& field); // in a list: a new item
    static void Point(const RefPlace& ref, Object& target);
    void Resolve(const Link& link, Object& root);
    void PointInside(const TemplateNode& node, const RefPlace& ref, Object& object);
    void Bind(const TemplateNode& node, Object& object);
    void BindHandler(const TemplateNode& node, Object& object);
    static void SetHandler(const TemplateNode& node, Object& object, Component* owner);
    void LinkTemplates(const TemplateNode& node, Component& owner);
    void BindNamedComponents(Component& owner);
    void FillTheRest(const Owner& owner);

    Problems& m_Problems;
    std::vector<Component*> m_Owners; // components whose fields the nodes may name, outermost first
    std::vector<Owner> m_Made;
    std::vector<Link> m_Links;
    std::set<std::pair<const Component*, const reflect::Field*>> m_Given; // placed, set or declared empty
    std::function<void(Object*)> m_Announce;                              // until the root exists
};
