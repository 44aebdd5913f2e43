#pragma once
#include "backend/api/ErrorMgr.h"
#include "backend/records/HeroResponses.h"
#include "data/models/HeroModel.h"
#include "engine/figures/Skeleton.h"
#include "framework/scenes/MyScene.h"
#include "hero_screens/preparation/MissionInfoAdapter.h"
#include "shell/widgets/QuickClicks.h"

class HeroTabInfo;
class IconPassiveSkill;
class IconSkill;
class ItemHero;
class PanelHeroDetails;
class PopupSkillDetail;
class SlotItem;
class TabHolder;

// The hero room: all heroes, and what can be done for the selected one. Before a mission it shows that mission first
// and starts it.
//
// SceneEquipment.cpp shows the room and selects heroes; HeroUpgrades.cpp and HeroEquipment.cpp hold the player's
// actions.
class SceneEquipment : public MyScene {
    COMPONENT(SceneEquipment)
public:
    static constexpr char SHOW_POPUP_HELP[] = "show_popup_help"; // a preference: it has explained itself once
    static inline bool& SHOW_MISSION = Resettable(false);        // opened to prepare a mission
    static inline bool& AUTO_PLAY = Resettable(false);           // start it at once if the hero is strong enough; once

    Ref<Skeleton> m_Hero, stageLight;
    Ref<Object> m_GridHeroesList, m_GridWeaponList, listSkillsHolder;
    Ref<ItemHero> m_PrefabItemHero;
    Ref<SlotItem> m_PrefabSlotItem;
    Ref<IconSkill> m_PrefabIconSkill;
    Ref<IconPassiveSkill> iconPassiveSkill;
    Ref<PanelHeroDetails> panelHeroDetails;
    Ref<HeroTabInfo> heroTabInfo;
    Ref<Object> missionInfoPanel, detailPanel, setItem;
    Ref<MissionInfoAdapter> missionInfoAdapter;
    Ref<TabHolder> gearTabHolder;
    Ref<Image> requireBadgeIcon;
    Ref<Button> btnInventory, btnPlayNow, btnUpgrade, btnLevelUp, btnAutoEquip;
    Ref<Label> btnUpgradeText, btnLevelUpText, txtSetItem;
    Ref<Label> txtLevelGoldRequire, txtLevelBadgeRequire, txtLevelRubyRequire, txtLevelShardRequire;
    Ref<Object> goldRequire, badgeRequire, rubyRequire, shardRequire, levelUpDisable, autoEquipDisable;
    Ref<Object> levelUpNotice, autoEquipNotice, inventoryNotice;

    void OnSelectHero(const HeroModel& hero);
    void ReloadUIForHero(const Text& uid);                                    // all anew, with this one selected
    void UpdateHeroItemForId(const Text& uid, const Shared<HeroModel>& hero); // only the card
    void OnBackPress();

    // ---- buttons
    void ClickShowInventory(); // from the mission to the hero
    void ClickPlayNow() { missionInfoAdapter->ClickPlayNowShortCut(); }
    void ClickShowHelp();
    void ClickSetItemInfo();
    void ClickGetShard();
    void ClickUpgradeHero();
    void ClickLevelUp();
    void ClickAutoEquip();
    void ClickPassiveSkill(const Shared<HeroModel>& hero);
    void ShowMaterial(); // in the header
    void ShowBadge();

protected:
    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    enum class MissionMode { StartMission, Inventory };
    using Hero = Shared<HeroModel>;
    static constexpr float kBetweenCells = 0.1f; // seconds, as they appear

    // ---- the room
    void ShowHeader();
    void GoBack();
    void ShowMode(MissionMode mode);
    void StartOrExplain();
    bool IsStrongEnough() const;
    void CheckShowPopupHelp();
    void ConvertBadges();
    int ClassOfMission() const; // that it asks for; -1: any
    void LoadListHeroes(const Text& selected);
    Hero FirstChoice(const List<Hero>& heroes) const;
    void ShowCards(const List<Hero>& heroes);
    void ScrollToSelected();
    ItemHero& AddCard();
    void Reload();
    void ShowFigure(const HeroModel* before);
    void ShowTabs();
    void UpdateSetItem();
    void OnShopClose() { Reload(); }
    void OnChestClose() { Reload(); }
    void OnBuyMoreGold() { Reload(); }
    void OnItemUpgrade();

    // ---- HeroUpgrades.cpp
    void UpdateButtonStates();
    void ShowLevelUpCost();
    void ShowUnlocked(const UnlockHeroResponse& answer);
    void ShowEvolved(const EvolveHeroResponse& answer);
    void ShowLevelUp(const LevelUpHeroResponse& answer);
    void ExplainLevelUp(const BaseResponse* answer);
    void BuyGoldResultCallback(BuyGoldResult result);
    void CheckShopToken();
    void ResumClickLevelIp() { canClickLevelUp = true; }
    void ShowPowerUpdate(bool showLogoAnim = false);

    // ---- HeroEquipment.cpp
    void LoadListWeaponsAndGears();
    template <class Popup>
    Popup* OpenItemPopup();
    void OnClickSlot(const SlotItem& slot);
    void ShowItemList(GearType slot, const Hero& hero, const Text& worn);
    void ShowReplacePanel(const Hero& hero, GearType slot, const Text& worn, const Text& chosen);
    void OnClickReplace(const Hero& hero, GearType slot, const Text& worn, const Text& chosen);
    void RemoveItem(const Hero& hero, GearType slot, const Text& uid);
    void ShowEquipped(const HeroEquipmentResponse&) { ShowPowerUpdate(); }
    bool shouldAutoEquip() const;
    void UpdateButtonEquip();
    void LoadSkillsIcons();
    void ClickSkill(const Shared<HeroSkill>& skill);

    std::vector<Ref<ItemHero>> m_ListItemHeroes;
    std::vector<Ref<SlotItem>> m_ListSlotItems;
    Ref<PopupSkillDetail> popupSkillDetail;
    Hero m_CurHeroSelect;
    MissionMode missionMode = MissionMode::StartMission;
    float currentPower = 0;
    bool canClickLevelUp = true;
    QuickClicks m_LevelClicks;
};
