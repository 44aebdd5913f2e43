/*
 * Plays a chest's idle or opening animation and tells the owner when an opening reaches its reward
 * moment. A table maps each chest type to its skin and two animations. ShowOpenAnim arms
 * m_IsOpening, and TellOpen clears it, whether the animation's event or its end gets there first,
 * so the second of the two does nothing.
 */
#include "shell/rewards/ChestAnimation.h"

#include "engine/core/UnlessGone.h"

REFLECT_COMPONENT(ChestAnimation, Component, FIELDS(skelGraphic, eventName), METHODS())

namespace {

constexpr struct Look {
    const char *type, *idle, *open;
} kLooks[] = {
    {"wood", "idle_chest_1", "open_chest_1"},  {"iron", "idle_chest_2", "open_chest_2"},
    {"gold", "idle_chest_3", "open_chest_3"},  {"premium", "idle_chest_4", "open_chest_4"},
    {"shard", "idle_chest_5", "open_chest_5"}, {"craft", "idle_chest_1", "open_craft"},
};

// An unknown type falls back to the first row, so it looks and opens like "wood".
const Look& LookOf(const Text& chestType) {
    const auto found = std::ranges::find_if(kLooks, [&](const Look& look) { return chestType == look.type; });
    return found == std::end(kLooks) ? kLooks[0] : *found;
}

}

void ChestAnimation::ShowAnim(const Text& chestType) {
    const Look& look = LookOf(chestType);
    skelGraphic->SetSkin(look.type);
    skelGraphic->SetAnimation(0, look.idle, true);
}

void ChestAnimation::ShowOpenAnim(const Text& chestType, bool heroShardLegend) {
    const Look& look = LookOf(chestType);
    // The legend look exists for shard chests only: "gold" with the flag set still plays
    // "open_chest_3".
    const bool isLegend = heroShardLegend && chestType == "shard";
    skelGraphic->SetSkin(isLegend ? "legend" : look.type);
    m_IsOpening = true;
    TrackEntry& opening = skelGraphic->PlayOnce(isLegend ? "open_chest_5_legend" : look.open);
    opening.onEvent = [chest = Ref(this)](const Text& event) {
        if (event == chest->eventName) chest->TellOpen();
    };
    opening.onComplete = UnlessGone(this, &ChestAnimation::TellOpen);
}

void ChestAnimation::TellOpen() {
    if (std::exchange(m_IsOpening, false) && OnAnimEvent) OnAnimEvent();
}
