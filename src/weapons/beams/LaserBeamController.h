#pragma once
#include "engine/core/Object.h"

class LineRenderer;
class Particles;

// A beam between two points that its owner keeps current. Hidden until it is started.
class LaserBeamController : public Component {
    COMPONENT(LaserBeamController)
public:
    Ref<LineRenderer> beam;
    Vec2 startPos, endPos;

    void StartBeam(Vec2 start, Vec2 end); // doesn't store the two
    void StopBeam();
    void UpdateBeamPos();

protected:
    void OnCreate() override { StopBeam(); }
    void OnLateUpdate() override { UpdateBeamPos(); }

private:
    Ref<Particles> beamStart, beamEnd;
    float textureScrollSpeed = 8; // repeats a second
    float textureLengthScale = 3; // length of one repeat
};
