#pragma once
#include "data/records/Boards.h"
#include "engine/core/Component.h"

class Avatar;
class ItemHero;
class Label;

// How the lists of the arena and the leaderboards show a player.
namespace PlayerLooks {
void ShowRank(Label& label, int rank);         // "--" without one; the first three in the colours of medals
void ShowName(Label& label, const Text& name); // as it was typed; "Guest" without one
void ShowAvatar(Avatar& avatar, const Text& url);
void ShowTeam(Object& holder, const Ref<ItemHero>& card, const std::optional<DBArenaHeroData>& team);
int PowerOf(const DBPlayerArena& arena);
}
