#pragma once
#include "engine/ui/UI.h"
#include "framework/scenes/MyScene.h"

// The way into the game. Each step calls the next one: remote configuration, database, notices, configuration tables,
// the player, the first screen. Without a network it takes the local player, or makes one.
class SceneSplash : public MyScene {
    COMPONENT(SceneSplash)
public:
    Ref<Image> m_PrgBar;

    static void LeadTo(const std::string& scene); // once, whatever the player's progress says

protected:
    void OnStart() override;
    void OnUpdate() override;

private:
    void Try(void (SceneSplash::*step)()); // those that find out whether files can be written
    void Begin();
    Routine LoadRemoteConfig();
    void OnFirebaseComplete();
    void OnDBInitOk();
    void InitApp();
    void ChangeTip();
    void NextPhrase();

    void CheckVersionUpdate(std::function<void()> nextAction);
    void UpdateGameConfig();
    void CheckLogin();
    void OnConfigLoaded(bool ok);

    // ---- SplashPlayer.cpp: from the log-in on
    void Login(); // with the stored token
    void AskRetryLogin(int errorCode);
    void RunOfflineMission(bool clearData);
    void BeginNewGame();
    void CheckInternet();
    void PlayAnyway();
    void LoadGears(); // decides whether this device's game goes on or the account's
    void LoadAccountsGame(bool isChosen = false);
    void AskWhichGame();
    void GoToHomeScene();
    void LoadBundleAfter();

    Ref<Label> txtTip;
    int loading_phrase = 0;
    double loading_time_start = 0;
    float loadingProgress = 0; // percent of the finished phases
    bool show_ads_open = false;
};
