#include "engine/core/Make.h"

void ThrowMissing(const Object& object, std::string_view part) {
    throw std::runtime_error("'" + object.Name() + "' has no " + std::string(part));
}

Object& NeedBelow(const Object& object, std::string_view name) {
    if (Object* found = object.FindBelow(name)) return *found;
    ThrowMissing(object, name);
}
