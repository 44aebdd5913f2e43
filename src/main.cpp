#include "engine/app/App.h"
#include "services/BuildConfigs.h"

int main(int count, char** words) {
    return App::Run(BuildInfo::PRODUCT_NAME, {words + 1, words + count}, {"SplashScreen"});
}
