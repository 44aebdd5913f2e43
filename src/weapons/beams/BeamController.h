#pragma once
#include "heroes/body/CharacterBase.h"

class HeroController;
class LineRenderer;

// A weapon that shoots a steady beam: it hurts the first thing in its way in every frame.
// Nothing uses it yet.
class BeamController : public Component {
    COMPONENT(BeamController)
public:
    Ref<HeroController> mHero;   // whose facing it takes
    Ref<BeamController> subBeam; // shoots along
    float maxLenght = 15;

    void StartShoot();
    void EndShoot();
    void SetDirect(MoveDirect direction);
    void ShootBeamInDir(Vec2 start, MoveDirect direction);

protected:
    void OnStart() override;
    void OnUpdate() override;
    void OnDestroy() override;

private:
    void Show(bool on);
    void Draw(Vec2 start, Vec2 end);

    Ref<Object> beamLineRendererPrefab, beamStartPrefab, beamEndPrefab;
    float textureScrollSpeed = 8;
    float textureLengthScale = 3;
    MoveDirect direct = MoveDirect::Right;
    bool isShooting = false;
    Ref<Object> beamStart, beamEnd;
    Ref<LineRenderer> line;
};
