/*
 * Sends a row of every registered table through the database and through JSON and compares what
 * comes back. Tables and fields are walked by reflection, so a new record is covered without a
 * test of its own. Filler supplies the values.
 */
#include <gtest/gtest.h>

#include "data/Filler.h"
#include "data/OpenDatabase.h"
#include "engine/json/Json.h"

namespace {

bool IsStored(const Table& table, const reflect::Field& field) {
    // Compares addresses, not names: the field must be the very object that the table's columns
    // point to.
    return std::ranges::any_of(table.Columns(), [&](const Column& column) { return column.field == &field; });
}

void ExpectSameMembers(const Table& table, const CachableObject& a, const CachableObject& b) {
    table.Record().EachField([&](const reflect::Field& field) {
        const bool isSame = reflect::Equal(*field.type, field.In(&a), field.In(&b));
        // A difference matters only in a field that has a column; the others can't survive the
        // database.
        EXPECT_TRUE(isSame || !IsStored(table, field)) << table.Name() << "." << field.name;
    });
}

class AllRecords : public testing::Test {
protected:
    OpenDatabase m_Database;
};

}

TEST_F(AllRecords, ComeBackFromTheDatabaseAsTheyWere) {
    // A fixed count, to be changed along with the set of tables; it notices one that is no longer
    // registered.
    ASSERT_EQ(Table::All().size(), 86u);
    Filler filler;
    for (const Table* table : Table::All()) {
        const TableRows rows(Database::Get(), *table);
        const auto full = table->NewRow(), bare = table->NewRow();
        // The bare row gets only its key, so its other fields test the defaults. The two keys must
        // differ, or the second insert would replace the first and one row would be read.
        filler.Fill(*table->Key().field->type, table->Key().field->In(bare.get()));
        table->Record().EachField([&](const reflect::Field& f) { filler.Fill(*f.type, f.In(full.get())); });
        rows.InsertOrReplace(*full);
        rows.InsertOrReplace(*bare);
        const auto read = rows.Read();
        ASSERT_EQ(read.size(), 2u) << table->Name();
        const bool isFullFirst = read[0]->getId() == full->getId();
        ExpectSameMembers(*table, *full, *read[isFullFirst ? 0 : 1]);
        ExpectSameMembers(*table, *bare, *read[isFullFirst ? 1 : 0]);
    }
}

TEST_F(AllRecords, ComeBackFromJsonAsTheyWere) {
    Filler filler;
    for (const Table* table : Table::All()) {
        const reflect::Type type{.kind = reflect::Kind::Record, .record = &table->Record()};
        const auto full = table->NewRow(), read = table->NewRow();
        filler.Fill(type, full.get());
        const std::string text = json::Write(type, full.get());
        json::Read(type, read.get(), text);
        // Unlike the database test, this compares the whole record, fields without a column
        // included.
        EXPECT_TRUE(reflect::Equal(type, full.get(), read.get())) << table->Name();
        EXPECT_EQ(text.find("\"db_"), std::string::npos) << table->Name();
    }
}
