#pragma once
#include "data/models/ActModel.h"
#include "framework/scenes/MyScene.h"

// The acts side by side, and the way to the challenges. No other screen opens it.
class SceneAct : public MyScene {
    COMPONENT(SceneAct)
public:
    void ClickActModel(const ActModel& actModel);
    void ClickButton(const Text& name);
    void OnBackPress();

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    static void ChooseAct(const ActModel& actModel);
    void GoToChallenge();

    Ref<Object> m_GridListActs;
};

// A map with a spot for the campaign and one for the challenges, whose scene leads back here.
class SceneWorldMap : public MyScene {
    COMPONENT(SceneWorldMap)
public:
    void ClickAction(const Text& action);
    void OnBackPress();

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    void GoToChallenge();

    Ref<Object> icon_lock_challenge;
    int challenge_level_unlock = 0;
    bool is_lock_challenge = false;
};
