#pragma once
#include "shell/startup/LogoAnim.h"

class Label;

// A quest on a result screen, with a tick or a cross that comes a little later.
class MissionResultAnim : public Component {
    COMPONENT(MissionResultAnim)
public:
    Ref<LogoAnim> animStar;

    void UpdateText(bool isComplete, const Text& type, float value, float delay);
    void UpdateText(bool isComplete, const Text& text, float delay);
    static Text GetRequirementString(const Text& type, float value); // of a star: "Keep 30% health"
    static Text GetRequirementValue(const Text& type, float value);  // "30%"

private:
    void AnimOk();
    void AnimFail();

    Ref<Label> txtDesc;
};

// A star of the result: it lands lit or dark.
class StarAnim : public Component {
    COMPONENT(StarAnim)
public:
    Ref<LogoAnim> logoAnim;

    void ShowStar(bool isComplete, float delay);

private:
    void AnimOk();
    void AnimFail();
};
