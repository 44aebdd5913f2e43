#pragma once
#include "engine/Precompiled.h"

// What nearly every file of the game reads. Half of a file's build went into parsing these again.
#include "data/models/ActModel.h"
#include "data/models/HeroModel.h"
#include "data/models/MissionModel.h"
#include "data/models/ZombieModel.h"
#include "data/store/DBService.h"
#include "engine/figures/Skeleton.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/ui/UI.h"
#include "framework/objects/Event.h"
#include "framework/objects/SingletonObject.h"
