/*
 * Prepares the state of an arena match. The mode is switched before the instance is fetched, so
 * code that runs on its creation already finds the arena mode.
 */
#include "data/state/ArenaManager.h"

#include "data/facade/Config.h"
#include "data/state/GameDataManager.h"
#include "data/tuning/ArenaTuning.h"
#include "services/remote/ArenaKeys.h"

REFLECT_COMPONENT(ArenaManager, Component, FIELDS(), METHODS())

ArenaManager* ArenaManager::getInstance() {
    GameDataManager::getInstance()->m_GameMode = GameMode::Arena;
    return SingletonObject::getInstance();
}

void ArenaManager::OnCreate() {
    SingletonObject::OnCreate();
    Normalize();
}

// Replaces the header's defaults; calling it again rereads both values.
void ArenaManager::Normalize() {
    m_ScaleHP = GetRemoteConfigFloat(MyFirebase::ARENA_SCALE_HP);
    m_PvPCDReduce = DBHelper::GetConfigFloat(Tuning::PVP_CD_REDUCE);
}
