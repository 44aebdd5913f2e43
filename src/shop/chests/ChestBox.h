#pragma once
#include "data/facade/Chests.h"
#include "engine/ui/UI.h"

class ChestAnimation;

// One kind of chest in the chest room: those that the player owns, the free one, and those for rubies.
class ChestBox : public Component {
    COMPONENT(ChestBox)
public:
    Ref<Label> txtChestName, txtCount, txtTimeCountDown, txtPriceRuby1, txtPriceRuby10;
    Ref<ChestAnimation> chestAnimation;
    Ref<Button> btnOpenOne, btnOpenAll, btnOpenFree, btnOpenOneRuby, btnOpenTenRuby;

    std::function<void(const Text& type, const List<Text>& uids)> ActionOpen;
    std::function<void(const Text& type, int num)> ActionOpenRuby;
    std::function<void(const Text& type)> ActionOpenFreeChest;

    void Show(const ChestBoxItem& item);
    static bool CanOpenFreeChest(const ChestBoxItem& item) { return MinutesToFreeChest(item) == 0; }

private:
    static std::optional<int> MinutesToFreeChest(const ChestBoxItem& item); // none: there will be none
    void ClickOpenOne();
    void ClickOpenAll();
    void ClickOpenFree();
    void ClickOpenOneRuby();
    void ClickOpenTenRuby();

    Text m_Type;
    List<Text> m_Uids;
};
