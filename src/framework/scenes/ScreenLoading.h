#pragma once
#include "engine/ui/UI.h"
#include "framework/objects/SingletonObject.h"

// The full-screen loader with its progress bar. It stays until the new scene has settled.
class ScreenLoading : public SingletonObject<ScreenLoading> {
    COMPONENT(ScreenLoading)
public:
    Ref<Image> m_PrgBar;
    Ref<Object> m_Root;

    static ScreenLoading* getInstance();
    void LoadScene(const Text& sceneName, bool disableAds);
    void UpdateProgress(float prg);
    void StartLoad();

private:
    Routine AnimHide();

    Ref<Label> m_LbMsg;
    RoutineId m_Hiding;
    Text m_SceneName;
};
