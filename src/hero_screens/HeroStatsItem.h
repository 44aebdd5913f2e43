#pragma once
#include "engine/ui/UI.h"

// A line of a hero's stats: icon, name and value.
class HeroStatsItem : public Component {
    COMPONENT(HeroStatsItem)
public:
    Ref<Image> imgAnim;
    Ref<Label> txtName, txtValue;

    static PictureRef LoadIcon(const Text& icon);
    void SetValue(const Text& icon, const Text& name, const Text& value);
    void SetValueLocalize(const Text& icon, const Text& key, const Text& defaultName, const Text& value);
};
