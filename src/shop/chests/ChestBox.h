#pragma once
#include "data/facade/Chests.h"
#include "engine/ui/UI.h"

class ChestAnimation;
class FreeChestControl;

// What the buttons of a box do; each is told the kind of chest.
struct ChestBoxActions {
    using OfKind = std::function<void(const Text& kind)>;

    std::function<void(const Text& kind, const Text& uid)> ActionOpenOne;
    std::function<void(const Text& kind, const List<Text>& uids)> ActionOpenAll;
    OfKind ActionOpenOneRuby, ActionOpenTenRuby, ActionOpenFreeChest, ActionOpenAdsChest;
};

// One kind of chest: those that the player owns, and the ways to get more.
class ChestBox : public Component {
    COMPONENT(ChestBox)
public:
    Ref<Object> chestHighlight, txtLengendary;

    std::optional<ChestBoxItem> chestBoxItem;
    ChestBoxActions actions;
    ChestBoxActions::OfKind ClickOpenDetail;

    static Text NameOf(const Text& kind);              // in capitals
    static bool canOpenChest(const ChestBoxItem& box); // a free one; of wood also one for a video
    void UpdateUI();

private:
    void Tell(const ChestBoxActions::OfKind& action) const;
    void OnClickOpenBoxDetail() { Tell(ClickOpenDetail); }
    void ClickOpenOne();
    void ClickOpenAll();
    void ClickOpenOneRuby() { Tell(actions.ActionOpenOneRuby); }
    void ClickOpenTenRuby() { Tell(actions.ActionOpenTenRuby); }
    void ClickOpenFree() { Tell(actions.ActionOpenFreeChest); }
    void ClickOpenAds() { Tell(actions.ActionOpenAdsChest); }

    Ref<Label> txtChestName, txtCount, txtDesc, m_TxtStock, txtPriceRuby1, txtPriceRuby10;
    Ref<ChestAnimation> chestAnimation;
    Ref<Object> layoutHaveChest, layoutFreeChest;
    Ref<Button> btnOpenOne, btnOpenAll; // owned ones
    Ref<FreeChestControl> freeChestControl;
};
