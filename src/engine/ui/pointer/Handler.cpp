#include "engine/ui/pointer/Handler.h"

#include "engine/values/Number.h"

reflect::Argument Handler::Parse(const Text& argument) {
    reflect::Argument parsed;
    parsed.text = argument.c_str();
    parsed.number = ParseNumber<std::int64_t>(argument).value_or(0);
    parsed.real = ParseNumber<double>(argument).value_or(0);
    return parsed;
}

void Handler::Call(const Ref<Component>& target, const Text& method, const reflect::Argument& argument) {
    if (!target || method.empty()) return;
    const reflect::Method* found = target->GetRecord().FindMethod(method);
    if (!found) throw std::logic_error(std::string(target->GetRecord().name) + " lists no method " + method);
    found->call(target.Get(), argument);
}
