#include "shell/startup/SplashLoader.h"

#include "engine/http/Http.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/assets/AssetServer.h"
#include "framework/settings/GamePlayerPrefs.h"

REFLECT_COMPONENT(SplashLoader, Component, FIELDS(imgSplash), METHODS())

void SplashLoader::LoadSplashImage() {
    const Text name = GamePlayerPrefs::GetString(GamePlayerPrefs::PREF_SPLASH_SCREEN_BG);
    if (name.empty()) return;
    const Text url = AssetServer::Endpoint + "/images/splash/" + Http::Escape(name);
    GameUtils::LoadImageOrUrl(imgSplash->GetObject(), "Splash", "Images/UI/Splash", url, nullptr, nullptr,
                              /*localPath*/ AssetServer::Endpoint.empty());
}
