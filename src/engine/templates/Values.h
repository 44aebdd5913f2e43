#pragma once
#include <string_view>

#include "engine/reflect/Reflect.h"
#include "engine/values/EnumName.h"

// Field values as template files write them: 2.5, true, "some text", 2x1 or 0,-1 for two numbers, a colour's name or
// #ffcf4a, items of a list with "|" between them.
namespace TemplateValues {
bool Set(const reflect::Type& type, void* value, std::string_view text); // false when it can't be read
std::string_view Describe(const reflect::Type& type);                    // "two numbers"

// Lets files write the values of enumerations by their names, m_BossClass=Mantys. It stands beside the REFLECT line of
// whoever has such fields:
//
//     static const TemplateValues::Named<EnemyClass, BossClass> s_Named;
using ValueOf = std::optional<std::int64_t> (*)(std::string_view name);
void Name(const reflect::Type& type, ValueOf valueOf);

template <class... E>
struct Named {
    Named() { (Name(reflect::TypeOf<E>::value, &Find<E>), ...); }

private:
    template <class Enum>
    static std::optional<std::int64_t> Find(std::string_view name) {
        const auto value = EnumOf<Enum>(name);
        return value ? std::optional(static_cast<std::int64_t>(*value)) : std::nullopt;
    }
};
}
