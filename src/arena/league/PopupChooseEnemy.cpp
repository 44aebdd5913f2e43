#include "arena/league/PopupChooseEnemy.h"

#include "arena/PlayerLooks.h"
#include "arena/prepare/SceneArenaPrepare.h"
#include "backend/api/WhenDone.h"
#include "backend/operations/ArenaOperations.h"
#include "data/facade/Account.h"
#include "data/state/ArenaManager.h"
#include "economy/arena/ArenaUtils.h"
#include "economy/arena/EnemyUtils.h"
#include "engine/ui/pointer/QuickPresses.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/DurationTexts.h"
#include "framework/text/LanguageUtils.h"
#include "services/analytics/HMGameLog.h"
#include "shell/cards/ItemHero.h"
#include "shell/header/Avatar.h"
#include "shell/header/UIHeader.h"
#include "shell/widgets/PriceLabel.h"

REFLECT_COMPONENT(ArenaEnemy, Component,
                  FIELDS(txtRank, txtName, txtPower, txtTrophy, txtToken, avatar, heroHolder, btnAttack,
                         m_PrefabArenaHeroCard),
                  METHODS(OnClickAttack))
REFLECT_COMPONENT(PopupChooseEnemy, PopupBase,
                  FIELDS(enemyList, txtTimeReset, txtResetPrice, m_PrefabArenaEnemy, myTeam), METHODS(ClickReset))

using ArenaUtils::MyArena;

void ArenaEnemy::SetEnemy(const Row<DBTopArena>& enemy, int index, int myRank) {
    _arenaPlayer = enemy;
    PlayerLooks::ShowName(*txtName, enemy->username);
    PlayerLooks::ShowAvatar(*avatar, enemy->avatar);
    SetTeam(enemy->arena.value_or(DBPlayerArena()), enemy->rank);
    btnAttack->SetName("btnAttack" + std::to_string(index));
    SetLoots(myRank);
}

void ArenaEnemy::SetMyArena(const DBPlayerArena& arena, const Row<DBPlayer>& player, int rank) {
    PlayerLooks::ShowName(*txtName, player ? player->username : Text());
    PlayerLooks::ShowAvatar(*avatar, player ? player->avatar : Text());
    SetTeam(arena, rank);
}

void ArenaEnemy::SetTeam(const DBPlayerArena& arena, int rank) {
    PlayerLooks::ShowRank(*txtRank, rank);
    txtPower->SetText(Grouped(PlayerLooks::PowerOf(arena)));
    PlayerLooks::ShowTeam(*heroHolder, m_PrefabArenaHeroCard, arena.heros);
}

void ArenaEnemy::SetLoots(int myRank) {
    const ArenaUtils::Loot loot = ArenaUtils::GetLoots(myRank, _arenaPlayer->rank, MyArena()->board);
    txtTrophy->SetText(std::to_string(loot.trophies) + "+"); // for one survivor: others bring more
    txtToken->SetText(std::to_string(loot.tokens));
}

void ArenaEnemy::OnClickAttack() {
    if (ClickAttack) ClickAttack(_arenaPlayer);
}

void PopupChooseEnemy::Show() {
    PopupBase::Show();
    LoadListEnemy();
    PriceLabel::Show(*txtResetPrice, ArenaUtils::PriceOfNewOpponents());
    CancelCalls();
    UpdateTimeReset();
    SetMyTeam();
}

void PopupChooseEnemy::LoadListEnemy() {
    m_ShownFrame = EnemyUtils::CurrentFrame().key;
    const auto enemies = ArenaUtils::GetListEnemy();
    const int myRank = ArenaUtils::FindMyRank();
    MyUtils::RemoveAllChildrenObject(*enemyList);
    int index = 0;
    for (const auto& enemy : enemies) {
        ArenaEnemy* card = MyUtils::AddCell(m_PrefabArenaEnemy, *enemyList);
        card->SetEnemy(enemy, ++index, myRank);
        card->ClickAttack = std::bind_front(&PopupChooseEnemy::ClickAttack, this);
    }
}

void PopupChooseEnemy::UpdateTimeReset() {
    const TimeFrame frame = EnemyUtils::CurrentFrame();
    if (frame.key != m_ShownFrame) LoadListEnemy();
    const int minutes = ToInt((frame.end - Time::UtcNow()) / 60);
    txtTimeReset->SetText(LanguageUtils::Caption("reset_in") + "\n" + MyUtils::FormatTimeMinutes(minutes));
    CallLater(&PopupChooseEnemy::UpdateTimeReset, 1);
}

void PopupChooseEnemy::SetMyTeam() {
    myTeam->SetMyArena(*MyArena(), DBHelper::GetPlayer(),
                       GamePlayerPrefs::GetInt(GamePlayerPrefs::PREF_MY_ARENA_RANK, -1));
}

void PopupChooseEnemy::ClickAttack(const Row<DBTopArena>& enemy) {
    ArenaManager* match = ArenaManager::getInstance();
    match->enemyId = enemy->playerId;
    match->enemyRank = enemy->rank;
    match->board = MyArena()->board;
    match->myRank = std::max(ArenaUtils::FindMyRank(), 0);
    PopupLoading::getInstance()->ShowLoadingFX();
    SceneArenaPrepare::Open(enemy);
    RemovePopup();
}

void PopupChooseEnemy::ClickReset() {
    HMGameLog::LogArenaResetEnemy();
    const auto show = [this](const V2_ResetArenaResponse&) {
        LoadListEnemy();
        QuickPresses::Renew();
        UIHeader::getInstance()->ShowArenaInfo(true);
    };
    APIHelper::ResetArena(/*needRuby*/ true, WhenDone(this, show));
}
