/*
 * Fights the same opponent twice, first to win and then to lose, from the preparation screen to
 * the chest after the result.
 */
#include "arena/battle/Battle.h"
#include "arena/prepare/SceneArenaPrepare.h"
#include "economy/arena/ArenaUtils.h"
#include "walks/ScreenWalk.h"

WALK(ArenaBattle, "SceneArenaPrepare", "SceneArenaMode", "PopupArenaVictory") {
    OwnHero(kMia, 12, 2);
    OwnHero(kJenny, 24, 5);
    const auto opponent = ArenaUtils::GetListEnemy()[0];
    // The tag is left open on purpose of the picture: a name may hold markup characters and must
    // not restyle the text around it.
    opponent->username = "<b>Mummy Wrangler 99";
    for (const bool isWin : {true, false}) {
        SceneArenaPrepare::Open(opponent);
        Look("SceneArenaPrepare", 4);
        Open("btnSuggest", "SceneArenaPrepare");
        Finger::Click("btnStart");
        Look("SceneArenaMode", 0.8);
        Look("SceneArenaMode", 9);
        const SceneArenaMode& scene = *Object::FindOfType<SceneArenaMode>();
        // Killing team B wins the battle and killing team A loses it. The reference points into
        // the scene of this round, so it is fetched anew in each round.
        const auto& losers = isWin ? scene.m_ListHeroTeamB : scene.m_ListHeroTeamA;
        Battle::Kill(losers[0]);
        Look("SceneArenaMode", 1.5);
        for (int life = 0; life < 2; life++) { // Rarezuvovida has two
            // The second pass reaches heroes that came back after the first. Both passes include
            // losers[0], which was already killed above.
            std::ranges::for_each(losers, Battle::Kill);
            Wait(2);
        }
        Look("PopupArenaVictory", 3);
        Open("btnContinue", "PopupChestOpen");
        PressWords("OK");
        Wait(3);
    }
}
