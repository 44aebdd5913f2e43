#pragma once
#include "data/models/HeroModel.h"
#include "engine/ui/UI.h"

// The icon and the name of a class of heroes.
class UIHeroClass : public Component {
    COMPONENT(UIHeroClass)
public:
    Ref<Label> txtClass;
    Ref<Image> imgClass;

    void UpdateClass(HeroClass heroClass, Color color);
    void SetAllClass(const Text& text); // a filter's entry for all of them

private:
    HeroClass hero_class = HeroClass::None;
};
