#include <gtest/gtest.h>

#include "data/OpenDatabase.h"
#include "data/facade/Missions.h"
#include "data/facade/Rows.h"
#include "data/models/EnemyKinds.h"
#include "data/state/GameDataManager.h"
#include "engine/draw/Picture.h"
#include "engine/values/EnumName.h"
#include "ingame/map/LevelPlan.h"
#include "support/StoryLevels.h"

namespace {

using Block = figures::Level::Block;

std::vector<Shared<EnemyGroupModel>> GroupsOf(const EnemyZoneModel& zone) {
    std::vector<Shared<EnemyGroupModel>> groups;
    for (const auto& group : zone.m_ListEnemiesAutoSpawn) groups.push_back(group);
    for (const auto& wave : zone.m_ListWaveData)
        for (const auto& subwave : wave->m_ListSubwaveData)
            for (const auto& group : subwave->m_ListGroupData) groups.push_back(group);
    return groups;
}

// Where a trap or a piece hurts somebody, from left to right.
struct Danger {
    Vec2 at;
    float from, to;

    static Danger Around(Vec2 at, float reach) { return {at, at.x - reach, at.x + reach}; }
    static Danger OfDart(Vec2 at, float turn, const LevelPlan& plan) {
        constexpr float kFarthest = 30, kStep = 0.5f;
        const auto isStopped = [&](float x) { return plan.look.GroundBelow({x, kSky}) > at.y; };
        if (std::abs(turn) != 90) return Around(at, kBody);
        const float step = turn > 0 ? -kStep : kStep;
        float end = at.x + step;
        while (std::abs(end - at.x) < kFarthest && !isStopped(end)) end += step;
        return {at, std::min(at.x, end), std::max(at.x, end)};
    }
    static std::vector<Danger> In(const LevelPlan& plan) {
        std::vector<Danger> all;
        for (const auto& trap : plan.traps)
            if (trap->m_TrapType == TrapType::Dart)
                all.push_back(OfDart(trap->m_Position, trap->m_Rotation, plan));
            else if (std::ranges::count(kOnTheSpot, trap->m_TrapType))
                all.push_back(Around(trap->m_Position, kBody));
        for (const Piece& piece : plan.pieces) {
            const bool isThrown = piece.kind == "kegs" || piece.kind == "snowballs";
            if (piece.kind == "darts") all.push_back(OfDart(piece.at, piece["turn"], plan));
            if (piece.kind == "magma") all.push_back(Around(piece.at, piece["wide"] / 2 + kBody));
            if (piece.kind == "stones" || piece.kind == "ice") all.push_back(Around(piece.at, kBlast));
            if (isThrown && !piece.route.empty()) all.push_back(Around(piece.route.back(), kBlast));
            if (isThrown && piece.route.empty())
                all.push_back(Around(piece.at + Vec2{std::copysign(kThrown, piece["speed"]), 0}, kScatters));
        }
        return all;
    }

private:
    static constexpr float kBody = 0.5f, kBlast = 1.5f, kThrown = 7, kScatters = 3, kSky = 1000;
    static constexpr TrapType kOnTheSpot[] = {TrapType::Laser, TrapType::Electric,   TrapType::FireThrower,
                                              TrapType::Spike, TrapType::ToxicSmoke, TrapType::Ball};
};

// What makes a level fair, and is easily got wrong in its text.
class Levels : public testing::TestWithParam<StoryLevel> {
protected:
    static bool IsLocked(const EnemyZoneModel& zone) { return zone.m_ZoneType == EnemyZoneModel::ZoneType::LockScene; }
    static float Entrance(const EnemyZoneModel& zone) { return zone.m_Pos.x + zone.m_TriggerPos.x - zone.m_TriggerH; }
    static float HalfView(const EnemyZoneModel& zone) { return zone.m_CamProps->m_CameraWidth / 2; }
    static bool ReachesPlatforms(const EnemyZoneModel& zone) {
        using enum EnemyClass;
        constexpr EnemyClass kOnlyRun[] = {Runner, Poggy, Sharky, Ticky, Dog, Fish};
        return std::ranges::any_of(
            GroupsOf(zone), [&](const auto& group) { return !std::ranges::count(kOnlyRun, group->m_EnemyClass); });
    }
    bool IsBuried(Vec2 foot) const {
        return std::ranges::any_of(plan.look.blocks, [&](const Block& block) {
            return block.kind == Block::Kind::Solid && block.area.Contains(foot + Vec2{0, 0.05f});
        });
    }
    bool HasFloor(Vec2 foot) const {
        return !IsBuried(foot) && std::ranges::any_of(plan.look.blocks, [&](const Block& block) {
            return block.kind != Block::Kind::Behind && block.area.Contains(foot - Vec2{0, 0.2f});
        });
    }

    OpenDatabase database{Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME};
    LevelPlan plan = LevelPlan::Load(GetParam().plan).value();
};

TEST_P(Levels, ComeBackFromTheStoredFormAsTheyWereWritten) {
    MissionModel written, read;
    written.m_ListZoneData = plan.zones;
    written.m_ListTrapData = plan.traps;
    written.m_ListItemsData = plan.items;
    const Text stored = written.ConvertToJSON().Write();
    ASSERT_TRUE(read.ParseData(stored));
    EXPECT_EQ(read.ConvertToJSON().Write(), stored);
}

// Until the hero enters their zone they can't be hit. Chasers and dogs wait for nobody: they hunt him from anywhere.
TEST_P(Levels, ThoseWhoWaitDontSeeTheHeroBeforeTheirZone) {
    const std::set hunters = {EnemyClass::Chaser, EnemyClass::ChaserB, EnemyClass::Dog};
    for (const auto& zone : plan.zones)
        for (const auto& group : zone->m_ListEnemiesAutoSpawn) {
            if (group->m_BossClass == BossClass::TheHeart) continue; // it never attacks
            const float x = zone->m_Pos.x + group->m_PositionSpawn.x;
            EXPECT_FALSE(hunters.contains(group->m_EnemyClass)) << "a hunter waits at " << x;
            const auto kind = GameDataManager::GetEnemyData(Text(EnumName(group->m_EnemyClass)));
            const float sees = group->m_CustomRange > 0 ? group->m_CustomRange : kind->m_RangeDetect;
            EXPECT_GE(x - sees, Entrance(*zone)) << kind->m_Name << " at " << x;
        }
}

TEST_P(Levels, ALockedViewHoldsNoOtherEntranceAndNoPlatformThatNobodyReaches) {
    for (const auto& zone : plan.zones) {
        if (!IsLocked(*zone)) continue;
        const float left = zone->m_Pos.x - HalfView(*zone), right = zone->m_Pos.x + HalfView(*zone);
        for (const auto& next : plan.zones)
            if (next->m_Pos.x > zone->m_Pos.x) EXPECT_GE(Entrance(*next), right) << "zone at " << next->m_Pos.x;
        for (const auto& [area, kind, surface] : plan.look.blocks)
            if (kind == Block::Kind::Open && area.x < right && area.Right() > left)
                EXPECT_TRUE(ReachesPlatforms(*zone)) << "platform at " << area.x;
    }
}

TEST_P(Levels, NothingIsBuriedAndWhatStandsHasAFloor) {
    for (const auto& zone : plan.zones) {
        EXPECT_FALSE(IsBuried(zone->m_Pos)) << "zone at " << zone->m_Pos.x;
        for (const auto& group : GroupsOf(*zone)) {
            const Vec2 place = zone->m_Pos + group->m_PositionSpawn;
            for (const float side : {-0.3f, 0.3f})
                EXPECT_FALSE(IsBuried(place + Vec2{side, 0})) << "enemy at " << place.x;
        }
    }
    for (const auto& item : plan.items) EXPECT_TRUE(HasFloor(item->m_Pos)) << "item at " << item->m_Pos.x;
    for (const auto& point : plan.points) EXPECT_TRUE(HasFloor(point.at)) << "checkpoint at " << point.at.x;
    for (const auto& trap : plan.traps)
        if (trap->m_TrapType != TrapType::Chasm)
            EXPECT_FALSE(IsBuried(trap->m_Position)) << "trap at " << trap->m_Position.x;
}

// Most of a locked fight is fought near its middle; only a boss drives the hero over the whole floor. What keeps him
// from waiting at the edge of the view strikes there alone.
TEST_P(Levels, ADangerInALockedFightReachesWhereOneFights) {
    constexpr float kFoughtOver = 2, kAtTheEdge = 3.2f, kBelow = 3, kAbove = 8;
    for (const auto& zone : plan.zones) {
        const auto isBoss = [](const auto& group) { return group->m_BossClass != BossClass::None; };
        if (!IsLocked(*zone) || std::ranges::any_of(GroupsOf(*zone), isBoss)) continue;
        const auto isWithin = [&](const Danger& danger, float range) {
            const Vec2 way = danger.at - zone->m_Pos;
            return danger.from < zone->m_Pos.x + range && danger.to > zone->m_Pos.x - range && way.y > -kBelow &&
                   way.y < kAbove;
        };
        const auto isAny = [&](float range) {
            return std::ranges::any_of(Danger::In(plan), [&](const auto& danger) { return isWithin(danger, range); });
        };
        if (isAny(HalfView(*zone) - kAtTheEdge)) EXPECT_TRUE(isAny(kFoughtOver)) << "zone at " << zone->m_Pos.x;
    }
}

// Else the hero falls for ever, or sees what the camera shouldn't.
TEST_P(Levels, EveryGapIsAChasmAndTheGroundFillsTheLastView) {
    constexpr float kStart = -16, kStep = 0.1f, kSky = 1000;
    const EnemyZoneModel& last = *plan.zones.back();
    for (float x = kStart + kStep / 2; x < last.m_Pos.x + HalfView(last); x += kStep) {
        const auto isHere = [&](const auto& chasm) { return x > chasm.left && x < chasm.right; };
        ASSERT_TRUE(plan.look.GroundBelow({x, kSky}) || std::ranges::any_of(plan.look.chasms, isHere)) << "at " << x;
    }
}

TEST_P(Levels, NoMoreThanAScreenAndAHalfIsFlatAndEmpty) {
    constexpr float kLongest = 27;
    std::vector<float> changes = {0, plan.zones.back()->m_Pos.x};
    for (const auto& [area, kind, surface] : plan.look.blocks)
        if (kind != Block::Kind::Behind && area.x > 0) changes.insert(changes.end(), {area.x, area.Right()});
    for (const auto& trap : plan.traps) changes.push_back(trap->m_Position.x);
    std::ranges::sort(changes);
    for (std::size_t i = 1; i < changes.size() && changes[i] <= plan.zones.back()->m_Pos.x; i++)
        EXPECT_LE(changes[i] - changes[i - 1], kLongest) << "from " << changes[i - 1];
}

TEST_P(Levels, AreReadWithoutComplaintAndHaveThePicturesOfTheirGround) {
    const int errors = Log::ErrorCount();
    LevelPlan::Load(GetParam().plan);
    EXPECT_EQ(Log::ErrorCount(), errors);
    EXPECT_EQ(std::pair(plan.act, plan.number), std::pair(GetParam().act, GetParam().number));
    for (const Block& block : plan.look.blocks)
        for (const std::string& picture : block.surface.Pictures())
            EXPECT_TRUE(Picture::Load("prop/" + picture)) << picture << " of " << block.surface.name;
}

FOR_EVERY_STORY_LEVEL(Levels);
FOR_EVERY_CHALLENGE(Levels);

// The enemies, traps and pieces of a level, by name.
std::set<std::string> ThingsIn(const LevelPlan& plan) {
    std::set<std::string> things;
    for (const auto& zone : plan.zones)
        for (const auto& group : GroupsOf(*zone)) things.emplace(EnumName(group->m_EnemyClass));
    for (const auto& trap : plan.traps) things.emplace(EnumName(trap->m_TrapType));
    for (const Piece& piece : plan.pieces) {
        const bool isAimed = piece.kind == "kegs" && !piece.route.empty();
        const bool isSingle = piece.kind == "darts" && piece["count"] == 1;
        things.insert(isAimed ? "aimed kegs" : isSingle ? "Dart" : piece.kind);
    }
    return things;
}

class WholeCampaign : public testing::Test {
protected:
    OpenDatabase database{Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME};
};

TEST_F(WholeCampaign, EveryMissionHasItsLevelAndEveryActItsMap) {
    for (const auto& mission : DBHelper::GetList<DBMissionConfig>()) {
        const auto isIts = [&](const StoryLevel& level) {
            return level.act == mission->act_ref_id && level.number == mission->number;
        };
        EXPECT_TRUE(std::ranges::any_of(StoryLevel::All(), isIts))
            << "assets/levels/act" << mission->act_ref_id << "/ lacks the level of " << mission->name;
    }
    for (const StoryLevel& level : StoryLevel::All()) {
        const auto mission = DBHelper::GetMissionConfigByActAndNum(level.act, level.number);
        ASSERT_TRUE(mission) << level.plan;
        EXPECT_TRUE(level.Map().ends_with("/" + mission->map)) << level.plan;
        const std::string map = "Prefabs/UI/Missions/Act" + std::to_string(level.act);
        EXPECT_TRUE(Resources::LoadTemplate(map)) << "assets/" << map << ".ui shows the way through the act";
    }
}

TEST_F(WholeCampaign, WhatAnActBringsIsFirstMetThereAndReturns) {
    constexpr std::size_t kReturns = 3, kOnce = 1; // missions
    const struct {
        int act;
        std::size_t missions;
        std::vector<std::string> things;
    } cases[] = {
        {2,
         kReturns,
         {"Thrower", "Shielder", "Dragonfly", "Dart", "BreakableWall", "UnBreakableBox", "kegs", "aimed kegs"}},
        {2, kOnce, {"truck"}},
        {3, kReturns, {"Bat", "FireBat", "MovablePlatform", "magma", "stones"}},
        {3, kOnce, {"firewall"}},
        {4, kReturns, {"TransDeath", "drop", "Ball"}},
        {4, kOnce, {"Fish"}},
        {5, kReturns, {"Quadrone", "Bouncer", "GunnerB", "ChaserB", "darts"}},
        {6, kReturns, {"ice", "snowballs"}},
        {6, kOnce, {"snowball"}},
    };
    std::map<std::string, std::vector<int>> actsOf; // one for each mission, in the order of play
    for (const StoryLevel& level : StoryLevel::All())
        for (const std::string& thing : ThingsIn(LevelPlan::Load(level.plan).value()))
            actsOf[thing].push_back(level.act);
    for (const auto& c : cases)
        for (const std::string& thing : c.things) {
            const std::vector<int>& acts = actsOf[thing];
            EXPECT_GE(acts.size(), c.missions) << thing;
            EXPECT_EQ(acts.empty() ? 0 : acts.front(), c.act) << thing;
        }
}

}
