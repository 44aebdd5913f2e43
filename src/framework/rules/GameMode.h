/*
 * Numbers modes and difficulties from 0 in the order listed, so an insertion shifts those after
 * it; NameOf calls everything but Hard "normal".
 */
#pragma once

enum class GameMode : int { StoryMode, PvP, DailyMission, Bunker, Survival, Challenge, Strike, Arena };

enum class MissionDifficulty : int { Normal, Hard };
constexpr const char* NameOf(MissionDifficulty difficulty) {
    return difficulty == MissionDifficulty::Hard ? "hard" : "normal";
}
