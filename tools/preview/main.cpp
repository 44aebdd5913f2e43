// Draws templates over each other into a picture and tells what a player would complain about in the last one:
//     ninja -C build preview && build/preview screen.png 1280x720 Scenes/SceneShop
#include <cstdio>

#include "engine/draw/Screen.h"
#include "engine/resources/Resources.h"
#include "engine/templates/Samples.h"
#include "engine/templates/Templates.h"
#include "engine/ui/layout/CheckLayout.h"

int main(int count, char** words) {
    float width = 0, height = 0;
    if (count < 4 || std::sscanf(words[2], "%fx%f", &width, &height) != 2) {
        std::puts("preview PICTURE.png WIDTHxHEIGHT TEMPLATE...");
        return 2;
    }
    Screen::SetHeadlessSize({width, height});
    Sample::SetOn(true);
    World world;
    Object* shown = nullptr;
    for (int i = 3; i < count; i++) {
        Object* original = Resources::LoadTemplate(words[i]);
        if (!original) {
            std::printf("there is no template %s\n", words[i]);
            return 1;
        }
        shown = ShowWithoutGame(*original);
        Sample::ShowAll(*shown);
    }
    world.Frame(0.1);
    Screen::SaveScreenshot(words[1]);
    world.Frame(0.1);
    for (const std::string& problem : CheckLayout(*shown)) std::puts(problem.c_str());
    return 0;
}
