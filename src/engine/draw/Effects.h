#pragma once
#include "engine/draw/DrawnPictures.h"

// One kind of particle of an effect. Lengths are in the units of the pictures.
struct EffectLayer {
    struct Range {
        float from = 0, to = 0;
    };
    const DrawnPictures::Drawn* picture = nullptr;
    float count = 0;                 // at once
    float rate = 0;                  // or so many a second until it is stopped
    Range speed, life{1, 1};         // each particle has its own
    float direction = 0, spread = 0; // degrees
    Vec2 area;                       // around the middle, where they are born
    float gravity = 0;
    Range size{1, 1}; // at its birth and its death
    float spin = 0;   // degrees a second; without it they point where they fly
    Color tint;
};

namespace Effects {
const std::vector<EffectLayer>* Find(std::string_view name); // none when there is no such effect
}
