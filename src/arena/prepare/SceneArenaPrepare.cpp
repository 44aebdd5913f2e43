#include "arena/prepare/SceneArenaPrepare.h"

#include "arena/battle/MapArenaController.h"
#include "arena/battle/SceneArenaMode.h"
#include "arena/prepare/ArenaTeamCards.h"
#include "data/facade/Account.h"
#include "data/facade/Heroes.h"
#include "data/rules/HeroPower.h"
#include "data/state/ArenaManager.h"
#include "economy/arena/ArenaUtils.h"
#include "economy/daily/DailyMissionUtils.h"
#include "engine/core/Make.h"
#include "engine/values/Number.h"
#include "framework/assets/TemplateLoaders.h"
#include "framework/dialogs/Toast.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/text/LanguageUtils.h"
#include "heroes/body/HeroController.h"
#include "heroes/run/GamePrefabManager.h"
#include "services/analytics/HMGameLog.h"
#include "shell/cards/ItemHero.h"
#include "shell/header/UIHeader.h"
#include "shell/home/SceneHome.h"

REFLECT_COMPONENT(SceneArenaPrepare, MyScene,
                  FIELDS(m_MapParent, m_HeroParentA, m_HeroParentB, teamBHeroListHolder, myHeroListHolder,
                         m_PrefabTeamHeroB, m_PrefabItemHero, listHeroTeamA, txtPowerA, txtPowerB, btnStart,
                         btnSuggest),
                  METHODS(ClickSuggest, ClickStart))

namespace {
constexpr float kGroundInView = 3.2f; // the list of heroes lies there
constexpr float kToastSeconds = 2;

void Tell(const Text& key, const Text& usual) {
    Toast::getInstance()->showToast(LanguageUtils::GetLocalizeString(key, usual), kToastSeconds);
}
}

void SceneArenaPrepare::Open(const Row<DBTopArena>& enemy) {
    arenaEnemy = enemy;
    SceneConfig::LoadSceneWithLoadingScreen(SceneConfig::SCENE_ARENA_PREPARE, /*disableAds*/ false);
}

// ---- loading

void SceneArenaPrepare::OnCreate() {
    m_Map = MapArenaController::Load(*m_MapParent, kGroundInView);
    GamePrefabManager::getInstance()->LoadPrefabs();
}

void SceneArenaPrepare::OnStart() {
    MyScene::OnStart();
    UIHeader& header = *UIHeader::getInstance();
    header.ShowBtnBack(OnBackPress);
    header.Show();
    header.ShowArenaInfo(false);
    header.ShowTitle(LanguageUtils::Caption("arena_prepare"));
    listHeroControllerA.resize(listHeroTeamA.size());
    for (const Ref<ArenaTeamHeroA>& slot : listHeroTeamA)
        slot->ClickRemoveHero = [this](int index) { ClickRemoveHero(index); };
    if (!arenaEnemy || !arenaEnemy->arena || !arenaEnemy->arena->heros) return OnBackPress(); // nobody was chosen
    LoadHeroes();
    txtPowerA->SetText("--");
}

void SceneArenaPrepare::LoadHeroes() {
    auto known = List<DBArenaHero>::Empty();
    double power = 0;
    for (const DBArenaHero& hero : arenaEnemy->arena->heros->hero_list) {
        const auto model = ArenaUtils::GetArenaHero(hero, arenaEnemy->arena->bot);
        if (!model || known.size() == m_Map->CountPlaces(PlayTeam::Team_B)) continue;
        Stand(*model, known.size(), PlayTeam::Team_B);
        listHeroModelTeamB.Add(model);
        known.Add(hero);
        power += hero.power;
    }
    ShowTeamBHeroList(known);
    txtPowerB->SetText(Grouped(power));
    LoadMyHeroList();
    UpdatePowerA();
}

void SceneArenaPrepare::ShowTeamBHeroList(const List<DBArenaHero>& heroes) {
    MyUtils::RemoveAllChildrenObject(*teamBHeroListHolder);
    for (const DBArenaHero& hero : heroes)
        MyUtils::AddCell(m_PrefabTeamHeroB, *teamBHeroListHolder)->SetArenaHero(hero);
    m_Map->ShowHeroPos(PlayTeam::Team_B, false);
}

void SceneArenaPrepare::LoadMyHeroList() {
    MyUtils::RemoveAllChildrenObject(*myHeroListHolder);
    for (const Shared<HeroModel>& hero : DBHelper::GetAllPlayersHeroModels()) {
        ItemHero* card = MyUtils::AddCell(m_PrefabItemHero, *myHeroListHolder);
        card->m_HeroData = hero;
        card->m_OnClickHeroAva = [this](const Shared<HeroModel>& pressed) { ClickChooseHero(pressed); };
        card->UpdateUI();
        myHeroList.emplace_back(card);
    }
}

HeroController* SceneArenaPrepare::Stand(const HeroModel& model, std::size_t slot, PlayTeam team) const {
    const Object* original = GameUtils::LoadPrefabHero(model);
    if (!original) return nullptr;
    Object* parent = (team == PlayTeam::Team_A ? m_HeroParentA : m_HeroParentB).Get();
    auto* hero = Make<HeroController>(original, parent);
    hero->IS_INGAME = false;
    hero->SetHeroData(model);
    hero->CalcSkillDataPvP();
    m_Map->Place(*hero, slot, team);
    return hero;
}

// ---- choosing

void SceneArenaPrepare::ClickChooseHero(const Shared<HeroModel>& hero) {
    if (!hero->m_IsUnlock) return Tell("hero_lock", "Hero is locked");
    if (hasHeroSelected(*hero)) return ClickRemoveHero(FindHeroIndex(*hero));
    for (std::size_t slot = 0; slot < listHeroTeamA.size(); slot++)
        if (listHeroTeamA[slot]->isEmpty()) return SetSlot(slot, hero);
}

void SceneArenaPrepare::ClickRemoveHero(int index) {
    if (index >= 0 && index < listHeroTeamA.Count()) SetSlot(static_cast<std::size_t>(index), nullptr);
}

void SceneArenaPrepare::ClickSuggest() {
    std::vector<Shared<HeroModel>> heroes;
    for (const Shared<HeroModel>& hero : DBHelper::GetListUnlockedHero()) heroes.push_back(hero->CalcStats());
    std::ranges::stable_sort(heroes, std::greater(), &HeroModel::m_TotalPower);
    heroes.resize(listHeroTeamA.size());
    for (std::size_t slot = 0; slot < heroes.size(); slot++) SetSlot(slot, heroes[slot]);
}

void SceneArenaPrepare::SetSlot(std::size_t slot, const Shared<HeroModel>& hero) {
    ArenaTeamHeroA& card = *listHeroTeamA[slot];
    Ref<HeroController>& figure = listHeroControllerA[slot];
    card.SetHero(hero);
    if (figure) Object::Destroy(figure->GetObject());
    figure = hero ? Stand(*card._heroModel, slot, PlayTeam::Team_A) : nullptr;
    m_Map->ShowHeroPos(slot, PlayTeam::Team_A, card.isEmpty());
    UpdatePowerA();
}

int SceneArenaPrepare::FindHeroIndex(const HeroModel& hero) const {
    for (const Ref<ArenaTeamHeroA>& slot : listHeroTeamA)
        if (!slot->isEmpty() && slot->_heroModel->m_NameCode == hero.m_NameCode) return slot->index;
    return -1;
}

List<Shared<HeroModel>> SceneArenaPrepare::ChosenHeroes() const {
    auto heroes = List<Shared<HeroModel>>::Empty();
    for (const Ref<ArenaTeamHeroA>& slot : listHeroTeamA)
        if (!slot->isEmpty()) heroes.Add(slot->_heroModel);
    return heroes;
}

void SceneArenaPrepare::UpdatePowerA() {
    const auto heroes = ChosenHeroes();
    double power = 0;
    for (const Shared<HeroModel>& hero : heroes) power += hero->m_TotalPower;
    txtPowerA->SetText(Grouped(power));
    SetHeroSelected();
    const bool isComplete = heroes.size() == listHeroTeamA.size();
    btnStart->SetActive(isComplete);
    btnSuggest->SetActive(!isComplete);
}

void SceneArenaPrepare::SetHeroSelected() const {
    for (const Ref<ItemHero>& card : myHeroList) card->SetSelected(hasHeroSelected(*card->m_HeroData));
}

// ---- leaving

void SceneArenaPrepare::ClickStart() {
    const auto heroes = ChosenHeroes();
    if (heroes.size() < listHeroTeamA.size()) return Tell("arena_select_hero", "Please select 3 heroes");
    if (m_HasStarted) return;
    SavePlayerArenaHero(); // with a full disk he stays here, and may press again
    m_HasStarted = true;
    ArenaManager& match = *ArenaManager::getInstance();
    match.m_TeamA = heroes;
    match.m_TeamB = listHeroModelTeamB;
    match.m_Enemy = arenaEnemy;
    const auto player = DBHelper::GetPlayer();
    match.playerA = player ? player->username : Text();
    match.playerB = arenaEnemy->username;
    HMGameLog::LogArenaStart(heroes, *arenaEnemy->arena);
    UIHeader::getInstance()->ClearButtonBack();
    SceneArenaMode::Open(true);
    DailyMissionUtils::RecordPlayArena();
}

void SceneArenaPrepare::SavePlayerArenaHero() const {
    auto team = List<DBArenaHero>::Empty();
    for (const Shared<HeroModel>& hero : ChosenHeroes()) team.Add(ArenaUtils::GetPlayerArenaHero(hero));
    ArenaUtils::EnterFight(team);
}

void SceneArenaPrepare::OnBackPress() {
    SceneHome::FROM_SCENE = "arena_prepare";
    HMGameLog::LogScreen(SceneConfig::SCENE_ARENA, SceneConfig::SCENE_ARENA_PREPARE);
    SceneConfig::LoadScene(SceneConfig::SCENE_ARENA);
}
