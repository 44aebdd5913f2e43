#pragma once
#include "heroes/body/CharacterBase.h"

class GameCameraController;
class HeroController;

// The root of an arena's map: its ground, the places of both teams, and a camera that shows all of it.
class MapArenaController : public Component {
    COMPONENT(MapArenaController)
public:
    std::vector<Ref<Object>> m_ListPosTeamA, m_ListPosTeamB;

    // The map of the current match. So much of the ground stays in view, for what a screen shows there.
    static MapArenaController* Load(Object& parent, float groundInView);

    std::size_t CountPlaces(PlayTeam team) const { return PlacesOf(team).size(); }
    void Place(HeroController& hero, std::size_t slot, PlayTeam team) const; // he waits there, facing the others
    void ShowAllHeroPos(bool on) const;
    void ShowHeroPos(PlayTeam team, bool on) const;
    void ShowHeroPos(std::size_t slot, PlayTeam team, bool on) const;
    void SetPosToGround() const;

protected:
    void OnCreate() override;
    void OnUpdate() override { FitCamera(); }

private:
    const std::vector<Ref<Object>>& PlacesOf(PlayTeam team) const;
    void FitCamera() const;

    Text m_Plan;              // the level as written, below assets/
    Ref<Object> m_PrefabSpot; // marks a place while it is free
    Ref<GameCameraController> m_Camera;
    float m_Left = 0, m_Right = 0; // the walls
    float m_GroundInView = 0;
};
