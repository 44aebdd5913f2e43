/*
 * Runs one fight from loading to the result. OnCreate prepares the prefabs and the map, OnStart
 * brings the fighters and schedules the start, and StartFight switches on their bots. CheckEnd
 * finds the winner, and IShowResult fills the popup after a pause. Bots and cards of a team share
 * the slot as index, with a null bot for an empty slot. IS_FIGHTING is true only between
 * StartFight and the end, and both the timer and CheckEnd depend on it.
 */
#include "arena/battle/SceneArenaMode.h"

#include "arena/PlayerLooks.h"
#include "arena/battle/ItemHeroArena.h"
#include "arena/battle/MapArenaController.h"
#include "arena/result/PopupArenaVictory.h"
#include "data/rules/HeroPower.h"
#include "data/state/ArenaManager.h"
#include "engine/core/Make.h"
#include "engine/core/Notifications.h"
#include "engine/figures/Skeleton.h"
#include "engine/values/Number.h"
#include "framework/assets/TemplateLoaders.h"
#include "framework/objects/Notices.h"
#include "framework/objects/Show.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/settings/Constants.h"
#include "framework/sound/SoundConfig.h"
#include "framework/text/DurationTexts.h"
#include "heroes/body/HeroController.h"
#include "heroes/controls/AIHeroPvP.h"
#include "heroes/run/GamePrefabManager.h"
#include "heroes/run/InGameManager.h"
#include "shell/header/UIHeader.h"

REFLECT_COMPONENT(SceneArenaMode, MyScene,
                  FIELDS(m_AnimStartMission, m_UITest, m_UITime, m_UIMainGame, m_UITeamInfo, m_LbTimer, m_LbNamePlayerA,
                         m_LbNamePlayerB, m_LbTotalPowerA, m_LbTotalPowerB, m_MapParent, m_HeroParentA, m_HeroParentB,
                         m_ListItemHeroA, m_ListItemHeroB),
                  METHODS())

namespace {
using enum PlayTeam;
constexpr PlayTeam kTeams[] = {Team_A, Team_B};
constexpr Color kBlue = Color::Hex(0x5cc4ff), kRed = Color::Hex(0xff6a55); // as the flags
constexpr float kGroundInView = 2.1f;                                      // the cards lie there
constexpr float kBannerAfter = 0.1f, kFightAfter = 1.5f, kResultAfter = 1; // seconds
}

void SceneArenaMode::Open(bool startFight) {
    // Set before the scene is loaded, because the new scene reads it in OnStart.
    START_FIGHT = startFight;
    SceneConfig::LoadScene(SceneConfig::SCENE_ARENA_MODE);
}

std::vector<Ref<AIHeroPvP>>& SceneArenaMode::BotsOf(PlayTeam team) {
    return team == Team_A ? m_ListHeroTeamA : m_ListHeroTeamB;
}
const List<Ref<ItemHeroArena>>& SceneArenaMode::CardsOf(PlayTeam team) const {
    return team == Team_A ? m_ListItemHeroA : m_ListItemHeroB;
}

// ---- loading

void SceneArenaMode::OnCreate() {
    InGameManager::ResetFakePower(); // the hero room may have left a mission's handicap
    GamePrefabManager::getInstance()->LoadPrefabs();
    // Has to be there before OnStart, where the fighters are given their places on it.
    m_Map = MapArenaController::Load(*m_MapParent, kGroundInView);
    Show(m_AnimStartMission, false);
    Show(m_UITime, Constants::TEST_MODE);
    Show(m_UITest, Constants::TEST_MODE);
    UpdateTimer();
}

void SceneArenaMode::OnStart() {
    MyScene::OnStart();
    const ArenaManager& match = *ArenaManager::getInstance();
    PlayerLooks::ShowName(*m_LbNamePlayerA, match.playerA); // earlier they would pass for words, and be translated
    PlayerLooks::ShowName(*m_LbNamePlayerB, match.playerB);
    if (auto* header = UIHeader::Existing()) header->ClearButtonBack();
    UIHeader::ForceHide();
    // Without a fight the scene stays at the map and the names: no fighters are made and nothing
    // is scheduled.
    if (!START_FIGHT) return;
    SoundConfig::PlayMusicInGame();
    LoadHeroes();
    DoStartFight();
}

void SceneArenaMode::OnDestroy() {
    // The flag is also lowered here, for a scene that is left before IShowResult gets to it. Both
    // managers are looked up with Existing, as either may be gone by now.
    if (auto* run = InGameManager::Existing()) run->WAIT_SHOW_MISSION_COMPLETE = false;
    if (auto* templates = GamePrefabManager::Existing()) templates->ClearAllPrefabs();
}

// Two passes, since a bot is given the other team's list. In a single pass team A would get its
// enemies before team B was loaded.
void SceneArenaMode::LoadHeroes() {
    Show(m_UIMainGame, true);
    Show(m_UITeamInfo, true);
    for (const PlayTeam team : kTeams) LoadHeroesForTeam(team);
    for (const PlayTeam team : kTeams)
        for (const Ref<AIHeroPvP>& bot : BotsOf(team))
            if (bot) bot->SetListEnemy(BotsOf(team == Team_A ? Team_B : Team_A));
}

// Adds one entry for each card, null ones too, so that a slot means the same fighter in both
// lists. The total shown is the power of those who really entered.
void SceneArenaMode::LoadHeroesForTeam(PlayTeam team) {
    const ArenaManager& match = *ArenaManager::getInstance();
    const auto& heroes = team == Team_A ? match.m_TeamA : match.m_TeamB;
    float power = 0;
    for (std::size_t slot = 0; slot < CardsOf(team).size(); slot++) {
        // The size tests come first, so heroes[slot] is read only where it exists. With 5 cards, 3
        // heroes and 4 places, slots 3 and 4 get a null bot and a hidden card.
        const bool isEntered = slot < heroes.size() && slot < m_Map->CountPlaces(team) && heroes[slot];
        AIHeroPvP* bot = isEntered ? BringFighter(*heroes[slot], slot, team) : nullptr;
        BotsOf(team).emplace_back(bot);
        CardsOf(team)[slot]->SetActive(bot);
        if (bot) power += bot->m_Hero->m_HeroData->m_TotalPower;
    }
    (team == Team_A ? m_LbTotalPowerA : m_LbTotalPowerB)->SetText(Grouped(std::trunc(power)));
}

// Returns null when the hero has no prefab, and the caller then treats the slot as empty. The
// order below matters: model, card, place, bot, and last the card's link to the bot.
AIHeroPvP* SceneArenaMode::BringFighter(const HeroModel& entered, std::size_t slot, PlayTeam team) {
    const Object* original = GameUtils::LoadPrefabHero(entered);
    if (!original) return nullptr;
    const Shared<HeroModel> model = HeroUtils::OwnCopy(entered)->CalcStats();
    // Applied after the stats are worked out, and to the fighter's own copy. The match keeps its
    // values, so another fight with the same team doesn't scale them twice: at a scale of 3, 1,000
    // becomes 3,000 each time.
    model->m_HP *= ArenaManager::getInstance()->m_ScaleHP;

    Object* parent = (team == Team_A ? m_HeroParentA : m_HeroParentB).Get();
    auto* hero = Make<HeroController>(original, parent);
    ItemHeroArena& card = *CardsOf(team)[slot];
    hero->IS_INGAME = true;
    // The card reads the level, the picture and the stars from this, so it must be set before
    // SetHero.
    hero->m_HeroData = model;
    card.SetHero(hero);
    hero->SetHeroData(*model);
    hero->CalcSkillDataPvP();
    m_Map->Place(*hero, slot, team);
    // Inactive figures are included, so one that is shown later has the team's colour as well.
    for (Skeleton* figure : hero->GetObject()->GetComponentsInChildren<Skeleton>(/*withInactive*/ true))
        figure->m_EdgeColor = team == Team_A ? kBlue : kRed;
    hero->m_OnDie.Add(this, &SceneArenaMode::OnHeroDie);
    // Must come before SetupAI, which reaches the bot through the hero.
    hero->SetAIPvP(hero->GetObject()->AddComponent<AIHeroPvP>());
    card.UpdateUI();
    card.SetupAI();
    return hero->m_AIPvP.Get();
}

// ---- the fight

void SceneArenaMode::DoStartFight() {
    // Both delays count from now, so the banner has 1.4 seconds before the bots start.
    CallLater(&SceneArenaMode::ShowBanner, kBannerAfter);
    CallLater(&SceneArenaMode::StartFight, kFightAfter);
    m_Map->ShowAllHeroPos(false);
}

void SceneArenaMode::ShowBanner() {
    Show(m_AnimStartMission, true);
    // Drops what an earlier animation left, so that the banner plays from a clean state.
    m_AnimStartMission->ClearTracks();
    m_AnimStartMission->PlayOnce("fight");
}

void SceneArenaMode::StartFight() {
    // Set before CheckEnd is called below, which does nothing outside a fight. From here on the
    // timer counts too.
    IS_FIGHTING = true;
    for (const PlayTeam team : kTeams)
        for (std::size_t slot = 0; slot < BotsOf(team).size(); slot++) {
            if (!BotsOf(team)[slot]) continue;
            // The bot and the buttons that it presses are started together, slot by slot.
            BotsOf(team)[slot]->EnableAI(true);
            CardsOf(team)[slot]->StartControl();
        }
    CheckEnd(); // a team may have nobody who could die
}

void SceneArenaMode::UpdateTimer() {
    // Stands still once the fight is over, so the pause before the result doesn't add to the time
    // shown there.
    if (IS_FIGHTING) m_Timer += Time::Delta();
    m_LbTimer->SetText(MyUtils::ConvertSecondsToTime(m_Timer));
}

// ---- the end

// A bot stops at its hero's last death: Rarezuvovida's goes on while he lies there for his second life.
bool SceneArenaMode::CheckTeamDie(PlayTeam team) {
    // Null bots don't count, so a team with nobody in it is beaten from the start.
    return std::ranges::none_of(BotsOf(team), [](const Ref<AIHeroPvP>& bot) { return bot && bot->ENABLE_AI; });
}

int SceneArenaMode::CountAlive(PlayTeam team) {
    // Asks the hero and not his bot, because CheckEnd has already switched off the winners' bots
    // when the result is put together.
    const auto lives = [](const Ref<AIHeroPvP>& bot) { return bot && !bot->m_Hero->IsDead(); };
    return static_cast<int>(std::ranges::count_if(BotsOf(team), lives));
}

void SceneArenaMode::CheckEnd() {
    if (!IS_FIGHTING) return;
    // Team B is tested first, so if both teams are down at the same moment the player wins.
    const bool isWin = CheckTeamDie(Team_B);
    if (!isWin && !CheckTeamDie(Team_A)) return;
    // Lowered before anything else happens, so a further call returns at the top and the result is
    // shown only once.
    IS_FIGHTING = false;
    Notifications::Post(isWin ? NotificationKey::OnMissionComplete : NotificationKey::OnMissionFail, {}, this);
    for (const Ref<AIHeroPvP>& winner : BotsOf(isWin ? Team_A : Team_B)) {
        if (!winner) continue;
        // The bots are stopped before DoWin, so that they don't go on steering heroes who are
        // celebrating.
        winner->EnableAI(false);
        winner->m_Hero->DoWin();
    }
    // Raised for a win only, and held until IShowResult lowers it.
    InGameManager::getInstance()->WAIT_SHOW_MISSION_COMPLETE = isWin;
    StartRoutine(IShowResult(!isWin, kResultAfter));
}

std::vector<float> SceneArenaMode::DamagesOf(PlayTeam team) {
    std::vector<float> damages;
    // An empty slot adds a 0, which keeps the damages in line with the cards.
    for (const Ref<AIHeroPvP>& bot : BotsOf(team)) damages.push_back(bot ? bot->m_TotalDamPvP : 0);
    return damages;
}

// Everything after the wait runs when CheckEnd has long returned, so the outcome is passed by
// value. Counts and damages are read after the pause and include what changed during it.
Routine SceneArenaMode::IShowResult(bool hasTeamALost, float delay) {
    co_await Seconds(delay);
    Show(m_UIMainGame, false);
    Show(m_UITeamInfo, false);
    SoundConfig::StopAllMusic();
    hasTeamALost ? SoundConfig::PlaySoundMissionFail() : SoundConfig::PlaySoundMissionComplete();
    const ArenaManager& match = *ArenaManager::getInstance();
    // Lowered before the popup opens, which ends the wait that CheckEnd began.
    InGameManager::getInstance()->WAIT_SHOW_MISSION_COMPLETE = false;
    PopupArenaVictory::getInstance()->Show({.isWin = !hasTeamALost,
                                            .enemyId = match.enemyId,
                                            .aliveHeros = CountAlive(hasTeamALost ? Team_B : Team_A),
                                            .myRank = match.myRank,
                                            .enemyRank = match.enemyRank,
                                            .board = match.board,
                                            .time = ToInt(m_Timer),
                                            .damA = DamagesOf(Team_A),
                                            .damB = DamagesOf(Team_B)});
}
