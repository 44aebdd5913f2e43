#pragma once
#include "engine/core/Component.h"

// Hears of each click of the button on its object, by finger or by key, before the handler runs: that may destroy both.
class ClickListener : public Component {
public:
    virtual void OnClickBtn() = 0;

    // Beside a listener's REFLECT_COMPONENT line, this gives one to every button of every template.
    struct OnEveryButton {
        explicit OnEveryButton(const reflect::Record& type) { Everywhere().push_back(&type); }
    };
    static void AddToButton(Object& button);

private:
    static std::vector<const reflect::Record*>& Everywhere();
};
