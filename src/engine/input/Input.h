#pragma once
#include <optional>

#include "engine/values/Vec2.h"

enum class Key {
    None,
    Left,
    Right,
    Up,
    Down,
    Space,
    Enter,
    Escape,
    Tab,
    Shift,
    Control,
    Alt,
    System,
    Backspace,
    Delete,
    Home,
    End,
    A,
    B,
    C,
    D,
    E,
    F,
    G,
    H,
    I,
    J,
    K,
    L,
    M,
    N,
    O,
    P,
    Q,
    R,
    S,
    T,
    U,
    V,
    W,
    X,
    Y,
    Z,
    Num0,
    Num1,
    Num2,
    Num3,
    Num4,
    Num5,
    Num6,
    Num7,
    Num8,
    Num9,
    F1,
    F2,
    F3,
    F4,
    F5,
    F6,
    F7,
    F8,
    F9,
    F10,
    F11,
    F12,
    Count
};

struct Touch {
    int finger = 0;                    // the mouse is finger 0
    Vec2 position;                     // canvas units, origin at the lower left
    Vec2 moved;                        // since the last frame
    bool isDown = false, isUp = false; // in this frame
    bool isMouse = false;              // it points exactly
};

// A text that was typed, or a key that went down or is repeated because it is held.
struct Keystroke {
    std::string text; // UTF-8
    Key key = Key::None;
    bool withControl = false;
    bool isComposed = false; // all that an input method has put together so far; it may still change, or go
};

enum class InputDevice { Keyboard, Mouse, Touch, Pad }; // once there is a keyboard, the mouse goes with it

// Our own state, fed by events. "Down" and "Up" hold for one frame; inside a fixed hook for exactly one step, so that a
// press between two steps is neither lost nor doubled. Fixed hooks never learn of presses during a pause.
// Mouse buttons: 0 left, 1 right, 2 middle. Pad buttons: 0 to 3 the lower, right, left and upper one, 4 and 5 the
// shoulders, 6 back, 7 start, 8 and 9 the sticks, 10 and 11 the triggers. Pad axes: 0 and 1 the left stick, 2 and 3 the
// right one, up is positive.
namespace Input {
bool IsHeld(Key key);
bool IsDown(Key key);
bool IsUp(Key key);
bool IsMouseHeld(int button);
bool IsMouseDown(int button);
bool IsMouseUp(int button);
Vec2 MousePosition();
const std::vector<Touch>& Touches();
bool IsPadConnected();
bool IsPadHeld(int button);
bool IsPadDown(int button);
bool IsPadUp(int button);
float PadAxis(int axis);                 // -1 to 1, with a dead zone
InputDevice LastDevice();                // that the player pressed something on; before that, the likely one
std::vector<Keystroke> TakeKeystrokes(); // since the last call, in their order
// Else the system's input method leaves the keys alone. To be said in each frame, with the caret's place on the canvas.
void ExpectText(Rect caret);
std::optional<Rect> TakeTextPlace(); // what was said since the last call
Vec2 TakeWheel();                    // notches since the last call; to the right and away from the player
void Vibrate(float seconds);         // the pads
float TakeVibration();               // what was asked for since the last call

// What the window reports, and what a test's fingers do.
void FeedKey(Key key, bool isDown);
void FeedMouse(Vec2 position, int button = -1, bool isDown = false);
void FeedTouchScreen();                                 // there is one, and nothing was pressed yet
void FeedTouch(int finger, Vec2 position, bool isDown); // the first one also moves the mouse
void FeedPadConnected(bool isConnected);
void FeedPadButton(int button, bool isDown);
void FeedPadAxis(int axis, float value);
void FeedWheel(Vec2 notches);
void FeedTyped(std::string_view text);
void FeedComposed(std::string_view text);
}
