/*
 * Makes a rename free while name_change_count is 0, then charges the configured rubies, never
 * below 0.
 */
#include "economy/profile/NamePrice.h"

#include "data/facade/Config.h"
#include "data/tuning/ProfileTuning.h"

Price PriceOfNewName(const DBGameData& save) {
    const int rubies = save.name_change_count > 0 ? DBHelper::GetConfigInt(Tuning::NAME_CHANGE_RUBY) : 0;
    return Price::Ruby(std::max(rubies, 0));
}
