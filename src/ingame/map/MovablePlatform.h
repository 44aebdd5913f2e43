#pragma once
#include "ingame/traps/TrapController.h"

// What drives a moving platform. It has no route yet and stays where it is.
class MovablePlatform : public TrapController {
    COMPONENT(MovablePlatform)
public:
    MovablePlatform() { m_TrapData->m_TrapType = TrapType::MovablePlatform; }
    virtual void StartMove() {}

protected:
    // Its PlatformController feels the hero come.
    void OnCreate() override {}
    void OnStart() override {}
};
