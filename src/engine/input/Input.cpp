#include "engine/input/Input.h"

#include <deque>

#include "engine/core/Clock.h"

namespace {

constexpr float kDeadZone = 0.2f;
constexpr std::size_t kMostKeystrokes = 1000; // nobody may be listening

struct Button {
    bool isHeld = false;
    // The frame and the fixed step that learn of the latest change.
    std::uint64_t downFrame = 0, downStep = 0, upFrame = 0, upStep = 0;
};

struct Finger {
    struct Change {
        Vec2 position;
        bool isDown;
    };
    Touch touch;
    bool isPressed = false;
    std::deque<Change> changes;

    void Add(Change change) {
        const std::size_t count = changes.size();
        const bool isMoveAfterMove =
            count >= 2 && changes[count - 1].isDown == change.isDown && changes[count - 2].isDown == change.isDown;
        if (isMoveAfterMove) changes.pop_back();
        changes.push_back(change);
    }
    // At most one press or release a frame, so that a quick tap shows as both.
    void Advance() {
        const Vec2 before = touch.position;
        touch.isDown = touch.isUp = false;
        while (!changes.empty() && !touch.isDown && !touch.isUp) {
            const Change change = changes.front();
            changes.pop_front();
            touch.isDown = change.isDown && !isPressed;
            touch.isUp = !change.isDown && isPressed;
            isPressed = change.isDown;
            touch.position = change.position;
        }
        touch.moved = touch.isDown ? Vec2{} : touch.position - before;
    }
    bool IsShown() const { return isPressed || touch.isUp; }
};

struct State {
    std::array<Button, static_cast<int>(Key::Count)> keys;
    std::array<Button, 8> mouse;
    std::array<Button, 32> pad;
    std::array<float, 8> axes{};
    bool isPadConnected = false;
    Vec2 mousePosition;
    Vec2 wheel;
    std::vector<Keystroke> keystrokes;
    std::optional<Rect> textPlace;
    float vibration = 0;
    std::map<int, Finger> fingers;
    std::vector<Touch> touches;
    std::uint64_t touchFrame = 0;
    InputDevice lastDevice = InputDevice::Mouse;
    bool isTyping = false;
    bool hasKeys = false; // until somebody plays with them, a mouse is a finger
};

State& The() { return World::Get().Module<State>(); }
const Clock& Now() { return World::Get().Module<Clock>(); }

template <std::size_t N>
Button& Find(std::array<Button, N>& buttons, int number) {
    static Button none;
    return number >= 0 && number < static_cast<int>(N) ? buttons[number] : none = {};
}
Button& Find(Key key) { return Find(The().keys, static_cast<int>(key)); }

void Feed(Button& button, bool isDown) {
    if (button.isHeld == isDown) return; // the system repeats held keys
    button.isHeld = isDown;
    const Clock& clock = Now();
    const std::uint64_t frame = clock.frame + 1, step = clock.step + 1;
    if (isDown) {
        button.downFrame = frame;
        if (clock.scale > 0) button.downStep = step; // else it would be a surprise when the pause ends
    } else {
        button.upFrame = frame;
        button.upStep = step;
    }
}
bool IsDownNow(const Button& b) { return Now().isInFixedStep ? b.downStep == Now().step : b.downFrame == Now().frame; }
bool IsUpNow(const Button& b) { return Now().isInFixedStep ? b.upStep == Now().step : b.upFrame == Now().frame; }

}

namespace Input {

bool IsHeld(Key key) { return Find(key).isHeld; }
bool IsDown(Key key) { return IsDownNow(Find(key)); }
bool IsUp(Key key) { return IsUpNow(Find(key)); }
bool IsMouseHeld(int button) { return Find(The().mouse, button).isHeld; }
bool IsMouseDown(int button) { return IsDownNow(Find(The().mouse, button)); }
bool IsMouseUp(int button) { return IsUpNow(Find(The().mouse, button)); }
Vec2 MousePosition() { return The().mousePosition; }
bool IsPadConnected() { return The().isPadConnected; }
bool IsPadHeld(int button) { return Find(The().pad, button).isHeld; }
bool IsPadDown(int button) { return IsDownNow(Find(The().pad, button)); }
bool IsPadUp(int button) { return IsUpNow(Find(The().pad, button)); }

float PadAxis(int axis) {
    const auto& axes = The().axes;
    const float value = axis >= 0 && axis < static_cast<int>(axes.size()) ? axes[axis] : 0;
    const float beyond = std::max(0.0f, std::abs(value) - kDeadZone) / (1 - kDeadZone);
    return std::copysign(std::min(1.0f, beyond), value);
}

const std::vector<Touch>& Touches() {
    State& state = The();
    if (std::exchange(state.touchFrame, Now().frame) == Now().frame) return state.touches;
    state.touches.clear();
    for (auto& [id, finger] : state.fingers) {
        finger.Advance();
        if (finger.IsShown()) state.touches.push_back(finger.touch);
    }
    return state.touches;
}

InputDevice LastDevice() { return The().lastDevice; }
std::vector<Keystroke> TakeKeystrokes() { return std::exchange(The().keystrokes, {}); }
void ExpectText(Rect caret) { The().textPlace = caret; }
std::optional<Rect> TakeTextPlace() {
    The().isTyping = The().textPlace.has_value();
    return std::exchange(The().textPlace, std::nullopt);
}
Vec2 TakeWheel() { return std::exchange(The().wheel, {}); }
void Vibrate(float seconds) { The().vibration = std::max(The().vibration, seconds); }
float TakeVibration() { return std::exchange(The().vibration, 0.0f); }

static void Note(InputDevice device, bool isPressed) {
    if (isPressed) The().lastDevice = device;
}
static void Keep(Keystroke stroke) {
    if (The().keystrokes.size() < kMostKeystrokes) The().keystrokes.push_back(std::move(stroke));
}
static void MoveFinger(int finger, Vec2 position, bool isDown, bool isMouse = false) {
    Finger& fed = The().fingers[finger];
    fed.touch.finger = finger;
    fed.touch.isMouse = isMouse;
    fed.Add({position, isDown});
}
static void MoveMouse(Vec2 position, int button, bool isDown, bool isMouse) {
    The().mousePosition = position;
    if (button >= 0) Feed(Find(The().mouse, button), isDown);
    MoveFinger(0, position, Find(The().mouse, 0).isHeld, isMouse);
}

// Keys for the window, the sound or a menu say nothing about who steers.
static bool IsForPlaying(Key key) {
    if (The().isTyping || IsHeld(Key::Control) || IsHeld(Key::Alt) || IsHeld(Key::System)) return false;
    return (key >= Key::Left && key <= Key::Space) || key == Key::Shift || (key >= Key::A && key <= Key::Num9);
}

void FeedKey(Key key, bool isDown) {
    if (isDown && IsForPlaying(key)) {
        The().hasKeys = true;
        The().lastDevice = InputDevice::Keyboard;
    }
    if (isDown) Keep({.key = key, .withControl = IsHeld(Key::Control)});
    Feed(Find(key), isDown);
}
void FeedMouse(Vec2 position, int button, bool isDown) {
    Note(The().hasKeys ? InputDevice::Keyboard : InputDevice::Mouse, isDown);
    MoveMouse(position, button, isDown, /*isMouse*/ true);
}
void FeedTouchScreen() { The().lastDevice = InputDevice::Touch; }
void FeedTouch(int finger, Vec2 position, bool isDown) {
    Note(InputDevice::Touch, isDown);
    if (finger == 0)
        MoveMouse(position, 0, isDown, /*isMouse*/ false);
    else
        MoveFinger(finger, position, isDown);
}
void FeedPadConnected(bool isConnected) {
    The().isPadConnected = isConnected;
    if (!isConnected && The().lastDevice == InputDevice::Pad) The().lastDevice = InputDevice::Mouse;
}
void FeedPadButton(int button, bool isDown) {
    Note(InputDevice::Pad, isDown);
    Feed(Find(The().pad, button), isDown);
}
void FeedPadAxis(int axis, float value) {
    auto& axes = The().axes;
    Note(InputDevice::Pad, std::abs(value) > 0.5f); // nobody holds it perfectly still
    if (axis >= 0 && axis < static_cast<int>(axes.size())) axes[axis] = value;
}
void FeedWheel(Vec2 notches) { The().wheel += notches; }
void FeedTyped(std::string_view text) { Keep({.text = std::string(text)}); }
void FeedComposed(std::string_view text) { Keep({.text = std::string(text), .isComposed = true}); }

}
