#pragma once
#include <functional>
#include <vector>

#include "engine/input/Input.h"
#include "engine/ui/pointer/Pointer.h"

// Brings fingers to the elements under them. Each finger stays with what it pressed.
class Pointers {
public:
    Pointers();
    void Block(Component* owner, bool on);
    bool IsBlocked();
    bool IsOverUI(int finger) const;
    // For an element that has just appeared: a finger that lies there already, and that nothing else has, presses it.
    void PressWaiting(Object& element);
    static Object* FindClicked(Vec2 position, bool isMouse = false); // who would answer a click there

    struct BackHandler {
        Ref<Component> owner;
        std::function<void()> call;
    };
    std::vector<BackHandler> backHandlers;

private:
    struct Finger {
        PointerEvent event;
        Ref<Object> press, click, drag; // who answers what
        Ref<Object> ground;             // lay exactly under it: a list there is dragged, not the button beside it
        bool isDragging = false, isMouse = false;

        Object* Under() const; // the element that it means
    };
    void Update();
    Finger* Find(int number) const;
    Finger& Add(const Touch& touch);
    void Take(const Touch& touch);
    void Down(Finger& finger);
    void Move(Finger& finger);
    void Up(Finger& finger);
    void BeginDrag(Finger& finger);
    void Hover(Finger& finger, Object* over);
    void TurnWheel(Vec2 notches);
    void AnswerBackKey();

    std::vector<std::unique_ptr<Finger>> m_Fingers;
    std::vector<Ref<Component>> m_Blockers;
};
