#pragma once
#include <cstdint>
#include <vector>

union SDL_Event;
struct SDL_TouchFingerEvent;

// Hands the window's events to the input's state and to the world.
class Events {
public:
    Events();
    void Gather();
    void Wait(); // until something happens, while there is nothing to show
    bool IsMinimized() const { return m_IsMinimized; }

private:
    void Take(const SDL_Event& event);
    void TakeWindow(int what);
    void TakeFinger(const SDL_TouchFingerEvent& event);

    bool m_IsMinimized = false;
    std::vector<std::int64_t> m_Fingers; // SDL's numbers of those that touch the screen
};
