#include "engine/ui/pointer/QuickPresses.h"

#include "engine/core/Time.h"
#include "engine/input/Input.h"
#include "engine/ui/pointer/Pointers.h"
#include "engine/ui/text/Label.h"
#include "engine/ui/widgets/Button.h"

namespace {

constexpr double kSeen = 0.3, kRead = 1; // seconds that a button stands there
constexpr double kPause = 0.4;           // between two presses: whoever looks takes longer
constexpr double kReaction = 0.25;       // to another button, once the finger is lifted
constexpr double kAtRest = 1;            // that long after the finger was lifted, he isn't tapping any more
constexpr float kLongestLook = 0.2;      // at one frame: while a scene loads, nobody sees what it brings
constexpr float kFingertip = 50;

class CostsNothing : public Component { // what the button does that has it
    COMPONENT(CostsNothing)
};

struct Offer {
    Ref<Object> clicked;
    std::string texts;           // on a button, its price too
    double answersAfter = kSeen; // also a tapping finger
    bool operator==(const Offer&) const = default;

    static Offer At(Vec2 position, bool isMouse) {
        Offer offer{Pointers::FindClicked(position, isMouse)};
        const auto* button = offer.clicked ? offer.clicked->GetComponent<Button>() : nullptr;
        if (!button) return offer;
        const bool isFree = offer.clicked->GetComponent<CostsNothing>();
        if (!button->m_IsWayOut) offer.answersAfter = isFree ? kRead : std::numeric_limits<double>::infinity();
        for (const Label* label : offer.clicked->GetComponentsInChildren<Label>())
            offer.texts.append(label->GetText()).append("\n");
        return offer;
    }
};

// Where the latest press of a row was.
struct Spot {
    Vec2 position;
    bool isMouse = false;
    double pause = kPause;           // since then; one of kPause ends the row
    std::optional<double> changedAt; // since the row began
    Offer offer, taken;              // the latest one that was meant is known, also when it comes back
    int finger = 0;
    Ref<Object> pressed;       // also when that wasn't meant
    double lifted = kAtRest;   // seconds since the finger was
    double appeared = kAtRest; // seconds since something else did in its place

    void Look() {
        const Offer before = std::exchange(offer, Offer::At(position, isMouse));
        if (before != offer) changedAt = Time::RealNow();
        if (before.clicked != offer.clicked) appeared = 0;
    }
    bool IsUnseen(const Offer& met) const {
        const bool mayCost = std::isinf(met.answersAfter);
        return mayCost && met.clicked != pressed && lifted < kAtRest && std::min(lifted, appeared) < kReaction;
    }
};
Spot& TheSpot() { return World::Get().Module<Spot>(); }

}

REFLECT_COMPONENT(CostsNothing, Component, FIELDS(), METHODS())

void QuickPresses::Watch() {
    Spot& spot = TheSpot();
    const double passed = std::min(Time::RealDelta(), kLongestLook);
    const auto isHeld = [&](const Touch& touch) { return touch.finger == spot.finger && !touch.isDown; };
    spot.pause += passed;
    spot.appeared += passed;
    spot.lifted = std::ranges::any_of(Input::Touches(), isHeld) ? 0 : spot.lifted + passed;
    if (spot.lifted < kAtRest) spot.Look();
}

bool QuickPresses::IsMeant(int finger, Vec2 position, bool isMouse) {
    Spot& spot = TheSpot();
    spot.Look();
    const Offer offer = Offer::At(position, isMouse);
    const bool isOver = spot.pause >= kPause && !spot.IsUnseen(offer);
    if (isOver || Vec2::Distance(position, spot.position) > kFingertip) spot.changedAt = {};
    const bool isSeen = !spot.changedAt || Time::RealNow() >= *spot.changedAt + offer.answersAfter;
    const bool isMeant = isSeen || offer == spot.taken;
    spot = {position, isMouse, 0, spot.changedAt, offer, isMeant ? offer : spot.taken, finger, offer.clicked, 0};
    return isMeant;
}

void QuickPresses::Renew() {
    TheSpot().changedAt = Time::RealNow();
    TheSpot().taken = {};
    TheSpot().pressed = nullptr;
}
