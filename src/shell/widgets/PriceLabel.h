#pragma once
#include "economy/kit/Price.h"
#include "engine/ui/UI.h"

// Shows a price of one currency; for each of several, use Price::Only. The label is red for as long as the player can't
// pay, also when the balance changes behind it.
class PriceLabel : public Component {
    COMPONENT(PriceLabel)
public:
    static void Show(Label& amount, const Price& price);
    static void Show(Label& amount, Image& icon, const Price& price); // where the currency isn't always the same
    static void ShowUnlessFree(Object& row, Label& amount, const Price& price); // the row holds the amount and its icon

protected:
    void OnCreate() override;
    void OnUpdate() override;

private:
    void Recolor();

    Price m_Price;
    Color m_UsualColor;
    double m_NextLook = 0;
};
