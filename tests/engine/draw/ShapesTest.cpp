/*
 * Checks shapes that are read from lists of words: which points lie inside, how they are painted,
 * and which words are refused. A negative distance means inside, and the painted alpha must agree
 * with it. The last test paints a large disc, packs it and reads it back row by row.
 */
#include "engine/draw/Shapes.h"

#include <gtest/gtest.h>

#include "engine/draw/PixelRows.h"

namespace {

const Palette kPalette{{"wood", Color::Hex(0xb9774a)}};

std::uint32_t At(const Painting& painting, const Pixels& pixels, Vec2 p) {
    const int x = static_cast<int>((p.x - painting.area.x) / painting.area.w * pixels.width);
    // Rows are counted down from the area's top, as y points up in shape units.
    const int y = static_cast<int>((painting.area.Top() - p.y) / painting.area.h * pixels.height);
    return pixels.argb.at(y * pixels.width + x);
}

TEST(Shapes, KnowWhatIsInside) {
    // The third case looks at a rounded corner: {0.5, 0.5} is 3.5 away from the corner circle's
    // centre at {3, 3}, more than the radius of 3. The last one is a polygon with a notch whose
    // tip at {5, 2} leaves {5, 5} outside.
    const struct {
        std::vector<std::string> words;
        Vec2 inside, outside;
    } cases[] = {
        {{"limb", "wood", "0", "0", "10", "0", "2", "1"}, {9, 0.5f}, {9, 1.5f}},
        {{"oval", "wood", "0", "0", "10", "2", "90"}, {0, 9}, {9, 0}},
        {{"box", "wood", "5", "5", "10", "10", "3"}, {5, 0.5f}, {0.5f, 0.5f}},
        {{"box", "wood", "0", "0", "10", "2", "0", "90"}, {0, 4}, {4, 0}},
        {{"poly", "wood", "0", "0", "0", "10", "0", "10", "10", "5", "2"}, {8, 2}, {5, 5}},
    };
    for (const auto& c : cases) {
        const Shape shape = Shape::Parse(c.words);
        EXPECT_LT(shape.Distance(c.inside), 0) << c.words[0];
        EXPECT_GT(shape.Distance(c.outside), 0) << c.words[0];
        const Painting painting = Paint({shape}, kPalette, {.pixelsPerUnit = 4, .outline = 1});
        EXPECT_GT(At(painting, painting.fill, c.inside) >> 24, 200u) << c.words[0];
        EXPECT_LT(At(painting, painting.fill, c.outside) >> 24, 50u) << c.words[0];
    }
}

TEST(Shapes, HolesLeaveTheirEdgeALine) {
    const std::vector<Shape> shapes{Shape::Parse({"box", "ff0000!", "0", "0", "20", "20", "0"}),
                                    Shape::Parse({"oval", "none", "0", "0", "8", "8"})};
    const Painting painting = Paint(shapes, {}, {.pixelsPerUnit = 2, .outline = 2});
    EXPECT_EQ(At(painting, painting.fill, {0, 0}) >> 24, 0u);
    EXPECT_EQ(At(painting, painting.outline, {0, 0}) >> 24, 0u);
    EXPECT_EQ(At(painting, painting.fill, {9, 9}), 0xffff0000u);
    Painting both = painting;
    both.JoinOutline({{"line", Color::Hex(0x0000ff)}});
    EXPECT_EQ(At(both, both.fill, {6.9f, 0}), 0xff0000ffu) << "the line shows in the hole";
    EXPECT_EQ(At(both, both.fill, {9, 9}), 0xffff0000u);
}

TEST(Shapes, MistakesAreNamed) {
    EXPECT_THROW(Shape::Parse({"limb", "wood", "1"}), std::invalid_argument);
    EXPECT_THROW(Shape::Parse({"oval", "wood", "1", "2", "3", "x4"}), std::invalid_argument);
    // Only Paint gets the palette, so an unknown colour name is refused there.
    EXPECT_THROW(Paint({Shape::Parse({"oval", "wod", "0", "0", "3", "4"})}, kPalette, {}), std::invalid_argument);
}

}

TEST(Shapes, ALargeOneComesOutOfItsBandsAndItsPackingWhole) {
    const Shape disc = Shape::Parse({"oval", "ff0000!", "0", "0", "150", "150"});
    const Pixels painted = Paint({disc}, {}, {.pixelsPerUnit = 2, .area = {-160, -160, 320, 320}}).fill;
    const PackedPixels packed(painted);
    const PixelRows rows = packed.Rows();
    ASSERT_EQ(rows.height, 640);
    std::vector<std::uint32_t> row(rows.width);
    for (int y = 0; y < rows.height; y++) {
        rows.read(y, row.data());
        // The radius is 150 x 2 = 300 pixels round the middle of 640 rows; a row at the middle
        // must hold about 600 filled pixels, and for rows past the disc max keeps the root at 0.
        const double fromMiddle = y + 0.5 - 320,
                     chord = 2 * std::sqrt(std::max(0.0, 300 * 300 - fromMiddle * fromMiddle));
        ASSERT_NEAR(std::ranges::count_if(row, [](std::uint32_t pixel) { return pixel >> 24 > 127; }), chord, 3) << y;
    }
}
