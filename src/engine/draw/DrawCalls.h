#pragma once
#include <vector>

#include "engine/values/Vec2.h"

struct SDL_Texture;

// Sorts the patches of a frame into few draw calls, for each costs a software driver as much as thousands of pixels.
// A patch joins an earlier call of its kind unless it lies over something that comes between them.
class DrawCalls {
public:
    struct Kind { // what the patches of one call have in common
        SDL_Texture* texture = nullptr;
        Rect clip;
        bool isOpaque = false;
        bool operator==(const Kind&) const = default;
    };
    struct Call {
        Kind kind;
        Rect bounds;
        std::vector<Rect> areas;
        std::vector<std::size_t> patches;
    };

    void Clear() { m_Count = 0; }
    void Add(const Kind& kind, Rect area, std::size_t patch); // from back to front
    auto begin() const { return m_Calls.begin(); }
    auto end() const { return m_Calls.begin() + static_cast<std::ptrdiff_t>(m_Count); }

private:
    Call& Find(const Kind& kind, Rect area);

    std::vector<Call> m_Calls; // more than there are: they keep their room
    std::size_t m_Count = 0;
};
