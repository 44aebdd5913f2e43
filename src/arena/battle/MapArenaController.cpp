/*
 * Builds an arena from its level plan, places the fighters and keeps the camera on the whole
 * width. OnCreate reads the walls, the scenery and the places of both teams. FitCamera works from
 * those walls, first in Load and then at every update, so a resized window is followed. Place and
 * the marker methods use the two lists of places, where the index is the fighter's slot.
 */
#include "arena/battle/MapArenaController.h"

#include "data/state/ArenaManager.h"
#include "enemies/camera/GameCameraController.h"
#include "engine/core/Make.h"
#include "engine/draw/Renderers.h"
#include "engine/draw/Screen.h"
#include "engine/figures/Ground.h"
#include "engine/figures/Scenery.h"
#include "engine/resources/Resources.h"
#include "framework/assets/TemplateLoaders.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/body/OnPlatformDetect.h"
#include "heroes/run/PlatformController.h"
#include "ingame/map/LevelPlan.h"

REFLECT_COMPONENT(MapArenaController, Component, FIELDS(m_Plan, m_PrefabSpot), METHODS())

constexpr float kWallInView = 0.5f;
constexpr Color kBlue = Color::Hex(0x4f8fe8), kRed = Color::Hex(0xe0533f); // the teams', as on their cards

MapArenaController* MapArenaController::Load(Object& parent, float groundInView) {
    const Object* original = GameUtils::LoadMapArena(ArenaManager::getInstance()->m_CurMapIndex);
    auto* map = Make<MapArenaController>(original, Vec2{}, &parent);
    map->m_Camera = Make<GameCameraController>(Resources::LoadTemplate("Prefabs/GamePlay/GameCamera"));
    // Set before the first FitCamera, which needs it for the camera's height.
    map->m_GroundInView = groundInView;
    map->FitCamera();
    return map;
}

void MapArenaController::OnCreate() {
    const auto plan = LevelPlan::Load(m_Plan);
    // Without a plan there are no places either: CountPlaces gives 0 for both teams, and the scene
    // then brings no fighters.
    if (!plan || !plan->walls) return Log::Error("There is no arena with walls in " + m_Plan);
    std::tie(m_Left, m_Right) = *plan->walls;
    auto* scenery = Object::Create("Scenery", GetObject())->AddComponent<Scenery>();
    scenery->Show(plan->look);
    // The blocks exist only after Show has built the scenery, so they are made solid here.
    for (GroundBlock* block : scenery->GetObject()->GetComponentsInChildren<GroundBlock>())
        PlatformController::MakeSolid(*block);
    for (const Vec2 place : plan->spawns) {
        // The middle between the walls divides the teams. With walls at -8 and 8, a spawn at -3
        // goes to team A and one at 0 to team B. Slots follow the order of the plan.
        auto& team = place.x < (m_Left + m_Right) / 2 ? m_ListPosTeamA : m_ListPosTeamB;
        team.emplace_back(Object::Instantiate(*m_PrefabSpot, place, GetObject()));
    }
}

// Bots see only what is on screen. A wide window shows more of the walls, a tall one more sky.
void MapArenaController::FitCamera() const {
    if (!m_Camera) return;
    const Vec2 window = Screen::Canvas();
    // World units for one unit of the canvas, chosen so that the reference width shows both walls
    // and the margins. With walls 19 apart that is 20 units, and a window 1.2 times as wide shows
    // 24.
    const float unit = (m_Right - m_Left + 2 * kWallInView) / Screen::kReference.x;
    // Half the visible height above -m_GroundInView puts the lower edge of the view exactly there,
    // however tall the window is.
    m_Camera->SetPosition({(m_Left + m_Right) / 2, window.y * unit / 2 - m_GroundInView});
    // The exchange stores the new width and returns the old one, so the camera is set up again
    // only when the width has changed, not at every update.
    if (std::exchange(m_Camera->m_WidthToView, window.x * unit) != window.x * unit) m_Camera->SetupCamera();
}

const std::vector<Ref<Object>>& MapArenaController::PlacesOf(PlayTeam team) const {
    return team == PlayTeam::Team_A ? m_ListPosTeamA : m_ListPosTeamB;
}

// The slot must be below CountPlaces for the team, or at() throws.
void MapArenaController::Place(HeroController& hero, std::size_t slot, PlayTeam team) const {
    hero.SetPosition(PlacesOf(team).at(slot)->Position());
    // Derived from the position that was just set, so it has to come after it; he would come back
    // one unit above his place.
    hero.Legs().SetRespawnPos(hero.Position() + Vec2{0, 1}, /*isForced*/ true);
    hero.Aim().ShowAimingLine(false);
    hero.Legs().HideParachute();
    hero.StopControl();
    hero.m_PlayTeam = team;
    hero.Legs().Face(team == PlayTeam::Team_A ? MoveDirect::Right : MoveDirect::Left);
    hero.Legs().DoIdle(/*isForced*/ true);
    // The shadow's own renderer becomes the ring in the team's colour, so no further object is
    // needed.
    auto* ring = hero.Legs().Shadow()->GetComponent<SpriteRenderer>();
    ring->m_Picture = "prop/arena_team";
    ring->m_Color = team == PlayTeam::Team_A ? kBlue : kRed;
    ShowHeroPos(slot, team, false);
}

void MapArenaController::ShowAllHeroPos(bool on) const {
    ShowHeroPos(PlayTeam::Team_A, on);
    ShowHeroPos(PlayTeam::Team_B, on);
}
void MapArenaController::ShowHeroPos(PlayTeam team, bool on) const {
    for (const Ref<Object>& place : PlacesOf(team)) place->SetActive(on);
}
void MapArenaController::ShowHeroPos(std::size_t slot, PlayTeam team, bool on) const {
    // A slot without a place is passed over here, unlike in Place.
    if (slot < CountPlaces(team)) PlacesOf(team)[slot]->SetActive(on);
}

void MapArenaController::SetPosToGround() const {
    // Markers of taken places are inactive, and a search without this flag would miss them.
    for (auto* place : GetObject()->GetComponentsInChildren<CastPosToGround>(/*withInactive*/ true))
        place->SetPosToGround();
}
