/*
 * Turns the texts of template files into field values with the help of the reflected types. Set
 * picks a reader by the kind of the type and calls itself for the items of lists, the content of
 * nullables and the fields of records, so these can be nested. Each reader writes straight into
 * the memory it is given and returns false if the text doesn't fit. Enumerations are read by name
 * once Name has registered them.
 */
#include "engine/templates/Values.h"

#include "engine/ui/widgets/Theme.h"
#include "engine/values/Number.h"

using reflect::Kind;

namespace {

std::optional<Vec2> ParsePair(std::string_view text) {
    // The first x or comma separates the two, so 2x1 gives 2 and 1, and 0,-1 gives 0 and -1. Both
    // halves have to be numbers.
    const std::size_t between = text.find_first_of("x,");
    if (between == std::string_view::npos) return std::nullopt;
    const auto x = ParseNumber<float>(text.substr(0, between)), y = ParseNumber<float>(text.substr(between + 1));
    return x && y ? std::optional(Vec2{*x, *y}) : std::nullopt;
}

template <class T>
bool Store(void* value, const std::optional<T>& parsed) {
    // A text that can't be read leaves the old value in place.
    if (parsed) *static_cast<T*>(value) = *parsed;
    return parsed.has_value();
}

std::map<const reflect::Type*, TemplateValues::ValueOf>& Enumerations() {
    // Made on first use, because Named objects register from static constructors in other files.
    static std::map<const reflect::Type*, TemplateValues::ValueOf> s_All;
    return s_All;
}

bool StoreWhole(const reflect::Type& type, void* value, std::string_view text) {
    const auto names = Enumerations().find(&type);
    auto whole = names == Enumerations().end() ? std::nullopt : names->second(text);
    // Names go first; a plain number is also good for an enumeration, and for a type without
    // registered names it is the only way.
    if (!whole) whole = ParseNumber<std::int64_t>(text);
    // Copies the lowest type.size bytes of the 64 bits, which serves each width, signed or not: -1
    // gives FF in a single byte, which is again -1.
    if (whole) std::memcpy(value, &*whole, type.size); // little-endian
    return whole.has_value();
}

bool StoreBool(void* value, std::string_view text) {
    if (text != "1" && text != "0" && text != "true" && text != "false") return false;
    *static_cast<bool*>(value) = text == "1" || text == "true";
    return true;
}

bool StoreList(const reflect::Type& type, void* list, std::string_view text) {
    type.box->clear(list, false);
    bool isGood = true;
    while (!text.empty()) {
        const std::size_t end = std::min(text.find('|'), text.size());
        // Set stands before isGood so that it still runs after a failure: the remaining items are
        // read and keep their places in the list.
        isGood = TemplateValues::Set(*type.item, type.box->add(list), text.substr(0, end)) && isGood;
        // A "|" at the very end adds no empty item: "1|2|" gives two. An empty text gives an empty
        // list and counts as good.
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return isGood;
}

// "m_Range=12 m_Pierce=2"
bool StoreRecord(const reflect::Record& record, void* value, std::string_view text) {
    // Splits at white space, so a value in here can't contain any.
    std::istringstream settings{std::string(text)};
    bool isGood = true;
    for (std::string setting; settings >> setting;) {
        // Without a "=" equals becomes the length of the setting, which the check below takes as a
        // failure. The settings after it are still stored.
        const std::size_t equals = std::min(setting.find('='), setting.size());
        const reflect::Field* field = record.FindField(setting.substr(0, equals));
        isGood = field && equals < setting.size() &&
                 TemplateValues::Set(*field->type, field->In(value), std::string_view(setting).substr(equals + 1)) &&
                 isGood;
    }
    return isGood;
}

}

void TemplateValues::Name(const reflect::Type& type, ValueOf valueOf) { Enumerations()[&type] = valueOf; }

bool TemplateValues::Set(const reflect::Type& type, void* value, std::string_view text) {
    switch (type.kind) {
        case Kind::Bool:
            return StoreBool(value, text);
        case Kind::Int:
        case Kind::UInt:
            return StoreWhole(type, value, text);
        case Kind::Float:
            return Store(value, ParseNumber<float>(text));
        case Kind::Double:
            return Store(value, ParseNumber<double>(text));
        case Kind::Text:
            *static_cast<Text*>(value) = Text(text);
            return true;
        case Kind::Vec2:
            return Store(value, ParsePair(text));
        case Kind::Color:
            if (Theme::IsColor(text)) *static_cast<Color*>(value) = Theme::ColorOf(text);
            return Theme::IsColor(text);
        case Kind::List:
            return StoreList(type, value, text);
        case Kind::Nullable:
            // The box makes room for the content first, and the text is then read into that place.
            return Set(*type.item, type.box->add(value), text);
        case Kind::Record:
            return StoreRecord(*type.record, value, text);
        default:
            return false;
    }
}

std::string_view TemplateValues::Describe(const reflect::Type& type) {
    switch (type.kind) {
        case Kind::Bool:
            return "0 or 1";
        case Kind::Int:
        case Kind::UInt:
            return Enumerations().contains(&type) ? "one of its names" : "a whole number";
        case Kind::Float:
        case Kind::Double:
            return "a number";
        case Kind::Vec2:
            return "two numbers";
        case Kind::Color:
            return "a colour";
        case Kind::Nullable:
        case Kind::List:
            // Lists and nullables are described by what they hold, since that is what one has to
            // write.
            return Describe(*type.item);
        case Kind::Record:
            return "fields of its own, as in \"a=1 b=2\"";
        default:
            return "something that no text can give";
    }
}
