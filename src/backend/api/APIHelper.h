#pragma once
#include "backend/account/AccountCalls.h"
#include "backend/account/ConfigSync.h"
#include "backend/operations/ArenaOperations.h"
#include "backend/operations/AssignmentOperations.h"
#include "backend/operations/BattlePassOperations.h"
#include "backend/operations/ChestOperations.h"
#include "backend/operations/CraftOperations.h"
#include "backend/operations/GiftOperations.h"
#include "backend/operations/HeroOperations.h"
#include "backend/operations/ItemOperations.h"
#include "backend/operations/MissionOperations.h"
#include "backend/operations/ModeOperations.h"
#include "backend/operations/RoomOperations.h"
#include "backend/operations/ShopOperations.h"
#include "backend/operations/TaskOperations.h"
#include "data/state/PlayerToken.h"

// The one way from the screens to everything that changes the player's data. This header gathers all topics; a screen
// includes only the one that it needs.
//
// Each line of a topic's header is an operation: its answer and its arguments. The table in the source file beside it
// says who computes it. A Local one answers inside the call, a Later one maybe after the screen is gone.
namespace APIHelper {

// Runs on an object that outlives every scene. The component whose routine it is must do so too.
RoutineId StartCoroutine(Routine routine);

}
