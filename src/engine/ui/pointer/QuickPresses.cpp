#include "engine/ui/pointer/QuickPresses.h"

#include "engine/core/Time.h"
#include "engine/ui/pointer/Pointers.h"
#include "engine/ui/text/Label.h"
#include "engine/ui/widgets/Button.h"

namespace {

constexpr double kPause = 0.4; // seconds between two presses: whoever looks takes longer
constexpr float kFingertip = 50;

struct Offer {
    Ref<Object> clicked;
    std::string texts; // on a button, its price too
    bool operator==(const Offer&) const = default;

    static Offer At(Vec2 position, bool isMouse) {
        Offer offer{Pointers::FindClicked(position, isMouse)};
        if (!offer.clicked || !offer.clicked->GetComponent<Button>()) return offer;
        for (const Label* label : offer.clicked->GetComponentsInChildren<Label>())
            offer.texts.append(label->GetText()).append("\n");
        return offer;
    }
};

struct Row {
    Offer first;
    Vec2 position;
    double until = 0;
    bool isRenewed = false;
};
Row& TheRow() { return World::Get().Module<Row>(); }

}

bool QuickPresses::IsMeant(Vec2 position, bool isMouse) {
    Row& row = TheRow();
    const double now = Time::RealNow();
    const bool goesOn = now < row.until && Vec2::Distance(position, row.position) <= kFingertip;
    row.until = now + kPause;
    if (goesOn && (row.isRenewed || Offer::At(row.position, isMouse) != row.first)) return false;
    row = {Offer::At(position, isMouse), position, row.until};
    return true;
}

void QuickPresses::Renew() { TheRow().isRenewed = true; }
