#pragma once
#include "hero_screens/room/PopupHeroNews.h"

// The heroes themselves, dancing.
class PopupUnlockHero2 : public SingletonPopup<PopupUnlockHero2, PopupHeroNews> {
    COMPONENT(PopupUnlockHero2)
public:
    // For routines: done when the player has closed it.
    static Job ShowAsync(const Text& titleKey, const Rows<DBPlayerHero>& heroes, float powerIncrease = 0,
                         float totalPower = 0);

protected:
    Object* Stage() const override { return heroStand.Get(); }
    void LoadCharacter(HeroModel& hero) override;

private:
    Ref<Object> heroStand;
};
