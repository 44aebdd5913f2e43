#include "bosses/kit/BossIntro.h"
#include "enemies/waves/EnemyZoneController.h"
#include "engine/draw/Stage.h"
#include "ingame/Story.h"
#include "support/HeroOfPower.h"
#include "support/MissionPlayer.h"
#include "support/Obstacles.h"
#include "support/Seed.h"
#include "support/StoryLevels.h"

namespace {

// With PICTURES it also shows what the player sees every five seconds. SEED plays another run.
class Playthrough : public Story, public testing::WithParamInterface<StoryLevel> {
protected:
    void ExpectVictory(MissionDifficulty difficulty) {
        constexpr int kStretch = 5, kLongest = 200; // seconds
        const bool isHard = difficulty == MissionDifficulty::Hard;
        const std::string name = GetParam().Name() + (isHard ? "_hard" : "");
        const auto mission = DBHelper::GetMissionConfigByActAndNum(GetParam().act, GetParam().number);
        GrowHeroTo(isHard ? mission->power_hard : mission->power);
        DBHelper::GetGameData()->level = mission->missionId; // at least; only the first three heal a beginner in need
        SeedTheRun();
        const int errors = Log::ErrorCount();
        EnterAct(GetParam().act, GetParam().number, difficulty);
        WalkIn();
        const HeroController& hero = *scene->m_Hero;
        EXPECT_GE(hero.m_HeroData->m_TotalPower, isHard ? mission->power_hard : mission->power);
        MissionPlayer player(*scene);
        int seconds = 0;
        World::Get().On(Phase::Draw, [this] { WeighFrame(); });
        for (; seconds < kLongest && !scene->IS_ENDED_GAME && !hero.IsDead(); seconds += kStretch) {
            player.Play(kStretch);
            TakePicture(name + "_at" + std::to_string(1000 + seconds + kStretch).substr(1));
        }
        const float health = hero.m_HeroDataCurrent->m_HP / hero.m_HeroData->m_HP;
        const Encounters::Calm calm = player.Met().LongestCalm();
        std::printf("%s: %d s, %.0f %% of health left, %.1f screens painted, %s\n", name.c_str(), seconds,
                    100.0 * health, double(m_Painted), calm.Tell().c_str());
        EXPECT_EQ(scene->m_EndGameType, InGameBase::EndGameType::MissionComplete)
            << "the hero is at " << hero.Position().x << " " << hero.Position().y;
        EXPECT_EQ(player.Falls(), 0);
        EXPECT_LE(calm.seconds, Encounters::kLongestCalm) << calm.Tell();
        if (Obstacles::IsAnybodyChasing()) EXPECT_GE(player.Met().TimesCaughtUp(), 2);
        EXPECT_LE(m_Painted, kMostScreensPainted) << "near x = " << m_DearestAt;
        EXPECT_EQ(Log::ErrorCount(), errors);
    }

private:
    static constexpr float kMostScreensPainted = 3.5f;

    // Of the fight itself: a boss's introduction and the lessons stop it, and lay a veil over it.
    void WeighFrame() {
        constexpr int kEvery = 10; // frames
        if (Time::Frame() % kEvery || !scene || scene->IS_ENDED_GAME || scene->m_Hero->IsDead()) return;
        const auto* intro = Object::FindOfType<BossIntro>();
        if (Time::Scale() == 0 || (intro && intro->IsLive()) || Finger::IsShown("btnNext")) return;
        const float painted = Stage::Get().Overdraw();
        if (painted > m_Painted) m_DearestAt = scene->m_Hero->Position().x;
        m_Painted = std::max(m_Painted, painted);
    }

    float m_Painted = 0; // screens, in the dearest frame that was looked at
    float m_DearestAt = 0;
};
class PlaythroughOnHard : public Playthrough {};

std::vector<StoryLevel> LastOfEachAct() {
    auto levels = StoryLevel::All();
    std::erase_if(levels, [](const StoryLevel& level) { return level.number != 6; });
    return levels;
}

TEST_P(Playthrough, IsWonWithoutAFall) { ExpectVictory(MissionDifficulty::Normal); }
FOR_EVERY_STORY_LEVEL(Playthrough);

TEST_P(PlaythroughOnHard, IsWonWithoutAFall) { ExpectVictory(MissionDifficulty::Hard); }
INSTANTIATE_TEST_SUITE_P(, PlaythroughOnHard, testing::ValuesIn(LastOfEachAct()),
                         [](const auto& level) { return level.param.Name(); });

class Chase : public Playthrough {
protected:
    HeroController& Begin() {
        GrowHeroTo(DBHelper::GetMissionConfigByActAndNum(GetParam().act, GetParam().number)->power);
        EnterAct(GetParam().act, GetParam().number, MissionDifficulty::Normal);
        WalkIn();
        return *scene->m_Hero;
    }
};

std::vector<StoryLevel> Chases() {
    const std::regex chaser("\npiece (firewall|snowball) ");
    auto levels = StoryLevel::All();
    std::erase_if(
        levels, [&](const StoryLevel& level) { return !std::regex_search(*Resources::ReadText(level.plan), chaser); });
    return levels;
}

TEST_P(Chase, TheSlowestHeroGetsAway) {
    constexpr float kSlowest = 5;
    HeroController& hero = Begin();
    hero.m_HeroData->m_MoveSpeed = hero.m_HeroDataCurrent->m_MoveSpeed = kSlowest;
    MissionPlayer(*scene).Play(120);
    EXPECT_EQ(scene->m_EndGameType, InGameBase::EndGameType::MissionComplete) << "he is at " << hero.Position().x;
}

TEST_P(Chase, OneWhoStopsDies) {
    const HeroController& hero = Begin();
    MissionPlayer(*scene).Play(2);
    for (int second = 0; second < 20 && !hero.IsDead(); second++) World::Get().Run(1);
    EXPECT_TRUE(hero.IsDead());
}
INSTANTIATE_TEST_SUITE_P(, Chase, testing::ValuesIn(Chases()), [](const auto& level) { return level.param.Name(); });

}
