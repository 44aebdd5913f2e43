#pragma once
#include "engine/resources/TextLines.h"

namespace figures {

// The look of a level, as its text file says, in world units; the ground lies at height 0:
//
//     level NAME
//     sky AT COLOUR AT COLOUR ...             from the top of the view, 0, to its bottom, 1
//     disc X Y RADIUS COLOUR                  a sun or moon, from the middle of the view
//     layer SCROLL Y COLOUR [float] [seed N] gap MIN MAX scale MIN MAX : PICTURE ...     the farthest first
//     haze TOP BOTTOM COLOUR OPACITY
//     colour turf RRGGBB soil RRGGBB
//     block X Y WIDTH HEIGHT                  ground; X Y is its upper left corner
//     put PICTURE X Y [SCALE]                 a prop that stands there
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
        std::uint32_t seed = 1;
        Vec2 gap{1, 1}, scale{1, 1}; // each from the smallest to the largest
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
    };
    std::vector<SkyColor> sky;
    std::vector<Disc> discs;
    std::vector<Layer> layers;
    Haze haze;
    Color turf = Color::Hex(0x8aa04f), soil = Color::Hex(0x6a4a58);
    std::vector<Rect> blocks;
    std::vector<Prop> props;

    static const Level* Find(const std::string& name); // none when missing
    static Level Read(const std::vector<TextLine>& lines);
};

}
