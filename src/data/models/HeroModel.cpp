/*
 * Fills in what a hero model lacks and reloads its equipment, shards and skill levels from stored
 * rows. LoadEquipments works from the equipment row the model already holds, so
 * ReloadHeroEquipment has to run before it when the stored row has changed.
 */
#include "data/models/HeroModel.h"

#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/state/GameConfigManager.h"
#include "data/store/DBService.h"

void HeroModel::Normalize() {
    // GetDPS reads the weapon without a check, so a hero without one gets the default of his
    // class.
    if (!m_Weapon) m_Weapon = GameUtils::LoadDefaultWeapon(m_HeroClass);
    m_JumpCount = std::max(m_JumpCount, 1);
    m_Level = std::max(m_Level, 1);
    if (m_Energy <= 0) m_Energy = 1000;
    if (m_EnergyRegen <= 0) m_EnergyRegen = 100;
    // Whatever skins were listed give way to the single default one, which carries the hero's
    // names.
    m_ListSkins.clear();
    m_ListSkins.Add(HeroSkin::Default(*this));
    m_SkinName = "default";
}

HeroSkin HeroSkin::Default(const HeroModel& hero) {
    return {.m_Name = "default",
            .m_NameCode = "default",
            .m_IsUnlock = true,
            .m_HeroNameCode = hero.m_NameCode,
            .m_HeroName = hero.m_Name};
}

// With 10 damage, a rate of 2 and 3 bullets per shot this gives 60.
float HeroModel::GetDPS() const { return m_Dmg * m_Weapon->m_Rate * static_cast<float>(m_Weapon->m_BulletsPerShot); }

void HeroModel::LoadEquipments() {
    // Without an equipment row the items already in the slots stay, and only the list below is
    // filled from them.
    if (m_HeroEquipment) {
        m_Weapon = DBHelper::GetPlayerWeaponByUId(m_HeroEquipment->weapon_uid);
        // Here and not below: a weapon that stays would become faster with every call.
        if (m_Weapon) m_Weapon->m_BulletSpeed *= GameConfigManager::getInstance()->CF_SCALE_BULLET_SPEED_HERO;
        m_Helmet = DBHelper::GetPlayerGearByUId(m_HeroEquipment->helmet_uid);
        m_Gloves = DBHelper::GetPlayerGearByUId(m_HeroEquipment->gloves_uid);
        m_Armor = DBHelper::GetPlayerGearByUId(m_HeroEquipment->armor_uid);
        m_Bag = DBHelper::GetPlayerGearByUId(m_HeroEquipment->bag_uid);
        m_Belt = DBHelper::GetPlayerGearByUId(m_HeroEquipment->belt_uid);
    }
    // Empty slots are kept, so each place in the list stands for the same slot.
    m_ListGear.Items() = {m_Helmet, m_Gloves, m_Armor, m_Bag, m_Belt};
}

void HeroModel::ReloadHeroEquipment() { m_HeroEquipment = DBService::GetHeroEquipment(m_PlayerHeroUId); }
void HeroModel::ReloadHeroShard() { m_HeroShard = DBHelper::GetHeroShard(m_HeroConfigId); }
// The database knows how the player trained his. Others' count as untrained, but for their stars.
void HeroModel::UpdateSkillLevel() {
    // Clones share these skills, so a level set here shows in them too. For a hero without a uid,
    // a passive skill at evolve 3 gets level 3, at evolve 0 level 1, and an active one gets 0.
    for (const auto& skill : m_ListSkill) {
        if (m_PlayerHeroUId.empty())
            skill->m_Level = skill->IsPassive() ? std::max(m_Evolve, 1) : 0;
        else
            skill->GetLevelFromDB();
    }
}
// Only the configuration id goes into the lookup, so this model's own level and items have no part
// in it.
Shared<HeroModel> HeroModel::GetHeroDataFromDB() const {
    return DBHelper::GetHeroFromConfig(DBHelper::getHeroConfig(m_HeroConfigId));
}
