#pragma once
#include "backend/records/ItemResponses.h"
#include "framework/scenes/MyScene.h"
#include "hero_screens/craft/ComposeItem.h"
#include "hero_screens/craft/CraftEmptySlot.h"
#include "hero_screens/craft/PanelCraftSelect.h"

enum class OpenNextAction;

// The workshop: a row for each slot, with its job or empty, and the panel that starts a craft.
class SceneCraft : public MyScene {
    COMPONENT(SceneCraft)
public:
    static constexpr int ROOM_ID = 4;

    static void Open();

protected:
    void OnStart() override;

private:
    void LoadListItems(); // and the header
    void AddJobRows(const auto& jobs, const auto& recipeOf);
    void OnBackPress();

    void ClickEmptySlot() { panelCraftSelect->ClickSelectHero(); }
    bool RequireSlot() const; // or tells that none is free
    void StartConvert(CraftItemType type, const HeroModel& hero, const DBComposeGearConfig& recipe);

    void OpenItem(CraftItemType type, const Text& jobUid, const Text& openType);
    void DoOpenItem(CraftItemType type, const Text& jobUid, const Text& openType);
    void AfterVideo(const std::function<void()>& step);
    void OnMaterialOpened(const ComposeMaterialResponse& answer);
    void OnGearOpened(const OpenComposeGearResponse& answer);
    void Reveal(const Response::ComposeGearResult& item, bool mayChange);
    void OnOpenChestClose(OpenNextAction choice);
    void ChangeItem();

    Ref<Object> listItemHolder;
    Ref<ComposeItem> m_PrefabComposeItem;
    Ref<CraftEmptySlot> m_PrefabEmptySlot;
    Ref<PanelCraftSelect> panelCraftSelect;
    int availSlots = 0;
    Row<DBPlayerComposeGear> currentGearItem; // the job that was collected last, and its item
    Response::ComposeGearResult currentGearResult;
};
