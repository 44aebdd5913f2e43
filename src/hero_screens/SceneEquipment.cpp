/*
 * Runs the hero room, where the player leafs through the unlocked heroes and strengthens the
 * chosen one. OnStart wires the callbacks, loads the heroes and picks the current one through
 * ChooseHero, which leads to ShowHero and, without a mission, on to ShowDetails. Equipping,
 * levelling and the two popups all end in ShowPowerUpdate, which loads the models again and
 * redraws. SHOW_MISSION decides which panel is shown and where the back button leads.
 */
#include "hero_screens/SceneEquipment.h"

#include "backend/APIHelper.h"
#include "backend/ErrorMgr.h"
#include "data/facade/Heroes.h"
#include "data/state/GameDataManager.h"
#include "economy/HeroCosts.h"
#include "economy/HeroNotices.h"
#include "economy/HeroPower.h"
#include "engine/figures/Skeleton.h"
#include "engine/values/Number.h"
#include "framework/GamePlayerPrefs.h"
#include "framework/ObjectUtils.h"
#include "framework/SceneConfig.h"
#include "hero_screens/PopupItemList.h"
#include "hero_screens/PopupSkillDetail.h"
#include "hub/SceneMission.h"
#include "shell/HomeRoom.h"
#include "shell/SceneHome.h"
#include "shell/UIHeader.h"

REFLECT_COMPONENT(SceneEquipment, MyScene,
                  FIELDS(heroFigure, txtHeroName, txtLevel, txtPower, txtLevelGoldRequire, txtLevelBadgeRequire,
                         btnPrevHero, btnNextHero, btnLevelUp, missionInfoPanel, missionInfoAdapter, detailPanel,
                         listSlots, listSkillsHolder, m_PrefabIconSkill, btnAutoEquip),
                  METHODS(ClickPrevHero, ClickNextHero, ClickLevelUp, ClickAutoEquip, OnBackPress))

void SceneEquipment::OnStart() {
    MyScene::OnStart();
    UIHeader::getInstance()->ShowRoom(static_cast<int>(HomeRoom::Equipment),
                                      [room = Ref(this)] { room->OnBackPress(); });
    UIHeader::getInstance()->Show();
    // Reads the wish and clears it in one step, so the next visit does not start a mission by
    // itself.
    const bool startsAtOnce = std::exchange(AUTO_PLAY, false);
    missionInfoPanel->SetActive(SHOW_MISSION);
    detailPanel->SetActive(!SHOW_MISSION);
    if (SHOW_MISSION) missionInfoAdapter->ShowMissionInfo();
    missionInfoAdapter->ActionLevelUp = [room = Ref(this)] { room->ClickLevelUp(); };
    for (const auto& slot : listSlots)
        slot->onClickSlotCallback = [room = Ref(this)](GearType type) {
            PopupItemList* popup = PopupItemList::getInstance();
            popup->onChange = [room] { room->ShowPowerUpdate(); };
            // Asks for the hero at the moment of the tap, so the popup opens for whoever is chosen
            // then.
            popup->Show(room->Hero()->m_PlayerHeroUId, type);
        };

    m_Heroes = DBHelper::GetListUnlockedHero();
    const auto current = DBHelper::GetCurrentHero();
    // Stays 0, the first hero, when there is no current hero or he is not in the list.
    int index = 0;
    for (std::size_t i = 0; current && i < m_Heroes.size(); i++)
        if (m_Heroes[i]->m_PlayerHeroUId == current->m_PlayerHeroUId) index = static_cast<int>(i);
    ChooseHero(index);
    // Has to follow ChooseHero, which sets the m_CurHero that IsStrongEnough measures.
    if (SHOW_MISSION && startsAtOnce && IsStrongEnough()) missionInfoAdapter->ClickPlayNowShortCut();
}

bool SceneEquipment::IsStrongEnough() const {
    const auto& mission = missionInfoAdapter->missionInfo->m_MissionModel;
    const auto& hero = GameDataManager::getInstance()->m_CurHero;
    // Equal power is enough: 500 against a required 500 passes. Without a mission or a hero the
    // answer is no.
    return mission && hero && HeroUtils::CalcCurrentPower(*hero) >= static_cast<float>(mission->GetPowerRequire());
}

void SceneEquipment::ChooseHero(int index) {
    const int count = static_cast<int>(m_Heroes.size());
    // Makes a step past either end harmless. With no heroes it turns every index away, so Hero()
    // is not called on an empty list.
    if (index < 0 || index >= count) return;
    m_Chosen = index;
    btnPrevHero->SetInteractable(index > 0);
    // With three heroes, index 2 is the last: 2 + 1 is not below 3, so the next button goes dead.
    btnNextHero->SetInteractable(index + 1 < count);
    const auto& hero = m_Heroes[static_cast<std::size_t>(index)];
    GamePlayerPrefs::SaveCurHeroID(hero->m_PlayerHeroUId);
    heroFigure->SetFigure(hero->m_NameCode);
    heroFigure->PlayLoop("idle");
    ShowHero();
}

void SceneEquipment::ShowHero() {
    const auto& hero = Hero();
    // Hands out a clone, so changes made to m_CurHero as an object do not reach the model in
    // m_Heroes.
    GameDataManager::getInstance()->m_CurHero = hero->Clone();
    txtHeroName->SetText(hero->m_Name);
    txtLevel->SetText("LEVEL " + std::to_string(hero->m_Level));
    txtPower->SetText(ToText(HeroUtils::CalcCurrentPower(*hero)));
    const auto need = HeroUtils::CanLevelUpHero(*hero);
    txtLevelGoldRequire->SetText(std::to_string(need.gold));
    txtLevelBadgeRequire->SetText(std::to_string(need.badges));
    // During a mission the detail panel is hidden, so its slots and skills are not built.
    if (!SHOW_MISSION) return ShowDetails();
    missionInfoAdapter->UpdatePower(hero);
    missionInfoAdapter->UpdateHeroUnlock(*hero);
}

void SceneEquipment::ShowDetails() {
    for (const auto& slot : listSlots) slot->Show(*Hero());
    btnAutoEquip->SetInteractable(HeroUtils::ShouldAutoEquip(*Hero()));
    // ShowDetails runs again after each change, and without this the old icons would stay beside
    // the new ones.
    MyUtils::RemoveAllChildrenObject(*listSkillsHolder);
    for (const auto& skill : Hero()->m_ListSkill) {
        Object* cell = Object::Instantiate(*m_PrefabIconSkill->GetObject(), listSkillsHolder.Get());
        auto* icon = cell->GetComponent<IconSkill>();
        icon->SetSkill(skill);
        icon->OnClickSkill = [room = Ref(this)](const Shared<HeroSkill>& chosen) {
            PopupSkillDetail* popup = PopupSkillDetail::getInstance();
            popup->onChange = [room] { room->ShowPowerUpdate(); };
            popup->Show(chosen, room->Hero());
        };
    }
}

// After every change of a hero: all models anew.
void SceneEquipment::ShowPowerUpdate() {
    // m_Chosen is kept as a plain index, so the new list has to hold the same hero at the same
    // place.
    m_Heroes = DBHelper::GetListUnlockedHero();
    ShowHero();
    UIHeader::getInstance()->UpdateUI();
}

void SceneEquipment::ClickAutoEquip() {
    // The empty list is tested first, because Hero() indexes into it unchecked.
    if (m_Heroes.empty() || !HeroUtils::ShouldAutoEquip(*Hero())) return;
    EquipData best;
    if (const auto weapon = HeroUtils::FindBestWeapon(*Hero(), true)) best.weapon_uid = weapon->m_PlayerWeaponUId;
    // The weapon is set above through its own field; these slots go through setData. A slot for
    // which nothing is found is left unset.
    for (const GearType slot : {GearType::Helmet, GearType::Gloves, GearType::Armor, GearType::Bag, GearType::Belt})
        if (const auto gear = HeroUtils::FindBestGear(*Hero(), slot, true))
            best.setData(static_cast<int>(slot), gear->m_PlayerGearUId);
    APIHelper::AutoEquip(Hero()->m_PlayerHeroUId, best,
                         [room = Ref(this)](bool ok, int, const HeroEquipmentResponse* answer) {
                             if (!ok) return ErrorMgr::ShowError(answer);
                             // The player may have left the room before the answer, so the redraw
                             // depends on the Ref; an error is shown regardless.
                             if (room) room->ShowPowerUpdate();
                         });
}

void SceneEquipment::ClickLevelUp() {
    // The button can be pressed with no heroes loaded, and Hero() needs at least one.
    if (m_Heroes.empty()) return;
    const auto& hero = Hero();
    APIHelper::LevelUpHero(hero->m_PlayerHeroUId, static_cast<int>(hero->m_HeroClass),
                           [room = Ref(this)](bool ok, int, const LevelUpHeroResponse* answer) {
                               if (!ok) return ErrorMgr::ShowError(answer);
                               if (room) room->ShowPowerUpdate();
                           });
}

void SceneEquipment::OnBackPress() {
    // Returns to the mission screen if the room was opened from there; otherwise home is told
    // where the player came from before it loads.
    if (SHOW_MISSION) return SceneMission::Open("");
    SceneHome::FROM_SCENE = "equipment";
    SceneConfig::LoadScene(SceneConfig::SCENE_HOME);
}
