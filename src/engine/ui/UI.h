#pragma once
#include <functional>

#include "engine/core/Component.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Picture.h"

struct PointerEvent {
    int finger = 0;
    Vec2 position; // canvas units, origin at the lower left
    Vec2 moved;
    Vec2 pressedAt;
    Ref<Object> pressed, over;
};

// The place of a UI element in its parent: anchors from 0 to 1, a pivot, a size, an offset. Any object on a canvas has
// one. Layout groups and the builder of the text format set it.
class UIRect : public Component {
    COMPONENT(UIRect)
public:
    Vec2 m_AnchorMin{0.5f, 0.5f}, m_AnchorMax{0.5f, 0.5f}, m_Pivot{0.5f, 0.5f};
    Vec2 m_Anchored; // from the anchors to the pivot
    Vec2 m_SizeDelta{100, 100};

    static UIRect& Of(const Object& object); // throws without one
    Rect GetRect() const;                    // around the pivot, in its own units
    Vec2 Size() const;
    void SetSize(Vec2 size);
    void SetAnchored(Vec2 p);
    Vec2 CanvasCenter() const;
    bool ContainsPoint(Vec2 canvas) const;
    Vec2 CanvasToLocal(Vec2 canvas) const; // in the parent's units, for dragging
};

// The root of a tree of elements; higher orders lie above lower ones.
class Canvas : public Component {
    COMPONENT(Canvas)
public:
    int m_SortingOrder = 0;
};

class CanvasGroup : public Component {
    COMPONENT(CanvasGroup)
public:
    float m_Alpha = 1;
    bool m_Interactable = true;
    bool m_BlocksPointer = true;
};

// What an element shows. It takes the pointer's hits when it blocks.
class Graphic : public Component {
    COMPONENT(Graphic)
public:
    Color m_Color;
    bool m_BlocksPointer = true;
    virtual void Draw(Batch& /*batch*/, const Affine& /*toCanvas*/, float /*groupAlpha*/) const {}
    void SetColor(Color c) { m_Color = c; }
    void SetAlpha(float a) { m_Color.a = a; }
};

enum class Align { Left, Center, Right };

// Colour and size tags: <color=#ffcf4a>gold</color>, <size=20>small</size>, <b>. Escape what comes from outside.
class Label : public Graphic {
    COMPONENT(Label)
public:
    Text m_Text;
    float m_FontSize = 18;
    Align m_Align = Align::Left;
    bool m_Wraps = false;
    bool m_ShrinksToFit = true; // to 70 %, then it ends in an ellipsis

    void SetText(const Text& text) { m_Text = text; }
    const Text& GetText() const { return m_Text; }
    Vec2 PreferredSize(float maxWidth = 0) const;
    static Text Escape(const Text& fromOutside);
};

class Image : public Graphic {
    COMPONENT(Image)
public:
    Text m_Picture; // a resource path, "icon/coin"
    bool m_PreservesAspect = true;
    float m_FillAmount = 1;
    bool m_FillsUpwards = false;

    void SetPicture(PictureRef picture); // none shows nothing
    void SetPicture(const Text& path);
    void SetFill(float amount) { m_FillAmount = amount; }
    PictureRef GetPicture() const;

private:
    PictureRef m_Set;
};

class Button : public Component {
    COMPONENT(Button)
public:
    bool m_Interactable = true; // a greyed one stays visible and swallows the press

    void SetClick(Component* owner, std::function<void()> f); // replaces the handler; gone with its owner
    void Click();                                             // as a finger would, when interactable
    // The handler that the text format names: a method of the component that the template belongs to.
    Ref<Component> m_Target;
    Text m_Method, m_Argument;
};

class Toggle : public Component {
    COMPONENT(Toggle)
public:
    bool m_IsOn = false;
    bool m_Interactable = true;
    Ref<Object> m_OnObject, m_OffObject;
    Ref<Component> m_Target;
    Text m_Method, m_Argument;

    void Set(bool on, bool tells = true);
    void SetChange(Component* owner, std::function<void(bool)> f);
};

class Slider : public Component {
    COMPONENT(Slider)
public:
    float m_Min = 0, m_Max = 1, m_Value = 0;
    bool m_WholeNumbers = false, m_Interactable = true;
    Ref<Component> m_Target;
    Text m_Method;

    void Set(float value, bool tells = true);
    void SetChange(Component* owner, std::function<void(float)> f);
};

class InputField : public Component {
    COMPONENT(InputField)
public:
    Text m_Text, m_Placeholder;
    int m_MaxLength = 0; // in characters; 0: any
    bool m_MultiLine = false;
    bool m_Interactable = true;

    void SetText(const Text& text);
    void SetChange(Component* owner, std::function<void(const Text&)> f);
    void SetSubmit(Component* owner, std::function<void(const Text&)> f);
};

class ScrollView : public Component {
    COMPONENT(ScrollView)
public:
    Ref<Object> m_Content;
    bool m_Horizontal = false, m_Vertical = true;

    void ScrollTo(float fraction); // 0: the start
    void Show(const Object& child); // scrolls until it is visible
    float Fraction() const;
};

enum class LayoutKind { Row, Column, Grid };
class LayoutGroup : public Component {
    COMPONENT(LayoutGroup)
public:
    LayoutKind m_Kind = LayoutKind::Column;
    Vec2 m_Gap{8, 8}, m_Cell{100, 100};
    float m_PadLeft = 0, m_PadRight = 0, m_PadTop = 0, m_PadBottom = 0;
    int m_Columns = 0; // of a grid; 0: as many as fit
    Vec2 m_ChildAlignment{0, 1};
    bool m_FitsContent = false; // its own size follows the children

    void Rebuild(); // now, instead of at the end of the frame
};

// Long lists: only the visible cells exist. `fill` is called whenever a cell shows another item.
class RecyclingList : public Component {
    COMPONENT(RecyclingList)
public:
    Ref<Object> m_CellTemplate;
    int m_Columns = 1;
    Vec2 m_Gap{8, 8};

    void SetItems(int count, std::function<void(Object& cell, int index)> fill);
    void Refresh(); // refills what is visible
    void ScrollToItem(int index);
};

// Clips what lies outside of it.
class Mask : public Component {
    COMPONENT(Mask)
};

namespace UI {
// The newest one answers the back key; it leaves with its owner.
void PushBackHandler(Component* owner, std::function<void()> f);
void PopBackHandler(Component* owner);
Object* CreateCanvas(std::string name, int sortingOrder); // under the current scene
// Blocks or frees every pointer, e.g. while a screen changes.
void BlockInput(Component* owner, bool on);
bool IsPointerOverUI(int finger = 0);
// Sets a label, image... below `root` by name; for code that reads screens.
Object* FindElement(std::string_view name);
}
