#include "arena/result/PopupArenaVictory.h"

#include "arena/PlayerLooks.h"
#include "arena/league/SceneArena.h"
#include "backend/api/WhenDone.h"
#include "backend/operations/ArenaOperations.h"
#include "data/state/ArenaManager.h"
#include "economy/arena/ArenaUtils.h"
#include "economy/tasks/BattlePassUtils.h"
#include "economy/tasks/EventUtils.h"
#include "engine/ui/widgets/Theme.h"
#include "engine/values/Number.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/sound/SoundConfig.h"
#include "framework/text/DurationTexts.h"
#include "services/ads/AdUtils.h"
#include "services/analytics/HMGameLog.h"
#include "shell/cards/ItemHero.h"
#include "shell/rewards/RewardShower.h"

REFLECT_COMPONENT(ArenaHeroInfo, Component, FIELDS(itemHero, txtPower, bg_mvp), METHODS())
REFLECT_COMPONENT(PopupArenaVictory, PopupBase,
                  FIELDS(txtTime, txtContinue, btnContinue, teamA, teamB, imgFailed, imgWin, txtScoreA, txtScoreB,
                         txtNameA, txtNameB, m_PrefabHeroInfo),
                  METHODS(ShowContinue, ClickContinue))

namespace {
constexpr float kContinueAfter = 2; // seconds
constexpr char kWinTask[] = "win_arena";

void ShowChange(Label& label, int trophies, bool isGain) {
    label.SetText((isGain ? "+" : "-") + std::to_string(trophies));
    label.SetColor(Theme::ColorOf(isGain ? "good" : "bad"));
}
}

void ArenaHeroInfo::SetHero(const HeroModel& hero, int damage) {
    itemHero->m_HeroData = hero.Clone();
    itemHero->m_HeroData->m_IsUnlock = true; // also one of the opponent's that the player lacks
    itemHero->UpdateUI();
    txtPower->SetText(Grouped(damage));
    ShowMvp(false);
}

void PopupArenaVictory::Show(const ArenaResult& fight) {
    const ArenaManager& match = *ArenaManager::getInstance();
    arenaResult = fight;
    imgWin->SetActive(fight.isWin);
    imgFailed->SetActive(!fight.isWin);
    txtTime->SetText(MyUtils::FormatTimeSeconds(fight.time));
    PlayerLooks::ShowName(*txtNameA, match.playerA);
    PlayerLooks::ShowName(*txtNameB, match.playerB);
    LoadTeamHeros(PlayTeam::Team_A);
    LoadTeamHeros(PlayTeam::Team_B);
    CallLater(&PopupArenaVictory::ShowContinue, kContinueAfter);
    SilentCompleteMatch();
    if (match.m_Enemy && match.m_Enemy->arena)
        HMGameLog::LogArenaFinish(match.m_TeamA, *match.m_Enemy->arena, fight.isWin, fight.time, fight.aliveHeros);
    if (!fight.isWin) return;
    EventUtils::RecordTask(kWinTask);
    BattlePassUtils::RecordTask(kWinTask);
}

void PopupArenaVictory::LoadTeamHeros(PlayTeam team) {
    const bool isMine = team == PlayTeam::Team_A;
    const ArenaManager& match = *ArenaManager::getInstance();
    const auto& heroes = isMine ? match.m_TeamA : match.m_TeamB;
    const std::vector<float>& damages = isMine ? arenaResult.damA : arenaResult.damB;
    Object& cards = *(isMine ? teamA : teamB);
    MyUtils::RemoveAllChildrenObject(cards);
    ArenaHeroInfo* best = nullptr;
    int most = 0;
    for (std::size_t slot = 0; slot < std::min(heroes.size(), damages.size()); slot++) {
        if (!heroes[slot]) continue;
        ArenaHeroInfo* card = MyUtils::AddCell(m_PrefabHeroInfo, cards);
        card->SetHero(*heroes[slot], ToInt(damages[slot]));
        if (damages[slot] <= static_cast<float>(most)) continue;
        most = ToInt(damages[slot]);
        best = card;
    }
    if (best && isMine == arenaResult.isWin) best->ShowMvp(true);
}

void PopupArenaVictory::SilentCompleteMatch() {
    const ArenaResult& fight = arenaResult;
    APIHelper::FinishArenaMatch(fight.isWin, fight.enemyId, fight.aliveHeros, fight.myRank, fight.enemyRank,
                                fight.board,
                                WhenDone(this, &PopupArenaVictory::OnSettled).OnRefused(&PopupArenaVictory::OnRefused));
}

void PopupArenaVictory::OnSettled(const V2_ArenaMatchResponse& answer) {
    m_IsUnsaved = false;
    ShowTrophies(answer);
    if (m_WantsToLeave) Leave();
}

// Trouble with the disk is explained when the player goes on: until then it may be over.
void PopupArenaVictory::OnRefused(const BaseResponse* refusal) {
    m_IsUnsaved = refusal && refusal->error_code == ErrorCode::kLocalFailure;
    if (!m_IsUnsaved) return ErrorMgr::ShowError(refusal);
    if (m_WantsToLeave)
        ErrorMgr::ShowWithRetry(
            refusal, [this] { SilentCompleteMatch(); }, [this] { Leave(); });
}

// The answer tells both changes without their signs.
void PopupArenaVictory::ShowTrophies(const V2_ArenaMatchResponse& answer) {
    result = answer.data;
    if (!arenaResult.isWin) result.trophy = 0;
    ShowChange(*txtScoreA, answer.data.scoreA, arenaResult.isWin);
    ShowChange(*txtScoreB, answer.data.scoreB, !arenaResult.isWin);
    ArenaUtils::UpdatePlayerArenaProperty();
}

void PopupArenaVictory::ShowContinue() {
    txtContinue->SetActive(true);
    btnContinue->SetActive(true);
}

void PopupArenaVictory::ClickContinue() {
    m_WantsToLeave = true;
    m_IsUnsaved ? SilentCompleteMatch() : Leave();
}

void PopupArenaVictory::Leave() {
    RewardShower(result).ShowReward([isWin = arenaResult.isWin](bool /*gotoChest*/) { CheckGoInter(isWin); });
    RemovePopup();
}

void PopupArenaVictory::CheckGoInter(bool isWin) {
    using enum SegmentConfigType;
    const bool isAdDue = isWin ? AdUtils::CheckShowAdInterstitial(interstitial_end_arena, "endArenaCountWin")
                               : AdUtils::CheckShowAdInterstitial(interstitial_lose_arena, "endArenaCountLose");
    if (isAdDue) AdUtils::ShowInterstitialEndArena(isWin ? "arena_win" : "arena_lose", [] {});
    SoundConfig::PlayMusicHome();
    SceneArena::Open();
}
