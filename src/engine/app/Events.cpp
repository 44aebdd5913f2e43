/*
 * Takes SDL's events from the queue and passes them on: keys, text, mouse, touch and pads to
 * Input, size changes to Window, focus and minimizing to World, quitting to Screen. Gather drains
 * the queue without blocking and Wait blocks for one event; both hand what they get to Take.
 * Gather also carries two things the other way: the place of the text caret and the wish to
 * vibrate, which it takes from Input.
 */
#include "engine/app/Events.h"

#include <SDL.h>

#include "engine/draw/Screen.h"
#include "engine/draw/Window.h"
#include "engine/input/Input.h"
#include "engine/sound/Sound.h"

namespace {

// Keys outside the runs that KeyNamed handles by arithmetic. Left and right Shift share one Key
// and can't be told apart afterwards. Keypad 0 stands here because SDL numbers it after keypad 9.
const std::unordered_map<int, Key> kKeys = {
    {SDLK_LEFT, Key::Left},
    {SDLK_RIGHT, Key::Right},
    {SDLK_UP, Key::Up},
    {SDLK_DOWN, Key::Down},
    {SDLK_SPACE, Key::Space},
    {SDLK_RETURN, Key::Enter},
    {SDLK_KP_ENTER, Key::Enter},
    {SDLK_ESCAPE, Key::Escape},
    {SDLK_AC_BACK, Key::Escape},
    {SDLK_TAB, Key::Tab},
    {SDLK_LSHIFT, Key::Shift},
    {SDLK_RSHIFT, Key::Shift},
    {SDLK_LCTRL, Key::Control},
    {SDLK_RCTRL, Key::Control},
    {SDLK_LALT, Key::Alt},
    {SDLK_RALT, Key::Alt},
    {SDLK_LGUI, Key::System},
    {SDLK_RGUI, Key::System},
    {SDLK_BACKSPACE, Key::Backspace},
    {SDLK_DELETE, Key::Delete},
    {SDLK_HOME, Key::Home},
    {SDLK_END, Key::End},
    {SDLK_KP_0, Key::Num0},
};

// Counts on Key listing its letters, digits and function keys in order and without gaps; a value
// put between them would shift the ones behind it.
Key Shifted(Key first, int by) { return static_cast<Key>(static_cast<int>(first) + by); }

Key KeyNamed(int code) {
    if (code >= SDLK_a && code <= SDLK_z) return Shifted(Key::A, code - SDLK_a);
    if (code >= SDLK_0 && code <= SDLK_9) return Shifted(Key::Num0, code - SDLK_0);
    // SDLK_KP_3 lies 2 past SDLK_KP_1, so it gives Num1 + 2, the same Key as the 3 above the
    // letters.
    if (code >= SDLK_KP_1 && code <= SDLK_KP_9) return Shifted(Key::Num1, code - SDLK_KP_1);
    if (code >= SDLK_F1 && code <= SDLK_F12) return Shifted(Key::F1, code - SDLK_F1);
    const auto found = kKeys.find(code);
    return found == kKeys.end() ? Key::None : found->second;
}

// Where a layout has no Latin letter, the key's place counts.
Key KeyOf(const SDL_Keysym& key) {
    const Key named = KeyNamed(key.sym);
    const bool isLetter = key.scancode >= SDL_SCANCODE_A && key.scancode <= SDL_SCANCODE_Z;
    // A Cyrillic letter on the key where a US keyboard has D has no entry, but its scancode is
    // SDL_SCANCODE_A + 3, which gives Key::D. Where the layout does name a key, the name wins over
    // the place.
    return named == Key::None && isLetter ? Shifted(Key::A, key.scancode - SDL_SCANCODE_A) : named;
}

// By the numbers that Input.h gives.
constexpr SDL_GameControllerButton kPadButtons[] = {SDL_CONTROLLER_BUTTON_A,
                                                    SDL_CONTROLLER_BUTTON_B,
                                                    SDL_CONTROLLER_BUTTON_X,
                                                    SDL_CONTROLLER_BUTTON_Y,
                                                    SDL_CONTROLLER_BUTTON_LEFTSHOULDER,
                                                    SDL_CONTROLLER_BUTTON_RIGHTSHOULDER,
                                                    SDL_CONTROLLER_BUTTON_BACK,
                                                    SDL_CONTROLLER_BUTTON_START,
                                                    SDL_CONTROLLER_BUTTON_LEFTSTICK,
                                                    SDL_CONTROLLER_BUTTON_RIGHTSTICK};
// SDL reports the triggers as axes, but Input gets them as buttons 10 and 11, right behind the ten
// of kPadButtons. A longer list there has to move this number.
constexpr int kFirstTrigger = 10;

// The middle button and all further ones come out as 2.
int MouseButtonOf(int button) { return button == SDL_BUTTON_LEFT ? 0 : button == SDL_BUTTON_RIGHT ? 1 : 2; }

void TakePadButton(int button, bool isDown) {
    // The place in the list is the number that Input gets. Buttons that aren't listed, such as
    // those of the directional pad, are dropped.
    const auto found = std::find(std::begin(kPadButtons), std::end(kPadButtons), button);
    if (found != std::end(kPadButtons)) Input::FeedPadButton(static_cast<int>(found - std::begin(kPadButtons)), isDown);
}
void TakePadAxis(int axis, int raw) {
    const float value = static_cast<float>(raw) / 32767;
    // SDL numbers the stick axes 0 to 3 and the triggers 4 and 5. The right trigger gives 10 + 5 -
    // 4 = 11 and is down beyond half its way. Odd stick axes are the vertical ones, so their sign
    // is turned.
    if (axis >= SDL_CONTROLLER_AXIS_TRIGGERLEFT)
        Input::FeedPadButton(kFirstTrigger + axis - SDL_CONTROLLER_AXIS_TRIGGERLEFT, value > 0.5f);
    else
        Input::FeedPadAxis(axis, axis % 2 ? -value : value); // SDL counts downwards
}

void Rumble(float seconds) {
    constexpr std::uint16_t kStrength = 0x8000;
    // Asks SDL for the pads each time, as none is remembered here. A joystick that wasn't opened
    // as a game controller gives null and is passed over.
    for (int i = 0; i < SDL_NumJoysticks(); i++)
        if (SDL_GameController* pad = SDL_GameControllerFromInstanceID(SDL_JoystickGetDeviceInstanceID(i)))
            SDL_GameControllerRumble(pad, kStrength, kStrength, static_cast<std::uint32_t>(seconds * 1000));
}

Vec2 MouseAt(int x, int y) { return Window::FromMouse({static_cast<float>(x), static_cast<float>(y)}); }

bool HasTouchScreen() {
    // Only direct devices count: a trackpad is a touch device to SDL too, but its fingers don't
    // point at places on the screen.
    for (int i = 0; i < SDL_GetNumTouchDevices(); i++)
        if (SDL_GetTouchDeviceType(SDL_GetTouchDevice(i)) == SDL_TOUCH_DEVICE_DIRECT) return true;
    return false;
}

SDL_Rect InWindow(Rect onCanvas) {
    const Viewport& view = Window::View();
    int width = 0, height = 0;
    SDL_GetWindowSize(SDL_GetKeyboardFocus(), &width, &height);
    // SDL wants window units, while the view counts pixels, and a dense display has more of these.
    // A window 800 wide with a view of 1600 pixels gives 0.5, so pixel 600 becomes 300.
    const float points = static_cast<float>(width) / view.pixels.x; // to a pixel
    const Vec2 corner = view.ToPixels({onCanvas.x, onCanvas.Top()}) * points;
    const Vec2 size = onCanvas.Size() * view.scale * points;
    return {static_cast<int>(corner.x), static_cast<int>(corner.y), static_cast<int>(size.x), static_cast<int>(size.y)};
}

// An input method keeps the letter keys to itself, so it works only where text is typed.
void OfferTextInput() {
    const std::optional<Rect> caret = Input::TakeTextPlace();
    if (!caret) {
        if (SDL_IsTextInputActive()) SDL_StopTextInput();
        return;
    }
    // Starts only when it isn't active yet, but the rectangle below is set each time, so it
    // follows a moving caret.
    if (!SDL_IsTextInputActive()) SDL_StartTextInput();
    const SDL_Rect place = InWindow(*caret); // its choices stand beside it
    SDL_SetTextInputRect(&place);
}

// Marks a free place in m_Fingers, so no finger may have this id.
constexpr std::int64_t kNobody = -1;

}

Events::Events() {
    // Otherwise SDL would make mouse events out of touches as well, and each touch would reach
    // Input twice, as TakeFinger feeds it already.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER); // without one there are no pads
    if (HasTouchScreen()) Input::FeedTouchScreen();
}

void Events::Gather() {
    // Comes before the polling, so that text input is switched by the time new events are fetched.
    OfferTextInput();
    for (SDL_Event event; SDL_PollEvent(&event);) Take(event);
    if (const float seconds = Input::TakeVibration()) Rumble(seconds);
}
void Events::Wait() {
    // Takes a single event; others stay in the queue for the next call. If waiting fails, nothing
    // is taken.
    if (SDL_Event event; SDL_WaitEvent(&event)) Take(event);
}

void Events::Take(const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT:
            return Screen::Quit();
        case SDL_WINDOWEVENT:
            return TakeWindow(event.window.event);
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            // SDL repeats SDL_KEYDOWN while a key is held, and the repeats are fed like the first
            // press.
            return Input::FeedKey(KeyOf(event.key.keysym), event.type == SDL_KEYDOWN);
        case SDL_TEXTINPUT:
            return Input::FeedTyped(event.text.text);
        case SDL_TEXTEDITING:
            return Input::FeedComposed(event.edit.text);
        case SDL_MOUSEMOTION:
            return Input::FeedMouse(MouseAt(event.motion.x, event.motion.y));
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            return Input::FeedMouse(MouseAt(event.button.x, event.button.y), MouseButtonOf(event.button.button),
                                    event.type == SDL_MOUSEBUTTONDOWN);
        case SDL_MOUSEWHEEL:
            return Input::FeedWheel({event.wheel.preciseX, event.wheel.preciseY});
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            return TakeFinger(event.tfinger);
        case SDL_CONTROLLERDEVICEADDED:
            // SDL sends button and axis events only for a pad that has been opened. Here `which`
            // is a device index, not the instance id that later events carry.
            return Input::FeedPadConnected(SDL_GameControllerOpen(event.cdevice.which) != nullptr);
        case SDL_CONTROLLERDEVICEREMOVED:
            // Asks what is still attached, so pulling out one of two pads doesn't count as having
            // none.
            return Input::FeedPadConnected(SDL_NumJoysticks() > 0);
        case SDL_CONTROLLERBUTTONDOWN:
        case SDL_CONTROLLERBUTTONUP:
            return TakePadButton(event.cbutton.button, event.type == SDL_CONTROLLERBUTTONDOWN);
        case SDL_CONTROLLERAXISMOTION:
            return TakePadAxis(event.caxis.axis, event.caxis.value);
        default:
            return;
    }
}

void Events::TakeWindow(int what) {
    switch (what) {
        case SDL_WINDOWEVENT_SIZE_CHANGED:
            return Window::SizeChanged();
        case SDL_WINDOWEVENT_FOCUS_GAINED:
            return World::Get().FocusApplication(true);
        case SDL_WINDOWEVENT_FOCUS_LOST:
            return World::Get().FocusApplication(false);
        case SDL_WINDOWEVENT_MINIMIZED:
        case SDL_WINDOWEVENT_RESTORED: {
            const bool isMinimized = what == SDL_WINDOWEVENT_MINIMIZED;
            // Restoring also follows a maximized window, which was never minimized. Only a real
            // change goes on, so the world gets no resume without a pause.
            if (std::exchange(m_IsMinimized, isMinimized) == isMinimized) return;
            Sound::Hold(isMinimized);
            return World::Get().PauseApplication(isMinimized);
        }
        default:
            return;
    }
}

// Fingers get small numbers; the first one is the mouse.
void Events::TakeFinger(const SDL_TouchFingerEvent& event) {
    // Looks for the finger's own place, then for a free one, then adds one. If fingers 70 and 71
    // hold places 0 and 1 and 70 lifts, a new finger 72 gets 0 while 71 keeps 1. Places are freed
    // but never removed, as that would renumber the fingers behind them.
    auto place = std::find(m_Fingers.begin(), m_Fingers.end(), event.fingerId);
    if (place == m_Fingers.end()) place = std::find(m_Fingers.begin(), m_Fingers.end(), kNobody);
    if (place == m_Fingers.end()) place = m_Fingers.insert(place, kNobody);
    const int finger = static_cast<int>(place - m_Fingers.begin());
    const bool isDown = event.type != SDL_FINGERUP;
    *place = isDown ? event.fingerId : kNobody;

    // SDL gives finger positions as parts of the window, from 0 to 1: 0.5 on 1600 pixels is pixel
    // 800.
    Input::FeedTouch(finger, Window::View().ToCanvas(Vec2{event.x, event.y} * Screen::Pixels()), isDown);
}
