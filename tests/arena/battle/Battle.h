#pragma once
#include "arena/battle/SceneArenaMode.h"
#include "arena/result/PopupArenaVictory.h"
#include "data/facade/Heroes.h"
#include "data/state/ArenaManager.h"
#include "engine/resources/Resources.h"
#include "heroes/body/HeroController.h"
#include "heroes/controls/AIHeroPvP.h"

// Fights in the arena's real scene, without the screens before it.
namespace Battle {

using Team = List<Shared<HeroModel>>;
constexpr double kLongest = 180; // seconds

inline Team TeamOf(const std::vector<Text>& names) {
    Team team = Team::Empty();
    for (const Text& name : names) {
        team.Add(DBHelper::GetHeroByNameCode(name));
        team.back()->m_Level = team.back()->m_Evolve = 1;
    }
    return team;
}

// Until the teams stand there.
inline SceneArenaMode& Open(const Team& mine, const Team& theirs) {
    if (auto* last = PopupArenaVictory::Existing()) last->RemovePopup();
    ArenaManager& match = *ArenaManager::getInstance();
    match.m_TeamA = mine;
    match.m_TeamB = theirs;
    match.enemyId = -1;
    match.enemyRank = 500;
    SceneArenaMode::START_FIGHT = true;
    Resources::LoadScene("ArenaMode");
    World::Get().Run(0.1);
    return *Object::FindOfType<SceneArenaMode>();
}

// None when the fight doesn't end.
inline std::optional<ArenaResult> ToTheEnd() {
    for (double passed = 0; passed < kLongest; passed += Time::kFixedDelta) {
        if (const auto* shown = PopupArenaVictory::Existing()) return shown->arenaResult;
        World::Get().Frame(Time::kFixedDelta);
    }
    return std::nullopt;
}

inline void Kill(const Ref<AIHeroPvP>& bot) { bot->m_Hero->DoDie(); }

}
