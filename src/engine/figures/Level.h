#pragma once
#include "engine/figures/Surface.h"

namespace figures {

// The look of a level, as its text file says, in world units; the ground lies at height 0:
//
//     level NAME
//     sky AT COLOUR AT COLOUR ...             from the top of the view, 0, to its bottom, 1
//     disc X Y RADIUS COLOUR                  a sun or moon, from the middle of the view
//     layer SCROLL Y COLOUR [float] [seed N] gap MIN MAX scale MIN MAX : PICTURE ...     the farthest first
//                                             `hanging` in place of `float`: upside down, from a cave's roof
//                                             `rise 2`: each up to so much higher
//     haze TOP BOTTOM COLOUR OPACITY
//     colour turf RRGGBB soil RRGGBB
//     surfaces GROUND PLATFORM                what they are made of where nothing else is said; Surface.h
//     depth RIM NEAR FAR [sheer]              a chasm's colours: its broken edge, just below the road, far down;
//                                             between walls that were built, its sides are sheer
//     block X Y WIDTH HEIGHT                  ground, or a platform when less than 1 high; from its upper left corner
//     put PICTURE X Y [SCALE] [behind]        a prop, mirrored by a negative scale; before or behind the ground
struct Level {
    struct SkyColor {
        float at = 0;
        Color color;
    };
    struct Disc {
        Vec2 center;
        float radius = 0;
        Color color;
    };
    struct Layer {
        float scroll = 0, y = 0; // scroll 1 moves with the ground, 0 with the camera
        Color color;
        bool isFloating = false; // nothing fills the space below it
        bool isHanging = false;  // the space above it is filled instead
        std::uint32_t seed = 1;
        Vec2 gap{1, 1}, scale{1, 1}; // each from the smallest to the largest
        float rise = 0;
        std::vector<std::string> pictures;
    };
    struct Haze {
        float top = 0, bottom = 0;
        Color color{1, 1, 1, 0};
    };
    struct Prop {
        std::string picture;
        Vec2 at;
        float scale = 1;
        bool isBehind = false;

        static Prop Read(const TextLine& line);
    };
    struct Block {
        enum class Kind { Solid, Open /* from below */, Behind /* only seen */ };
        Rect area;
        Kind kind = Kind::Solid;
        Surface surface;
    };
    struct Chasm {
        float left = 0, right = 0, brink = 0;
    };
    struct Depth {
        Color rim = Color::Hex(0xb08f8f), near = Color::Hex(0x1c1226), far = Color::Hex(0x030206);
        bool isSheer = false;
    };
    std::string name;
    std::vector<SkyColor> sky;
    std::vector<Disc> discs;
    std::vector<Layer> layers;
    Haze haze;
    Color turf = Color::Hex(0x8aa04f), soil = Color::Hex(0x6a4a58);
    std::string groundSurface = "earth", platformSurface = "earth";
    Depth depth;
    std::vector<Block> blocks;
    std::vector<Chasm> chasms;
    std::vector<Prop> props;

    void AddBlock(Rect area, Block::Kind kind, const std::string& surface = ""); // empty: the level's own
    std::optional<float> GroundBelow(Vec2 place) const;                          // the top of the next solid block

    static const Level* Find(const std::string& name); // none when missing
    static Level Read(const std::vector<TextLine>& lines);
};

}
