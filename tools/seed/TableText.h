#pragma once
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

// The readable form of a table, split into cells but not yet understood; assets/tables/README.md describes it.

struct Place {
    std::string file;
    int line = 0;
};

struct ContentError : std::runtime_error {
    ContentError(const Place& place, const std::string& what);
};

struct Cell {
    std::string column; // a member of the record, or a path into one: "data.price"
    std::string text;
    Place place;
};

struct TextRow {
    Place place;
    std::vector<Cell> cells;

    const Cell* Find(std::string_view column) const;
};

struct TextTable {
    std::string record;
    std::vector<TextRow> rows;
};

std::vector<TextTable> SplitTables(const std::string& file, std::string_view text);

std::string_view Trimmed(std::string_view text);
std::vector<std::string_view> Split(std::string_view text, char at); // trimmed parts; none of an empty text
