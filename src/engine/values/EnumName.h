#pragma once
#include <array>
#include <optional>
#include <string_view>
#include <type_traits>

// Enumerators by name, exactly as they are declared: tables, templates and animations speak of them so. Knows the
// values from -1 to 126, and 10000, which stands apart from an enumeration's ordinary values.
namespace enum_name {

template <auto V>
consteval std::string_view Declared() {
    std::string_view text = __PRETTY_FUNCTION__; // "... [with auto V = HeroClass::Tanker; ...", or "(HeroClass)7"
    text.remove_prefix(text.find("V = ") + 4);
    text = text.substr(0, text.find_first_of(";]"));
    if (text.starts_with('(')) return {};
    return text.substr(text.rfind(':') + 1);
}

constexpr int kFirst = -1, kApart = 10000;
constexpr std::size_t kCount = 129;
constexpr int ValueAt(std::size_t index) { return index + 1 < kCount ? static_cast<int>(index) + kFirst : kApart; }

template <class E>
inline constexpr auto kNames = []<std::size_t... I>(std::index_sequence<I...>) {
    return std::array<std::string_view, kCount>{Declared<static_cast<E>(ValueAt(I))>()...};
}
(std::make_index_sequence<kCount>());

// A mere declaration has no names, and would answer that there are none.
template <class E>
inline constexpr bool kIsDefined = [] {
    for (const std::string_view name : kNames<E>)
        if (!name.empty()) return true;
    return false;
}();

}

// Empty for a value without an enumerator.
template <class E>
constexpr std::string_view EnumName(E value) {
    static_assert(enum_name::kIsDefined<E>, "include the header that lists its values");
    for (std::size_t i = 0; i < enum_name::kCount; i++)
        if (static_cast<E>(enum_name::ValueAt(i)) == value) return enum_name::kNames<E>[i];
    return {};
}

template <class E>
constexpr std::optional<E> EnumOf(std::string_view name) {
    static_assert(enum_name::kIsDefined<E>, "include the header that lists its values");
    for (std::size_t i = 0; i < enum_name::kCount; i++)
        if (!name.empty() && enum_name::kNames<E>[i] == name) return static_cast<E>(enum_name::ValueAt(i));
    return std::nullopt;
}
