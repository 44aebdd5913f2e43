/*
 * Takes the career's player through the arena: fights, tickets, other opponents and the market for
 * arena tokens. The stops in the table at the end check the room, the rubies or the tokens they
 * need, then press buttons by name. The market is entered only from kDearest tokens up, the same
 * bound by which a fight is judged.
 */
#include "arena/battle/Battle.h"
#include "career/tour/Shopping.h"
#include "economy/arena/ArenaUtils.h"

namespace {

constexpr int kDearest = 24; // tokens, for Skar's shards

bool Enter(Career& player) {
    if (!DBHelper::IsRoomBuilt(HomeRoom::Pvp)) return false;
    Enter(player, HomeRoom::Pvp, "SceneArena");
    return true;
}

bool ChooseAnOpponent(Career& player) {
    if (!Enter(player)) return false;
    player.Press("btnStart");
    if (player.IsOpen("PopupChooseEnemy")) return true;
    player.CloseAll(); // he has no ticket
    return false;
}

// Answers true only when the tokens reach kDearest: with 23 after the battle it is false, with 24
// true.
bool FightInTheArena(Career& player) {
    if (!ChooseAnOpponent(player)) return false;
    for (const char* button : {"btnAttack1", "btnSuggest", "btnStart"}) player.Press(button);
    const auto result = Battle::ToTheEnd();
    if (!result) throw std::runtime_error("the battle doesn't end");
    player.Look(/*seconds*/ 6); // the button comes last
    return ArenaUtils::MyArena()->token >= kDearest;
}

// Fights until no ticket is left, whatever the fights answer, since btnStart offers enemies as
// long as he has one.
bool BuyATicket(Career& player) {
    constexpr int kTicket = 50;
    if (!player.HasRubies(kTicket)) return false;
    while (ArenaUtils::MyArena()->ticket > 0) FightInTheArena(player);
    Enter(player);
    for (const char* button : {"btnStart", "btnBuyTicket"}) player.Press(button);
    player.CloseAll();
    return true;
}

// Needs a ticket as well as the rubies, because btnReset is pressed in the popup that offers the
// enemies.
bool AskForOtherOpponents(Career& player) {
    constexpr int kNewOpponents = 50;
    if (!player.HasRubies(kNewOpponents)) return false;
    if (!ChooseAnOpponent(player)) return false;
    player.Press("btnReset");
    player.CloseAll();
    return true;
}

bool BuyForArenaTokens(Career& player) {
    if (ArenaUtils::MyArena()->token < kDearest || !Enter(player)) return false;
    player.Press("btnShopArena");
    return BuyTheFirstThingHeCanPay(player);
}

bool AskForOtherGoods(Career& player) {
    if (!player.HasRubies(kNewGoods) || !Enter(player)) return false;
    player.Press("btnShopArena");
    player.Press("btnReset");
    player.CloseAll();
    return true;
}

}

const Stops kInTheArena{
    {"a battle in the arena", 9, FightInTheArena},      {"the arena's market", 9, BuyForArenaTokens},
    {"a ticket for the arena", 18, BuyATicket},         {"other opponents", 18, AskForOtherOpponents},
    {"other goods in the arena", 32, AskForOtherGoods},
};
