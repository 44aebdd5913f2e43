/*
 * Holds the registry of type records and the functions that work on values through their tables
 * alone. Register fills a record and links it both into a list and under its name. Equal and
 * CopyDeep go down a value by its Type: records field by field, containers item by item through
 * their Box, the rest as plain values.
 */
#include "engine/reflect/Reflect.h"

#include <cstring>
#include <unordered_map>
#include <utility>

namespace reflect {

namespace {
// Registers run while statics are being set up, in no fixed order between .cpp files. A static
// inside the function exists from the first call on, whichever file comes first.
std::unordered_map<std::string_view, const Record*>& ByName() {
    static std::unordered_map<std::string_view, const Record*> all;
    return all;
}
const Record* s_First = nullptr;
}

Register::Register(Record& slot, const Record& filled) {
    slot = filled;
    slot.next = s_First;
    s_First = &slot;
    ByName()[slot.name] = &slot;
}
const Record* Register::First() { return s_First; }
const Record* Register::Find(std::string_view name) {
    auto it = ByName().find(name);
    return it == ByName().end() ? nullptr : it->second;
}

bool Record::IsA(const Record& other) const {
    for (const Record* r = this; r; r = r->base)
        if (r == &other) return true;
    return false;
}

const Field* Record::FindField(std::string_view fieldName) const {
    for (const Record* r = this; r; r = r->base)
        for (std::size_t i = 0; i < r->fieldCount; i++)
            if (fieldName == r->fields[i].name) return &r->fields[i];
    return nullptr;
}

const Method* Record::FindMethod(std::string_view methodName) const {
    for (const Record* r = this; r; r = r->base)
        for (std::size_t i = 0; i < r->methodCount; i++)
            if (methodName == r->methods[i].name) return &r->methods[i];
    return nullptr;
}

// Calls f with a zero of the C++ type that matches size and sign; f uses only its type. Kinds
// other than Int, flags included, are handled as unsigned.
template <class F>
static auto WithWhole(const Type& t, F&& f) {
    const bool isSigned = t.kind == Kind::Int;
    switch (t.size) {
        case 1:
            return isSigned ? f(std::int8_t()) : f(std::uint8_t());
        case 2:
            return isSigned ? f(std::int16_t()) : f(std::uint16_t());
        case 4:
            return isSigned ? f(std::int32_t()) : f(std::uint32_t());
        default:
            return isSigned ? f(std::int64_t()) : f(std::uint64_t());
    }
}
std::int64_t GetWhole(const Type& t, const void* value) {
    return WithWhole(t, [&](auto as) { return static_cast<std::int64_t>(*static_cast<const decltype(as)*>(value)); });
}
// A UInt of one byte takes 255 but refuses 256 and -1. Eight-byte values skip the check: a large
// unsigned one comes out of GetWhole as negative and has to go back in with the same bits.
bool SetWhole(const Type& t, void* value, std::int64_t whole) {
    return WithWhole(t, [&](auto as) {
        const bool fits = sizeof(as) == 8 || std::in_range<decltype(as)>(whole);
        if (fits) *static_cast<decltype(as)*>(value) = static_cast<decltype(as)>(whole);
        return fits;
    });
}

// Null equals null but not an empty list, as their counts differ. Items are compared by position,
// so two maps with the same entries in another order are not equal.
static bool EqualItems(const Type& t, const void* a, const void* b) {
    const std::size_t n = t.box->count(a);
    if (n != t.box->count(b)) return false;
    if (n == kNull) return true;
    for (std::size_t i = 0; i < n; i++) {
        auto* x = static_cast<const char*>(t.box->at(a, i));
        auto* y = static_cast<const char*>(t.box->at(b, i));
        if (t.key && !Equal(*t.key, x, y)) return false;
        if (!Equal(*t.item, x + t.valueOffset, y + t.valueOffset)) return false;
    }
    return true;
}

bool Equal(const Type& t, const void* a, const void* b) {
    switch (t.kind) {
        case Kind::Float:
            return *static_cast<const float*>(a) == *static_cast<const float*>(b);
        case Kind::Double:
            return *static_cast<const double*>(a) == *static_cast<const double*>(b);
        case Kind::Text:
            return *static_cast<const Text*>(a) == *static_cast<const Text*>(b);
        case Kind::Time:
            return *static_cast<const DateTime*>(a) == *static_cast<const DateTime*>(b);
        case Kind::Nullable:
        case Kind::List:
        case Kind::Map:
            return EqualItems(t, a, b);
        case Kind::Record: {
            bool same = true;
            t.record->EachField([&](const Field& f) { same = same && Equal(*f.type, f.In(a), f.In(b)); });
            return same;
        }
        default:
            return std::memcmp(a, b, t.size) == 0;
    }
}

// The target is cleared before the source is read, so both must be different objects. Clearing a
// list gives it new storage, and one that it shared with the source is let go, not emptied.
void CopyDeep(const Type& t, void* to, const void* from) {
    if (t.kind == Kind::Record) {
        t.record->EachField([&](const Field& f) { CopyDeep(*f.type, f.In(to), f.In(from)); });
        return;
    }
    if (!t.box) return t.assign(to, from);
    const std::size_t n = t.box->count(from);
    t.box->clear(to, n == kNull);
    for (std::size_t i = 0; n != kNull && i < n; i++) {
        auto* source = static_cast<const char*>(t.box->at(from, i));
        auto* copy = static_cast<char*>(t.box->add(to));
        if (t.key) t.key->assign(copy, source);
        CopyDeep(*t.item, copy + t.valueOffset, source + t.valueOffset);
    }
}

} // namespace reflect
