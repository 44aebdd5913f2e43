#pragma once
#include "hero_screens/room/PopupHeroNews.h"

// The heroes as pictures, where they have one.
// Nothing uses it yet.
class PopupUnlockHero : public SingletonPopup<PopupUnlockHero, PopupHeroNews> {
    COMPONENT(PopupUnlockHero)
protected:
    Object* Stage() const override { return character_holder.Get(); }
    void LoadCharacter(HeroModel& hero) override;

private:
    Ref<Object> character_holder;
};
