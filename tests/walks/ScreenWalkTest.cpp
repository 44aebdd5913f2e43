/*
 * Tests the means by which the walks judge screens. One test asks the Inspector which screens it
 * knows that no walk has promised. The other gives it small screens with one fault apiece, then a
 * button whose click throws, and reads its complaints.
 */
#include "walks/ScreenWalk.h"

#include "engine/ui/UI.h"
#include "framework/scenes/MyScene.h"
#include "shell/Menus.h"
#include "support/LoggedErrors.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// WALK calls Promise to set up a global, before the tests start, so the set is filled even when
// this test runs alone.
TEST(ScreenWalks, LeaveNoScreenOut) {
    World world;
    EXPECT_THAT(Inspector::NotAmong(ScreenWalk::Promised()), IsEmpty())
        << "show them in a WALK, and name them in its head";
}

using TheInspector = Menus;

TEST_F(TheInspector, FindsEachKindOfFault) {
    ExpectError("Button (pointer): broken");
    const struct {
        const char *lines, *complaint;
    } cases[] = {
        {"    text Keyed \"Words\"\n      + LocalizeText name_code=no_such_key\n", "no text for 'no_such_key'"},
        {"    text \"Too long for its own width\" w=60\n", "its text is cut"},
        {"    free size=60x40 style=card\n      text \"Too long for its card\" at=center\n", "wider than its box"},
        {"    button \"Squeeze\" at=center\n", "'Squeeze', which assets/tables/texts/ lacks"},
        {"    button \"A\" at=center w=100\n    button \"B\" at=center x=90 w=100\n", "overlap"},
    };
    Inspector inspector;
    // ElementsAre wants exactly one complaint, so a screen has to go before the next is made. In
    // the last case A spans -50 to 50 and B spans 40 to 140: they share 10.
    for (const auto& c : cases) {
        Object* screen = Make<MyScene>(c.lines)->GetObject();
        Run(0.1);
        EXPECT_THAT(inspector.Complaints("MyScene"), ElementsAre(HasSubstr(c.complaint)));
        Object::Destroy(screen);
    }

    Button* button = Make<Button>("    button \"A\" at=center\n");
    button->SetClick(button, [] { throw std::runtime_error("broken"); });
    Run(0.1);
    // The button passes before its click, so the complaint that follows must come from the
    // exception.
    EXPECT_THAT(inspector.Complaints("MyScene"), IsEmpty());
    Finger::Click("A");
    EXPECT_THAT(inspector.Complaints("MyScene"), ElementsAre(HasSubstr("broken")));
    EXPECT_THAT(Inspector::NotAmong(inspector.Seen()),
                testing::IsSupersetOf({"Scenes/Home", "Prefabs/UI/Common/PopupRate"}));
}

}
