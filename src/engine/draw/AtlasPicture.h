#pragma once
#include "engine/draw/Atlas.h"

class PaintJob;
class Recipe;

// What every Picture is: pixels, or the recipe that paints them, and their places in the atlas once they were drawn.
// One with a recipe has pixels only while it is kept.
class AtlasPicture final : public Picture {
public:
    explicit AtlasPicture(Pixels pixels);
    AtlasPicture(Vec2 size, std::shared_ptr<Recipe> recipe, std::size_t layer = 0)
        : m_Size(size), m_Recipe(std::move(recipe)), m_Layer(layer) {}
    ~AtlasPicture() override;
    static const AtlasPicture& Of(const Picture& picture) { return static_cast<const AtlasPicture&>(picture); }
    Vec2 Size() const override { return m_Size; }

    Pixels PaintNow() const; // on any thread
    // Whether that part is a row or a column of pixels; and their colour where they are equal.
    bool IsLine(Rect part) const { return !m_Recipe && (part.w == 0 || part.h == 0 || m_Size == Vec2{1, 1}); }
    std::optional<Color> PlainColor(Rect line) const;
    // For drawing it at this fraction of its size; smaller ones come from halved copies, else fine lines would flicker.
    // Without a texture when the frame can't wait for its painting.
    Atlas::Place PlaceFor(float scale) const;

    // Orders its pixels, unless it has them; drawing does so, too. The job is none for a picture without a recipe.
    const std::shared_ptr<PaintJob>& Keep() const;
    // Ends a round: pictures that were kept in none of so many last ones give up their pixels.
    static void LetGoOfUnkept(int rounds);
    static void MakeRoomForKept(); // empties the atlas; the large ones get their places at once
    static double KeptPixels();    // of all with a recipe

private:
    void LetGo() const;

    static constexpr int kLevels = 6;
    Vec2 m_Size;
    Pixels m_Pixels;
    std::shared_ptr<Recipe> m_Recipe;
    std::size_t m_Layer = 0;
    mutable std::shared_ptr<PaintJob> m_Job;
    mutable int m_KeptInRound = 0;
    mutable Atlas::Place m_Reserved; // for its full size, and not filled yet
    mutable std::array<Atlas::Place, kLevels> m_Places{};
};
