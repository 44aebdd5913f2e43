#pragma once
#include "data/models/Shared.h"
#include "data/models/ZombieModel.h"
#include "engine/json/Json.h"
#include "heroes/body/CharacterBase.h"
#include "heroes/run/ItemInGame.h"

// What a level holds besides its ground: zones with their waves of enemies, traps and item boxes. MissionModel keeps
// the lists; in the stored text every record is a text of its own within its parent's.
//
// A clone shares lists and inner records with its original.

enum class TrapType : std::int32_t {
    Chasm,
    Dart,
    Laser,
    Electric,
    FireThrower,
    ToxicSmoke,
    Spike,
    BreakableBox,
    UnBreakableBox,
    BreakableWall,
    Ball,
    MovablePlatform,
    AutoSpawnBomb,
    SnowBomb,
    Keg,
    MagmaPool
};

// How the camera looks at a zone.
struct CameraProperty {
    float m_CameraWidth = 20;               // what is visible, in world units
    float m_RatioX = 0.5f, m_RatioY = 0.5f; // where its target stands: 0 at the left and at the bottom, 1 opposite
    bool m_LockX = false, m_LockY = false;  // it stays where the target was when these settings came
    float m_DeltaX = 0, m_DeltaY = 0;       // the target moves so freely, as a share of the view
    float m_MinHeight = 0;                  // it goes no lower
    float m_Damping = 0.1f;                 // seconds
    bool m_CanMoveBack = false;             // to the left

    void ParseData(const Text& data);
    json::Node ConvertToJSON() const;
    Shared<CameraProperty> Clone() const { return std::make_shared<CameraProperty>(*this); }
};

// So many of one kind, one after the other.
struct EnemyGroupModel {
    EnemyClass m_EnemyClass{};              // Runner
    BossClass m_BossClass{};                // a boss instead
    MoveDirect m_Direct = MoveDirect::Left; // where they look
    float m_Height = 0;                     // above the ground, for whoever places them
    float m_DelayTime = 0;                  // seconds until the first one appears
    int m_NumberEnemy = 1;
    float m_DeltaTime = 1; // seconds from one to the next
    Vec2 m_PositionSpawn;  // from the middle of the zone
    float m_ScaleHP = 1;
    float m_CustomRange = 0;       // how far they see; 0: as their kind does
    bool AUTO_SPAWN = false;       // they are there before the hero comes
    bool ACTIVE_WITH_ZONE = false; // and wait for him
    bool NEED_WARNING = true;      // a boss is announced

    void ParseData(const Text& data);
    json::Node ConvertToJSON() const;
    void Normalize();
    Shared<EnemyGroupModel> Clone() const { return CopyNormalized(*this); }
};

// Groups that start together.
struct EnemySubwaveModel {
    int m_SubWaveNumber = 1;
    float m_DelayTime = 0;  // seconds
    int m_TotalEnemies = 0; // as the data says
    List<Shared<EnemyGroupModel>> m_ListGroupData = List<Shared<EnemyGroupModel>>::Empty();

    void ParseData(const Text& data);
    json::Node ConvertToJSON() const;
    Shared<EnemySubwaveModel> Clone() const { return std::make_shared<EnemySubwaveModel>(*this); }
};

struct EnemyWaveModel {
    int m_WaveNumber = 1;
    List<Shared<EnemySubwaveModel>> m_ListSubwaveData = List<Shared<EnemySubwaveModel>>::Empty();
    int m_TotalEnemies = 0;

    void ParseData(const Text& data);
    json::Node ConvertToJSON() const;
    Shared<EnemyWaveModel> Clone() const { return std::make_shared<EnemyWaveModel>(*this); }
};

// A part of the map that comes alive when the hero enters it.
struct EnemyZoneModel {
    enum class ZoneType : std::int32_t { MoveAll, MoveRight, LockScene, MoveUp, TriggerFinish };
    enum class MoveDirect : std::int32_t { Left, Right, Up, Down };

    MoveDirect m_NextMoveDirect = MoveDirect::Right; // where to go on from a locked zone
    Text m_TutNameCode = "";                         // the tutorial that it begins with
    bool IS_LAST_ZONE = false;                       // its end is the mission's
    bool IS_END_LESS = false;                        // its waves repeat
    bool KEEP_CAM_PROPS = false;                     // its camera settings count again at each visit
    bool DONT_UPDATE_CAM = false;
    ZoneType m_ZoneType = ZoneType::MoveAll;
    Shared<CameraProperty> m_CamProps;
    bool m_RequireMinHeight = true;        // the camera's
    Vec2 m_Pos;                            // in the map
    float m_TriggerH = 10, m_TriggerV = 6; // half the size of its entrance
    Vec2 m_TriggerPos;                     // of the entrance, from the zone's place
    int m_TotalEnemies = 0;
    List<Shared<EnemyWaveModel>> m_ListWaveData = List<Shared<EnemyWaveModel>>::Empty();
    List<Shared<EnemyGroupModel>> m_ListEnemiesAutoSpawn = List<Shared<EnemyGroupModel>>::Empty();

    void ParseData(const Text& data);
    json::Node ConvertToJSON() const;
    void Normalize();
    Shared<EnemyZoneModel> Clone() const { return CopyNormalized(*this); }
};

struct TrapModel {
    Vec2 m_Position, m_Scale;
    float m_Rotation = 0; // degrees
    TrapType m_TrapType = TrapType::Chasm;
    float m_RangeDected = 20;
    Text m_Data = "";       // the whole entry as it was read; it is written back so
    Text m_DataExtend = ""; // what only this kind of trap knows

    void ParseData(const Text& data);
    json::Node ToJSON() const;
    Shared<TrapModel> Clone() const { return std::make_shared<TrapModel>(*this); }
};

struct ItemModel {
    Vec2 m_Pos;
    ItemInGame::ItemType m_ItemType = ItemInGame::ItemType::ItemHP;
    Text m_Data; // the whole entry as it was read; it is written back so

    void ParseData(const Text& data);
    json::Node ToJSON() const;
    Shared<ItemModel> Clone() const { return std::make_shared<ItemModel>(*this); }
};
