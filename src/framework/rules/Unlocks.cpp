#include "framework/rules/Unlocks.h"

#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/facade/Missions.h"
#include "data/facade/Rooms.h"
#include "data/models/EnemyKinds.h"
#include "data/tuning/ModeTuning.h"

static bool HasLevelFor(std::string_view mode) {
    const auto gameData = DBHelper::GetGameData();
    return gameData && gameData->level >= DBHelper::GetConfigInt(Tuning::UNLOCK_LEVEL.Of(mode));
}

bool GameUtils::IsUnlock(GameMode gameMode) {
    switch (gameMode) {
        case GameMode::Survival:
            return HasLevelFor("survival");
        case GameMode::Challenge:
            return HasLevelFor("challenge");
        case GameMode::Strike:
            return HasLevelFor("strike");
        case GameMode::Arena:
            return DBHelper::IsRoomBuilt(HomeRoom::Pvp);
        default:
            return false;
    }
}
bool GameUtils::IsUnlockAct(int actNumber) {
    constexpr int kLastMission = 6;
    const auto mission = DBHelper::GetMissionConfigByActAndNum(actNumber, kLastMission);
    return mission && DBHelper::GetDBPlayerMission(mission->missionId, NameOf(MissionDifficulty::Normal))->is_complete;
}
bool GameUtils::IsUnlockNewThemeAct() {
    return IsUnlockAct(2) || IsUnlock(GameMode::Arena) || IsUnlock(GameMode::Challenge) || IsUnlock(GameMode::Strike) ||
           IsUnlock(GameMode::Survival);
}

int GameUtils::GetActOfBoss(BossClass bossClass) {
    switch (bossClass) {
        case BossClass::Destroyer:
        case BossClass::Sheriff:
            return 2;
        case BossClass::TheHeart:
        case BossClass::PyroBat:
            return 3;
        case BossClass::BigSharky:
        case BossClass::PiratesCaptain:
            return 4;
        case BossClass::Demolisher:
        case BossClass::Devastator:
            return 5;
        case BossClass::Gremlin:
        case BossClass::Ymir:
            return 6;
        default:
            return 1;
    }
}
