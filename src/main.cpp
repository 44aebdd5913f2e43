#include "engine/app/App.h"
#include "services/BuildConfigs.h"
#include "shell/SceneSplash.h"

int main(int count, char** words) {
    return App::Run({BuildInfo::PRODUCT_NAME, "SplashScreen", &SceneSplash::LeadTo}, {words + 1, words + count});
}
