#pragma once
#include "arena/battle/ArenaResult.h"
#include "engine/ui/UI.h"
#include "framework/scenes/MyScene.h"
#include "heroes/body/CharacterBase.h"

class AIHeroPvP;
class ItemHeroArena;
class MapArenaController;
class Skeleton;
struct HeroModel;

// The fight of the two teams that ArenaManager holds. Bots play all heroes; it ends when one team is dead.
class SceneArenaMode : public MyScene {
    COMPONENT(SceneArenaMode)
public:
    static inline bool& START_FIGHT = Resettable(false);

    Ref<MapArenaController> m_Map;
    std::vector<Ref<AIHeroPvP>> m_ListHeroTeamA, m_ListHeroTeamB; // by slot; empty where a hero is missing
    List<Ref<ItemHeroArena>> m_ListItemHeroA;
    bool IS_FIGHTING = false;

    static void Open(bool startFight);

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override { UpdateTimer(); }
    void OnDestroy() override;

private:
    std::vector<Ref<AIHeroPvP>>& BotsOf(PlayTeam team);
    const List<Ref<ItemHeroArena>>& CardsOf(PlayTeam team) const;
    void LoadHeroes();
    void LoadHeroesForTeam(PlayTeam team);
    AIHeroPvP* BringFighter(const HeroModel& entered, std::size_t slot, PlayTeam team);

    void DoStartFight();
    void ShowBanner();
    void StartFight();
    void UpdateTimer();

    void OnHeroDie() { CallLater(&SceneArenaMode::CheckEnd, 0); } // all deaths of this step count
    void CheckEnd();
    bool CheckTeamDie(PlayTeam team);
    int CountAlive(PlayTeam team);
    std::vector<float> DamagesOf(PlayTeam team);
    Routine IShowResult(bool hasTeamALost, float delay);

    Ref<Skeleton> m_AnimStartMission;
    Ref<Object> m_UITest, m_UITime, m_UIMainGame, m_UITeamInfo;
    Ref<Label> m_LbTimer, m_LbNamePlayerA, m_LbNamePlayerB, m_LbTotalPowerA, m_LbTotalPowerB;
    Ref<Object> m_MapParent, m_HeroParentA, m_HeroParentB;
    List<Ref<ItemHeroArena>> m_ListItemHeroB;
    float m_Timer = 0;
};
