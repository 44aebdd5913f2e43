#pragma once
#include "framework/rules/GameMode.h"
#include "framework/scenes/MyScene.h"
#include "hub/map/ItemMapSection.h"
#include "hub/map/MissionPanel.h"

// The mission hub: above, the sections of the map; below, the panel of the chosen one.
class SceneMission : public MyScene {
    COMPONENT(SceneMission)
public:
    static inline Text& SHOW_SECTION = Resettable<Text>("campaign"); // where the hub opens; other screens set it too
    static inline bool& needShowChest = Resettable(false);

    List<Ref<MissionPanel>> listMissionPanels;

    static Text SectionOf(GameMode mode);
    static void Open(const Text& section, bool showChest = false, bool useLoadingScreen = false);
    void OnClickSection(const Text& name_code);
    void OnBackPress();

protected:
    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;

private:
    void ShowHeader();
    static bool checkHomeNotice();
    void ShowHomeNotice();
    void OnChestClose();
    void OnShopClose() { ShowHomeNotice(); }
    void UpdateChallengeTab();
    void ShowNotices();
    bool KeepsNotice(const ItemMapSection& chosen) const;
    void DoShowSection();

    List<Ref<ItemMapSection>> listMapSections;
    Ref<ItemMapSection> challengeMapSection, survivalMapSection, strikeMapSection;
};
