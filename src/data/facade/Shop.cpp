/*
 * Finds the player's stamina and gift code rows, or makes up unsaved ones that already carry the
 * keys they were sought by.
 */
#include "data/facade/Shop.h"

#include "data/facade/NewRow.h"

namespace DBHelper {

Row<DBPlayerStamina> GetPlayerStamina(int staminaId, const Text& time_frame) {
    return OrNewRow(DBQueries::getPlayerStaminaBy(staminaId, time_frame), [&](DBPlayerStamina& row) {
        row.staminaId = staminaId;
        row.time_frame = time_frame;
    });
}
Row<DBPlayerGiftCode> GetPlayerGiftCode(const Text& name_code) {
    return OrNewRow(DBQueries::GetPlayerGiftCode(name_code), [&](DBPlayerGiftCode& row) { row.name_code = name_code; });
}

}
