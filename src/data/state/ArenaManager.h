#pragma once
#include "data/models/HeroModel.h"
#include "data/records/Boards.h"
#include "framework/objects/SingletonObject.h"

// One match of the arena, from the choice of the opponent to its result. Team A is the player's.
class ArenaManager : public SingletonObject<ArenaManager> {
    COMPONENT(ArenaManager)
public:
    Text playerA, playerB;
    List<Shared<HeroModel>> m_TeamA = List<Shared<HeroModel>>::Empty();
    List<Shared<HeroModel>> m_TeamB = List<Shared<HeroModel>>::Empty();
    Row<DBTopArena> m_Enemy;
    int myRank = 0, enemyRank = 0, enemyId = 0, board = 0; // as they were when the opponent was chosen
    int m_CurMapIndex = 1;
    float m_PvPCDReduce = 1; // how much being hit shortens cooldowns
    float m_ScaleHP = 5;

    static ArenaManager* getInstance(); // also switches the game mode to the arena
    void Normalize();

protected:
    void OnCreate() override;
};
