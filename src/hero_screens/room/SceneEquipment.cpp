#include "hero_screens/room/SceneEquipment.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/HeroOperations.h"
#include "data/facade/Heroes.h"
#include "data/facade/Rooms.h"
#include "data/rules/HeroPower.h"
#include "data/state/GameConfigManager.h"
#include "data/state/GameDataManager.h"
#include "economy/heroes/HeroCosts.h"
#include "engine/core/Make.h"
#include "engine/core/UnlessGone.h"
#include "engine/resources/Preferences.h"
#include "engine/ui/layout/Canvases.h"
#include "engine/ui/widgets/ScrollView.h"
#include "framework/dialogs/PopupMessage.h"
#include "framework/objects/Notices.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/text/LanguageUtils.h"
#include "framework/text/Rarities.h"
#include "framework/tutorial/TutorialMgr.h"
#include "hero_screens/items/SetBonusText.h"
#include "hero_screens/room/HeroEquipment.h"
#include "hero_screens/room/HeroStage.h"
#include "hero_screens/room/HeroTabInfo.h"
#include "hero_screens/room/HeroUpgrades.h"
#include "hero_screens/room/PanelHeroDetails.h"
#include "hero_screens/room/PopupGetShard.h"
#include "hero_screens/room/PopupHelpHeroRoom.h"
#include "hero_screens/room/PopupPowerUp.h"
#include "hub/map/SceneMission.h"
#include "services/ads/AdMediationMgr.h"
#include "shell/cards/ItemHero.h"
#include "shell/header/UIHeader.h"
#include "shell/home/SceneHome.h"
#include "shell/rewards/RewardShower.h"
#include "shell/widgets/TabHolder.h"

REFLECT_COMPONENT(SceneEquipment, MyScene,
                  FIELDS(m_Hero, m_GridHeroesList, m_PrefabItemHero, m_StageLight, panelHeroDetails, m_HeroTabInfo,
                         missionInfoPanel, detailPanel, setItem, missionInfoAdapter, gearTabHolder, btnInventory,
                         btnPlayNow, txtSetItem, m_Upgrades, m_Equipment),
                  METHODS(OnBackPress, ClickShowInventory, ClickPlayNow, ClickShowHelp, ClickSetItemInfo, ClickGetShard,
                          OnShopClose, OnChestClose, OnBuyMoreGold, OnItemUpgrade))

// ---- coming and going

void SceneEquipment::OnEnable() {
    for (const char* notice : {GameEvent::EVENT_SHOP_CLOSE, GameEvent::EVENT_CHEST_CLOSE,
                               GameEvent::EVENT_BUY_MORE_GOLD, GameEvent::EVENT_ITEM_UPGRADE})
        Notifications::Observe(this, notice);
}
void SceneEquipment::OnDisable() { Notifications::Leave(this); }

void SceneEquipment::OnStart() {
    MyScene::OnStart();
    ShowHeader();
    ConvertBadges();
    missionInfoAdapter->ActionLevelUp = UnlessGone(this, &SceneEquipment::ClickShowInventory);
    if (SHOW_MISSION) missionInfoAdapter->ShowMissionInfo();
    ShowMode(SHOW_MISSION ? MissionMode::StartMission : MissionMode::Inventory);
    btnPlayNow->SetActive(false); // until the player has looked at a hero
    LoadListHeroes("");
    ScrollToSelected();
    AdMediationMgr::CheckReloadRewardVideo();
    PopupPowerUp::InitPool();
    StartOrExplain();
}

void SceneEquipment::ShowHeader() {
    UIHeader* header = UIHeader::getInstance();
    header->Show();
    header->ShowMoney();
    header->ShowRoom(static_cast<int>(HomeRoom::Equipment), UnlessGone(this, &SceneEquipment::OnBackPress));
}

void SceneEquipment::ConvertBadges() {
    if (GameConfigManager::getInstance()->CF_ENABLE_HERO_BADGE || TutorialMgr::IsShowingTutorial()) return;
    if (HeroUtils::GoldForBadges() <= 0) return;
    const auto show = WhenDone(this, [](const BaseRewardResponse& answer) {
        RewardShower(answer.data).ShowReward(nullptr);
        UIHeader::getInstance()->UpdateUI();
    });
    PopupMessage::Show(LanguageUtils::GetLocalizeShort("convert_hero_badge_desc"),
                       LanguageUtils::GetLocalizeShort("convert_hero_badge_title"),
                       [show] { APIHelper::ConvertHeroBadgeToOffer(show); });
}

void SceneEquipment::StartOrExplain() {
    if (std::exchange(AUTO_PLAY, false) && SHOW_MISSION && IsStrongEnough())
        ClickPlayNow();
    else
        CheckShowPopupHelp();
}

bool SceneEquipment::IsStrongEnough() const {
    const auto& mission = missionInfoAdapter->missionInfo->m_MissionModel;
    return mission && currentPower >= static_cast<float>(mission->GetPowerRequire());
}

void SceneEquipment::CheckShowPopupHelp() {
    if (Preferences::GetInt(SHOW_POPUP_HELP, 0) > 0 || TutorialMgr::IsShowingTutorial()) return;
    Preferences::SetInt(SHOW_POPUP_HELP, 1);
    ClickShowHelp();
}

void SceneEquipment::OnBackPress() {
    if (!SHOW_MISSION) return SceneHome::ReturnFrom("equipment");
    const bool canPlay = m_CurHeroSelect && m_CurHeroSelect->m_IsUnlock;
    if (missionMode == MissionMode::Inventory && canPlay) return ShowMode(MissionMode::StartMission);
    GoBack();
}
void SceneEquipment::GoBack() {
    SceneMission::Open(SceneMission::SectionOf(GameDataManager::getInstance()->m_GameMode));
}

// ---- the mission and the hero share the place on the right

void SceneEquipment::ShowMode(MissionMode mode) {
    missionMode = mode;
    const bool isMission = mode == MissionMode::StartMission;
    missionInfoPanel->SetActive(isMission);
    detailPanel->SetActive(!isMission);
    btnInventory->SetActive(isMission);
    btnPlayNow->SetActive(SHOW_MISSION);
    if (m_CurHeroSelect) m_Upgrades->Show(m_CurHeroSelect);
}
void SceneEquipment::ClickShowInventory() { ShowMode(MissionMode::Inventory); }

void SceneEquipment::ShowTabs() {
    constexpr int kEquipment = 0, kInfo = 1;
    gearTabHolder->EnableAllTab();
    gearTabHolder->OnClickTab(m_CurHeroSelect->m_IsUnlock ? kEquipment : kInfo);
    if (!m_CurHeroSelect->m_IsUnlock) gearTabHolder->DisableTab(kEquipment);
}

void SceneEquipment::ClickShowHelp() { PopupHelpHeroRoom::getInstance()->Show(); }
void SceneEquipment::ClickSetItemInfo() {
    ClickShowHelp();
    PopupHelpHeroRoom::getInstance()->ShowPage(PopupHelpHeroRoom::kSetBonusPage);
}
void SceneEquipment::ClickGetShard() {
    if (m_CurHeroSelect) PopupGetShard::getInstance()->Show(m_CurHeroSelect);
}

// ---- the heroes

int SceneEquipment::ClassOfMission() const {
    const GameDataManager& play = *GameDataManager::getInstance();
    constexpr int kAny = -1;
    if (!SHOW_MISSION) return kAny;
    if (play.m_GameMode == GameMode::Survival && play.m_CurSurvivalMission)
        return play.m_CurSurvivalMission->m_RequireClass;
    if (play.m_GameMode == GameMode::Strike && play.m_CurStrikeMission) return play.m_CurStrikeMission->m_RequireClass;
    return kAny;
}

// Selects the hero of this name code, else the one who suggests itself.
void SceneEquipment::LoadListHeroes(const Text& selected) {
    auto heroes = DBHelper::GetAllPlayersHeroModels();
    if (const int wanted = ClassOfMission(); wanted >= 0)
        std::erase_if(heroes.Items(), [&](const Hero& hero) { return static_cast<int>(hero->m_HeroClass) != wanted; });
    ShowCards(heroes);
    if (heroes.empty()) return;

    const auto chosen = std::ranges::find(heroes, selected, [](const Hero& hero) { return hero->m_NameCode; });
    OnSelectHero(chosen != heroes.end() ? **chosen : *FirstChoice(heroes));
}

SceneEquipment::Hero SceneEquipment::FirstChoice(const List<Hero>& heroes) const {
    const Hero owned = HeroUtils::FindFirstChoice(ClassOfMission());
    return owned ? owned : heroes[0];
}

void SceneEquipment::OnItemUpgrade() {
    Reload();
    UIHeader::getInstance()->UpdateUI();
}
void SceneEquipment::Reload() {
    if (m_CurHeroSelect) LoadListHeroes(m_CurHeroSelect->m_NameCode);
}

void SceneEquipment::ShowPowerUpdate(bool showLogoAnim) {
    const float oldPower = currentPower;
    Reload();
    PopupPowerUp::Show(currentPower, currentPower - oldPower, showLogoAnim);
}

void SceneEquipment::ReloadUIForHero(const Text& uid) {
    if (const auto hero = DBHelper::GetHeroFromPlayerHeroId(uid)) LoadListHeroes(hero->m_NameCode);
}

void SceneEquipment::UpdateHeroItemForId(const Text& uid, const Hero& hero) {
    const auto card =
        std::ranges::find(m_ListItemHeroes, uid, [](const auto& card) { return card->m_HeroData->m_PlayerHeroUId; });
    if (card == m_ListItemHeroes.end()) return;
    (*card)->m_HeroData = hero;
    (*card)->UpdateUI();
}

void SceneEquipment::ShowCards(const List<Hero>& heroes) {
    while (m_ListItemHeroes.size() < heroes.size()) m_ListItemHeroes.emplace_back(&AddCard());
    for (std::size_t i = 0; i < m_ListItemHeroes.size(); i++) {
        ItemHero& card = *m_ListItemHeroes[i];
        card.SetActive(i < heroes.size());
        if (i >= heroes.size()) continue;
        card.m_HeroData = heroes[i]->Clone();
        card.UpdateUI();
        card.UpdateNotice();
    }
}
void SceneEquipment::ScrollToSelected() {
    World::Get().Module<Canvases>().Layout(); // new cards have no place yet
    for (const auto& card : m_ListItemHeroes)
        if (card->m_HeroData->m_NameCode == m_CurHeroSelect->m_NameCode)
            Need<ScrollView>(*m_GridHeroesList).Show(*card->GetObject());
}
ItemHero& SceneEquipment::AddCard() {
    auto* card = MyUtils::AddCell(m_PrefabItemHero, *m_GridHeroesList);
    card->SetDelayAnim(static_cast<float>(m_ListItemHeroes.size()) * kBetweenCells);
    card->m_OnClickHeroAva = [this](const Hero& hero) {
        if (hero->m_NameCode != m_CurHeroSelect->m_NameCode) OnSelectHero(*hero);
    };
    return *card;
}

void SceneEquipment::OnSelectHero(const HeroModel& hero) {
    const Hero before = std::exchange(m_CurHeroSelect, HeroUtils::OwnCopy(hero));
    const Hero stats = m_CurHeroSelect->CalcStats();
    currentPower = stats->m_TotalPower;
    GameDataManager::getInstance()->m_CurHero = stats;
    missionInfoAdapter->UpdatePower(m_CurHeroSelect);
    missionInfoAdapter->UpdateHeroUnlock(*m_CurHeroSelect);

    ShowFigure(before.get());
    for (const auto& card : m_ListItemHeroes) card->SetSelected(card->m_HeroData->m_NameCode == hero.m_NameCode);
    panelHeroDetails->SetHero(*stats);
    m_HeroTabInfo->SetHero(*stats);
    ShowTabs();
    m_Equipment->Show(m_CurHeroSelect);
    UpdateSetItem();
    m_Upgrades->Show(m_CurHeroSelect);
    btnPlayNow->SetInteractable(hero.m_IsUnlock);
    if (SHOW_MISSION && !hero.m_IsUnlock && missionMode == MissionMode::StartMission) ClickShowInventory();
    UIHeader::getInstance()->UpdateHeroBadge(hero.m_HeroClass);
}

void SceneEquipment::UpdateSetItem() {
    txtSetItem->SetText(SetBonusText::OfHero(*m_CurHeroSelect));
    setItem->SetActive(!txtSetItem->GetText().empty());
}

static bool IsArmed(const HeroModel& hero) { return !hero.m_Weapon->m_PlayerWeaponUId.empty(); }

static bool StandsAsBefore(const HeroModel& before, const HeroModel& hero) {
    return before.m_NameCode == hero.m_NameCode && IsArmed(before) == IsArmed(hero) &&
           before.m_Weapon->m_PoseType == hero.m_Weapon->m_PoseType;
}

void SceneEquipment::ShowFigure(const HeroModel* before) {
    constexpr float kGlow = 0.08f;
    const HeroModel& hero = *m_CurHeroSelect;
    m_StageLight->m_Color = GameUtils::GetColorOfHeroRarity(static_cast<int>(hero.m_Rarity), hero.m_Level);
    m_StageLight->m_Color.a = kGlow;
    if (!before || !StandsAsBefore(*before, hero)) {
        HeroStage::Show(*m_Hero, hero);
        HeroStage::AppearAndDance(*m_Hero, hero);
    } else if (before->m_Weapon->m_NameCode != hero.m_Weapon->m_NameCode) {
        HeroStage::Show(*m_Hero, hero);
        HeroStage::Dance(*m_Hero, hero);
    }
}
