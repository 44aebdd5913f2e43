#include "enemies/waves/EnemyZoneController.h"
#include "ingame/Story.h"
#include "support/MissionPlayer.h"
#include "support/StoryLevels.h"

namespace {

class Playthrough : public Story, public testing::WithParamInterface<StoryLevel> {};

// With PICTURES it also shows what the player sees every five seconds. SEED plays another run.
TEST_P(Playthrough, IsWonWithoutAFall) {
    constexpr int kStretch = 5, kLongest = 200; // seconds
    if (const char* seed = std::getenv("SEED")) Random::Seed(static_cast<std::uint32_t>(std::atoi(seed)));
    const int errors = Log::ErrorCount();
    EnterAct(GetParam().act, GetParam().number);
    WalkIn();
    const HeroController& hero = *scene->m_Hero;
    MissionPlayer player(*scene);
    int seconds = 0;
    for (; seconds < kLongest && !scene->IS_ENDED_GAME && !hero.IsDead(); seconds += kStretch) {
        player.Play(kStretch);
        TakePicture(GetParam().Name() + "_at" + std::to_string(1000 + seconds + kStretch).substr(1));
    }
    const float health = hero.m_HeroDataCurrent->m_HP / hero.m_HeroData->m_HP;
    std::printf("%s: %d s, %.0f %% of health left\n", GetParam().Name().c_str(), seconds, 100.0 * health);
    EXPECT_EQ(scene->m_EndGameType, InGameBase::EndGameType::MissionComplete)
        << "the hero is at " << hero.Position().x << " " << hero.Position().y;
    EXPECT_EQ(player.Falls(), 0);
    EXPECT_EQ(Log::ErrorCount(), errors);
}
FOR_EVERY_STORY_LEVEL(Playthrough);

}
