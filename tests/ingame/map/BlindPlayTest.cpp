#include "ingame/Story.h"
#include "support/BlindPlayer.h"
#include "support/HeroOfPower.h"
#include "support/Seed.h"
#include "support/StoryLevels.h"

namespace {

// Looking has to pay. SEED plays another run.
class BlindPlay : public Story, public testing::WithParamInterface<int> {
protected:
    bool Wins(const StoryLevel& level) {
        constexpr int kLongest = 200; // seconds
        const auto mission = DBHelper::GetMissionConfigByActAndNum(level.act, level.number);
        GrowHeroTo(mission->power);
        DBHelper::GetGameData()->level = mission->missionId;
        SeedTheRun();
        EnterAct(level.act, level.number);
        WalkIn();
        BlindPlayer player(*scene);
        for (int second = 0; second < kLongest && !scene->IS_ENDED_GAME && !scene->m_Hero->IsDead(); second++)
            player.Play(1);
        return scene->m_EndGameType == InGameBase::EndGameType::MissionComplete;
    }
};

TEST_P(BlindPlay, OneWhoOnlyHoldsTheWayOnLosesAtLeastEverySecondMission) {
    constexpr int kBeginnersMissions = 3; // of the first act
    std::size_t played = 0;
    std::vector<std::string> won;
    for (const StoryLevel& level : StoryLevel::All()) {
        if (level.act != GetParam() || (level.act == 1 && level.number <= kBeginnersMissions)) continue;
        played++;
        if (Wins(level)) won.push_back(level.Name());
    }
    EXPECT_LE(2 * won.size(), played) << "he wins " << testing::PrintToString(won);
}
INSTANTIATE_TEST_SUITE_P(, BlindPlay, testing::Range(1, 7),
                         [](const auto& act) { return "act" + std::to_string(act.param); });

}
