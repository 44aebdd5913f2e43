#pragma once
#include "data/models/HeroModel.h"
#include "engine/figures/Skeleton.h"

// Heroes as they stand on a screen, weapon in hand.
namespace HeroStage {
void Show(Skeleton& figure, const HeroModel& hero); // it stands still then
void Dance(Skeleton& figure, const HeroModel& hero);
void AppearAndDance(Skeleton& figure, const HeroModel& hero);
}
