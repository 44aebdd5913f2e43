#pragma once
#include <functional>

#include "engine/figures/Skeleton.h"

// A chest that waits or opens. Its types are those of the chests, and "craft" for the crate that other rewards come in.
class ChestAnimation : public Component {
    COMPONENT(ChestAnimation)
public:
    Ref<Skeleton> skelGraphic;
    Text eventName = "item";
    std::function<void()> OnAnimEvent; // once for each opening: at that event, or at its end if it has none

    void ShowAnim(const Text& chestType);
    void ShowOpenAnim(const Text& chestType, bool heroShardLegend = false);
    void ChangeAlpha(float alpha) { skelGraphic->m_Color.a = alpha; }

private:
    void TellOpen();

    bool m_IsOpening = false;
};
