/*
 * Keeps a weapon's values in range and derives its damage, power and comparison lines from its
 * level. Most figures pass through CalcValue, and getListSupportData reads them by name through
 * GetStat. Changes to the loaded bullets go through SetNumberBullet, which holds them within the
 * magazine.
 */
#include "data/models/WeaponModel.h"

#include "engine/templates/Values.h"
#include "engine/values/Case.h"
#include "framework/rules/StatFormula.h"

// Templates of bullets and rockets bring their own settings.
REFLECT(WeaponModel, m_PlayerWeaponUId, m_WeaponConfigId, m_Name, m_NameCode, m_HeroClass, m_Level, m_Rarity,
        m_SubRarity, m_PoseType, m_Dmg, m_Rate, m_BulletsPerShot, m_DeltaTimeBullet, m_Reload, m_Bullets, m_CurBullets,
        m_Range, m_KnockBack, m_BulletSpeed, m_Accurency, m_BulletColor, m_BulletSize, m_BulletType, m_RRarity,
        m_RLevel, m_BasePower, m_Pierce, m_PierceAutoLock, m_CollideWithGround, m_ReflectGround, m_IsBoomAtShoot,
        m_IsBoomAtImpact, m_IsAura, m_AOERange, m_SplitAtImpact, m_BulletsSub, m_SubRange, m_SubAccurency,
        m_SubDamRatio, m_CountSpecialBullet, m_IsHitAndRun, m_IsNeedPrepare, m_TimePrepare)
static const TemplateValues::Named<WeaponPoseType, BulletColor, BulletSize, BulletType> s_Named;

void WeaponModel::Normalize() {
    if (m_PoseType != WeaponPoseType::Pose_1) m_PoseType = WeaponPoseType::Pose_2;
    // calcDPSValue and the hero's damage divide by this, so it can't stay 0.
    if (m_BulletsPerShot <= 0) m_BulletsPerShot = 1;
    // Cuts the count down if the magazine is now smaller.
    SetNumberBullet(m_CurBullets);
    m_SubRarity = std::clamp(m_SubRarity, 0, 20);
    m_Range = std::max(m_Range, 10.0f);
    m_SubRange = std::max(m_SubRange, 3.0f);
    if (m_SubDamRatio <= 0) m_SubDamRatio = 0.5f;
}

// Weapons have no evolve, so it is fixed at 1.
float WeaponModel::CalcValue(float base, int level) const { return GameUtils::CalcStat(base, level, 1); }

// Averages a magazine over firing and reloading: 30 bullets of 11 damage at 5 single shots a
// second take 6 seconds, plus 2 to reload, so 330 / 8 = 41.25, rounded to 41.
float WeaponModel::calcDPSValue() const {
    const auto bullets = static_cast<float>(m_Bullets);
    const float emptied = bullets / (m_Rate * static_cast<float>(m_BulletsPerShot)); // seconds
    return std::nearbyint(calcDMGValue() * bullets / (m_Reload + emptied));
}

float WeaponModel::CalcPower() const { return m_Dmg <= 0 ? 0 : GameUtils::CalcPowerItem(m_BasePower, m_Level, 1); }

float WeaponModel::GetStat(std::string_view key) const {
    // Lets the display keys, such as "DPS", find their stat; an unknown key gives 0.
    const Text name = ToLower(Text(key));
    if (name == "dps") return calcDPSValue();
    if (name == "reload") return m_Reload;
    if (name == "rate") return m_Rate;
    if (name == "range") return m_Range;
    return 0;
}

List<ItemSupportData> WeaponModel::getListSupportData(const WeaponModel* compareTo) const {
    auto lines = List<ItemSupportData>::Empty();
    for (const char* key : {"DPS", "Reload", "Rate", "Range"}) {
        ItemSupportData& line = lines.Add({key, GetStat(key), "weapon", static_cast<int>(m_HeroClass)});
        if (!compareTo) continue;
        const float other = compareTo->GetStat(key);
        // A shorter reload is better, while the other stats are better when higher. Equal values
        // are marked Better.
        line.Mark(line.key == "Reload" ? line.value <= other : line.value >= other);
    }
    return lines;
}

void WeaponModel::SetNumberBullet(float number) {
    // The lower bound is applied last, so even a negative magazine size gives 0.
    m_CurBullets = std::max(std::min(number, static_cast<float>(m_Bullets)), 0.0f);
}
void WeaponModel::ResetData() {
    Normalize();
    SetNumberBullet(static_cast<float>(m_Bullets));
}
