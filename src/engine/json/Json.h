#pragma once
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/reflect/Reflect.h"

// JSON of reflected types: members by their declared names, nulls written, dates as ISO 8601, enumerations as
// numbers, unknown members ignored, missing ones keep their value. Reading throws JsonError when the text is no
// JSON or a member has the wrong type.
struct JsonError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

namespace json {

std::string Write(const reflect::Type&, const void* value);
void Read(const reflect::Type&, void* value, std::string_view text);

template <class T>
std::string ToText(const T& value) {
    return Write(reflect::TypeOf<T>::value, &value);
}
template <class T>
T Parse(std::string_view text) {
    T value{};
    Read(reflect::TypeOf<T>::value, &value, text);
    return value;
}

// A tree for texts whose shape is not known beforehand. A missing member or a wrong type reads as the default.
class Node {
public:
    enum class Kind { Null, Bool, Number, Text, Array, Object };

    static Node Parse(std::string_view text); // throws JsonError
    static Node Array();
    static Node Object(std::vector<std::pair<std::string, Node>> members = {}); // of equal names the last one counts
    Node() = default;
    Node(bool v);
    Node(int v);
    Node(std::int64_t v);
    Node(double v);
    Node(const char* v);
    Node(const ::Text& v);

    Kind GetKind() const { return m_Kind; }
    bool IsNull() const { return m_Kind == Kind::Null; }
    bool AsBool(bool otherwise = false) const; // also of numbers and of "true"
    int AsInt(int otherwise = 0) const;        // also of numeric texts
    std::int64_t AsLong(std::int64_t otherwise = 0) const;
    double AsDouble(double otherwise = 0) const;
    float AsFloat(float otherwise = 0) const { return static_cast<float>(AsDouble(otherwise)); }
    ::Text AsText(::Text otherwise = nullptr) const; // numbers and booleans as their text

    std::size_t size() const { return m_Items.size(); }
    const Node* begin() const { return m_Items.data(); }
    const Node* end() const { return m_Items.data() + m_Items.size(); }
    const std::string& Name() const { return m_Name; } // as a member of its object
    const Node& operator[](std::size_t index) const;
    const Node& operator[](std::string_view member) const; // a null node when absent
    bool Has(std::string_view member) const;

    Node& Add(Node item);                           // to an array
    Node& Set(std::string_view member, Node value); // in an object; replaces
    std::string Write() const;

private:
    Kind m_Kind = Kind::Null;
    bool m_IsWhole = false;
    std::int64_t m_Whole = 0;
    double m_Real = 0;
    std::string m_Text, m_Name;
    std::vector<Node> m_Items;
};

} // namespace json
