#pragma once
#include "engine/ui/UI.h"
#include "ingame/mission/InGameBase.h"

class GameCameraController;
class HeroControlEventHandler;
class Scenery;
class ZombieController;

// Where heroes are tried out: `./play --scene TestRange`. Enemies come again and again, the hero gets up again. Until
// somebody plays, the hero plays by itself.
class TestRange : public InGameBase {
    COMPONENT(TestRange)
public:
    Ref<Object> m_Popup;

    static std::vector<Text> Heroes(); // the name codes of all who have a template
    int Score() const { return m_Score; }
    void AddScore(int points);
    void NextHero();
    void Pause();
    void Resume();

protected:
    void OnCreate() override {} // there is no mission
    void OnStart() override;
    void OnUpdate() override;
    void OnFixedUpdate() override;
    void OnDestroy() override;

private:
    void TakeHero(const Text& nameCode, Vec2 place);
    void BringToLife(Object& prop);
    void SendEnemy();
    void OnHeroDie() override;
    void GetUpAgain();
    ZombieController* FindNearestEnemy() const;
    void PlayByItself();

    Ref<GameCameraController> m_Camera;
    Ref<Scenery> m_Town;
    Ref<Label> m_LbScore, m_LbHero;
    Ref<HeroControlEventHandler> m_Controls;
    int m_Score = 0, m_Sent = 0, m_Steps = 0;
    bool m_IsPlayed = false;
};
