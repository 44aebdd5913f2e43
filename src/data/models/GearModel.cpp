/*
 * Works out the power and support values of a piece of gear, and lists the supports as lines that
 * can be marked against another piece. The main support is scaled by the level, while the others
 * are listed as configured.
 */
#include "data/models/GearModel.h"

#include "engine/values/EnumName.h"
#include "framework/objects/SimpleLog.h"
#include "framework/rules/StatFormula.h"

// A value of 25 becomes 20, and -1 becomes 0.
void GearModel::Normalize() { m_SubRarity = std::clamp(m_SubRarity, 0, 20); }

float GearModel::CalcPower() const { return GameUtils::CalcPowerItem(m_BasePower, m_Level, 1); }

float GearModel::calcSupportValue(float base) const { return GameUtils::CalcStat(base, m_Level, 1); }

float GearModel::calcMainSupportValue() const {
    if (m_MainStatSupport) return calcSupportValue(m_MainStatSupport->m_SupportValue);
    SimpleLog::Log("Null mainsupport", m_PlayerGearUId);
    return 0;
}

// The main support is looked at first, so it wins over another one of the same type. The level
// plays no part in the result.
float GearModel::GetSupportValueByType(BaseStat type) const {
    if (m_MainStatSupport && m_MainStatSupport->m_SupportType == type) return m_MainStatSupport->m_SupportValue;
    for (const GearStatSupport& other : m_OthersStatSupport)
        if (other.m_SupportType == type) return other.m_SupportValue;
    return 0;
}

List<ItemSupportData> GearModel::getListSupportData(const GearModel* compareTo) const {
    auto lines = List<ItemSupportData>::Empty();
    const auto add = [&](BaseStat type, float value) -> ItemSupportData& {
        return lines.Add({Text(EnumName(type)), value, "gear", static_cast<int>(m_HeroClass)});
    };
    if (m_MainStatSupport) {
        const BaseStat type = m_MainStatSupport->m_SupportType;
        ItemSupportData& line = add(type, calcMainSupportValue());
        // The line's value is already scaled by the level, so the other piece's configured value
        // is scaled by its own level before the two are compared. A tie marks the line as true.
        if (compareTo) line.Mark(line.value >= compareTo->calcSupportValue(compareTo->GetSupportValueByType(type)));
    }
    for (const auto& [type, value] : m_OthersStatSupport) {
        ItemSupportData& line = add(type, value);
        // A type that the other piece lacks counts as 0.
        if (compareTo) line.Mark(value >= compareTo->GetSupportValueByType(type));
    }
    return lines;
}
