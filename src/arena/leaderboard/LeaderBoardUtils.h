#pragma once
#include "data/models/WeaponModel.h"
#include "data/records/Boards.h"
#include "framework/rules/TimeFrames.h"

enum class LeaderBoardType { TotalPower, BestHero, TotalGold };

namespace LeaderBoardUtils {

TimeFrame CurrentFrame(); // the boards are downloaded once in each
inline Text GetCurrentLeaderBoardFrame() { return CurrentFrame().key; }
Text GetKey(LeaderBoardType type);
std::int64_t GetRecord(const DBLeaderBoard& row, LeaderBoardType type);
Rows<DBLeaderBoard> GetRows(LeaderBoardType type); // the stored ones that have a record
Row<DBLeaderBoard> GetMyScore();                   // made here, without a rank
Text FormatNumber(std::int64_t value);             // "999,999", "2.50M", "1.25B"
Shared<WeaponModel> GetWeaponModelFromHeroWeapon(const PlayerHeroWeaponItem& weapon); // none for an unknown one

}
