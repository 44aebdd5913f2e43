#pragma once
#include "engine/resources/TextLines.h"

namespace figures {

// What a piece of ground is made of, as a file of assets/figures says. Pictures are props, tinted by its colours:
//
//     surface NAME [OTHER]                    it starts from the other one
//     colour top RRGGBB body RRGGBB           else the level's turf and soil
//     edge PICTURE                            68 units of it, repeated along the top
//     tufts PICTURE ...                       stand on it here and there
//     specks PICTURE ...                      lie in its body
//     fringe PICTURE ...                      hang below a platform or a roof
//     crest PICTURE                           68 units of it, repeated above a wall in the background
//     flank PICTURE ...                       112 units of it, upwards, where a wall or a roof ends at its right
//     joints WIDTH HEIGHT                     bricks; width 0: layers, height 0: upright boards
//     posts                                   a platform stands on them
//     unseen                                  a prop shows it instead
struct Surface {
    std::string name;
    std::optional<Color> top, body;
    std::string edge, crest;
    std::vector<std::string> tufts, specks, fringe, flank;
    Vec2 joints;
    bool hasPosts = false, isUnseen = false;

    static Surface Named(const std::string& name); // throws std::invalid_argument when there is none
    std::vector<std::string> Pictures() const;
};

}
