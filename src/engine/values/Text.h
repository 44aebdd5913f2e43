#pragma once
#include <string>
#include <string_view>
#include <vector>

// Text that knows null from empty. Null only while empty, so every change through std::string stays right.
class Text : public std::string {
public:
    Text() = default;
    Text(std::nullptr_t) {}
    Text(const char* s) : std::string(s ? s : ""), m_IsSet(s != nullptr) {}
    Text(std::string s) : std::string(std::move(s)), m_IsSet(true) {}
    explicit Text(std::string_view s) : std::string(s), m_IsSet(true) {}

    bool IsNull() const { return !m_IsSet && empty(); }

    friend bool operator==(const Text& a, const Text& b) {
        return a.IsNull() == b.IsNull() && std::string_view(a) == std::string_view(b);
    }
    friend bool operator==(const Text& a, std::nullptr_t) { return a.IsNull(); }
    friend bool operator==(const Text& a, const char* b) { return !a.IsNull() && std::string_view(a) == b; }
    friend bool operator==(const Text& a, std::string_view b) { return !a.IsNull() && std::string_view(a) == b; }
    friend bool operator==(const Text& a, const std::string& b) { return !a.IsNull() && std::string_view(a) == b; }

private:
    bool m_IsSet = false;
};

// The pieces of a joined list: "a,,b" has three, an empty text one empty piece.
inline std::vector<std::string> Pieces(std::string_view list, char between) {
    std::vector<std::string> pieces(1);
    for (const char c : list)
        if (c == between)
            pieces.emplace_back();
        else
            pieces.back() += c;
    return pieces;
}

template <>
struct std::hash<Text> {
    std::size_t operator()(const Text& t) const noexcept { return std::hash<std::string_view>()(t); }
};
