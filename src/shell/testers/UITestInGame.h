#pragma once
#include "framework/objects/SingletonObject.h"

// A tester's two ways to end a mission. Outside of one they do nothing.
class UITestInGame : public SingletonObject<UITestInGame> {
    COMPONENT(UITestInGame)
public:
    static UITestInGame* getInstance();

private:
    void OnClickFinishNow();
    void OnClickHeroDie();
};
