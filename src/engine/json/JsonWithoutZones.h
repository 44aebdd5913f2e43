#pragma once
#include <string>

#include "engine/reflect/Reflect.h"

// As json::ToText, but points in time are written without their zone.
namespace json {
std::string WriteWithoutZones(const reflect::Type&, const void* value);

template <class T>
std::string ToTextWithoutZones(const T& value) {
    return WriteWithoutZones(reflect::TypeOf<T>::value, &value);
}
}
