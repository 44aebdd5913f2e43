#pragma once
#include "engine/draw/PixelRows.h"

struct SDL_Texture;

// Large textures that pictures share, so that a frame takes few draw calls.
class Atlas {
public:
    struct Place {
        SDL_Texture* texture = nullptr;
        Rect part; // in fractions of the texture, from its upper left corner
        Vec2 pixels;
        std::uint32_t round = 0;
        int left = 0, top = 0; // in pixels, with its border
    };
    static Atlas& Get();

    bool Holds(const Place& place) const { return place.round == m_Round; }
    Place Reserve(Vec2 size);
    static void Fill(const Place& place, const PixelRows& pixels);
    void Drop(const Place& place); // its picture is gone
    void Shrink();                 // for a new scene: it is emptied, and keeps a few pages
    void MakeRoom(double pixels);  // for small pictures that will come: a new page holds up a frame
    // Between two frames: when most of it is waste, all pages are emptied and the living pictures come anew.
    void Tidy();

private:
    struct Shelf {
        int y, height, x;
    };
    struct Page {
        SDL_Texture* texture;
        int width, height;
        int nextShelf = 0;
        std::vector<Shelf> shelves;
    };
    void Empty();
    Page& AddPage(int width, int height);
    static Shelf* FindShelf(Page& page, int width, int height);

    std::vector<Page> m_Pages;
    std::uint32_t m_Round = 1;
    double m_Used = 0, m_Wasted = 0; // in pixels
};
