#include "arena/league/SceneArena.h"

#include "arena/league/ArenaPopups.h"
#include "arena/league/ArenaTopPlayer.h"
#include "arena/league/PopupChooseEnemy.h"
#include "arena/market/PopupArenaShop.h"
#include "backend/api/WhenDone.h"
#include "data/facade/Account.h"
#include "data/facade/Arena.h"
#include "data/facade/Config.h"
#include "data/facade/Heroes.h"
#include "data/tuning/ArenaTuning.h"
#include "economy/arena/ArenaShopUtils.h"
#include "engine/core/Make.h"
#include "framework/dialogs/Toast.h"
#include "framework/objects/Notices.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/objects/SimpleLog.h"
#include "framework/rules/TimeFrames.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/settings/Constants.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/DurationTexts.h"
#include "framework/text/LanguageUtils.h"
#include "services/analytics/Analytics.h"
#include "services/analytics/HMGameLog.h"
#include "shell/cards/ItemReward.h"
#include "shell/header/UIHeader.h"
#include "shell/home/SceneHome.h"
#include "shell/widgets/ButtonTabHolder.h"
#include "shop/reveal/OfferRewards.h"

REFLECT_COMPONENT(SceneArena, MyScene,
                  FIELDS(arenaTabHolder, m_PrefabArenaTab, arenaTopAdapter, myArena, txtArenaToken, txtStart,
                         txtResetTime, txtTicket, txtTimeReset, arenaProgress, m_ImgLeague, arenaReward, btnShopArena,
                         btnStart, m_EmptyHint),
                  METHODS(UpdateArenaTicket, OnArenaShopClose, ClickPlayArena, ClickShop, TestMoney))

using ArenaUtils::MyArena;

namespace {

constexpr int kLevelForATeam = 5;
constexpr int kRanksOfALeague = 50;
constexpr float kLoadAfter = 0.1f;
constexpr int kMinutesPerDay = 1440;

bool HasHeroesForATeam() { return DBHelper::GetListUnlockedHero().Count() >= ArenaUtils::kTeamSize; }

void OnBackPress() {
    HMGameLog::LogScreen("Home", "SceneArena");
    SceneHome::ReturnFrom("arena");
}

}

void SceneArena::Open() { SceneConfig::LoadScene(SceneConfig::SCENE_ARENA); }

void SceneArena::UpdateArenaToServer() {
    SimpleLog::Log("Check arena");
    const auto save = DBHelper::GetGameData();
    if (!save || save->level < kLevelForATeam || !HasHeroesForATeam()) return;
    const auto team = MyArena()->heros;
    if (team && team->hero_list.Count() >= ArenaUtils::kTeamSize) return ArenaUtils::UpdateCurrentHeros();
    ArenaUtils::StartAnew();
}

void SceneArena::OnEnable() {
    Notifications::Observe(this, GameEvent::EVENT_UPDATE_ARENA_TICKET);
    Notifications::Observe(this, GameEvent::EVENT_ARENA_SHOP_CLOSE);
}
void SceneArena::OnDisable() { Notifications::Leave(this); }

void SceneArena::OnStart() {
    MyScene::OnStart();
    myArena->SetActive(false);
    arenaReward->SetActive(false);
    NeedBelow(*GetObject(), "btnTestMoney").SetActive(Constants::TEST_MODE);
    UIHeader* header = UIHeader::getInstance();
    header->ShowBtnBack(OnBackPress);
    header->Show();
    header->ShowArenaInfo(true);
    header->ShowTitle(LanguageUtils::Caption("arena"));
    UpdateArenaToServer();
    MakeTabs();
    ShowLeague(MyArena()->board);
    KeepTime();
    ShowShopNotice();
    CallLater(&SceneArena::StartLoad, kLoadAfter);
}

void SceneArena::MakeTabs() {
    arenaTabHolder->listButtonTabs = List<Ref<ButtonTab>>::Empty();
    arenaTabHolder->OnTabSelected = [this](int board) { OnClickBoard(board); };
    MyUtils::RemoveAllChildrenObject(*arenaTabHolder->GetObject());
    for (int board = 0; board < NUM_ARENA_BOARD; ++board) {
        ButtonTab* tab = MyUtils::AddCell(m_PrefabArenaTab, *arenaTabHolder->GetObject());
        tab->SetValue(League::Title(board), board);
        Need<Image>(NeedBelow(*tab->GetObject(), "emblem")).SetPicture(League::Icon(board));
        arenaTabHolder->listButtonTabs.Add(Ref(tab));
    }
    arenaTabHolder->AddClick();
}

void SceneArena::ShowLeague(int board) {
    current_board = board;
    arenaTabHolder->SetTab(board);
    m_ImgLeague->SetPicture(League::Icon(board));
}

// ---- tickets, season and shop

void SceneArena::KeepTime() {
    CheckTimeTicket();
    CheckTimeArenaSeason();
    CallLater(&SceneArena::KeepTime, 1);
}

void SceneArena::CheckTimeTicket() {
    const int minutes = ToInt(ArenaUtils::CheckTicketTime().secondsLeft / 60);
    txtTimeReset->SetText("+1: " + MyUtils::FormatTimeMinutes(minutes));
    UpdateArenaTicket();
}

void SceneArena::UpdateArenaTicket() {
    const int tickets = MyArena()->ticket;
    txtTicket->SetText(std::to_string(tickets) + "/" +
                       std::to_string(DBHelper::GetConfigInt(Tuning::ARENA_MAX_TICKET)));
    txtStart->SetText(LanguageUtils::Caption(tickets > 0 ? "start" : "buy_ticket"));
    MyUtils::ShowNoticeOnObject(btnStart.Get(), tickets > 0);
}

void SceneArena::CheckTimeArenaSeason() {
    const int days = std::max(DBHelper::GetConfigInt(Tuning::ARENA_REWARD_TIME_FRAME), 1);
    const DateTime now = Time::UtcNow();
    const int minutes = ToInt((MyUtils::GetTimeFrameOfYear(days, now).end - now) / 60);
    txtResetTime->SetText(MyUtils::FormatTimeDayOrHour(minutes));
    arenaProgress->SetFill(static_cast<float>(minutes) / static_cast<float>(days) / kMinutesPerDay);
}

void SceneArena::ShowShopNotice() {
    txtArenaToken->SetText(std::to_string(MyArena()->token));
    MyUtils::ShowNoticeOnObject(btnShopArena.Get(), ArenaShopUtils::CanBuy(ArenaShopUtils::MARKET_ARENA));
}

void SceneArena::OnArenaShopClose() {
    ShowShopNotice();
    UIHeader::getInstance()->ShowArenaInfo(true);
}

// ---- the board

void SceneArena::StartLoad() {
    ShowLeague(MyArena()->board);
    LoadBoard();
}

// The answer, which may be an older one, may be what has told that the player is in another league now.
void SceneArena::LoadBoard() {
    const int power = ToInt(ArenaUtils::GetMyBestPower());
    const auto show = [this, power](const V2_ArenaTopResponse& answer) {
        const int league = MyArena()->board;
        const auto& rows = answer.data.top;
        if (league == current_board && (rows.empty() || rows[0]->board == league)) return ShowAnswer(answer);
        ShowLeague(league);
        APIHelper::PreloadArenaTop(league, power, ArenaUtils::kBoardTimeOut,
                                   WhenDone(this, &SceneArena::ShowAnswer).Behind("Loading..."));
    };
    APIHelper::GetArenaTop(current_board, power, ArenaUtils::kBoardTimeOut, WhenDone(this, show).Behind("Loading..."));
}

void SceneArena::ShowAnswer(const V2_ArenaTopResponse& answer) {
    SimpleLog::Log("Load leader board ok");
    ShowBoard(current_board);
    GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_MY_ARENA_RANK, answer.data.player_rank);
    SetMyRank(answer.data.player_rank);
    canStart = true;
}

void SceneArena::ShowBoard(int board) {
    SimpleLog::Log("Show arena");
    const auto rows = DBHelper::GetTopArena(board);
    std::ranges::stable_sort(rows, {}, &DBTopArena::rank);
    arenaTopAdapter->SetItems(rows);
    m_EmptyHint->SetActive(rows.empty());
}

void SceneArena::SetMyRank(int myArenaRank) {
    const auto arena = MyArena();
    myArena->SetActive(true);
    myArena->SetMyArena(*arena, myArenaRank);
    const int listed = ArenaUtils::FindMyRank();
    SetMyReward(arena->board, listed);
    if (listed < 1 || listed > kRanksOfALeague) return;
    const auto leaguesAbove = NUM_ARENA_BOARD - static_cast<std::int64_t>(current_board);
    Analytics::SetUserProperty("arena_rank", std::to_string(leaguesAbove * kRanksOfALeague + listed));
}

void SceneArena::SetMyReward(int board, int rank) {
    arenaReward->SetActive(true);
    if (const auto reward = ArenaTopPlayer::SeasonReward(board, rank))
        return OfferMgr::ShowOneItem(reward->rewards, arenaReward.Get());
    arenaReward->data = {.type = RewardType::ruby, .count = 0};
    arenaReward->UpdateUI();
}

// ---- buttons

void SceneArena::OnClickBoard(int index) {
    SimpleLog::Log("Click arena board", index);
    if (index == current_board) return LoadBoard();
    PopupArenaLeague::getInstance()->Show(index);
}

void SceneArena::ClickPlayArena() {
    constexpr float kToastSeconds = 2;
    if (!canStart) return ErrorMgr::ShowError(nullptr);
    SimpleLog::Log("Play arena");
    if (!HasHeroesForATeam()) {
        const Text why =
            LanguageUtils::GetLocalizeString("arena_not_enough_hero", "Please unlock 3 or more heroes to play Arena");
        return Toast::getInstance()->showToast(why, kToastSeconds);
    }
    if (MyArena()->ticket <= 0) return PopupArenaTicket::getInstance()->Show();
    PopupChooseEnemy::getInstance()->Show();
}

void SceneArena::ClickShop() {
    HMGameLog::LogArenaShopClick();
    PopupArenaShop::getInstance()->Show(ArenaShopUtils::MARKET_ARENA);
}

void SceneArena::TestMoney() {
    constexpr int kRubies = 100;
    DBHelper::GetGameData()->ruby += kRubies;
    Notifications::Post(GameEvent::UPDATE_MONEY);
}
