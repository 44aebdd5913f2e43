/*
 * Turns the text of one file into tables of named cells, each with the file and line it came from.
 * SplitTables feeds the lines in order to a Splitter, which remembers the current table, its
 * columns and the cells shared by its rows, so what a line means depends on the lines before it.
 * Rows for several years are multiplied only at the end, when indented lines can add nothing more
 * to them. The first mistake ends the work with a ContentError.
 */
#include "seed/TableText.h"

#include <algorithm>
#include <iterator>
#include <sstream>
#include <utility>

namespace {
constexpr std::string_view kAbsent = "-", kEachYear = "each_year";

// Cells stand two blanks or more apart, so that texts can hold single ones.
std::vector<std::string_view> SplitCells(std::string_view line) {
    // The cells are views into the line, so they must be copied to outlive it. Trimming the rest
    // swallows wider gaps: "Hank   12  Rare item" gives "Hank", "12" and "Rare item".
    std::vector<std::string_view> cells;
    for (line = Trimmed(line); !line.empty();) {
        const std::size_t end = std::min(line.find("  "), line.size());
        cells.push_back(line.substr(0, end));
        line = Trimmed(line.substr(end));
    }
    return cells;
}

void ReplaceAll(std::string& text, std::string_view word, int year) {
    // The search resumes where the number was put, which ends because digits never contain the
    // word.
    for (std::size_t at = text.find(word); at != std::string::npos; at = text.find(word, at))
        text.replace(at, word.size(), std::to_string(year));
}

// A row with the cell "each_year FIRST LAST" stands for one in each of these years.
std::vector<TextRow> RepeatYearly(TextRow row) {
    const Cell* years = row.Find(kEachYear);
    if (!years) return {std::move(row)};
    int first = 0, last = 0;
    if (!(std::istringstream(years->text) >> first >> last) || first > last)
        throw ContentError(years->place, "each_year takes a first and a last year");
    // This ends the use of years, which points into these cells. Without it the column would stay
    // in each finished row.
    std::erase_if(row.cells, [](const Cell& cell) { return cell.column == kEachYear; });
    std::vector<TextRow> rows;
    // Both ends count: "2020 2022" makes three rows.
    for (int year = first; year <= last; year++)
        for (Cell& cell : rows.emplace_back(row).cells) {
            // NEXT_YEAR must go first because it contains YEAR. For 2020 it becomes 2021; the
            // other way round would leave "NEXT_2020".
            ReplaceAll(cell.text, "NEXT_YEAR", year + 1);
            ReplaceAll(cell.text, "YEAR", year);
        }
    return rows;
}

class Splitter {
public:
    explicit Splitter(const std::string& file) { m_Place.file = file; }

    void Line(std::string_view line) {
        // Blank lines and remarks count too, so that places match the file as an editor shows it.
        m_Place.line++;
        const std::string_view content = Trimmed(line);
        if (content.empty() || content.starts_with('#')) return;
        // The untrimmed line decides here, since content has lost its indentation. Only a blank
        // counts as one, not a tab.
        if (line.front() == ' ')
            AddCell(content);
        else if (content.starts_with("DB") && content.find(' ') == std::string_view::npos)
            StartTable(content);
        else if (m_Columns.empty())
            TakeColumns(content);
        else
            AddRow(content);
    }
    std::vector<TextTable> Tables() && {
        for (TextTable& table : m_Tables)
            for (TextRow& row : std::exchange(table.rows, {}))
                std::ranges::move(RepeatYearly(std::move(row)), std::back_inserter(table.rows));
        return std::move(m_Tables);
    }

private:
    void StartTable(std::string_view record) {
        m_Tables.push_back({std::string(record), {}});
        // Empty columns make the next plain line the heading. Shared cells must not leak into the
        // next table.
        m_Columns.clear();
        m_ForAll.clear();
    }

    void TakeColumns(std::string_view line) {
        if (m_Tables.empty()) throw ContentError(m_Place, "a table begins with the name of its record");
        for (const auto column : SplitCells(line)) m_Columns.emplace_back(column);
    }

    void AddRow(std::string_view line) {
        const auto cells = SplitCells(line);
        if (cells.size() != m_Columns.size())
            throw ContentError(m_Place, std::to_string(cells.size()) + " cells below " +
                                            std::to_string(m_Columns.size()) + " columns; \"-\" leaves one out");
        // Shared cells come first, so Find prefers them to a cell of the same column in the row
        // itself.
        TextRow row{m_Place, m_ForAll};
        for (std::size_t i = 0; i < cells.size(); i++)
            if (cells[i] != kAbsent) row.cells.push_back({m_Columns[i], std::string(cells[i]), m_Place});
        m_Tables.back().rows.push_back(std::move(row));
    }

    void AddCell(std::string_view line) {
        if (m_Columns.empty()) throw ContentError(m_Place, "an indented line needs columns above it");
        const std::size_t end = line.find(' ');
        if (end == std::string_view::npos) throw ContentError(m_Place, "a column without a value");
        // There is a table here, because TakeColumns refuses columns without one.
        auto& rows = m_Tables.back().rows;
        // Above the first row the cell goes to all rows of the table, below one only to that row.
        auto& cells = rows.empty() ? m_ForAll : rows.back().cells;
        cells.push_back({std::string(line.substr(0, end)), std::string(Trimmed(line.substr(end))), m_Place});
    }

    Place m_Place;
    std::vector<TextTable> m_Tables;
    std::vector<std::string> m_Columns;
    std::vector<Cell> m_ForAll; // said above the first row
};
}

ContentError::ContentError(const Place& place, const std::string& what)
    : std::runtime_error(place.file + ":" + std::to_string(place.line) + ": " + what) {}

const Cell* TextRow::Find(std::string_view column) const {
    const auto cell = std::ranges::find(cells, column, &Cell::column);
    return cell == cells.end() ? nullptr : &*cell;
}

std::vector<TextTable> SplitTables(const std::string& file, std::string_view text) {
    Splitter splitter(file);
    while (!text.empty()) {
        const std::size_t end = std::min(text.find('\n'), text.size());
        splitter.Line(text.substr(0, end));
        // The last line may lack its newline, and remove_prefix must not go past the end.
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return std::move(splitter).Tables();
}

std::string_view Trimmed(std::string_view text) {
    const std::size_t begin = text.find_first_not_of(" \t\r");
    if (begin == std::string_view::npos) return {};
    return text.substr(begin, text.find_last_not_of(" \t\r") + 1 - begin);
}

// Two separators in a row give an empty part, but one at the end gives none: "a,,b," is "a", ""
// and "b".
std::vector<std::string_view> Split(std::string_view text, char at) {
    std::vector<std::string_view> parts;
    while (!text.empty()) {
        const std::size_t end = std::min(text.find(at), text.size());
        parts.push_back(Trimmed(text.substr(0, end)));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return parts;
}
