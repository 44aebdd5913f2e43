#pragma once
#include "engine/figures/AnimationReader.h"

namespace figures {

// Clothes and weapons: shapes for one bone, in the wearer's colours.
struct Item {
    std::string bone;
    std::vector<Shape> shapes;
    PointMap points;
};
using FindItem = std::function<const Item&(const std::string&)>; // throws std::invalid_argument when there is none

// Changes a figure as the lines say that follow its name:
//
//     colour NAME RRGGBB ...                size BONE LENGTH[xWIDTH] ... | size all FACTOR
//     wear ITEM ...                         hold WEAPON
//     pose BONE VALUE ...                   far SHIFT_X SHIFT_Y SHADE
//     bone NAME PARENT X Y | POINT  [hidden] [sway DEGREES] [level AMOUNT]
//     switch NAME ...                       values that animations set, without a place
//     on BONE, bare BONE                    the next shapes are added there, or replace what is there
//     draw BONE ...                         bones with one common outline, the farthest first
//     point NAME X Y                        hitbox NAME BONE X Y WIDTH HEIGHT
//     aim BONE TARGET LOWEST HIGHEST [FOLLOWER SHARE]
//
// and as AnimationReader says.
class FigureReader {
public:
    FigureReader(Figure& figure, FindItem findItem)
        : m_Figure(figure), m_FindItem(std::move(findItem)), m_Animations(figure) {}

    void Read(const TextLine& line); // throws std::invalid_argument with what is wrong
    void Wear(const std::string& item);
    void Hold(const std::string& weapon); // nothing, when empty

private:
    void ReadShape(const TextLine& line);
    void ReadPainted(const TextLine& line);

    Figure& m_Figure;
    FindItem m_FindItem;
    AnimationReader m_Animations;
    std::vector<int> m_Painted; // the bones that the next shapes belong to
};

}
