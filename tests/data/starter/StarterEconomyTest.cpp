/*
 * Simulates a player's progress through the first act and checks that the starter rewards keep up
 * with its demands. Player holds the purse and the growth: Take books a reward, Spend turns it
 * into upgrades until none can be paid, and Power is compared with what the next mission asks. The
 * order matters, since each mission is met with what the earlier ones paid. A second test compares
 * the reward paid for a star with the one its row lists.
 */
#include <gtest/gtest.h>

#include "data/StarterTables.h"
#include "data/records/CombatConfig.h"
#include "data/records/Kinds.h"
#include "data/records/MissionConfig.h"
#include "data/records/ShopConfig.h"
#include "data/records/TextConfig.h"
#include "economy/missions/MissionUtils.h"
#include "engine/json/Json.h"

// A new player of the starter content, played by numbers: wins a mission, takes what it pays, spends it as the game's
// own prices ask, and goes on. Nothing here is bought with rubies, and one star of three is always missed.
namespace {
constexpr int kHank = 4, kMia = 2, kHeroRoom = 2;
constexpr float kCoinsFound = 0.25f;

// Growth of 4% a level, compounded from level 1: a base of 500 gives 500 at level 1 and 520 at
// level 2.
double Grown(double base, int level) { return base * std::pow(1.04, level - 1); }

struct Weapon {
    float power;
    int level;
};

class Player {
public:
    explicit Player(StarterTables& tables) : m_Tables(tables) {
        for (const auto& hero : tables.All<DBHeroConfig>())
            if (hero->heroId == kHank) m_BaseState = hero->base_state;
        for (const auto& room : tables.All<DBRoomConfig>())
            if (room->roomId == kHeroRoom) m_HeroRoomLimit = room->level_func;
        for (const auto& weapon : tables.All<DBWeaponConfig>()) {
            m_WeaponPower[weapon->weaponId] = weapon->base_power;
            // Level 0 marks the borrowed weapon: UpgradeWeapon refuses it, and Power counts it as
            // level 1.
            if (weapon->name_code == "Assault")
                m_Weapon = {float(weapon->base_power), 0}; // a borrowed one doesn't grow
        }
        for (const auto& gear : tables.All<DBGearConfig>()) m_GearPower[gear->gearId] = gear->base_power;
    }

    void Take(const OfferData& offer) {
        gold += offer.gold;
        m_Material += offer.material;
        m_SkillPoints += offer.skill_point;
        for (const auto& badge : offer.badges)
            if (badge.id_badge == int(HeroClass::Assault)) m_Badges += badge.num_badge;
        for (const auto& shard : offer.shards) shards[shard.id_shard] += shard.num_shard;
        // Compares base power alone, so an equal weapon also takes over and brings its own level.
        // That is how an owned one can replace the borrowed one of the same strength.
        for (const auto& weapon : offer.weapons)
            if (m_WeaponPower[weapon.weapon_id] >= m_Weapon.power)
                m_Weapon = {m_WeaponPower[weapon.weapon_id], weapon.level};
        // Gear is added at the level it comes with and isn't upgraded afterwards.
        for (const auto& gear : offer.gears) m_Gear += Grown(m_GearPower[gear.gear_id], gear.level);
        m_Experience += offer.exp;
        const double needed = m_Tables.Value("player_level_up_func", "player_level", level);
        if (m_Experience < needed) return;
        // What is left over counts towards the next level and is looked at with the next reward.
        m_Experience -= int(needed);
        level++; // one at most a reward
        // Read after the increment, so the gold is that of the level just reached.
        gold += int(m_Tables.Value("level_up_gold_func", "player_level", level));
    }

    // Each success starts again from the left, so training the hero has the first claim on gold
    // and the hero room gets what the others leave. A new room may raise the hero's limit, which
    // the next round then uses. It ends once all four refuse.
    void Spend() {
        while (TrainHero() || UpgradeWeapon() || TrainSkill() || BuildHeroRoom()) upgrades++;
    }
    double Power() const {
        return Grown(m_BaseState, heroLevel) + Grown(m_Weapon.power, std::max(1, m_Weapon.level)) + m_Gear +
               20 * m_SkillLevels;
    }

    int level = 1, heroLevel = 1, gold = 0, upgrades = 0;
    std::map<int, int> shards;

private:
    // Checks both purses before it takes from either, so a refused purchase costs nothing.
    bool Pay(int price, int& from, int other = 0, int* otherFrom = nullptr) {
        if (from < price || (otherFrom && *otherFrom < other)) return false;
        from -= price;
        if (otherFrom) *otherFrom -= other;
        return true;
    }
    bool TrainHero() {
        // Going from level 9 to 10 is such a step, so the hero stays at 9 at most in this
        // simulation.
        const bool isAscension = (heroLevel + 1) % 10 == 0; // takes rubies
        const bool mayGrow =
            !isAscension && heroLevel < m_Tables.Value("level_hero_room_func", "room_level", m_HeroRoom);
        // The increment is reached only after a payment, and its result is above zero, so the
        // whole expression is true exactly when the hero grew. The first step costs (1 + 2) * 50 =
        // 150 gold and 3 badges.
        return mayGrow && Pay((heroLevel + 2) * 50, gold, 3, &m_Badges) && ++heroLevel;
    }
    bool UpgradeWeapon() {
        // A weapon may not pass the player's own level.
        if (m_Weapon.level == 0 || m_Weapon.level >= level) return false;
        // Prices rise by a fifth a level: 100 gold and 10 material from level 1, 120 and 12 from
        // level 2.
        const double growth = std::pow(1.2, m_Weapon.level - 1);
        return Pay(int(100 * growth), gold, int(10 * growth), &m_Material) && ++m_Weapon.level;
    }
    bool BuildHeroRoom() {
        // The limit is a formula in the room's row, worked out anew for the player's present
        // level.
        const bool mayGrow = m_HeroRoom < Formula::Compile(m_HeroRoomLimit, {"player_level"})({double(level)});
        return mayGrow && Pay(int(m_Tables.Value("room_gold_func", "room_level", m_HeroRoom)), gold) && ++m_HeroRoom;
    }
    bool TrainSkill() { return Pay(2, m_SkillPoints) && ++m_SkillLevels; }

    StarterTables& m_Tables;
    std::map<int, float> m_WeaponPower, m_GearPower;
    Weapon m_Weapon{};
    Text m_HeroRoomLimit;
    double m_BaseState = 0, m_Gear = 0;
    int m_HeroRoom = 1;
    int m_Experience = 0, m_Material = 500, m_Badges = 0, m_SkillPoints = 0, m_SkillLevels = 0;
};
}

TEST(StarterEconomy, CarriesANewPlayerThroughTheFirstAct) {
    StarterTables tables;
    Player player(tables);
    const auto act = tables.All<DBActConfig>().at(0);
    const auto rewards = tables.All<DBMissionReward>();
    auto missions = tables.All<DBMissionConfig>();
    std::erase_if(missions, [](const auto& mission) { return mission->act_ref_id != 1; });
    ASSERT_EQ(missions.size(), 6u);

    int stars = 0, claimed = 0;
    for (const auto& mission : missions) {
        // Checked before this mission's rewards are taken: it must be winnable with what the
        // earlier ones gave.
        EXPECT_GE(player.Power(), mission->power) << "mission " << mission->number << " asks for too much";
        for (const auto& star : rewards)
            if (star->mission_ref_id == mission->missionId && star->requirement_type != "HP") {
                player.Take(*star->reward_normal);
                stars++;
            }
        // Only a quarter of the gold that a mission can drop is counted as picked up.
        player.gold += int(kCoinsFound * mission->data->drop_gold);
        while (claimed < 3 && stars >= (claimed + 1) * act->data->step) player.Take(act->data->rewards[claimed++]);

        const int before = player.upgrades;
        player.Spend();
        EXPECT_GT(player.upgrades, before) << "nothing to grow after mission " << mission->number;
        if (mission->number == 2) {
            EXPECT_GE(player.shards[kMia], 30) << "a second hero joins";
        }
    }
    EXPECT_EQ(claimed, 3);
    EXPECT_GE(player.level, 8) << "strike, survival and challenge open";
    // Counted after the last Spend, so this is gold left over from the upgrades.
    EXPECT_GE(player.gold, 300) << "the first room can be built";
}

TEST(StarterEconomy, AStarPaysAllThatItsRowLists) {
    StarterTables tables;
    for (const auto& star : tables.All<DBMissionReward>())
        for (const auto difficulty : {MissionDifficulty::Normal, MissionDifficulty::Hard}) {
            OfferData listed, paid;
            listed.AddOffer(difficulty == MissionDifficulty::Hard ? *star->reward_hard : *star->reward_normal);
            MissionUtils::buildRewardFor(*star, paid, difficulty);
            // As text, the whole offer is compared at once, the order of its lists included, and a
            // failure prints both sides.
            EXPECT_EQ(json::ToText(paid), json::ToText(listed)) << "mission " << star->mission_ref_id;
        }
}
