#pragma once
#include "data/models/HeroModel.h"
#include "engine/figures/Skeleton.h"
#include "framework/scenes/MyScene.h"
#include "hero_screens/preparation/MissionInfoAdapter.h"

class HeroEquipment;
class HeroTabInfo;
class HeroUpgrades;
class ItemHero;
class PanelHeroDetails;
class TabHolder;

// The hero room: all heroes, and what can be done for the selected one. Before a mission it shows that mission first
// and starts it.
//
// It shows the room and selects heroes. What the player does for them is in its two panels.
class SceneEquipment : public MyScene {
    COMPONENT(SceneEquipment)
public:
    static constexpr char SHOW_POPUP_HELP[] = "show_popup_help"; // a preference: it has explained itself once
    static inline bool& SHOW_MISSION = Resettable(false);        // opened to prepare a mission
    static inline bool& AUTO_PLAY = Resettable(false);           // start it at once if the hero is strong enough; once
    static constexpr float kBetweenCells = 0.1f;                 // seconds, as they appear

    Ref<Skeleton> m_Hero;
    Ref<Object> m_GridHeroesList;
    Ref<PanelHeroDetails> panelHeroDetails;

    void OnSelectHero(const HeroModel& hero);
    void ReloadUIForHero(const Text& uid);                                    // all anew, with this one selected
    void UpdateHeroItemForId(const Text& uid, const Shared<HeroModel>& hero); // only the card
    void Reload();
    void ShowPowerUpdate(bool showLogoAnim = false); // reloads, and tells how his power has changed
    float CurrentPower() const { return currentPower; }
    void OnBackPress();

    // ---- buttons
    void ClickShowInventory(); // from the mission to the hero
    void ClickPlayNow() { missionInfoAdapter->ClickPlayNowShortCut(); }
    void ClickShowHelp();
    void ClickSetItemInfo();
    void ClickGetShard();

protected:
    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    enum class MissionMode { StartMission, Inventory };
    using Hero = Shared<HeroModel>;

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
    void ShowFigure(const HeroModel* before);
    void ShowTabs();
    void UpdateSetItem();
    void OnShopClose() { Reload(); }
    void OnChestClose() { Reload(); }
    void OnBuyMoreGold() { Reload(); }
    void OnItemUpgrade();

    Ref<Skeleton> m_StageLight;
    Ref<ItemHero> m_PrefabItemHero;
    Ref<HeroTabInfo> m_HeroTabInfo;
    Ref<Object> missionInfoPanel, detailPanel, setItem;
    Ref<Label> txtSetItem;
    Ref<MissionInfoAdapter> missionInfoAdapter;
    Ref<TabHolder> gearTabHolder;
    Ref<Button> btnInventory, btnPlayNow;
    Ref<HeroUpgrades> m_Upgrades;
    Ref<HeroEquipment> m_Equipment;
    std::vector<Ref<ItemHero>> m_ListItemHeroes;
    Hero m_CurHeroSelect;
    MissionMode missionMode = MissionMode::StartMission;
    float currentPower = 0;
};
