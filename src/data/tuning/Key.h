#pragma once
#include <string>
#include <string_view>

// The rows that the configuration table may have, each with what counts without it. A key is one line in the header of
// its topic, and is read with DBHelper::GetConfigInt and its neighbours, or MyUtils::ParseConfigFunc.
namespace Tuning {

template <class T>
struct Key {
    const char* name; // a star in it stands for what Of is given
    T defaultValue;
    std::string_view subject = {};

    constexpr Key WithDefault(T other) const { return {name, other, subject}; }
    constexpr Key Of(std::string_view what) const { return {name, defaultValue, what}; }
    std::string Name() const {
        std::string full = name;
        const std::size_t star = full.find('*');
        return star == full.npos ? full : full.replace(star, 1, subject);
    }
};
using IntKey = Key<int>;
using FloatKey = Key<float>;
using TextKey = Key<const char*>;

struct FormulaKey {
    const char* name;
    const char* defaultValue;
    const char* variables; // with commas, in the order of the formula's arguments

    constexpr FormulaKey WithDefault(const char* other) const { return {name, other, variables}; }
    constexpr FormulaKey Named(const char* other) const { return {other, defaultValue, variables}; }
};

}
