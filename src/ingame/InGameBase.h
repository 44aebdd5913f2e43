#pragma once
#include "framework/MyScene.h"

// A mission's scene, so far: pauses and resumes everybody in it.
class InGameBase : public MyScene {
    COMPONENT(InGameBase)
public:
    float m_TimerResume = 0; // what is left of the countdown

    virtual void PauseGame(); // reached through InGameManager
    virtual void ResumeGame(float countdown);

private:
    Routine IDoResumeGame(float countdown);

    RoutineId m_Resume;
};
