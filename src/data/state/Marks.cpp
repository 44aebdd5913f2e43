/*
 * Passes preference values through a database table. Set writes a row, as part of any transaction
 * that is open, and Settle later copies the rows to the preferences and deletes them.
 */
#include "data/state/Marks.h"

#include "data/store/DBService.h"
#include "engine/resources/Preferences.h"

struct DBMark : CachableObject {
    Text id; // the preference
    Text value;

    std::string getId() const override { return id; }
};
REFLECT(DBMark, id, value)
TABLE(DBMark)

static bool& s_MayWait = Resettable(true); // the last program may have left some

// The preference's name is the row's id, so a newer mark for it replaces the older one.
void Marks::Set(std::string_view preference, const Text& value) {
    DBMark mark;
    mark.id = Text(preference);
    mark.value = value;
    TableRows::Of<DBMark>(Database::Get()).InsertOrReplace(mark);
    s_MayWait = true;
}

void Marks::Settle() {
    // Inside a transaction the rows could still be rolled back, so they must not reach the
    // preferences yet.
    if (!s_MayWait || !Database::IsOpen() || Database::Get().IsInTransaction()) return;
    try {
        const auto table = TableRows::Of<DBMark>(Database::Get());
        const auto rows = table.Read();
        for (const auto& row : rows) {
            const auto& mark = static_cast<const DBMark&>(*row);
            Preferences::SetText(mark.id, mark.value);
        }
        // The rows go only after the preferences have caught up. Until then they stay, and writing
        // the same values again does no harm.
        if (!Preferences::CatchUp()) return;
        if (!rows.empty()) table.DeleteAll();
        s_MayWait = false;
    } catch (const std::exception& error) { // the grant stands; the next one tries this again
        Log::Warning("What a grant used up waits in the database: " + std::string(error.what()));
    }
}
