#pragma once
#include "bosses/kit/BossKit.h"
#include "enemies/Arena.h"

// What the tests of all bosses need to know of one. It joins them in its own test file:
//
//     JOIN_EVERY_BOSS(Mantys, {.place = {6, 0.05f}})
struct BossRow {
    Vec2 place{6, 0.05f};            // the hero stands at 0, on flat ground
    void (*stage)() = nullptr;       // makes what else its arena needs, before it comes
    std::vector<std::string> events; // that its code hears of: each must come within two minutes
    std::vector<std::string> bones;  // that its code asks for
    bool hasEntrance = true;
    bool hurtsWhoStandsThere = true;
    BossClass boss = BossClass::None;
};
inline void PrintTo(const BossRow&, std::ostream* out) { *out << "its row"; }

// What its row says one hit of that skill does.
inline float SkillDamage(const ZombieController* boss, const char* skill) {
    return boss->m_ZombieData->m_Dmg * boss->m_ZombieData->m_EnemyData->skills.Find(skill)->dmg;
}

class EveryBoss : public Arena, public testing::WithParamInterface<BossRow> {
public:
    using Arena::Ground;
    using Arena::Platform;

protected:
    void SetUp() override;
    void TearDown() override;

    void Enter(); // up to the end of the banner, as a mission does it
    void Fight(double seconds);
    void ExpectToGoOn();

    ZombieController* boss = nullptr;
    BossKit* kit = nullptr;
    std::set<int> skills;         // that were started
    std::set<std::string> events; // that came

private:
    void WatchFigures();

    const int m_Errors = Log::ErrorCount();
    std::set<std::string> m_MissingAnimations;
};

#define JOIN_EVERY_BOSS(Name, ...)                                 \
    INSTANTIATE_TEST_SUITE_P(Name, EveryBoss, testing::Values([] { \
                                 BossRow row __VA_ARGS__;          \
                                 row.boss = BossClass::Name;       \
                                 return row;                       \
                             }()));
