#pragma once
#include "framework/dialogs/SingletonPopup.h"
#include "shell/cards/ItemHero.h"

// Where a hero's shards come from.
class PopupGetShard : public SingletonPopup<PopupGetShard> {
    COMPONENT(PopupGetShard)
public:
    using PopupBase::Show;
    void Show(const Shared<HeroModel>& hero);
    void Go1(); // to the chests
    void Go2() { RemovePopup(); }

private:
    Ref<ItemHero> itemHero;
    Ref<Label> txtHeroName;
};
