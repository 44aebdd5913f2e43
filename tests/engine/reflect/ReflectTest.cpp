#include "engine/reflect/Reflect.h"

#include <gtest/gtest.h>

#include <span>

using namespace reflect;

static bool IsDescribed(const Type& type) {
    if (type.kind == Kind::Record) return type.record->name != nullptr;
    return !type.item || IsDescribed(*type.item);
}

// Any other type counts as a record without members, so templates, JSON and columns would leave it empty in silence.
TEST(Reflection, KnowsTheTypeOfEveryListedField) {
    ASSERT_TRUE(Register::First());
    for (const Record* record = Register::First(); record; record = record->next)
        for (const Field& field : std::span(record->fields, record->fieldCount))
            EXPECT_TRUE(IsDescribed(*field.type))
                << record->name << "::" << field.name << " must be a List, a Map, a Text or have a REFLECT line";
}
