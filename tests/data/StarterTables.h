/*
 * Reads the built database's tables as typed rows, and its settings as formulas.
 */
#pragma once
#include "data/records/TextConfig.h"
#include "data/store/TableRows.h"
#include "engine/formula/Formula.h"
#include "engine/resources/Resources.h"

// The starter content as the build made it.
class StarterTables {
public:
    template <class T>
    std::vector<Row<T>> All() {
        std::vector<Row<T>> rows;
        for (auto& row : TableRows::Of<T>(m_Database).Read()) rows.push_back(std::static_pointer_cast<T>(row));
        return rows;
    }
    // Computes a setting's formula for one variable and rounds down: "level*3" with level 2.5
    // gives 7.5, so 7. A name without a row throws.
    double Value(const char* setting, const char* variable, double of) {
        for (const auto& row : All<DBGameConfig>())
            if (row->name == setting) return std::floor(Formula::Compile(row->value, {variable})({of}));
        throw std::runtime_error(std::string("no setting ") + setting);
    }

private:
    Sqlite m_Database{Resources::BuiltFolder() + "/tov_database.db"};
};
