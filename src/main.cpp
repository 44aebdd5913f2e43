#include "engine/app/App.h"

int main(int count, char** words) {
    return App::Run("The game", {words + 1, words + count}, {"SplashScreen"});
}
