#pragma once
#include "data/models/HeroModel.h"
#include "data/records/Boards.h"
#include "economy/kit/Price.h"

// The arena's rules around the fight: tickets, what a match pays, the player's rank and stored team.
namespace ArenaUtils {

constexpr int kTeamSize = 3;
constexpr int kLeagues = 10; // numbered from 0; the boards above them hold opponents

Row<DBPlayerArena> MyArena();
void KeepArena(const Row<DBPlayerArena>& arena); // saves it, and tells the backend

struct TicketTime {
    double secondsLeft = 0; // until the next ticket
    bool changed = false;
};
TicketTime CheckTicketTime(); // gives the tickets that are due
Price PriceOfTicket();
Price PriceOfNewOpponents();

struct Loot {
    int trophies = 0, tokens = 0;
};
struct Stakes {
    Loot win, defeat; // the trophies of a defeat are taken
};
struct Match {
    int myRank = 0, aliveHeroes = 0, enemyRank = 0, board = 0;
};
Stakes GetStakes(const Match& match, int listedRank); // the rank on the stored board chooses the formulas
Loot GetLoots(int myRank, int enemyRank, int board);  // of a win with one survivor

int FindMyRank();        // on the stored list of the player's league; -1 when not on it
double GetMyBestPower(); // of the three strongest heroes
Rows<DBTopArena> GetListEnemy();

Shared<HeroModel> GetArenaHero(const DBArenaHero& hero, int bot); // with computed stats; none for an unknown hero
DBArenaHero GetPlayerArenaHero(const Shared<HeroModel>& hero);
// Makes these the row's team; the frame's wins and defeats stay.
void SetTeam(DBPlayerArena& arena, const List<DBArenaHero>& heroes);
void EnterFight(const List<DBArenaHero>& team); // spends a ticket, and stores the team that others will meet
void UpdateCurrentHeros();                      // the stored team as its heroes are now
void StartAnew();                               // the first three heroes, no trophies, all tickets

void UpdatePlayerArenaProperty();
bool ShouldNoticeArena();
constexpr int kBoardTimeOut = 6; // seconds
void PreloadTopList();

}
