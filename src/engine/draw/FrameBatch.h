#pragma once
#include "engine/draw/Atlas.h"
#include "engine/draw/Batch.h"
#include "engine/draw/DrawCalls.h"
#include "engine/draw/Patch.h"
#include "engine/draw/Viewport.h"

// The batch that ends on the screen.
class FrameBatch final : public Batch {
public:
    void Begin(const Viewport& view, Color background);
    void End();             // sorts it and cuts away what is hidden; then:
    void Place();           // brings its pictures into the atlas
    void Flush();           // draws all of it
    float Overdraw() const; // how many times it would paint the canvas

    using Batch::Quad;
    void SetOrder(int layer, int order) override;
    void Quad(const Picture& picture, const std::array<Vec2, 4>& corners, Color tint, Rect part) override {
        GradientQuad(picture, corners, tint, tint, part);
    }
    void GradientQuad(const Picture& picture, const std::array<Vec2, 4>& corners, Color top, Color bottom,
                      Rect part) override;
    void PushClip(Rect area) override;
    void PopClip() override { m_Clips.pop_back(); }

private:
    struct Vertex {
        Vec2 position;
        std::uint32_t color;
        Vec2 texture;
    };
    struct Run { // the patches between two changes of the order
        int layer, order;
        std::size_t begin, end;
    };
    struct Tile { // a stretch of the quad and what it shows of the picture, both in fractions
        float from, to, pictureFrom, pictureTo;
    };

    void AddTiles(const Patch& whole, Vec2 size);
    void Add(const Patch& patch);
    static void Cut(float start, float length, float pixels, bool isTurned, std::vector<Tile>& tiles);
    void AddVertices(const Patch& patch, Rect inTexture);
    void Submit(const DrawCalls::Kind& kind);

    Viewport m_View;
    std::vector<Patch> m_Patches;       // as they came
    std::vector<std::uint32_t> m_Shown; // from back to front
    std::vector<Atlas::Place> m_Places; // of those shown
    DrawCalls m_Calls;
    std::vector<Run> m_Runs;
    std::vector<Rect> m_Clips; // in pixels from the upper left; the first one is the whole canvas
    std::vector<Tile> m_Columns, m_Rows;
    std::vector<Vertex> m_Vertices;
    std::vector<int> m_Indices;
};
