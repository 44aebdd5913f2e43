#pragma once
#include "shell/widgets/AnimWidgets.h"

// A line of a hero's stats: icon, name and value.
class HeroStatsItem : public Component {
    COMPONENT(HeroStatsItem)
public:
    static PictureRef LoadIcon(const Text& icon);
    void SetValue(const Text& icon, const Text& name, const Text& value);
    void SetValueLocalize(const Text& icon, const Text& key, const Text& defaultName, const Text& value);
    void SetRawValue(const Text& icon, const Text& iconPath, const Text& key,
                     const Text& value); // any picture, or "gold"

private:
    Ref<ImageAnim> imgAnim;
    Ref<Label> txtName, txtValue;
};
