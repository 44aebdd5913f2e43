/*
 * Turns the text of table files into typed rows and stores them only when no mistake was found.
 * Write hands each file to Reader::Split, which gathers rows by record; MakeRows then builds Names
 * from all of them and fills the rows cell by cell. Mistakes collect in one list instead of
 * stopping the work. If there are any, Write returns them before it touches the database;
 * otherwise it stores the rows in one transaction and returns an empty list.
 */
#include "seed/Seed.h"

#include <set>

#include "data/records/Boards.h"
#include "data/records/MissionConfig.h"
#include "data/records/TextConfig.h"
#include "data/rules/ActSize.h"
#include "data/store/TableRows.h"
#include "data/store/Transaction.h"
#include "seed/FormulaText.h"
#include "seed/Members.h"

namespace {
constexpr const char* kVersion = "1"; // of every row, unless it says otherwise

// The table is null for a record that no table has. That is also a mistake on the list, so Write
// returns before it would use the pointer.
struct SeedTable {
    const Table* table;
    std::vector<Row<CachableObject>> rows;
};

bool IsFormula(const Text& setting) { return setting.ends_with("_func") || setting.ends_with("_fn"); }

const Table* FindTable(std::string_view name) {
    for (const Table* table : Table::All())
        if (table->Name() == name) return table;
    return nullptr;
}

class Reader {
public:
    // Each part of the work goes on after a mistake, to tell all of them at once.
    template <class F>
    void Try(const Place& place, F&& work) {
        try {
            // A ContentError brings its own place; other exceptions get the place that was passed
            // in.
            work();
        } catch (const ContentError& error) {
            m_Mistakes.push_back(error.what());
        } catch (const std::exception& error) {
            m_Mistakes.push_back(ContentError(place, error.what()).what());
        }
    }

    void Split(const std::string& file, const std::string& text) {
        Try({file, 0}, [&] {
            for (TextTable& table : SplitTables(file, text)) {
                // A record may be spread over several files, and its rows are joined in the order
                // of reading.
                const auto same = std::ranges::find(m_Texts, table.record, &TextTable::record);
                if (same == m_Texts.end())
                    m_Texts.push_back(std::move(table));
                else
                    std::ranges::move(table.rows, std::back_inserter(same->rows));
            }
        });
    }

    std::vector<SeedTable> MakeRows() {
        std::vector<SeedTable> tables;
        Try({}, [&] {
            // Names needs the tables complete, because a row may refer to one that comes later or
            // from another file.
            const Names names(m_Texts);
            for (const TextTable& text : m_Texts) tables.push_back(MakeTable(text, names));
        });
        return tables;
    }

    std::vector<std::string> Mistakes() && { return std::move(m_Mistakes); }

private:
    SeedTable MakeTable(const TextTable& text, const Names& names) {
        SeedTable made{FindTable(text.record), {}};
        if (!made.table) {
            m_Mistakes.push_back(
                ContentError(text.rows.empty() ? Place() : text.rows[0].place, "there is no table " + text.record)
                    .what());
            return made;
        }
        std::set<std::string> keys;
        for (const TextRow& row : text.rows) {
            // Counts from 1 within the record, across files. It serves as the id of a row without
            // one and is part of the keys of random items, so a row put in between shifts those
            // after it.
            const std::string number = std::to_string(made.rows.size() + 1);
            const auto& record = made.rows.emplace_back(MakeRow(*made.table, row, names, number));
            // Two rows with one key must be caught here, since InsertOrReplace would let the later
            // one take the place of the earlier.
            if (!keys.insert(record->getId()).second)
                m_Mistakes.push_back(ContentError(row.place, "another row has the key " + record->getId()).what());
        }
        return made;
    }

    Row<CachableObject> MakeRow(const Table& table, const TextRow& text, const Names& names,
                                const std::string& number) {
        Row<CachableObject> row = table.NewRow();
        // Made anew for each row, so the count of random items starts again under the prefix of
        // this row.
        Members members(names, table.Name(), number);
        const auto set = [&](const Cell& cell) {
            Try(cell.place, [&] {
                try {
                    members.Set(table.Record(), row.get(), cell.column, cell.text);
                } catch (const std::exception& error) {
                    // Adds the column and the text to the message, while Try around it adds the
                    // place.
                    throw std::runtime_error(cell.column + " = " + cell.text + ": " + error.what());
                }
            });
        };
        if (!text.Find("id")) set({"id", number, text.place});
        // Set before the row's own cells, so that a version cell overwrites it.
        if (table.Record().FindField("version")) set({"version", kVersion, text.place});
        for (const Cell& cell : text.cells) set(cell);
        // Waits until the cells are set, because the name of the setting tells whether its value
        // is a formula.
        if (const auto* setting = dynamic_cast<DBGameConfig*>(row.get()); setting && IsFormula(setting->name))
            Try(text.place, [&] { CheckFormula(setting->value); });
        if (const auto* mission = dynamic_cast<DBMissionConfig*>(row.get()))
            Try(text.place, [&] { TakePlace(*mission); });
        return row;
    }

    // Without one of its own, the game would play another mission in its stead.
    void TakePlace(const DBMissionConfig& mission) {
        const std::string number = "number = " + std::to_string(mission.number) + ": ";
        // Checked first, so a number out of range takes no place.
        if (mission.number < 1 || mission.number > kMissionsOfAnAct)
            throw std::runtime_error(number + "an act has the missions 1 to " + std::to_string(kMissionsOfAnAct));
        // The pair is what must be unique: two acts may each have a mission 3, but one act can't
        // have two.
        if (!m_Places.emplace(mission.act_ref_id, mission.number).second)
            throw std::runtime_error(number + "another mission of the act has it");
    }

    std::vector<TextTable> m_Texts;
    std::set<std::pair<int, int>> m_Places; // act and number
    std::vector<std::string> m_Mistakes;
};
}

std::vector<std::string> Seed::Write(const std::map<std::string, std::string>& files, Sqlite& database) {
    Reader reader;
    // The map goes through the files in the order of their names, which settles the order of rows
    // and so their numbers.
    for (const auto& [file, text] : files) reader.Split(file, text);
    const auto tables = reader.MakeRows();
    // Has to follow MakeRows, which adds mistakes of its own. The list is moved out, so the reader
    // is spent after this.
    std::vector<std::string> mistakes = std::move(reader).Mistakes();
    if (!mistakes.empty()) return mistakes;

    // The transaction spans the tables' completion and the rows, and is committed only after the
    // last row.
    Transaction all(database);
    TableRows::CompleteTables(database);
    for (const SeedTable& seed : tables)
        for (const auto& row : seed.rows) TableRows(database, *seed.table).InsertOrReplace(*row);
    all.Commit();
    return {};
}
