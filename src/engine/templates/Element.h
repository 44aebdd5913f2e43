#pragma once
#include "engine/core/Object.h"
#include "engine/templates/Node.h"
#include "engine/ui/UI.h"

// Makes a UI element out of a node: its place, its look, how it lines up its children, and what a finger can do to it.
class TemplateElement {
public:
    using Fail = std::function<void(const std::string& what)>;
    TemplateElement(const TemplateNode& node, const TemplateNode* above, Object& object, Fail fail);
    void Make();

private:
    float Number(std::string_view key, float otherwise = 0) const;
    float FontSize() const;
    Color ColorOr(Color otherwise) const;

    void MakeCanvas();
    void SetSize();
    void SetPlace();
    void AddBox();
    void AddPicture();
    void AddLabel();
    void AddGroup();
    void SetPadding(LayoutGroup& group);
    void MakeScrollable(LayoutGroup& group);
    void AddButton();
    void AddToggle();
    void AddSlider();
    void AddInput();
    void AddBar();

    const TemplateNode& m_Node;
    const TemplateNode* m_Above; // none for the root
    Object& m_Object;
    UIRect& m_Rect;
    Fail m_Fail;
};
