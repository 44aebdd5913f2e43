#include "engine/figures/PaintAhead.h"

#include "data/facade/Heroes.h"
#include "engine/draw/AtlasPicture.h"
#include "engine/draw/Stage.h"
#include "ingame/Story.h"
#include "support/HeroOfPower.h"
#include "support/MissionPlayer.h"

namespace {

class PaintingAhead : public Story {
protected:
    PaintingAhead() { PaintAhead(); }
    static void DrawFrame() {
        Screen::Capture([](const Pixels&) {});
        World::Get().Frame(1.0 / 60);
    }
    double PixelsAtStartOf(int act, int number) {
        EnterAct(act, number);
        DrawFrame();
        return AtlasPicture::KeptPixels();
    }
};

TEST_F(PaintingAhead, KeepsNothingOfEarlierScenes) {
    const double atFirst = PixelsAtStartOf(1, 1);
    EXPECT_GT(atFirst, 0);
    for (int act = 2; act <= 6; act++) PixelsAtStartOf(act, 1);
    EXPECT_NEAR(PixelsAtStartOf(1, 1), atFirst, atFirst / 20);
}

TEST_F(PaintingAhead, KnowsTheWholeMissionAndItsBossAtItsStart) {
    constexpr double kSmallThings = 300 * 300; // what only code names: items, icons
    GrowHeroTo(DBHelper::GetMissionConfigByActAndNum(1, 6)->power);
    const double atFirst = PixelsAtStartOf(1, 6);
    WalkIn();
    MissionPlayer player(*scene);
    for (int second = 0; second < 200 && !scene->IS_ENDED_GAME; second += 3) {
        DrawFrame();
        ASSERT_LT(AtlasPicture::KeptPixels() - atFirst, kSmallThings) << "after " << second << " s";
        player.Play(3);
    }
    EXPECT_EQ(scene->m_EndGameType, InGameBase::EndGameType::MissionComplete);
}

}
