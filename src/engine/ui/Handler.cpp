/*
 * Turns a handler's text argument into a reflect::Argument and calls a component's method by its
 * name.
 */
#include "engine/ui/Handler.h"

#include <charconv>

reflect::Argument Handler::Parse(const Text& argument) {
    reflect::Argument parsed;
    parsed.text = argument.c_str();
    // Text that doesn't start with a number leaves the field at its default.
    std::from_chars(argument.data(), argument.data() + argument.size(), parsed.number);
    std::from_chars(argument.data(), argument.data() + argument.size(), parsed.real);
    return parsed;
}

void Handler::Call(const Ref<Component>& target, const Text& method, const reflect::Argument& argument) {
    // An unset handler is silently ignored, but an unknown method name throws.
    if (!target || method.empty()) return;
    const reflect::Method* found = target->GetRecord().FindMethod(method);
    if (!found) throw std::logic_error(std::string(target->GetRecord().name) + " lists no method " + method);
    found->call(target.Get(), argument);
}
