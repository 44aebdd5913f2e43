/*
 * Decides once, at start; without a save the padlock shows as well.
 */
#include "shell/widgets/LevelLock.h"

#include "data/facade/Account.h"

REFLECT_COMPONENT(LevelLock, Component, FIELDS(level_unlock, iconLock), METHODS())

void LevelLock::OnStart() {
    const auto save = DBHelper::GetGameData();
    iconLock->SetActive(!save || save->level < level_unlock);
}
