#pragma once
#include "data/models/Shared.h"
#include "data/records/Kinds.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

// One skill of a hero: triggered by the player, or passive and as high as the hero's evolve.
struct HeroSkill {
    enum class NameCode : std::int32_t; // SkillCodes.h names them

    HeroSkill() = default;
    HeroSkill(NameCode nameCode, float coolDown) : m_NameCode(nameCode), m_CoolDown(coolDown) {}

    int m_Level = 0;
    Text m_Name;
    NameCode m_NameCode{-1}; // None
    float m_CoolDown = 0;    // seconds
    float m_CoolDownPvPMin = 0;
    float m_CoolDownPvPMax = 0;
    int m_Charge = 1;
    float m_Energy = 0;
    bool m_RequireJoystick = false;
    bool m_RequireAim = false; // starts when its button is released
    Text m_Desc;
    Text m_HeroName;
    Text m_HeroNameCode;
    HeroClass m_Class = HeroClass::None;
    Map<Text, float> m_SkillData; // "dmg", "time", "value", "passive", "range" and others, some also with "_pvp"

    void Normalize();
    Shared<HeroSkill> Clone() const { return CopyNormalized(*this); }
    bool IsPassive() const { return m_SkillData.Get("passive_skill") == 1; }
    void GetLevelFromDB();
    float CalcPower(int level) const; // its share of the hero's power
};
