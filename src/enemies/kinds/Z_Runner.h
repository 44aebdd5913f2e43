#pragma once
#include "enemies/body/ZombieController.h"

// Runs at the hero and hops up low steps. Where the map has chasms it stops at their edges.
class Z_Runner : public ZombieController {
    COMPONENT(Z_Runner)
public:
    void UpdateKeepMoving() override;
    void UpdateMove(MoveDirect direction) override;

    virtual Text GetAnimFall() const { return "idle"; }
    virtual void OnFall();
    virtual bool CheckMoveToChasm(float range); // whether the ground ends so far ahead

protected:
    void OnCreate() override;

    bool StopsAtChasm(); // it is about to run into one
    void RegainSpeed();  // up to its run speed, and forwards
    virtual float HighestStep() const;

    std::uint32_t m_LayerGround = 0;
    bool IS_TOWARD_TO_CHASM = false;

private:
    void ClimbSteps();

    float timeUpdateMoving = 0;
    bool m_IsClimbing = false;
};
