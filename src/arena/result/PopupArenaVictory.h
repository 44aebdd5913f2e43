#pragma once
#include "arena/battle/ArenaResult.h"
#include "backend/records/ModeResponses.h"
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"
#include "heroes/body/CharacterBase.h"

class ItemHero;
struct HeroModel;

// A fighter in the result, with the damage that he did.
class ArenaHeroInfo : public Component {
    COMPONENT(ArenaHeroInfo)
public:
    Ref<Object> bg_mvp;

    void SetHero(const HeroModel& hero, int damage);
    void ShowMvp(bool on) { bg_mvp->SetActive(on); }

private:
    Ref<ItemHero> itemHero;
    Ref<Label> txtPower;
};

// The end of a fight in the arena. The match is settled as soon as it opens; its one button leads back to the arena.
class PopupArenaVictory : public SingletonPopup<PopupArenaVictory> {
    COMPONENT(PopupArenaVictory)
public:
    ArenaResult arenaResult;

    using PopupBase::Show;
    void Show(const ArenaResult& fight);

private:
    void LoadTeamHeros(PlayTeam team);
    void SilentCompleteMatch();
    void OnSettled(const V2_ArenaMatchResponse& answer);
    void OnRefused(const BaseResponse* refusal);
    void ShowTrophies(const V2_ArenaMatchResponse& answer);
    void ShowContinue();
    void ClickContinue();
    void Leave();
    static void CheckGoInter(bool isWin);

    Ref<Label> txtTime, txtContinue, txtScoreA, txtScoreB, txtNameA, txtNameB;
    Ref<Button> btnContinue;
    Ref<Object> teamA, teamB, imgFailed, imgWin;
    Ref<ArenaHeroInfo> m_PrefabHeroInfo;
    BaseRewardData result; // what was gained
    bool m_IsUnsaved = false, m_WantsToLeave = false;
};
