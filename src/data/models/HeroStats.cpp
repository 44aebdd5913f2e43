/*
 * Works out a hero's fighting stats and total power, and packs the hero for the arena. CalcStats
 * clones the hero, scales the configured values by level and evolve, then lets a Stats helper add
 * gear and set bonuses into the clone before weapon and skills are counted. The original is
 * changed on the way too, through its skill list and the fixed arena values. GetArenaHero takes
 * its power from that clone.
 */
#include "data/facade/Heroes.h"
#include "data/models/BonusSetItem.h"
#include "data/records/Boards.h"
#include "engine/values/Number.h"
#include "framework/rules/StatFormula.h"

namespace {

// The stats that items and gear sets raise.
class Stats {
public:
    explicit Stats(HeroModel& hero) : m_Hero(hero) {}

    // Amounts are added, so gear and sets may raise the same stat in any order; kinds without a
    // case are ignored.
    void Add(BaseStat stat, float amount) {
        switch (stat) {
            case BaseStat::HP:
                m_Hero.m_HP += amount;
                break;
            case BaseStat::Dmg:
                m_Hero.m_Dmg += amount;
                break;
            case BaseStat::Crit:
                m_Hero.m_Crit += amount;
                break;
            case BaseStat::Crit_Chance:
                m_Hero.m_CritChance += amount;
                break;
            case BaseStat::Move_Speed:
                m_Hero.m_MoveSpeed += amount;
                break;
            case BaseStat::CD_Reduce:
                m_Hero.m_CDReduce += amount;
                break;
            case BaseStat::Max_Bullet:
                // Summed apart from the hero because it is a share, which CalcStats can apply only
                // once all of them are known.
                m_MoreBullets += amount;
                break;
            case BaseStat::Reload_Reduce:
                m_Hero.m_ReloadReduce += amount;
                break;
            default:
                break;
        }
    }
    void AddGear(const GearModel& gear) {
        if (gear.m_MainStatSupport) Add(gear.m_MainStatSupport->m_SupportType, gear.calcMainSupportValue());
        for (const GearStatSupport& other : gear.m_OthersStatSupport) Add(other.m_SupportType, other.m_SupportValue);
    }
    void AddSetBonus(HeroClass gearClass, int count) {
        const auto table = BonusSetItem::GetBonusSetItem();
        if (!table) return;
        for (const auto& [stat, amount] : table->GetBonus(gearClass, count)) Add(static_cast<BaseStat>(stat), amount);
    }
    float MoreBullets() const { return m_MoreBullets; } // as a share of the weapon's magazine

private:
    HeroModel& m_Hero;
    float m_MoreBullets = 0;
};

}

Shared<HeroModel> HeroModel::CalcStats() {
    LoadEquipments();
    Normalize();
    const auto base = GetHeroDataFromDB();
    const auto hero = Clone();
    // Without a configuration the clone goes back uncalculated, and the fixed arena values below
    // are not applied either.
    if (!base) return hero;

    hero->m_Data = base->m_Data;
    m_ListSkill.Items() = base->m_ListSkill.Items(); // the clone shares the list
    hero->m_HP = GameUtils::CalcStat(base->m_HP, m_Level, m_Evolve);
    // Spreads damage per second over bullets: 300 at 5 shots a second with 2 bullets each gives
    // 30. Gear, sets and the weapon later add to this figure undivided.
    hero->m_Dmg = GameUtils::CalcStat(base->m_Dmg, m_Level, m_Evolve) /
                  (m_Weapon->m_Rate * static_cast<float>(m_Weapon->m_BulletsPerShot));
    // Items add onto these two, so leftovers in the clone would be counted twice.
    hero->m_CDReduce = 0;
    hero->m_ReloadReduce = 0;

    Stats stats(*hero);
    float itemPower = 0;
    for (const auto& gear : m_ListGear) {
        if (!gear) continue;
        stats.AddGear(*gear);
        itemPower += gear->CalcPower();
    }
    for (const auto& [gearClass, count] : GetListSetItem())
        if (count >= 3) stats.AddSetBonus(gearClass, count);
    hero->m_Dmg += m_Weapon->calcDMGValue();
    itemPower += m_Weapon->CalcPower();
    // Shares of 0.25 on a magazine of 30 give 37.5, cut to 37.
    hero->m_MaxBullet = static_cast<int>((stats.MoreBullets() + 1) * static_cast<float>(m_Weapon->m_Bullets));

    UpdateSkillLevel();
    float skillPower = 0;
    for (const auto& skill : m_ListSkill) skillPower += skill->CalcPower(skill->m_Level);
    const auto baseState = static_cast<float>(m_BaseState);
    hero->m_TotalPower = std::trunc(skillPower + (itemPower + GameUtils::CalcStat(baseState, m_Level, m_Evolve)));

    // Comes last so that the fixed HP replaces the calculated one, in this hero as well as in the
    // clone. The power below has its own condition.
    if (arena_bot == 1) m_HP = hero->m_HP = static_cast<float>(m_ArenaBotHp);
    if (m_ArenaBotPower > 0) m_TotalPower = hero->m_TotalPower = static_cast<float>(m_ArenaBotPower);
    return hero;
}

// Empty slots and the weapon don't count. Three pieces of one class and one of another give 3 and
// 1, so only the first reaches CalcStats' threshold.
Map<HeroClass, int> HeroModel::GetListSetItem() const {
    auto counts = Map<HeroClass, int>::Empty();
    for (const auto& gear : m_ListGear)
        if (gear) counts[gear->m_HeroClass]++;
    return counts;
}

// Empty slots leave no entry, so the type, not the position, tells the slot.
List<DBArenaHeroItem> HeroModel::GetArenaItems() const {
    auto items = List<DBArenaHeroItem>::Empty();
    if (m_Weapon) items.Add({static_cast<int>(GearType::Weapon), m_Weapon->m_WeaponConfigId, m_Weapon->m_Level});
    for (const auto& gear : m_ListGear)
        if (gear) items.Add({static_cast<int>(gear->m_GearType), gear->m_GearConfigId, gear->m_Level});
    return items;
}

DBArenaHero HeroModel::GetArenaHero() {
    // GetArenaItems reads the equipment without loading it, so this has to come first.
    LoadEquipments();
    DBArenaHero hero{.hero_items = GetArenaItems()};
    hero.power = ToInt(CalcStats()->m_TotalPower);
    hero.heroId = m_HeroConfigId;
    hero.level = m_Level;
    hero.evolve = m_Evolve;
    return hero;
}
