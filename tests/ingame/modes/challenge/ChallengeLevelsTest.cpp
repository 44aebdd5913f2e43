#include "engine/draw/Stage.h"
#include "ingame/map/LevelPlan.h"
#include "ingame/modes/challenge/Challenge.h"
#include "support/MissionPlayer.h"
#include "support/Obstacles.h"
#include "support/Seed.h"
#include "support/StoryLevels.h"
#include "support/TakePicture.h"

namespace {

class ChallengeLevels : public Challenge, public testing::WithParamInterface<StoryLevel> {};

// With PICTURES it also shows what the player sees. SEED plays another run.
TEST_P(ChallengeLevels, AreFinishedUnhit) {
    constexpr int kStretch = 5, kShortest = 40, kLongest = 90; // seconds
    constexpr float kMostScreens = 3.5f;
    SeedTheRun();
    Enter(GetParam().act, GetParam().number);
    const HeroController& hero = *scene->m_Hero;
    MissionPlayer player(*scene);
    float painted = 0;
    for (int seconds = 0; seconds < kLongest && !scene->IS_ENDED_GAME && !hero.IsDead(); seconds += kStretch) {
        player.Play(kStretch);
        if (!scene->IS_ENDED_GAME && !hero.IsDead()) painted = std::max(painted, Stage::Get().Overdraw());
        TakePicture(GetParam().Name() + "_at" + std::to_string(1000 + seconds + kStretch).substr(1));
    }
    const Encounters::Calm calm = player.Met().LongestCalm();
    std::printf("%s: %.0f s, %.1f screens painted, %s\n", GetParam().Name().c_str(), double(scene->m_Timer),
                double(painted), calm.Tell().c_str());
    EXPECT_EQ(scene->m_EndGameType, InGameBase::EndGameType::MissionComplete)
        << "the hero is at " << hero.Position().x << " " << hero.Position().y;
    EXPECT_EQ(hero.m_HeroDataCurrent->m_HP, hero.m_HeroData->m_HP)
        << "hit at " << scene->m_Hero->Position().x << " " << scene->m_Hero->Position().y;
    EXPECT_GE(scene->m_Timer, kShortest);
    EXPECT_LE(painted, kMostScreens);
    EXPECT_LE(calm.seconds, Encounters::kLongestCalm) << calm.Tell();
    if (Obstacles::IsAnybodyChasing()) EXPECT_GE(player.Met().TimesCaughtUp(), 2);
}

TEST_P(ChallengeLevels, HaveAMapOfTheirOwnAndNoHealth) {
    EXPECT_TRUE(Resources::LoadTemplate(GetParam().Map()));
    const LevelPlan plan = LevelPlan::Load(GetParam().plan).value();
    for (const auto& item : plan.items) EXPECT_NE(item->m_ItemType, ItemInGame::ItemType::ItemHP);
}

FOR_EVERY_CHALLENGE(ChallengeLevels);

}
