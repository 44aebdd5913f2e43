#pragma once
#include "framework/assets/AssetBundle.h"

// Fetches bundles of levels for those who design them: ./play --scene SceneLoader.
class Loader : public Component {
    COMPONENT(Loader)
public:
    static Text& SERVER_URL; // the setting level_design_url

    void LoadABFromStreamingAsset();
    void LoadLevelDesign();
    void LoadLevelDesign_Share();

private:
    void Download(const Text& name, void (Loader::*next)());

    std::map<Text, std::shared_ptr<AssetBundle>> m_Bundles; // by name
};
