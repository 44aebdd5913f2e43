#include "engine/json/Json.h"

#include <nlohmann/json.hpp>

#include "engine/json/JsonWithoutZones.h"
#include "engine/values/Number.h"

namespace json {

using reflect::Kind;
using reflect::Type;

namespace {

constexpr std::size_t kDeepest = 200; // texts from outside must not use up the stack
// Nor the memory: an empty record of three letters may become hundreds of bytes. The largest table has some thousand
// rows.
constexpr int kMostContainers = 100'000, kMostValues = 500'000;

[[noreturn]] void Fail(const std::string& what) { throw JsonError("JSON: " + what); }

// Hears what the parser finds, and makes our tree of it.
class TreeBuilder {
public:
    Node Take() { return std::move(m_Root); }

    bool null() { return Put(Node()); }
    bool boolean(bool value) { return Put(value); }
    bool number_integer(std::int64_t value) { return Put(value); }
    bool number_unsigned(std::uint64_t value) {
        return std::in_range<std::int64_t>(value) ? Put(static_cast<std::int64_t>(value)) : Put(double(value));
    }
    bool number_float(double value, const std::string& /*digits*/) { return Put(value); }
    bool string(const std::string& value) { return Put(Text(value)); }
    bool binary(const nlohmann::json::binary_t&) { return false; } // no text has one
    bool key(const std::string& name) {
        m_Open.back().nextKey = name;
        return true;
    }
    bool start_object(std::size_t) { return Begin(Node::Kind::Object); }
    bool start_array(std::size_t) { return Begin(Node::Kind::Array); }
    bool end_object() { return End(); }
    bool end_array() { return End(); }
    // The parser's own message quotes the text, which may hold a token.
    bool parse_error(std::size_t at, const std::string&, const std::exception&) {
        Fail("can't be read at " + std::to_string(at));
    }

private:
    struct Container {
        bool isObject;
        Node array;
        std::vector<std::pair<std::string, Node>> members;
        std::string nextKey;
    };

    bool Put(Node value) {
        if (++m_Values > kMostValues) Fail("too long");
        if (m_Open.empty())
            m_Root = std::move(value);
        else if (Container& open = m_Open.back(); open.isObject)
            open.members.emplace_back(std::move(open.nextKey), std::move(value));
        else
            open.array.Add(std::move(value));
        return true;
    }
    bool Begin(Node::Kind kind) {
        if (m_Open.size() > kDeepest) Fail("nested too deeply");
        if (++m_Containers > kMostContainers) Fail("too long");
        m_Open.push_back({kind == Node::Kind::Object, Node::Array()});
        return true;
    }
    bool End() {
        Container closed = std::move(m_Open.back());
        m_Open.pop_back();
        return Put(closed.isObject ? Node::Object(std::move(closed.members)) : std::move(closed.array));
    }

    Node m_Root;
    std::vector<Container> m_Open;
    int m_Containers = 0, m_Values = 0;
};

// ---- writing

void WriteText(std::string& out, std::string_view text) {
    out += '"';
    for (const char c : text) {
        switch (c) {
            case '"':
                out += "\\\"";
                break;
            case '\\':
                out += "\\\\";
                break;
            case '\n':
                out += "\\n";
                break;
            case '\t':
                out += "\\t";
                break;
            case '\r':
                out += "\\r";
                break;
            default:
                if (static_cast<unsigned char>(c) >= 0x20) {
                    out += c;
                } else {
                    char escaped[8];
                    std::snprintf(escaped, sizeof escaped, "\\u%04x", c);
                    out += escaped;
                }
        }
    }
    out += '"';
}

template <class N>
void WriteNumber(std::string& out, N number) {
    if constexpr (std::is_floating_point_v<N>)
        if (!std::isfinite(number)) {
            out += "null";
            return;
        }
    char digits[40];
    out.append(digits, std::to_chars(digits, digits + sizeof digits, number).ptr);
}

struct Output : std::string {
    bool hasZones = true;
};

void WriteValue(Output& out, const Type& t, const void* p);

void WriteRecord(Output& out, const reflect::Record& record, const void* p) {
    if (!record.name) throw std::logic_error("a type without its REFLECT line was written as JSON");
    out += '{';
    bool isFirst = true;
    record.EachField([&](const reflect::Field& f) {
        if (!std::exchange(isFirst, false)) out += ',';
        WriteText(out, f.name);
        out += ':';
        WriteValue(out, *f.type, f.In(p));
    });
    out += '}';
}

void WriteKey(std::string& out, const Type& t, const void* p) {
    if (t.kind == Kind::Text) return WriteText(out, *static_cast<const Text*>(p));
    out += '"';
    WriteNumber(out, reflect::GetWhole(t, p));
    out += '"';
}

void WriteItems(Output& out, const Type& t, const void* p) {
    const std::size_t count = t.box->count(p);
    if (count == reflect::kNull) {
        out += "null";
        return;
    }
    if (t.kind == Kind::Nullable) return WriteValue(out, *t.item, t.box->at(p, 0));
    out += t.key ? '{' : '[';
    for (std::size_t i = 0; i < count; i++) {
        if (i) out += ',';
        const char* item = static_cast<const char*>(t.box->at(p, i));
        if (t.key) {
            WriteKey(out, *t.key, item);
            out += ':';
        }
        WriteValue(out, *t.item, item + t.valueOffset);
    }
    out += t.key ? '}' : ']';
}

void WriteTime(Output& out, DateTime time) {
    if (!out.hasZones) time.kind = DateTime::Kind::Unspecified;
    WriteText(out, time.ToIso());
}

void WriteValue(Output& out, const Type& t, const void* p) {
    switch (t.kind) {
        case Kind::Bool:
            out += *static_cast<const bool*>(p) ? "true" : "false";
            break;
        case Kind::Int:
            WriteNumber(out, reflect::GetWhole(t, p));
            break;
        case Kind::UInt:
            WriteNumber(out, static_cast<std::uint64_t>(reflect::GetWhole(t, p)));
            break;
        case Kind::Float:
            WriteNumber(out, *static_cast<const float*>(p));
            break;
        case Kind::Double:
            WriteNumber(out, *static_cast<const double*>(p));
            break;
        case Kind::Text:
            if (auto& text = *static_cast<const Text*>(p); text.IsNull())
                out += "null";
            else
                WriteText(out, text);
            break;
        case Kind::Time:
            WriteTime(out, *static_cast<const DateTime*>(p));
            break;
        case Kind::Vec2: {
            const Vec2& v = *static_cast<const Vec2*>(p);
            out += "{\"x\":";
            WriteNumber(out, v.x);
            out += ",\"y\":";
            WriteNumber(out, v.y);
            out += '}';
            break;
        }
        case Kind::Record:
            WriteRecord(out, *t.record, p);
            break;
        case Kind::Nullable:
        case Kind::List:
        case Kind::Map:
            WriteItems(out, t, p);
            break;
        case Kind::Color:
        case Kind::Ref:
            out += "null";
            break; // not part of any stored text
    }
}

// ---- reading

bool IsText(const Node& v) { return v.GetKind() == Node::Kind::Text; }
bool IsNumber(const Node& v) { return v.GetKind() == Node::Kind::Number; }
bool IsFlag(const Node& v) { return v.GetKind() == Node::Kind::Bool; }
bool IsArray(const Node& v) { return v.GetKind() == Node::Kind::Array; }
bool IsObject(const Node& v) { return v.GetKind() == Node::Kind::Object; }

std::optional<std::int64_t> WholeOf(const Node& v) {
    if (IsText(v)) return ParseNumber<std::int64_t>(v.AsText());
    if ((IsNumber(v) || IsFlag(v)) && double(v.AsLong()) == v.AsDouble()) return v.AsLong();
    return std::nullopt;
}
std::optional<double> RealOf(const Node& v) {
    if (IsText(v)) return ParseNumber<double>(v.AsText());
    if (IsNumber(v)) return v.AsDouble();
    return std::nullopt;
}
template <class T>
T Need(std::optional<T> value, const char* what) {
    if (!value) Fail(std::string("expected ") + what);
    return *value;
}

void StoreInt(const Type& t, void* p, std::int64_t whole) {
    if (!reflect::SetWhole(t, p, whole)) Fail("number out of range");
}

Text TextFrom(const Node& v) {
    if (IsArray(v) || IsObject(v)) Fail("expected a text");
    return v.AsText();
}

void ReadValue(const Type& t, void* p, const Node& v);

void ReadRecord(const reflect::Record& record, void* p, const Node& v) {
    if (v.IsNull()) return;
    if (!IsObject(v)) Fail(std::string("expected an object for ") + (record.name ? record.name : "?"));
    for (const Node& member : v)
        if (const reflect::Field* f = record.FindField(member.Name())) ReadValue(*f->type, f->In(p), member);
}

void ReadItems(const Type& t, void* p, const Node& v) {
    t.box->clear(p, v.IsNull());
    if (v.IsNull()) return;
    if (t.kind == Kind::Nullable) return ReadValue(*t.item, t.box->add(p), v);
    if (t.kind == Kind::List) {
        if (!IsArray(v)) Fail("expected a list");
        for (const Node& item : v) {
            if (item.IsNull() && t.item->kind == Kind::Nullable)
                Fail("a list of rows has a hole"); // nobody expects one
            ReadValue(*t.item, t.box->add(p), item);
        }
        return;
    }
    if (!IsObject(v)) Fail("expected a map");
    for (const Node& member : v) {
        char* item = static_cast<char*>(t.box->add(p));
        if (t.key->kind == Kind::Text)
            *reinterpret_cast<Text*>(item) = Text(member.Name());
        else
            StoreInt(*t.key, item, Need(ParseNumber<std::int64_t>(member.Name()), "a number as key"));
        ReadValue(*t.item, item + t.valueOffset, member);
    }
}

void ReadValue(const Type& t, void* p, const Node& v) {
    const bool isPlain = t.kind != Kind::Text && t.kind != Kind::Record && !t.box;
    if (isPlain && v.IsNull()) return; // a null keeps the default of a value that can't be null
    switch (t.kind) {
        case Kind::Bool:
            *static_cast<bool*>(p) = IsText(v) ? v.AsText() == "true" : Need(WholeOf(v), "a flag") != 0;
            break;
        case Kind::Int:
        case Kind::UInt:
            StoreInt(t, p, Need(WholeOf(v), "a whole number"));
            break;
        case Kind::Float:
            *static_cast<float*>(p) = static_cast<float>(Need(RealOf(v), "a number"));
            break;
        case Kind::Double:
            *static_cast<double*>(p) = Need(RealOf(v), "a number");
            break;
        case Kind::Text:
            *static_cast<Text*>(p) = TextFrom(v);
            break;
        case Kind::Time:
            *static_cast<DateTime*>(p) = Need(DateTime::Parse(TextFrom(v)), "a date");
            break;
        case Kind::Vec2:
            if (!IsObject(v)) Fail("expected a point");
            for (const Node& member : v) {
                if (member.Name() == "x") static_cast<Vec2*>(p)->x = static_cast<float>(Need(RealOf(member), "x"));
                if (member.Name() == "y") static_cast<Vec2*>(p)->y = static_cast<float>(Need(RealOf(member), "y"));
            }
            break;
        case Kind::Record:
            ReadRecord(*t.record, p, v);
            break;
        case Kind::Nullable:
        case Kind::List:
        case Kind::Map:
            ReadItems(t, p, v);
            break;
        case Kind::Color:
        case Kind::Ref:
            break;
    }
}

}

std::string Write(const Type& type, const void* value) {
    Output out;
    WriteValue(out, type, value);
    return out;
}
std::string WriteWithoutZones(const Type& type, const void* value) {
    Output out;
    out.hasZones = false;
    WriteValue(out, type, value);
    return out;
}
void Read(const Type& type, void* value, std::string_view text) { ReadValue(type, value, Node::Parse(text)); }

// ---- the tree

static const Node s_Null;

Node Node::Parse(std::string_view text) {
    TreeBuilder tree;
    nlohmann::json::sax_parse(text.begin(), text.end(), &tree);
    return tree.Take();
}
Node Node::Array() {
    Node node;
    node.m_Kind = Kind::Array;
    return node;
}
Node Node::Object(std::vector<std::pair<std::string, Node>> members) {
    Node node;
    node.m_Kind = Kind::Object;
    node.m_Items.reserve(members.size());
    std::map<std::string_view, std::size_t> places; // a search for each would take minutes in a long answer
    for (auto& [name, value] : members) {
        const auto [place, isNew] = places.try_emplace(name, node.m_Items.size());
        if (isNew) node.m_Items.emplace_back();
        Node& item = node.m_Items[place->second] = std::move(value);
        item.m_Name = name;
    }
    return node;
}
Node::Node(bool v) : m_Kind(Kind::Bool), m_IsWhole(true), m_Whole(v) {}
Node::Node(int v) : Node(std::int64_t(v)) {}
Node::Node(std::int64_t v) : m_Kind(Kind::Number), m_IsWhole(true), m_Whole(v) {}
Node::Node(double v) : m_Kind(Kind::Number), m_Real(v) {}
Node::Node(const char* v) : Node(::Text(v)) {}
Node::Node(const ::Text& v) : m_Kind(v.IsNull() ? Kind::Null : Kind::Text), m_Text(v) {}

double Node::AsDouble(double otherwise) const {
    if (m_Kind == Kind::Number || m_Kind == Kind::Bool) return m_IsWhole ? double(m_Whole) : m_Real;
    if (m_Kind != Kind::Text) return otherwise;
    double real = 0;
    const auto [end, error] = std::from_chars(m_Text.data(), m_Text.data() + m_Text.size(), real);
    return error == std::errc() && end == m_Text.data() + m_Text.size() && !m_Text.empty() ? real : otherwise;
}
std::int64_t Node::AsLong(std::int64_t otherwise) const {
    if (m_IsWhole) return m_Whole;
    const double real = AsDouble(double(otherwise));
    return std::abs(real) < 9.2e18 ? static_cast<std::int64_t>(real) : otherwise;
}
int Node::AsInt(int otherwise) const {
    const std::int64_t whole = AsLong(otherwise);
    return std::in_range<int>(whole) ? static_cast<int>(whole) : otherwise;
}
bool Node::AsBool(bool otherwise) const {
    if (m_Kind == Kind::Text) return m_Text == "true" || (m_Text != "false" && AsDouble(otherwise) != 0);
    return m_Kind == Kind::Bool || m_Kind == Kind::Number ? AsDouble() != 0 : otherwise;
}
::Text Node::AsText(::Text otherwise) const {
    switch (m_Kind) {
        case Kind::Text:
            return m_Text;
        case Kind::Bool:
        case Kind::Number:
            return Write();
        default:
            return otherwise;
    }
}

const Node& Node::operator[](std::size_t index) const { return index < m_Items.size() ? m_Items[index] : s_Null; }
const Node& Node::operator[](std::string_view member) const {
    for (const Node& item : m_Items)
        if (item.m_Name == member && m_Kind == Kind::Object) return item;
    return s_Null;
}
bool Node::Has(std::string_view member) const { return &(*this)[member] != &s_Null; }
Node& Node::Add(Node item) {
    if (m_Kind == Kind::Null) m_Kind = Kind::Array;
    return m_Items.emplace_back(std::move(item));
}
Node& Node::Set(std::string_view member, Node value) {
    if (m_Kind == Kind::Null) m_Kind = Kind::Object;
    value.m_Name = member;
    for (Node& item : m_Items)
        if (item.m_Name == member) return item = std::move(value);
    return m_Items.emplace_back(std::move(value));
}

std::string Node::Write() const {
    std::string out;
    switch (m_Kind) {
        case Kind::Null:
            return "null";
        case Kind::Bool:
            return m_Whole ? "true" : "false";
        case Kind::Number:
            if (m_IsWhole)
                WriteNumber(out, m_Whole);
            else
                WriteNumber(out, m_Real);
            return out;
        case Kind::Text:
            WriteText(out, m_Text);
            return out;
        default:
            break;
    }
    const bool isObject = m_Kind == Kind::Object;
    out += isObject ? '{' : '[';
    for (std::size_t i = 0; i < m_Items.size(); i++) {
        if (i) out += ',';
        if (isObject) {
            WriteText(out, m_Items[i].m_Name);
            out += ':';
        }
        out += m_Items[i].Write();
    }
    return out + (isObject ? '}' : ']');
}

}
