#pragma once
#include "data/models/ActModel.h"
#include "data/models/ItemRewardModel.h"
#include "data/records/MissionConfig.h"
#include "framework/rules/GameMode.h"

// The level data; see enemies/waves/LevelData.h.
struct EnemyZoneModel;
struct TrapModel;
struct ItemModel;
namespace json {
class Node;
}

enum class MissionType : std::int32_t { StoryMode, DailyMission, Bunker, Survival, Challenge, Strike };
enum class PlayType : std::int32_t { Normal, JetRace };
enum class EvnType : std::int32_t { Normal, Desert, Water, City, Cave };

// A mission of any mode, with its level once that was parsed. Copies share the lists.
class MissionModel {
public:
    virtual ~MissionModel() = default;

    int m_MissionId = 0;
    int m_ActId = 0; // or the challenge pack's
    Text m_Name;
    Text m_Desc;
    PlayType m_PlayType = PlayType::Normal;
    MissionType m_MissionType = MissionType::StoryMode;
    EvnType m_EvnType = EvnType::Normal;
    Text m_EnemyData; // the level as JSON
    int m_Number = 0; // within its act, pack or mode
    bool m_IsFixedCam = false;
    List<Shared<EnemyZoneModel>> m_ListZoneData = List<Shared<EnemyZoneModel>>::Empty();
    List<Shared<TrapModel>> m_ListTrapData = List<Shared<TrapModel>>::Empty();
    List<Shared<ItemModel>> m_ListItemsData = List<Shared<ItemModel>>::Empty();
    int m_PowerRequire = 0;
    int m_PowerRequireHard = 0;
    List<ItemRewardModel> m_ListReward = List<ItemRewardModel>::Empty(); // the stars
    int m_DropGold = 0;
    int m_DropGoldHard = 0;

    // Both belong to the level data's format.
    bool ParseData(const Text& levelData);
    json::Node ConvertToJSON() const;

    Shared<MissionModel> Clone() const { return CloneAny(); }
    virtual void Normalize();
    virtual int GetPowerRequire() const { return m_PowerRequire; }
    virtual Text GetMissionLogId() const; // for the analytics

protected:
    virtual Shared<MissionModel> CloneAny() const;
};

// Gives each mode's mission a Clone of its own type.
template <class Mode, class Base = MissionModel>
class MissionOfMode : public Base {
public:
    Shared<Mode> Clone() const { return CopyNormalized(static_cast<const Mode&>(*this)); }

protected:
    Shared<MissionModel> CloneAny() const override { return Clone(); }
};

class MissionStoryModeModel : public MissionOfMode<MissionStoryModeModel> {
public:
    MissionStoryModeModel(int actNumber, int levelNumber);

    Shared<ActModel> m_Act;
    int hard_mode_require = 0; // the missions that open hard and normal
    int normal_require = 0;
    MissionDifficulty m_Difficulty = MissionDifficulty::Normal;
    std::optional<WeaponItem> bonusWeapon;

    void Normalize() override;
    int GetPowerRequire() const override;
    Text GetMissionLogId() const override;
    int GetDropGold() const;
};

class MissionChallengeModeModel : public MissionOfMode<MissionChallengeModeModel> {
public:
    MissionChallengeModeModel(int packNumber, int levelNumber);

    Shared<ActModel> m_Act;
    Row<DBChallengeMission> dbChallengeMissionConfig;
    MissionDifficulty m_Difficulty = MissionDifficulty::Normal;

    void Normalize() override;
    Text GetMissionLogId() const override;
};

// A mission of a mode that grows with the player's level in it.
class LevelledMission : public MissionModel {
public:
    int m_Level = 1;
    int m_RequireClass = 0; // a hero class or -1

    void Normalize() override;
    Text GetMissionLogId() const override;
};

class MissionStrikeModeModel : public MissionOfMode<MissionStrikeModeModel, LevelledMission> {
public:
    MissionStrikeModeModel();

    Row<DBStrikeMission> dbStrikeMission;
};

class MissionSurvivalModeModel : public MissionOfMode<MissionSurvivalModeModel, LevelledMission> {
public:
    MissionSurvivalModeModel();

    Row<DBSurvivalMission> dbSurvivalMission;
};
