/*
 * Checks the drawn position of a hero, as opposed to its simulated one, at different frame rates
 * and after teleports.
 */
#include "engine/figures/Skeleton.h"
#include "heroes/Field.h"

namespace {

using HeroDrawing = Field;

TEST_F(HeroDrawing, ARunAdvancesEvenlyAtAnyRefreshRate) {
    Play(Model());
    const Object& figure = *hero->m_SkeletonAnim->GetObject();
    Input::FeedKey(Key::D, true);
    for (const double rate : {60, 144}) {
        // Half a second of running first, so that only steady speed is measured.
        world.Run(0.5, 1 / rate);
        for (int frame = 0; frame < rate; frame++) {
            const float before = figure.DrawnPosition().x;
            world.Frame(1 / rate);
            // At 60 frames a second each frame must advance by a sixtieth of kSpeed, with no frame
            // standing still or catching up.
            ASSERT_NEAR(figure.DrawnPosition().x - before, kSpeed / rate, 0.001)
                << rate << " a second, frame " << frame;
        }
    }
    Input::FeedKey(Key::D, false);
}

TEST_F(HeroDrawing, ATeleportedHeroIsNeverDrawnOnTheWay) {
    Play(Model());
    Input::FeedKey(Key::D, true);
    for (const float way : {1.0f, 20.0f}) {
        world.Run(0.31, 1.0 / 144);
        const float there = hero->Position().x + way;
        hero->SetPosition({there, hero->Position().y});
        // The first check comes before any frame has run, so the jump must show at once.
        for (int frame = 0; frame < 6; frame++, world.Frame(1.0 / 144))
            ASSERT_GE(hero->GetObject()->DrawnPosition().x, there - 0.001f) << way << " far, frame " << frame;
    }
    Input::FeedKey(Key::D, false);
}

}
