#pragma once
#include "data/models/HeroModel.h"
#include "framework/SingletonPopup.h"
#include "shell/Star.h"

// Presents heroes who are new, or who have a new star.
class PopupUnlockHero2 : public SingletonPopup<PopupUnlockHero2> {
    COMPONENT(PopupUnlockHero2)
public:
    using Action = std::function<void()>;

    Ref<Label> txtLabel, txtHeroName;
    Ref<Star> star;
    Ref<Object> heroStand;

    using PopupBase::Show;
    // With the power that they have gained, where it is more than 0.
    void Show(const Text& titleKey, Action next, const Rows<DBPlayerHero>& heroes, float powerIncrease = 0,
              float totalPower = 0);
    void ClickOk();
    void Hide() override { ClickOk(); }

private:
    void LoadCharacter(HeroModel& hero);

    Action m_Next;
};
