/*
 * Loads level bundles, either from the streaming assets into a new scene or over HTTP into
 * m_Bundles. Both downloads share Download, and LoadLevelDesign names LoadLevelDesign_Share as its
 * next step, so the two requests run one after the other.
 */
#include "shell/startup/Loader.h"

#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/http/Http.h"
#include "engine/resources/Resources.h"
#include "framework/settings/Settings.h"

REFLECT_COMPONENT(Loader, Component, FIELDS(),
                  METHODS(LoadABFromStreamingAsset, LoadLevelDesign, LoadLevelDesign_Share))

Text& Loader::SERVER_URL = BuildValue(Settings::Get("level_design_url"));

void Loader::LoadABFromStreamingAsset() {
    const auto bytes = Resources::ReadFile("StreamingAssets/level_1");
    const auto bundle = bytes ? AssetBundle::Open("level_1", *bytes) : nullptr;
    // The scene is a plain pointer obtained from the bundle, which is why the callback below
    // captures the bundle as well and keeps it alive until the scene is instantiated.
    const Object* scene = bundle ? bundle->LoadTemplate("Level_1") : nullptr;
    if (!scene) return Log::Error("Failed to load AssetBundle!");
    World::Get().LoadScene("Level_1", [bundle, scene] { Object::Instantiate(*scene); });
}

void Loader::LoadLevelDesign() { Download("leveldesign", &Loader::LoadLevelDesign_Share); }
void Loader::LoadLevelDesign_Share() { Download("leveldesign_share", nullptr); }

void Loader::Download(const Text& name, void (Loader::*next)()) {
    if (SERVER_URL.empty()) return Log::Error("the setting level_design_url is empty");
    const Text url = SERVER_URL + "/assets/StandaloneWindows/" + name;
    Http::Send({.url = url, .mostBytes = AssetBundle::kMostBytes},
               [self = Ref(this), name, next](const HttpResponse& response) {
                   // The answer can come after the component is gone; the Ref is then empty and
                   // the answer is dropped.
                   if (!self) return;
                   const auto bundle = response.IsOk() ? AssetBundle::Open(name, response.body) : nullptr;
                   if (!bundle)
                       return Log::Error("the download of " + name + " failed: status " +
                                         std::to_string(response.status) + " " + response.networkError);
                   self->m_Bundles[name] = bundle;
                   Log::Info("Loaded " + name);
                   // Reached only after a success, so a failed first bundle ends the chain.
                   if (next) (*self.*next)();
               });
}
