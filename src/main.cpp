/*
 * Starts the engine with the product name, first scene, two callbacks and the arguments after the
 * program's name.
 */
#include "engine/app/App.h"
#include "heroes/run/InGameManager.h"
#include "services/remote/BuildConfigs.h"
#include "shell/startup/SceneSplash.h"

int main(int count, char** words) {
    return App::Run({BuildInfo::PRODUCT_NAME, "SplashScreen", &SceneSplash::LeadTo, &InGameManager::IsVictoryUnsaved},
                    {words + 1, words + count});
}
