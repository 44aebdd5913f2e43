#pragma once
#include "data/models/HeroModel.h"
#include "data/records/Boards.h"
#include "engine/ui/UI.h"
#include "framework/scenes/MyScene.h"
#include "heroes/body/CharacterBase.h"

class ArenaTeamHeroA;
class ArenaTeamHeroB;
class HeroController;
class ItemHero;
class MapArenaController;

// The player picks three heroes while the opponent's stand on the map. Only the start spends a ticket.
class SceneArenaPrepare : public MyScene {
    COMPONENT(SceneArenaPrepare)
public:
    static inline Row<DBTopArena>& arenaEnemy = Resettable<Row<DBTopArena>>(nullptr);

    Ref<Object> m_HeroParentA, m_HeroParentB;
    std::vector<Ref<ItemHero>> myHeroList;

    static void Open(const Row<DBTopArena>& enemy);

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    void LoadHeroes();
    void ShowTeamBHeroList(const List<DBArenaHero>& heroes);
    void LoadMyHeroList();
    HeroController* Stand(const HeroModel& model, std::size_t slot, PlayTeam team) const;

    void ClickChooseHero(const Shared<HeroModel>& hero);
    void ClickRemoveHero(int index);
    void ClickSuggest();
    void SetSlot(std::size_t slot, const Shared<HeroModel>& hero);
    int FindHeroIndex(const HeroModel& hero) const; // -1: not in the team
    bool hasHeroSelected(const HeroModel& hero) const { return FindHeroIndex(hero) >= 0; }
    List<Shared<HeroModel>> ChosenHeroes() const;
    void UpdatePowerA();
    void SetHeroSelected() const;

    void ClickStart();
    void SavePlayerArenaHero() const;
    static void OnBackPress();

    Ref<MapArenaController> m_Map;
    Ref<Object> m_MapParent, teamBHeroListHolder, myHeroListHolder;
    Ref<ArenaTeamHeroB> m_PrefabTeamHeroB;
    Ref<ItemHero> m_PrefabItemHero;
    List<Ref<ArenaTeamHeroA>> listHeroTeamA;
    Ref<Label> txtPowerA, txtPowerB;
    Ref<Button> btnStart, btnSuggest;
    List<Shared<HeroModel>> listHeroModelTeamB = List<Shared<HeroModel>>::Empty();
    std::vector<Ref<HeroController>> listHeroControllerA; // by slot
    bool m_HasStarted = false;
};
