#pragma once
#include "data/models/HeroModel.h"

// When a hero deserves the player's attention.
namespace HeroUtils {
bool ShouldAutoEquip(const HeroModel& hero); // something better than what is worn lies around
bool ShouldNoticeHero(const HeroModel& hero);
bool ShouldNoticeHeroRoom();
}
