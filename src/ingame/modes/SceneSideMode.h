#pragma once
#include "ingame/mission/InGameBase.h"

// What strike, survival and challenge share: when a revive is offered, and the way from a victory to its result.
class SceneSideMode : public InGameBase {
    COMPONENT(SceneSideMode)
public:
    void OnLoadMapFinish() override;
    void OnHeroDie() override;
    bool DoMissionComplete() override;
    void OnClickFinishNow() override { DoMissionComplete(); }

protected:
    virtual bool CanRevive() const = 0;
    virtual void ShowMissionCompelete() = 0;

private:
    Routine IOnMissionComplete();
};
