#pragma once
#include "data/models/HeroModel.h"
#include "engine/ui/UI.h"

class BasicSlotItem;
class ItemHero;
class Star;

// One of the three places in the player's team. A press empties it.
class ArenaTeamHeroA : public Component {
    COMPONENT(ArenaTeamHeroA)
public:
    int index = 0;
    std::function<void(int)> ClickRemoveHero;
    Shared<HeroModel> _heroModel; // with computed stats

    void SetHero(const Shared<HeroModel>& hero); // none empties it
    bool isEmpty() const { return !_heroModel; }
    void OnClick();

protected:
    void OnCreate() override;

private:
    Ref<ItemHero> itemHero;
    Ref<Object> imgLock, powerHolder;
    Ref<BasicSlotItem> slotItem;
    Ref<Label> txtIndex, txtPower;
    Ref<Star> heroStar;
};

// A hero of the opponent.
class ArenaTeamHeroB : public Component {
    COMPONENT(ArenaTeamHeroB)
public:
    void SetArenaHero(const DBArenaHero& hero);

private:
    Ref<ItemHero> itemHero;
    Ref<Label> txtPower;
    Ref<BasicSlotItem> slotItem;
    Ref<Object> scoreItem;
    Ref<Star> heroStar;
};
