#pragma once
#include "engine/core/Object.h"

class Skeleton;

// What a button of the controls shows when it is pressed.
class ButtonFXController : public Component {
    COMPONENT(ButtonFXController)
public:
    Ref<Skeleton> m_Anim;

    void DoAnimFocus() { Play("in", /*isLooping*/ true, /*isShown*/ true); }
    void DoAnimActive() { Play("out", /*isLooping*/ false, /*isShown*/ true); }
    void DoAnimEnd() { Play("end", /*isLooping*/ false, /*isShown*/ false); }

protected:
    void OnCreate() override;

private:
    void Play(const Text& animation, bool isLooping, bool isShown);
};

// A button of the controls: its effect, and the hint by which the tutorial points at it.
class HeroControlBtn : public Component {
    COMPONENT(HeroControlBtn)
public:
    Ref<ButtonFXController> m_BtnFX;
    Ref<Skeleton> m_BtnTut;

    void ShowTut();
    void HideTut();

protected:
    void OnCreate() override;

private:
    Text m_AnimTutName; // what the hint plays
};
