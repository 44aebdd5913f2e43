#pragma once
#include "data/models/ItemSupportData.h"
#include "data/models/Shared.h"
#include "data/records/Kinds.h"

enum class WeaponPoseType : std::int32_t { Pose_1 = 1, Pose_2 };
enum class BulletColor : std::int32_t {
    orange,
    green,
    blue,
    pink,
    purple,
    yellow,
    turquoise,
    red,
    blue_yellow,
    pink_yellow,
    purple_blue,
    turquoise_pink
};
enum class BulletSize : std::int32_t { small, big };
enum class BulletType : std::int32_t { repeater, oneshot, piercing, double_gun, circle };

struct WeaponModel {
    Text m_PlayerWeaponUId = ""; // of an owned one
    int m_WeaponConfigId = -1;
    Text m_Name;
    Text m_NameCode;
    HeroClass m_HeroClass = HeroClass::Assault;
    int m_Level = 1;
    ItemRarity m_Rarity = ItemRarity::Common;
    int m_SubRarity = 0;
    WeaponPoseType m_PoseType = WeaponPoseType::Pose_1;
    float m_Dmg = 0;  // a bullet
    float m_Rate = 1; // shots a second
    int m_BulletsPerShot = 1;
    float m_DeltaTimeBullet = 0.01f; // seconds between the bullets of one shot
    float m_Reload = 2;              // seconds
    int m_Bullets = 0;               // the magazine
    float m_CurBullets = 0;          // left in it
    float m_Range = 15;
    float m_KnockBack = 1;
    float m_BulletSpeed = 40;
    float m_Accurency = 0; // degrees
    BulletColor m_BulletColor = BulletColor::orange;
    BulletSize m_BulletSize = BulletSize::small;
    BulletType m_BulletType = BulletType::repeater;
    float m_RRarity = 0;
    float m_RLevel = 0;
    float m_BasePower = 0;

    // What its bullets do
    int m_Pierce = 1;
    bool m_PierceAutoLock = false;
    bool m_CollideWithGround = true;
    int m_ReflectGround = 0;
    bool m_IsBoomAtShoot = false;
    bool m_IsBoomAtImpact = false;
    bool m_IsAura = false;
    float m_AOERange = 2;
    bool m_SplitAtImpact = false;
    int m_BulletsSub = 3; // that one splits into
    float m_SubRange = 5;
    float m_SubAccurency = 30;
    float m_SubDamRatio = 0.5f; // of the main bullet's damage
    int m_CountSpecialBullet = 0;

    bool m_IsHitAndRun = false;
    bool m_IsNeedPrepare = false;
    float m_TimePrepare = 0;

    void Normalize();
    Shared<WeaponModel> Clone() const { return CopyNormalized(*this); }

    float CalcValue(float base, int level) const;
    float calcDMGValue() const { return CalcValue(m_Dmg, m_Level); }
    float calcSupportValue(float base) const { return CalcValue(base, m_Level); }
    float calcDPSValue() const; // over a magazine and its reload
    float CalcPower() const;
    float GetStat(std::string_view key) const; // "dps", "reload", "rate" or "range", in any case
    List<ItemSupportData> getListSupportData(const WeaponModel* compareTo = nullptr) const;

    void SetNumberBullet(float number); // from 0 to the magazine's size
    void AddBullet(float number) { SetNumberBullet(m_CurBullets + number); }
    void ResetData(); // a full magazine
};
