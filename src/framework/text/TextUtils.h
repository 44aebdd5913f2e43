#pragma once
#include <string_view>

#include "engine/values/Color.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace Utils::AbbrevationUtils {
Text AbbreviateNumber(float number); // "99999", "123.5K", "1.23M", "1B"
}
namespace AbbrevationUtils = Utils::AbbrevationUtils;

namespace DoubleValueRound {
double roundValue(double f, int num); // to `num` decimals; halves go to the even neighbour
Text percentValue(double f);          // 0.25 is "25%"
}
namespace FloatValueRound {
double roundValue(float f, int num);
Text percentValue(float f);
}

namespace StringCase {
Text FirstCharToUpper(const Text& input);
}

namespace DictionaryCustomExtensions {
template <class K, class V>
V GetOrDefault(const Map<K, V>& dictionary, const K& key, V defaultValue) {
    return dictionary.Get(key, std::move(defaultValue));
}
}

namespace MiscExtensions {
template <class T>
std::vector<T> TakeLast(const std::vector<T>& source, int N) {
    const std::size_t count = std::min(source.size(), static_cast<std::size_t>(std::max(N, 0)));
    return {source.end() - static_cast<std::ptrdiff_t>(count), source.end()};
}
}

namespace MyUtils {
Text Md5Sum(std::string_view strToEncrypt); // 32 lower-case hexadecimal digits
Color ParseColor(const Text& colorHTML);    // "FF0000", "#FF000080"; black when it is none
}
