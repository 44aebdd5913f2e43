#include "backend/sync/WholePlayer.h"

#include "backend/sync/TaskCreator.h"
#include "data/facade/Rows.h"
#include "data/state/PlayerToken.h"

using namespace TaskCreator;

namespace {

template <class T>
void Tell(const Change<Rows<T>>& task) {
    if (const auto rows = DBHelper::GetList<T>(); !rows.empty()) task(rows);
}
template <class T>
void Tell(const Change<Row<T>>& task) {
    for (const auto& row : DBHelper::GetList<T>()) task(row);
}
template <class T, class Key>
void Tell(const State<Text>& task, Key T::*key) {
    for (const auto& row : DBHelper::GetList<T>())
        if constexpr (std::is_same_v<Key, Text>)
            task((*row).*key);
        else
            task(std::to_string((*row).*key));
}

}

void WholePlayer::TellAgain() {
    Transaction all;
    if (APIHelper::GetPlayerToken().empty()) { // the backend has never heard of him, so what is left says nothing new
        Database::Get().Run("delete from DBUpdateTask");
        AddTaskCreatePlayer();
    }
    AddTaskUpdateGameData();
    Tell(AddTaskUpdateWeapon);
    Tell(AddTaskUpdateGear);
    Tell(AddTaskUpdateChest);
    Tell(AddTaskUpdateHeroId, &DBPlayerHero::uid);
    Tell(AddTaskUpdateHeroEquipmentID, &DBPlayerHero::uid);
    Tell(AddTaskUpdateHeroShardID, &DBHeroShard::hero_ref_id);
    Tell(AddTaskUpdateRoom);
    Tell(AddTaskAddOfferItem);
    Tell(AddUpdateCraftMaterial);
    Tell(AddUpdateCraftGear);
    Tell(AddTaskUpdateMission);
    Tell(AddUpdateAct);
    Tell(AddUpdateSurvivalData);
    Tell(AddUpdateStrikeData);
    Tell(AddUpdateChallengeReward);
    AddUpdatePlayerArena();
    Tell(AddUpdatePlayerAssignment);
    Tell(AddUpdatePlayerAssignmentData);
    Tell(AddUpdatePlayerGiftCode);
    Tell(AddUpdatePlayerDailyGift, &DBPlayerDailyGift::type);
    all.Commit();
}
