#pragma once
#include "engine/draw/DrawnPictures.h"
#include "engine/figures/Level.h"

namespace figures {

// What fills the distance, each thing in one picture: laid over each other at every frame, its coats would cost more
// than the rest of a fight.
class DistantPictures {
public:
    static DistantPictures& Get() { return World::Get().Module<DistantPictures>(); }
    // In the layer's colour, with light on its upper edge. Without a picture when there is no such prop.
    const DrawnPictures::Drawn& Prop(const Level::Layer& layer, const std::string& name);
    const DrawnPictures::Drawn& GlowingDisc(); // white; its radius is 1 in the world, without the glow

private:
    using Look = std::tuple<std::string, float, float, float, float, float>; // name, colour, light and scale
    std::map<Look, DrawnPictures::Drawn> m_Props;
    DrawnPictures::Drawn m_Disc;
};

}
