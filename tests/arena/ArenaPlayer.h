/*
 * Prepares a player with a fixed clock, heroes, rubies and an arena entry for tests, and lets them
 * download a league from a fake backend.
 */
#pragma once
#include "arena/Boards.h"
#include "backend/boards/BoardCalls.h"
#include "economy/arena/ArenaUtils.h"
#include "hero_screens/HeroRoom.h"
#include "support/Await.h"

// A player with three heroes and 500 rubies, at half past ten.
class ArenaPlayer : public HeroRoom {
protected:
    ArenaPlayer() {
        SetClock("2026-03-02 10:30:00");
        OwnHero(kMia);
        OwnHero(kJenny);
        save->ruby = 500;
        DBHelper::SaveGameData(save);
        DBHelper::AddNewItem(Mine());
    }

    static void SetClock(const char* utc) { Time::SetWallClock({DateTime::Parse(utc)->ticks, DateTime::Kind::Utc}); }
    static Row<DBPlayerArena> Mine() { return ArenaUtils::MyArena(); }
    static int Me() { return DBHelper::GetPlayerId(); }

    // A failed ASSERT_TRUE leaves only this function, so the calling test goes on unless it checks
    // for the failure.
    static void Download(Backend& backend, const Boards::League& league) {
        Boards::Serve(backend, league);
        // Empty means no answer yet, which the wait can tell from an answer that reports failure.
        std::optional<bool> worked;
        APIHelper::PreloadArenaTop(Mine()->board, 0, 0, [&](bool ok, int, const auto*) { worked = ok; });
        ASSERT_TRUE(Await(World::Get(), [&] { return worked.has_value(); }));
        ASSERT_TRUE(*worked);
    }
};
