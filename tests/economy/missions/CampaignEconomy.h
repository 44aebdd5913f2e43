/*
 * Plays the economy of a whole campaign for tests that derive from it. The constructor creates a
 * fresh guest in the built database and remembers his first hero. A test goes through Missions,
 * calls Win for each and then Spend, which puts on the best items and buys upgrades until none can
 * be had. Heroes are fetched anew by uid for every decision, so each step sees what the last one
 * changed.
 */
#pragma once
#include <gtest/gtest.h>

#include "data/OpenDatabase.h"
#include "data/facade/Account.h"
#include "data/facade/HeroSkills.h"
#include "data/facade/Missions.h"
#include "data/facade/Rooms.h"
#include "data/facade/Rows.h"
#include "economy/heroes/HeroCosts.h"
#include "economy/items/ItemActions.h"
#include "economy/items/ItemCosts.h"
#include "economy/kit/OfflineMgr.h"
#include "economy/missions/MissionActions.h"
#include "economy/missions/MissionUtils.h"
#include "economy/rooms/RoomActions.h"
#include "heroes/run/InGameManager.h"
#include "support/HeroOfPower.h"

// A new player wins each mission once and spends what it pays on Hank, all through the game's own actions. He always
// misses the star for health, opens no chest, watches no video and buys nothing.
class CampaignEconomy : public testing::Test {
protected:
    static constexpr GearType kSlots[] = {GearType::Helmet, GearType::Gloves, GearType::Armor, GearType::Bag,
                                          GearType::Belt};

    CampaignEconomy() {
        // Seeded before anything is created, so that random results repeat from run to run.
        Random::Seed(1);
        OfflineMgr::InitData();
        m_Hank = DBHelper::GetListPlayerHeros()[0]->uid;
    }
    static Rows<DBMissionConfig> Missions() { return DBHelper::GetList<DBMissionConfig>(); } // in the order of play
    Shared<HeroModel> Hank() const { return DBHelper::GetHeroFromPlayerHeroId(m_Hank)->CalcStats(); }

    static void Win(const DBMissionConfig& mission, const Text& difficulty) {
        constexpr float kCoinsFound = 0.25f;
        // The coins have to be set before the mission is completed, as they are not among its
        // arguments. A drop of 400 gives 100.
        InGameManager::getInstance()->m_CoinCollected = kCoinsFound * static_cast<float>(mission.data->drop_gold);
        OfflineLogic::CompleteMission(mission.missionId, difficulty, true, false, true, [](auto&&...) {});
        // Two stars for each mission up to this one, which holds only if an act's missions are won
        // in order. With a step of 3, the third mission has 6 stars and claims reward 2.
        const int stars = 2 * mission.number;
        // Act ids serve as positions counted from 1, so the list must hold the acts in that order
        // without gaps.
        const int step = DBHelper::GetListActConfigs()[static_cast<std::size_t>(mission.act_ref_id) - 1]->data->step;
        OfflineLogic::ClaimActRewards(mission.act_ref_id, difficulty, stars / step);
    }
    static void WearTheBest(const Text& uid) {
        // Calculated again for each slot, so that the items put on before are taken into account.
        const auto hero = [&] { return DBHelper::GetHeroFromPlayerHeroId(uid)->CalcStats(); };
        DBHelper::GetAllPlayersHeroModels(); // skills have their levels only while these are kept
        if (const auto weapon = HeroUtils::FindBestWeapon(*hero(), false))
            OfflineLogic::EquipWeapon(uid, weapon->m_PlayerWeaponUId);
        for (const GearType slot : kSlots)
            if (const auto gear = HeroUtils::FindBestGear(*hero(), slot, false))
                OfflineLogic::EquipGear(uid, gear->m_PlayerGearUId);
    }
    void Spend() const {
        // Comes first because UpgradeWeapon improves the weapon he wears.
        WearTheBest(m_Hank);
        // Stops at the first success and starts over, so the hero's level goes before all else and
        // the weapon comes last. The loop ends when all four refuse in one round.
        while (TrainHero() || BuildHeroRoom() || TrainSkill() || UpgradeWeapon()) {
        }
    }

    // Opened before the constructor's body runs, which InitData relies on.
    OpenDatabase database{Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME};

private:
    bool TrainHero() const { return OfflineLogic::LevelUpHero(m_Hank, static_cast<int>(HeroClass::Assault)).success; }
    bool BuildHeroRoom() const {
        constexpr int kRoom = static_cast<int>(HomeRoom::Equipment);
        // The room is tried only once the hero has reached the level cap, since UpgradeRoom
        // already spends when it succeeds.
        if (Hank()->m_Level < HeroUtils::GetMaxLevel() || !OfflineLogic::UpgradeRoom(kRoom).success) return false;
        const auto room = DBHelper::GetPlayerRoom(kRoom);
        room->time_start = Time::UtcNow().AddDays(-1); // he comes back tomorrow
        DBHelper::AddNewItem(room);
        return OfflineLogic::CompleteUpgradeRoom(kRoom, "normal").success;
    }
    bool TrainSkill() const {
        // Copies the list, as the hero it comes from is gone after this line. At least two skills
        // are expected; on a tie the first is trained, so 3 and 3 become 4 and 3, then 4 and 4.
        const auto skills = Hank()->m_ListSkill;
        const HeroSkill& lower = *(skills[0]->m_Level <= skills[1]->m_Level ? skills[0] : skills[1]);
        return OfflineLogic::UpgradeSkill(lower, {DBHelper::GetHeroSkillRequire(lower.m_Level)}).success;
    }
    // He keeps his rubies for the hero.
    bool UpgradeWeapon() const {
        // Holds the hero for as long as the reference to his weapon is used.
        const auto hank = Hank();
        const WeaponModel& weapon = *hank->m_Weapon;
        const auto price = HeroUtils::CostOfNextItemLevel(weapon.m_Rarity, weapon.m_Level);
        return weapon.m_Level < hank->m_Level && price.ruby_price == 0 &&
               OfflineLogic::UpgradeItem(static_cast<int>(GearType::Weapon), weapon.m_PlayerWeaponUId, price).success;
    }

    Text m_Hank;
};
