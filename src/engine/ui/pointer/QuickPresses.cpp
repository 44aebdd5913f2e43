#include "engine/ui/pointer/QuickPresses.h"

#include "engine/core/Time.h"
#include "engine/ui/pointer/Pointers.h"
#include "engine/ui/text/Label.h"
#include "engine/ui/widgets/Button.h"

namespace {

constexpr double kSeen = 0.3, kRead = 1; // seconds that a button stands there
constexpr double kPause = 0.4;           // between two presses: whoever looks takes longer
constexpr float kFingertip = 50;

struct Offer {
    Ref<Object> clicked;
    std::string texts; // on a button, its price too
    bool isFree = true;
    bool operator==(const Offer&) const = default;

    static Offer At(Vec2 position, bool isMouse) {
        Offer offer{Pointers::FindClicked(position, isMouse)};
        const auto* button = offer.clicked ? offer.clicked->GetComponent<Button>() : nullptr;
        if (!button) return offer;
        offer.isFree = button->m_IsWayOut;
        for (const Label* label : offer.clicked->GetComponentsInChildren<Label>())
            offer.texts.append(label->GetText()).append("\n");
        return offer;
    }
};

// Where the latest press was, and what stands there since when.
struct Spot {
    Vec2 position;
    bool isMouse = false;
    double pressedAt = -kRead, since = 0;
    Offer offer, taken; // the latest one that was meant is known, also when it comes back
};
Spot& TheSpot() { return World::Get().Module<Spot>(); }

}

void QuickPresses::Watch() {
    Spot& spot = TheSpot();
    const double now = Time::RealNow();
    if (now >= spot.pressedAt + kRead) return; // the row of presses has ended
    const Offer before = std::exchange(spot.offer, Offer::At(spot.position, spot.isMouse));
    if (before != spot.offer) spot.since = now;
}

bool QuickPresses::IsMeant(Vec2 position, bool isMouse) {
    Watch();
    const Spot before = TheSpot();
    const double now = Time::RealNow(), pause = now - before.pressedAt, stands = now - before.since;
    const Offer offer = Offer::At(position, isMouse);
    const bool isFirst = pause >= kRead || Vec2::Distance(position, before.position) > kFingertip;
    const bool isKnown = offer == before.taken || stands >= (offer.isFree || pause >= kPause ? kSeen : kRead);
    const bool isMeant = isFirst || isKnown;
    TheSpot() = {position, isMouse, now, isFirst ? now - kRead : before.since, offer, isMeant ? offer : before.taken};
    return isMeant;
}

void QuickPresses::Renew() {
    TheSpot().since = Time::RealNow();
    TheSpot().taken = {};
}
