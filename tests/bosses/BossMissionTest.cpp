#include "ingame/Story.h"
#include "support/HeroOfPower.h"
#include "support/MissionPlayer.h"

namespace {

struct Meeting {
    const char* boss;
    int act, number;
};
void PrintTo(const Meeting& meeting, std::ostream* out) { *out << meeting.act << "-" << meeting.number; }

// A hero of the mission's power who has come to its boss unhurt. SEED plays another run.
class BossMission : public Story, public testing::WithParamInterface<Meeting> {
protected:
    void SetUp() override {
        const auto mission = DBHelper::GetMissionConfigByActAndNum(GetParam().act, GetParam().number);
        GrowHeroTo(mission->power);
        DBHelper::GetGameData()->level = mission->missionId;
        if (const char* seed = std::getenv("SEED")) Random::Seed(static_cast<std::uint32_t>(std::atoi(seed)));
        EnterAct(GetParam().act, GetParam().number);
        WalkIn();
        player.emplace(*scene);
        const auto hasBegun = [&] { return scene->m_Boss && scene->m_Boss->IS_APPEAR_FINISH; };
        for (int second = 0; second < 200 && !hasBegun(); second++) {
            scene->m_Boss ? HearHank() : player->Play(1);
            scene->m_Hero->m_HeroDataCurrent->m_HP = scene->m_Hero->m_HeroData->m_HP;
        }
        ASSERT_TRUE(hasBegun());
        ASSERT_EQ(scene->m_Boss->m_ZombieData->GetEnemyClass(), GetParam().boss);
    }
    void HearHank() {
        Run(1);
        if (!Finger::IsShown("btnNext")) return;
        wasExplained = true;
        Finger::Click("btnNext");
    }
    template <class F>
    int SecondsOfFight(F&& playASecond) {
        const HeroController& hero = *scene->m_Hero;
        int seconds = 0;
        for (; seconds < 150 && !hero.IsDead() && !scene->m_Boss->IsDead(); seconds++) playASecond(seconds);
        std::printf("%s: %d s, the hero has %.0f %%, the boss %.0f %%\n", GetParam().boss, seconds,
                    100.0 * hero.m_HeroDataCurrent->m_HP / hero.m_HeroData->m_HP, 100.0 * scene->m_Boss->GetHPRatio());
        return seconds;
    }

    std::optional<MissionPlayer> player;
    bool wasExplained = false;
};

TEST_P(BossMission, IsWonIn40To90SecondsByOneWhoDodges) {
    EXPECT_TRUE(wasExplained || scene->m_Boss->IS_AUTO_SPAWN); // one that waits has a tip before its zone
    const int seconds = SecondsOfFight([&](int second) {
        player->Play(1);
        if (second < 24) TakePicture(std::string("fight_") + GetParam().boss + "_" + std::to_string(100 + second));
    });
    EXPECT_TRUE(scene->m_Boss->IsDead());
    EXPECT_GE(seconds, 40);
    EXPECT_LE(seconds, 90);
}

TEST_P(BossMission, IsLostByOneWhoOnlyStandsAndFires) {
    SecondsOfFight([&](int) { player->StandAndFire(1); });
    EXPECT_TRUE(scene->m_Hero->IsDead());
}

// The bosses that keep their place: inside them, or at a rim of the arena, their attacks would pass him by.
class StandingBoss : public BossMission {
protected:
    void ExpectNoShelterAtTheEnd(Key walk) {
        const HeroController& hero = *scene->m_Hero;
        Input::FeedKey(walk, true);
        Run(5);
        Input::FeedKey(walk, false);
        SecondsOfFight([&](int) { player->StandAndFire(1); });
        EXPECT_TRUE(hero.IsDead()) << "he stands at " << hero.Position().x;
    }
};

TEST_P(StandingBoss, LeavesNoShelterAtTheLeft) { ExpectNoShelterAtTheEnd(Key::A); }
TEST_P(StandingBoss, LeavesNoShelterAtTheRight) { ExpectNoShelterAtTheEnd(Key::D); }

constexpr Meeting kStanding[] = {
    {"EvilMech", 4, 4}, {"PiratesCaptain", 4, 6}, {"Bulldozer", 5, 2}, {"Devastator", 5, 6}, {"Ymir", 6, 6}};
INSTANTIATE_TEST_SUITE_P(, StandingBoss, testing::ValuesIn(kStanding), [](const auto& run) { return run.param.boss; });

constexpr Meeting kMeetings[] = {{"Frank", 2, 2},     {"Destroyer", 2, 4},  {"Sheriff", 2, 6},
                                 {"Garm", 3, 2},      {"PyroBat", 3, 4},    {"TheHeart", 3, 6},
                                 {"BigSharky", 4, 2}, {"EvilMech", 4, 4},   {"PiratesCaptain", 4, 6},
                                 {"Bulldozer", 5, 2}, {"Demolisher", 5, 4}, {"Devastator", 5, 6},
                                 {"Gremlin", 6, 4},   {"Ymir", 6, 6}};
INSTANTIATE_TEST_SUITE_P(, BossMission, testing::ValuesIn(kMeetings), [](const auto& run) { return run.param.boss; });

}
