/*
 * Writes the text of a cell into the member that a dotted column path leads to, guided by
 * reflected types. Set walks the path with Step, which creates missing nullable values and map
 * entries on its way, and SetValue then picks the notation by the type it finds. Lists and maps
 * split their text and come back to SetValue for each part, rewards and teams have their own
 * parsers, and the rest goes to json::Read. Names checks keys of texts and turns names into
 * numbers by the last part of the path.
 */
#include "seed/Members.h"

#include "engine/json/Json.h"
#include "seed/FormulaText.h"
#include "seed/TeamText.h"

using reflect::Kind;
using reflect::Type;

namespace {
// A place inside the row and the type that tells how to read it. It owns nothing.
struct Member {
    const Type* type;
    void* value;
};

// The value that a nullable one holds; it has one from now on.
Member Present(Member member) {
    if (member.type->kind != Kind::Nullable) return member;
    const reflect::Box& box = *member.type->box;
    void* held = box.count(member.value) == reflect::kNull ? box.add(member.value) : box.at(member.value, 0);
    return {member.type->item, held};
}

// The map's value under this key, which is added when it is new.
void* Entry(const Type& map, void* value, std::string_view key) {
    const std::size_t count = map.box->count(value);
    // A null map reports kNull instead of a size, so the loop must not take it for a length. Such
    // a map goes straight to the add below.
    for (std::size_t i = 0; count != reflect::kNull && i < count; i++) {
        char* entry = static_cast<char*>(map.box->at(value, i));
        if (map.key->kind == Kind::Text && *reinterpret_cast<Text*>(entry) == key) return entry + map.valueOffset;
    }
    char* entry = static_cast<char*>(map.box->add(value));
    if (map.key->kind == Kind::Text)
        *reinterpret_cast<Text*>(entry) = Text(key);
    else
        json::Read(*map.key, entry, key);
    return entry + map.valueOffset;
}

Member Step(Member from, std::string_view name) {
    // Opening the nullable first lets a path lead through a record that is still null: naming one
    // of its members creates it.
    from = Present(from);
    if (from.type->kind == Kind::Map) return {from.type->item, Entry(*from.type, from.value, name)};
    const reflect::Field* field = from.type->kind == Kind::Record ? from.type->record->FindField(name) : nullptr;
    if (!field) throw std::runtime_error("there is no column \"" + std::string(name) + "\"");
    return {field->type, field->In(from.value)};
}

bool IsJson(std::string_view text) { return text.starts_with('{') || text.starts_with('['); }
}

void Members::Set(const reflect::Record& record, void* row, std::string_view column, std::string_view text) {
    // Wrapping the record in a type lets the walk begin at the row like at any other member.
    const Type whole{.kind = Kind::Record, .record = &record};
    Member member{&whole, row};
    for (const auto name : Split(column, '.')) {
        member = Step(member, name);
        m_Column = name;
    }
    // By now m_Column holds only the last part, so for a path "a.rarity" the names of rarities
    // apply.
    SetValue(*member.type, member.value, text);
}

// The order of the branches matters: a list, a map or a reward takes its short notation only when
// the text doesn't begin like JSON, and otherwise falls through to json::Read at the end.
void Members::SetValue(const Type& type, void* value, std::string_view text) {
    if (type.kind == Kind::Nullable) {
        const Member held = Present({&type, value});
        SetValue(*held.type, held.value, text);
    } else if (type.kind == Kind::Text) {
        if (m_Column.ends_with("_func")) CheckFormula(text);
        m_Names.CheckText(m_Record, m_Column, text);
        *static_cast<Text*>(value) = Text(text);
    } else if (type.kind == Kind::Bool) {
        if (text != "yes" && text != "no") throw std::runtime_error("is neither yes nor no");
        *static_cast<bool*>(value) = text == "yes";
    } else if (type.kind == Kind::Time) {
        const auto time = DateTime::Parse(text);
        if (!time) throw std::runtime_error("is no date");
        *static_cast<DateTime*>(value) = *time;
    } else if (type.kind == Kind::List && !IsJson(text)) {
        SetList(type, value, text);
    } else if (type.kind == Kind::Map && !IsJson(text)) {
        SetMap(type, value, text);
    } else if (type.record == &reflect::recordOf<OfferData> && !IsJson(text)) {
        *static_cast<OfferData*>(value) = m_Rewards.Parse(text);
    } else if (type.record == &reflect::recordOf<ChestReward> && !IsJson(text)) {
        *static_cast<ChestReward*>(value) = m_Rewards.Chest(text);
    } else if (type.record == &reflect::recordOf<DBArenaHero> && !IsJson(text)) {
        *static_cast<DBArenaHero*>(value) = TeamText::Parse(m_Names, text);
    } else if (const auto number = m_Names.NumberFor(m_Record, m_Column, text)) {
        // The number becomes text again so that json::Read can store it by the member's own type.
        json::Read(type, value, std::to_string(*number));
    } else {
        json::Read(type, value, text);
    }
}

void Members::SetList(const Type& type, void* list, std::string_view text) {
    // An offer has commas of its own, so "gold 200, medal 1 / gold 5" is a list of two offers.
    const char between = type.item->record == &reflect::recordOf<OfferData> ? '/' : ',';
    type.box->clear(list, false);
    for (const auto part : Split(text, between)) SetValue(*type.item, type.box->add(list), part);
}

void Members::SetMap(const Type& type, void* map, std::string_view text) {
    type.box->clear(map, false);
    for (const auto part : Split(text, ',')) {
        // "snow 5" splits into the key "snow" and the value "5". Without a space, npos is cut down
        // to the length, so the whole part is the key and the value is empty.
        const std::size_t end = std::min(part.find(' '), part.size());
        SetValue(*type.item, Entry(type, map, part.substr(0, end)), Trimmed(part.substr(end)));
    }
}
