/*
 * Builds error messages for missing parts, led by the place where the template begins.
 */
#include "engine/core/Make.h"

std::string OriginOf(const Object& object) {
    // Climbs to the object directly under Templates. Outside that tree the climb ends at a root
    // without a parent, and the result is empty.
    const Object* top = &object;
    while (top->Parent() && top->Parent() != World::Get().Templates()) top = top->Parent();
    const auto& places = World::Get().Module<TemplateOrigins>().places;
    const auto found = top->Parent() ? places.find(top) : places.end();
    return found == places.end() ? "" : found->second + ": ";
}

void ThrowMissing(const Object& object, std::string_view part) {
    throw std::runtime_error(OriginOf(object) + "'" + object.Name() + "' has no " + std::string(part));
}

Object& NeedBelow(const Object& object, std::string_view name) {
    if (Object* found = object.FindBelow(name)) return *found;
    ThrowMissing(object, name);
}
