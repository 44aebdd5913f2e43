/*
 * Describes a piece of gear with at most one main support and a list of others. Base values are
 * stored unscaled and the level is applied on each call, so a change of m_Level needs no other
 * field updated.
 */
#pragma once
#include "data/models/ItemSupportData.h"
#include "data/models/Shared.h"
#include "data/records/Kinds.h"

struct GearStatSupport {
    BaseStat m_SupportType = BaseStat::HP;
    float m_SupportValue = 0;
};

struct GearModel {
    Text m_PlayerGearUId = ""; // of an owned one
    HeroClass m_HeroClass = HeroClass::Tanker;
    int m_Level = 0;
    Text m_Name;
    Text m_NameCode;
    float m_RRarity = 0;
    float m_RLevel = 0;
    int m_GearConfigId = 0;
    float m_BasePower = 0;
    ItemRarity m_Rarity = ItemRarity::Common;
    int m_SubRarity = 0;
    GearType m_GearType = GearType::Weapon;
    std::optional<GearStatSupport> m_MainStatSupport; // grows with the level
    List<GearStatSupport> m_OthersStatSupport;        // don't

    void Normalize();
    Shared<GearModel> Clone() const { return CopyNormalized(*this); }

    float CalcPower() const;
    float calcMainSupportValue() const; // 0 without a main support
    // Expects a configured value; one that is already scaled would grow twice.
    float calcSupportValue(float base) const;
    float GetSupportValueByType(BaseStat type) const; // as configured; 0 when it has none
    // The main support comes first, then the others in their order; without compareTo no line is
    // marked.
    List<ItemSupportData> getListSupportData(const GearModel* compareTo = nullptr) const;
};
