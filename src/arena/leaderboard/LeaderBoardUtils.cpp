#include "arena/leaderboard/LeaderBoardUtils.h"

#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/facade/Ranks.h"
#include "data/tuning/ArenaTuning.h"
#include "engine/core/Time.h"
#include "engine/values/Number.h"
#include "framework/text/TextUtils.h"

namespace LeaderBoardUtils {

TimeFrame CurrentFrame() {
    return MyUtils::GetTimeFrame(DBHelper::GetConfigInt(Tuning::LEADERBOARD_TIME_FRAME), Time::UtcNow());
}

Text GetKey(LeaderBoardType type) {
    if (type == LeaderBoardType::TotalPower) return "total_power";
    return type == LeaderBoardType::BestHero ? "best_hero" : "total_gold";
}

std::int64_t GetRecord(const DBLeaderBoard& row, LeaderBoardType type) {
    if (type == LeaderBoardType::TotalPower) return row.total_power;
    return type == LeaderBoardType::BestHero ? row.best_hero : row.total_gold;
}

Rows<DBLeaderBoard> GetRows(LeaderBoardType type) {
    auto rows = DBHelper::GetLeaderBoard(GetKey(type));
    std::erase_if(rows.Items(), [&](const auto& row) { return GetRecord(*row, type) <= 0; });
    return rows;
}

static PlayerHeroItem EntryOf(HeroModel& hero) {
    const DBArenaHero now = hero.GetArenaHero();
    PlayerHeroItem entry{.hero_ref_id = now.heroId, .level = now.level, .evolve = now.evolve, .power = now.power};
    for (const DBArenaHeroItem& item : now.hero_items)
        if (static_cast<GearType>(item.type) == GearType::Weapon)
            entry.weapon = PlayerHeroWeaponItem{.weapon_id = item.item_id, .level = item.item_level};
    return entry;
}

Row<DBLeaderBoard> GetMyScore() {
    const auto mine = std::make_shared<DBLeaderBoard>();
    mine->playerId = DBHelper::GetPlayerId();
    if (const auto player = DBHelper::GetPlayer()) {
        mine->username = player->username;
        mine->avatar = player->avatar;
    }
    if (const auto save = DBHelper::GetGameData()) {
        mine->level = save->level;
        mine->total_gold = save->total_gold;
    }
    // The powers in the save row are those of its last report to the backend.
    for (const auto& hero : DBHelper::GetListUnlockedHero()) {
        const int power = mine->hero_list.Add(EntryOf(*hero)).power;
        mine->total_power = AddHeld(mine->total_power, power);
        mine->best_hero = std::max(mine->best_hero, power);
    }
    return mine;
}

Text FormatNumber(std::int64_t value) {
    constexpr double kMillion = 1e6, kBillion = 1e9;
    const auto number = static_cast<double>(value);
    if (number >= kBillion) return AbbrevationUtils::AbbreviateNumber(static_cast<float>(value));
    return number < kMillion ? Grouped(number) : Decimals(number / kMillion, 2, 2) + "M";
}

Shared<WeaponModel> GetWeaponModelFromHeroWeapon(const PlayerHeroWeaponItem& weapon) {
    const auto model = DBHelper::GetWeaponConfig(weapon.weapon_id);
    if (model) model->m_Level = weapon.level;
    return model;
}

}
