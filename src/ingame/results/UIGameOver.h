/*
 * Declares the lost-mission dialog, a singleton: Show opens it, and its public button handlers
 * each call Hide and choose where the player goes next.
 */
#pragma once
#include "engine/ui/UI.h"
#include "framework/objects/SingletonObject.h"

// The screen after a lost mission.
class UIGameOver : public SingletonObject<UIGameOver> {
    COMPONENT(UIGameOver)
public:
    static UIGameOver* getInstance();

    void Show();
    void Hide();
    void OnClickHome();
    void OnClickReplay();
    void GetBetterGear();
    void LevelUpHero();
    void Crafting();

private:
    void ShowGameOverDialog();

    Ref<Button> m_BtnHome, m_BtnReplay, btnCraft;
    Ref<Object> txtGameOver, layoutAction;
};
