#include "weapons/damage/DamModel.h"

#include <algorithm>

// Ids grow, so the place of a new one is nearly always the end.
bool DamHistory::ReceiveDam(int instanceID) {
    const auto place = std::lower_bound(m_ListDam.begin(), m_ListDam.end(), instanceID);
    if (place != m_ListDam.end() && *place == instanceID) return false;
    m_ListDam.insert(place, instanceID);
    return true;
}

bool DamHistory::CheckCanReceiveDam(int instanceID) const {
    return !std::binary_search(m_ListDam.begin(), m_ListDam.end(), instanceID);
}
