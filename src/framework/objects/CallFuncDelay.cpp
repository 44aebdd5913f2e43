/*
 * Waits in a routine on the shared instance, in real or in game time, and then runs the given
 * function. The function is moved along from call to call until the routine owns it, so the caller
 * need not keep it.
 */
#include "framework/objects/CallFuncDelay.h"

#include "framework/objects/SimpleLog.h"

REFLECT_COMPONENT(CallFuncDelay, Component, FIELDS(), METHODS())

void CallFuncDelay::CallFunc(float delay, bool isRealTime, std::function<void()> function) {
    getInstance()->DoCallFunc(delay, isRealTime, std::move(function));
}
void CallFuncDelay::DoCallFunc(float delay, bool isRealTime, std::function<void()> function) {
    StartRoutine(ICallFunc(delay, isRealTime, std::move(function)));
}

Routine CallFuncDelay::ICallFunc(float delay, bool isRealTime, std::function<void()> function) {
    const Wait wait = isRealTime ? RealSeconds(delay) : Seconds(delay);
    co_await wait;
    if (!function) co_return;
    // A std::exception from the action ends here and is passed to SimpleLog, which writes it only
    // while logging is on.
    try {
        function();
    } catch (const std::exception& e) {
        SimpleLog::Log("<color=red>CallFuncDelay error:" + std::string(e.what()) + "</color>");
    }
}
