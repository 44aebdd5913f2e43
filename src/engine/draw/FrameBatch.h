#pragma once
#include "engine/draw/Atlas.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Viewport.h"

// The batch that ends on the screen.
class FrameBatch final : public Batch {
public:
    void Begin(const Viewport& view);
    void Flush(); // draws all of it

    using Batch::Quad;
    void SetOrder(int layer, int order) override;
    void Quad(const Picture& picture, const std::array<Vec2, 4>& corners, Color tint, Rect part) override {
        GradientQuad(picture, corners, tint, tint, part);
    }
    void GradientQuad(const Picture& picture, const std::array<Vec2, 4>& corners, Color top, Color bottom,
                      Rect part) override;
    void PushClip(Rect area) override;
    void PopClip() override { m_ClipStack.pop_back(); }

private:
    struct Vertex {
        Vec2 position;
        std::uint32_t color;
        Vec2 texture;
    };
    struct Piece {
        std::array<Vertex, 4> corners;
        SDL_Texture* texture;
        int clip;
    };
    struct Run { // the pieces between two changes of the order
        int layer, order;
        std::size_t begin, end;
    };
    struct Tile { // a stretch of the quad and what it shows of the picture, both in fractions
        float from, to, pictureFrom, pictureTo;
    };
    struct Surface { // a quad in pixels
        std::array<Vec2, 4> corners;
        Color top, bottom;
        bool isTurned;
    };

    bool IsVisible(const std::array<Vec2, 4>& corners) const;
    void AddTiles(const Atlas::Place& place, const Surface& surface, Rect part, Vec2 size);
    void AddPiece(const Atlas::Place& place, const Surface& surface, Rect part);
    static void Cut(float start, float length, float pixels, bool isTurned, std::vector<Tile>& tiles);
    void Submit(const Piece& like);

    Viewport m_View;
    std::vector<Piece> m_Pieces;
    std::vector<Run> m_Runs;
    std::vector<Rect> m_Clips; // in pixels from the upper left; the first one is the whole canvas
    std::vector<int> m_ClipStack;
    std::vector<Tile> m_Columns, m_Rows;
    std::vector<Vertex> m_Vertices;
    std::vector<int> m_Indices;
};
