#pragma once
#include "data/models/GearModel.h"
#include "data/models/HeroSkill.h"
#include "data/models/WeaponModel.h"
#include "data/records/PlayerInventory.h"

struct HeroModel;
struct DBArenaHero;
struct DBArenaHeroItem;

struct HeroSkin {
    Text m_Name;
    Text m_NameCode;
    int m_Price = 0;
    bool m_IsUnlock = false;
    Text m_HeroNameCode;
    Text m_HeroName;
    int m_ChargeNumber = 1;

    static HeroSkin Default(const HeroModel& hero);
};

// A hero, owned or not. As it is built it has the base stats; CalcStats gives one with those of its level and items.
struct HeroModel {
    Text m_PlayerHeroUId = ""; // of an owned one
    int m_HeroConfigId = -1;
    HeroClass m_HeroClass = HeroClass::Tanker;
    Text m_Name;
    Text m_NameCode;
    Text m_Desc;
    Text m_PassiveDesc;
    ItemRarity m_Rarity = ItemRarity::Common;
    int m_BaseState = 0; // the base of its power
    float m_HP = 0;
    float m_Dmg = 0; // a bullet's, once computed
    float m_Crit = 0;
    float m_CritChance = 0;
    float m_MoveSpeed = 0;
    float m_RangeDetect = 100;
    float m_CDReduce = 0;
    float m_ReloadReduce = 0;
    float m_REvolve = 0;
    float m_RLevel = 0;
    float m_Energy = 0;
    float m_EnergyRegen = 0;
    float m_DEF = 0;
    int m_JumpCount = 1;
    bool m_IsUnlock = false; // owned
    int m_Level = 0;
    int m_Evolve = 0;
    float m_TotalPower = 0; // a whole number
    Text m_SkinName = "default";
    int m_MaxBullet = 0;
    int m_BusyStatus = 0;
    int arena_bot = 0; // 1: the arena gives its health and power
    int m_ArenaBotHp = 0;
    int m_ArenaBotPower = 0;
    List<Shared<HeroSkill>> m_ListSkill = List<Shared<HeroSkill>>::Empty(); // clones share it
    List<HeroSkin> m_ListSkins = List<HeroSkin>::Empty();
    Row<DBHeroEquipment> m_HeroEquipment;
    Row<DBHeroShard> m_HeroShard;
    Shared<WeaponModel> m_Weapon;
    Shared<GearModel> m_Helmet;
    Shared<GearModel> m_Gloves;
    Shared<GearModel> m_Armor;
    Shared<GearModel> m_Bag;
    Shared<GearModel> m_Belt;
    List<Shared<GearModel>> m_ListGear =
        List<Shared<GearModel>>::Empty(); // those five; an empty slot is an empty entry
    Map<Text, float> m_Data;              // the hero's own tuning values

    void Normalize();
    Shared<HeroModel> Clone() const { return CopyNormalized(*this); }
    float GetDPS() const; // needs a weapon; every clone has one

    void LoadEquipments();
    void ReloadHeroEquipment();
    void ReloadHeroShard();
    void UpdateSkillLevel();
    Shared<HeroModel> GetHeroDataFromDB() const;

    // Loads the hero's items and skills too.
    Shared<HeroModel> CalcStats();
    Map<HeroClass, int> GetListSetItem() const; // worn gear by its class
    List<DBArenaHeroItem> GetArenaItems() const;
    DBArenaHero GetArenaHero();
};
