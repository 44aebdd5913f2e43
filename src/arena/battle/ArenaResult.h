#pragma once
#include <vector>

// How a fight in the arena ended. Team A is the player's.
struct ArenaResult {
    bool isWin = false;
    int enemyId = 0;
    int aliveHeros = 0; // of the winners
    int myRank = 0, enemyRank = 0, board = 0;
    int time = 0;                  // seconds
    std::vector<float> damA, damB; // by slot; 0 for a hero who didn't take part
};
