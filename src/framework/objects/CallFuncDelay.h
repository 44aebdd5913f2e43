#pragma once
#include <functional>

#include "framework/objects/SingletonObject.h"

// Runs actions later, from a host that outlives the scene which asked for them.
class CallFuncDelay : public SingletonObject<CallFuncDelay> {
    COMPONENT(CallFuncDelay)
public:
    static void CallFunc(float delay, bool isRealTime, std::function<void()> function);
    void DoCallFunc(float delay, bool isRealTime, std::function<void()> function);

private:
    Routine ICallFunc(float delay, bool isRealTime, std::function<void()> function);
};
