#pragma once
#include "data/models/HeroModel.h"
#include "framework/dialogs/SingletonPopup.h"
#include "shell/cards/Star.h"
#include "shell/widgets/AnimWidgets.h"

// Presents heroes who are new, or who have a new star. They step out when the fanfare has reached its height.
class PopupHeroNews : public PopupBase {
    COMPONENT(PopupHeroNews)
public:
    using Action = std::function<void()>;

    using PopupBase::Show;
    // With the power that they have gained, where it is more than 0.
    void Show(const Text& titleKey, Action next, const Rows<DBPlayerHero>& heroes, float powerIncrease = 0,
              float totalPower = 0);
    void ClickOk();
    void Hide() override { ClickOk(); }

protected:
    virtual Object* Stage() const = 0;
    virtual void LoadCharacter(HeroModel& hero) = 0;

private:
    void Reveal(float powerIncrease, float totalPower);

    Ref<Label> txtLabel, txtHeroName;
    Ref<Star> star;
    Ref<SimpleAnim> anim;
    Action m_Next;
};
