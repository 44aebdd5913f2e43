#include "hero_screens/SceneEquipment.h"

#include "backend/APIHelper.h"
#include "backend/ErrorMgr.h"
#include "data/facade/Heroes.h"
#include "data/state/GameDataManager.h"
#include "economy/HeroCosts.h"
#include "economy/HeroPower.h"
#include "engine/figures/Skeleton.h"
#include "engine/values/Number.h"
#include "framework/GamePlayerPrefs.h"
#include "framework/SceneConfig.h"
#include "hub/SceneMission.h"
#include "shell/HomeRoom.h"
#include "shell/SceneHome.h"
#include "shell/UIHeader.h"

REFLECT_COMPONENT(SceneEquipment, MyScene,
                  FIELDS(heroFigure, txtHeroName, txtLevel, txtPower, txtLevelGoldRequire, txtLevelBadgeRequire,
                         btnPrevHero, btnNextHero, btnLevelUp, missionInfoPanel, missionInfoAdapter),
                  METHODS(ClickPrevHero, ClickNextHero, ClickLevelUp, OnBackPress))

void SceneEquipment::OnStart() {
    MyScene::OnStart();
    UIHeader::getInstance()->ShowRoom(static_cast<int>(HomeRoom::Equipment),
                                      [room = Ref(this)] { room->OnBackPress(); });
    UIHeader::getInstance()->Show();
    const bool startsAtOnce = std::exchange(AUTO_PLAY, false);
    missionInfoPanel->SetActive(SHOW_MISSION);
    if (SHOW_MISSION) missionInfoAdapter->ShowMissionInfo();

    m_Heroes = DBHelper::GetListUnlockedHero();
    const auto current = DBHelper::GetCurrentHero();
    int index = 0;
    for (std::size_t i = 0; current && i < m_Heroes.size(); i++)
        if (m_Heroes[i]->m_PlayerHeroUId == current->m_PlayerHeroUId) index = static_cast<int>(i);
    ChooseHero(index);
    if (SHOW_MISSION && startsAtOnce && IsStrongEnough()) missionInfoAdapter->ClickPlayNowShortCut();
}

bool SceneEquipment::IsStrongEnough() const {
    const auto& mission = missionInfoAdapter->missionInfo->m_MissionModel;
    const auto& hero = GameDataManager::getInstance()->m_CurHero;
    return mission && hero && HeroUtils::CalcCurrentPower(*hero) >= static_cast<float>(mission->GetPowerRequire());
}

void SceneEquipment::ChooseHero(int index) {
    const int count = static_cast<int>(m_Heroes.size());
    if (index < 0 || index >= count) return;
    m_Chosen = index;
    btnPrevHero->SetInteractable(index > 0);
    btnNextHero->SetInteractable(index + 1 < count);
    const auto& hero = m_Heroes[static_cast<std::size_t>(index)];
    GamePlayerPrefs::SaveCurHeroID(hero->m_PlayerHeroUId);
    heroFigure->SetFigure(hero->m_NameCode);
    heroFigure->PlayLoop("idle");
    ShowHero();
}

void SceneEquipment::ShowHero() {
    const auto& hero = m_Heroes[static_cast<std::size_t>(m_Chosen)];
    GameDataManager::getInstance()->m_CurHero = hero->Clone();
    txtHeroName->SetText(hero->m_Name);
    txtLevel->SetText("LEVEL " + std::to_string(hero->m_Level));
    txtPower->SetText(ToText(HeroUtils::CalcCurrentPower(*hero)));
    const auto need = HeroUtils::CanLevelUpHero(*hero);
    txtLevelGoldRequire->SetText(std::to_string(need.gold));
    txtLevelBadgeRequire->SetText(std::to_string(need.badges));
    if (!SHOW_MISSION) return;
    missionInfoAdapter->UpdatePower(hero);
    missionInfoAdapter->UpdateHeroUnlock(*hero);
}

void SceneEquipment::ClickLevelUp() {
    if (m_Heroes.empty()) return;
    const auto& hero = m_Heroes[static_cast<std::size_t>(m_Chosen)];
    APIHelper::LevelUpHero(hero->m_PlayerHeroUId, static_cast<int>(hero->m_HeroClass),
                           [room = Ref(this)](bool ok, int, const LevelUpHeroResponse* answer) {
                               if (!ok) return ErrorMgr::ShowError(answer);
                               if (!room) return;
                               room->m_Heroes = DBHelper::GetListUnlockedHero();
                               room->ShowHero();
                           });
}

void SceneEquipment::OnBackPress() {
    if (SHOW_MISSION) return SceneMission::Open("");
    SceneHome::FROM_SCENE = "equipment";
    SceneConfig::LoadScene(SceneConfig::SCENE_HOME);
}
