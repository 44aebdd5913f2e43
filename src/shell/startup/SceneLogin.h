#pragma once
#include "framework/scenes/MyScene.h"

struct FBUserInfo;

// A first screen: begin as a guest, or with the social network. It deletes whoever played on this device before.
class SceneLogin : public MyScene {
    COMPONENT(SceneLogin)
protected:
    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;

private:
    void ClickPlayNow();
    void ClickLoginFB();
    void ClickPrivacy();
    void ClickTOS();
    void OnFBLoginSucess(const FBUserInfo& user);
    static void LoadEquipment();
    static void LoadGears();
    static void GoToHomeScene();

    Ref<Object> panelLogin, panelTerms;
    bool is_new_user = false;
};
