#pragma once
#include "engine/core/Component.h"
#include "engine/ui/UI.h"

class Camera;
class RangeHero;
class Scenery;

// Where the engine's parts play together, for eyes and for a quick check: `./play --scene TestRange`. A hero runs,
// jumps and shoots in front of a town. Until somebody plays, the hero plays by itself.
class TestRange : public Component {
    COMPONENT(TestRange)
public:
    static TestRange& Get(); // throws when another scene is shown

    Ref<RangeHero> m_Hero;
    Ref<Camera> m_Camera;
    Ref<Scenery> m_Town;
    Ref<Object> m_Popup;
    Ref<Label> m_LbScore;

    void AddScore(int points);
    int Score() const { return m_Score; }
    void Shake(float strength);
    void Play(const char* sound, float volume = 1);
    void Burst(const char* effect, Vec2 at, float degrees = 0);
    void Pause();
    void Resume();

protected:
    void OnStart() override;
    void OnUpdate() override;
    void OnLateUpdate() override;
    void OnDestroy() override;

private:
    void BringToLife(Object& prop);
    void FollowHero();
    Routine Demonstrate();

    int m_Score = 0;
    float m_Shaking = 0;
    Vec2 m_View; // the camera's place without the shaking
};
