#include "enemies/camera/GameCameraController.h"
#include "enemies/waves/EnemyZoneController.h"
#include "engine/values/Case.h"
#include "ingame/Story.h"
#include "support/HeroOfPower.h"
#include "support/MissionPlayer.h"
#include "support/Seed.h"

namespace {

struct Meeting {
    const char* boss;
    int act, number;
    std::optional<float> platform = std::nullopt;
};
void PrintTo(const Meeting& meeting, std::ostream* out) { *out << meeting.act << "-" << meeting.number; }

// A hero of the mission's power before its boss, unhurt. SEED plays another run.
class BossMission : public Story, public testing::WithParamInterface<Meeting> {
protected:
    void EnterMission(MissionDifficulty difficulty) {
        const auto mission = DBHelper::GetMissionConfigByActAndNum(GetParam().act, GetParam().number);
        GrowHeroTo(difficulty == MissionDifficulty::Hard ? mission->power_hard : mission->power);
        DBHelper::GetGameData()->level = mission->missionId;
        SeedTheRun(fights++);
        EnterAct(GetParam().act, GetParam().number, difficulty);
        WalkIn();
        player.emplace(*scene);
    }
    // Past all that comes before; a race has only one place.
    void SkipToArena() {
        const Vec2 arena = scene->m_ListEnemyZone.back()->Position();
        if (scene->m_CurMission->m_PlayType == PlayType::JetRace) return;
        Object::FindOfType<GameCameraController>()->SetPosition(arena);
        scene->m_Hero->SetPosition(arena + Vec2{0, 0.3f});
        Run(3);
    }
    void MeetBoss() {
        const auto hasBegun = [&] { return scene->m_Boss && scene->m_Boss->HasAppeared(); };
        for (int second = 0; second < 200 && !hasBegun(); second++) {
            scene->m_Boss ? HearHank() : player->Play(1);
            scene->m_Hero->m_HeroDataCurrent->m_HP = scene->m_Hero->m_HeroData->m_HP;
        }
        ASSERT_TRUE(hasBegun()) << "no boss comes in this mission, or the player doesn't get so far";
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

    // One fight in fifty drags on; then the next one tells.
    void ExpectToWin(const std::function<void()>& meetBoss) {
        constexpr int kShortest = 40, kLongest = 90;
        int seconds = 0;
        for (int tries = 0; tries < 2 && (seconds < kShortest || seconds > kLongest); tries++) {
            meetBoss();
            seconds = SecondsOfFight([&](int second) {
                player->Play(1);
                if (second < 24)
                    TakePicture(std::string("fight_") + GetParam().boss + "_" + std::to_string(100 + second));
            });
            EXPECT_TRUE(scene->m_Boss->IsDead());
        }
        EXPECT_GE(seconds, kShortest);
        EXPECT_LE(seconds, kLongest);
    }

    std::optional<MissionPlayer> player;
    bool wasExplained = false;
    int fights = 0;
};

TEST_P(BossMission, IsWonIn40To90SecondsByOneWhoDodges) {
    ExpectToWin([&] {
        EnterMission(MissionDifficulty::Normal);
        MeetBoss();
        // Before one that waits, its zone has a tutorial.
        EXPECT_TRUE(wasExplained || scene->m_Boss->Spawned().IS_AUTO_SPAWN)
            << "a tutorial in assets/tables/campaign/ begins with meet_boss_" << ToLower(Text(GetParam().boss)) << "_"
            << GetParam().act << "_" << GetParam().number << "_normal";
    });
}

TEST_P(BossMission, IsWonInThatTimeOnHard) {
    ExpectToWin([&] {
        EnterMission(MissionDifficulty::Hard);
        SkipToArena();
        MeetBoss();
    });
}

// Wherever he stands: also at both ends of its arena, and on a platform.
TEST_P(BossMission, IsLostByOneWhoOnlyStandsAndFires) {
    const auto expectNoShelter = [&](const std::function<void()>& goThere) {
        EnterMission(MissionDifficulty::Normal);
        SkipToArena();
        MeetBoss();
        goThere();
        SecondsOfFight([&](int) { player->StandAndFire(1); });
        EXPECT_TRUE(scene->m_Hero->IsDead()) << "he stands at " << scene->m_Hero->Position().x;
    };
    for (const Key walk : {Key::None, Key::A, Key::D})
        expectNoShelter([&] {
            Input::FeedKey(walk, true);
            Run(5);
            Input::FeedKey(walk, false);
        });
    if (GetParam().platform) expectNoShelter([&] { scene->m_Hero->SetPosition({*GetParam().platform, 3}); });
}

constexpr Meeting kMeetings[] = {{"Frank", 2, 2, 90},
                                 {"Destroyer", 2, 4},
                                 {"Sheriff", 2, 6},
                                 {"Garm", 3, 2},
                                 {"PyroBat", 3, 4},
                                 {"TheHeart", 3, 6},
                                 {"BigSharky", 4, 2, 89},
                                 {"EvilMech", 4, 4},
                                 {"PiratesCaptain", 4, 6},
                                 {"Bulldozer", 5, 2},
                                 {"Demolisher", 5, 4, 100.1f},
                                 {"Devastator", 5, 6},
                                 {"Gremlin", 6, 4},
                                 {"Ymir", 6, 6}};
INSTANTIATE_TEST_SUITE_P(, BossMission, testing::ValuesIn(kMeetings), [](const auto& run) { return run.param.boss; });

}
