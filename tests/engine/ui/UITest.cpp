/*
 * Drives the user interface with simulated fingers, mouse, keys and typed text, and checks what is
 * clicked, scrolled, edited, laid out and written. The Elements fixture puts elements at known
 * places on one canvas and collects clicks as words in a string; Typing adds a focused input field
 * and a short notation for keys. Input is only fed at first and takes effect when a frame runs, so
 * feeding and frames have to alternate. New elements also need a frame of layout before they can
 * be hit. Taps that follow each other quickly are judged more strictly than calm ones, which is
 * why many tests let time pass in between.
 */
#include <gtest/gtest.h>

#include <ctime>

#include "engine/draw/Font.h"
#include "engine/input/Clipboard.h"
#include "engine/input/Input.h"
#include "engine/ui/UI.h"
#include "engine/ui/pointer/Finger.h"
#include "engine/ui/pointer/QuickPresses.h"

namespace {

// Writes down what fingers do to it.
class Witness : public Component {
    COMPONENT(Witness)
public:
    // One word for each event, so a comparison checks both which events came and in what order.
    std::string trace;
    void OnPointerDown(const PointerEvent&) override { trace += "down "; }
    void OnPointerUp(const PointerEvent&) override { trace += "up "; }
    void OnPointerClick(const PointerEvent&) override { trace += "click "; }
    void OnBeginDrag(const PointerEvent&) override { trace += "drag "; }
    void OnEndDrag(const PointerEvent&) override { trace += "end "; }
};
REFLECT_COMPONENT(Witness, Component, FIELDS(), METHODS())

class Elements : public testing::Test {
protected:
    // An element with its middle there.
    template <class T>
    T* Add(Vec2 center, Vec2 size, Object* parent = nullptr, const char* name = "element") {
        // Without a parent the element goes straight onto the canvas. Later ones lie above earlier
        // ones.
        T* made = Object::Create(name, parent ? parent : canvas)->AddComponent<T>();
        // The component may have brought its own rect, so one is added only if it is missing.
        UIRect* rect = made->GetObject()->template GetOrAddComponent<UIRect>();
        // Both anchors lie in the corner where coordinates start, so the centers in the tests can
        // be read as places on the canvas.
        rect->SetAnchors({0, 0}, {0, 0});
        rect->SetSize(size);
        rect->SetAnchored(center);
        return made;
    }
    Button* AddButton(const char* name, Vec2 center, Object* parent = nullptr) {
        // The image gives the button its area of 100 x 50 units.
        Add<Image>(center, {100, 50}, parent, name);
        // Found again by its name, so two buttons below the same parent need different names.
        auto* button = (parent ? parent : canvas)->FindChild(name)->AddComponent<Button>();
        // Only the pointer to the name is kept, so the characters must live as long as the button
        // can be clicked.
        button->SetClick(button, [this, name] { clicks += std::string(name) + " "; });
        return button;
    }
    // One state of one finger, and a frame to handle it. For two fingers in the same frame the
    // first has to be fed by itself.
    void Touch(int finger, Vec2 at, bool isDown) {
        Input::FeedTouch(finger, at, isDown);
        world.Frame(1.0 / 60);
    }

    World world;
    // Built after the world, which is declared before it.
    Object* canvas = UI::CreateCanvas("canvas", 0);
    std::string clicks;
};

TEST_F(Elements, EachFingerStaysWithWhatItPressed) {
    AddButton("a", {100, 100});
    AddButton("b", {300, 100});
    // Gives the buttons their places before the first touch.
    world.Frame(0.1);
    Touch(1, {100, 100}, true);
    Touch(2, {300, 100}, true);
    Touch(1, {300, 100}, true); // slides onto the other one: no click for either
    // Finger 1 is released over "b", but it had pressed "a". Finger 2 still holds "b" and can
    // click it later.
    Touch(1, {300, 100}, false);
    EXPECT_EQ(clicks, "");
    Touch(2, {300, 100}, false);
    EXPECT_EQ(clicks, "b ");
}

TEST_F(Elements, OfTwoButtonsPressedAtOnceOnlyOneIsClicked) {
    AddButton("start", {100, 100});
    AddButton("back", {300, 100});
    world.Frame(0.1);
    for (const bool isDown : {true, false}) {
        // Fed without a frame of its own, so both fingers go down, and later up, in the same
        // frame.
        Input::FeedTouch(1, {100, 100}, isDown);
        Touch(2, {300, 100}, isDown);
    }
    EXPECT_EQ(clicks, "start ");
}

TEST_F(Elements, OfQuickPressesOnlyThoseCountThatMeetTheFirstOnesOffer) {
    AddButton("buy", {100, 100});
    // Lies exactly over "buy". Hiding this one uncovers the other at the same place.
    Button* start = AddButton("start", {100, 100});
    AddButton("other", {130, 160});
    // A child of "start", so a new price changes what that button offers.
    auto* price = Add<Label>({0, 0}, {20, 20}, start->GetObject());
    price->SetText("5");
    world.Frame(0.1);
    // Each step makes its change, waits, and taps, and goes on from the state the last one left. A
    // quick tap is ignored if the offer has changed, and so is the next after 0.3 seconds; after
    // 0.5 it counts again. Two steps first wait inside their change: a button that came 0.1
    // seconds before the tap is ignored, while one uncovered 0.3 seconds before it counts.
    const struct {
        const char* what;
        std::function<void()> change;
        double pause;
        Vec2 at;
        const char* clicked;
    } steps[] = {
        {"the first", [] {}, 0, {100, 100}, "start "},
        {"nothing changed", [] {}, 0.1, {100, 100}, "start "},
        {"a neighbour that was there all the time", [] {}, 0.1, {105, 137}, "other "},
        {"back", [] {}, 0.1, {100, 110}, "start "},
        {"another price", [&] { price->SetText("500"); }, 0.1, {100, 100}, ""},
        {"he doesn't look", [] {}, 0.3, {100, 100}, ""},
        {"after a pause", [] {}, 0.5, {100, 100}, "start "},
        {"another button", [&] { start->SetActive(false); }, 0.1, {100, 100}, ""},
        {"a finger is never quite still", [] {}, 0.3, {90, 105}, ""},
        {"after a pause", [] {}, 0.5, {100, 100}, "buy "},
        {"new goods at the same price", [] { QuickPresses::Renew(); }, 0.1, {100, 100}, ""},
        {"after a pause", [] {}, 0.5, {100, 100}, "buy "},
        {"a button that came just before", [&] { world.Run(0.4), start->SetActive(true); }, 0.1, {100, 100}, ""},
        {"one that he could see", [&] { world.Run(0.2), start->SetActive(false); }, 0.3, {100, 100}, "buy "},
        {"one that came under his finger",
         [&] {
             // "start" appears while the finger is held on "buy", so letting go clicks neither.
             // The button has been there for a second, but the next tap comes only 0.1 seconds
             // after the release and is still ignored.
             Touch(1, {100, 100}, true);
             start->SetActive(true);
             world.Run(1);
             Touch(1, {100, 100}, false);
         },
         0.1,
         {100, 100},
         ""},
    };
    for (const auto& step : steps) {
        step.change();
        world.Run(step.pause);
        Finger::Tap(step.at);
        // Reads the clicks and empties them in one go, so a step sees only its own.
        EXPECT_EQ(std::exchange(clicks, ""), step.clicked) << step.what;
    }
}

TEST_F(Elements, WhatAppearsUnderATappingFingerCountsOnceItCouldBeSeen) {
    Button* button = AddButton("new", {100, 100});
    // Runs the same scene with a button that only leads out and with one that may do more.
    for (const bool isWayOut : {true, false}) {
        button->m_IsWayOut = isWayOut;
        button->SetActive(false);
        // A long pause, so that the taps of the round before no longer matter.
        world.Run(2);
        // Taps about every tenth of a second until the given time has passed, and returns what was
        // clicked meanwhile.
        const auto tapFor = [&](double seconds) {
            // Measured by the clock and not by counting taps, as a tap may take time too.
            for (const double end = Time::RealNow() + seconds; Time::RealNow() < end; world.Run(0.1))
                Finger::Tap({100, 100});
            return std::exchange(clicks, "");
        };
        // The finger is already tapping when the button appears. There is nothing to click yet.
        tapFor(1);
        button->SetActive(true);
        // A single frame of a second. It must not count as time in which the player could see the
        // button.
        world.Frame(1); // loading it took so long
        EXPECT_EQ(tapFor(0.2), "");
        // Three more seconds without a pause: a way out gets clicked in the end, the other button
        // doesn't.
        EXPECT_EQ(tapFor(3).empty(), !isWayOut) << "it may cost something";
        // A pause of 0.4 seconds is enough for both kinds.
        world.Run(0.4);
        EXPECT_NE(tapFor(0.1), "") << "after a pause";
    }
}

TEST_F(Elements, EachCalmTapCountsWhereTheGameHalts) {
    Button* button = AddButton("buy", {100, 100});
    auto* price = Add<Label>({0, 0}, {20, 20}, button->GetObject());
    for (int taps = 0; taps < 4; taps++) {
        // A new price before every tap, so a tap taken for a quick one would be ignored.
        price->SetText(std::to_string(taps));
        Finger::Tap({100, 100});
        EXPECT_EQ(std::exchange(clicks, ""), "buy ") << taps;
        // The halt is one long frame of 0.35 seconds. Together with the 0.2 after it, the taps are
        // calm ones.
        world.Frame(0.35);
        world.Run(0.2);
    }
}

TEST_F(Elements, AClickComesBeforeTheEndOfADrag) {
    auto* witness = Add<Witness>({200, 200}, {200, 200});
    world.Frame(0.1);
    // Starts and ends on the element, which reaches from 100 to 300, so the release still counts
    // as a click.
    Finger::Drag({150, 200}, {250, 200});
    EXPECT_EQ(witness->trace, "down drag up click end ");
}

TEST_F(Elements, WhatIsHiddenUnderTheFingerStillGetsItsRelease) {
    auto* witness = Add<Witness>({200, 200}, {100, 100});
    world.Frame(0.1);
    Touch(1, {200, 200}, true);
    // Hidden between press and release. It gets "up", so it isn't left pressed, but no click.
    witness->SetActive(false);
    Touch(1, {200, 200}, false);
    EXPECT_EQ(witness->trace, "down up ");
}

TEST_F(Elements, ADragOverAListScrollsItAndPressesNothing) {
    auto* list = Add<ScrollView>({200, 200}, {200, 200});
    auto* column = list->GetObject()->AddComponent<LayoutGroup>();
    // Lets the column be longer than its view. Six buttons 50 units high need at least 300, and
    // the view has 200.
    column->m_Overflows = true;
    for (const char* name : {"1", "2", "3", "4", "5", "6"}) AddButton(name, {}, list->GetObject());
    world.Frame(0.1);
    EXPECT_THROW(Finger::Click("6"), std::runtime_error); // below the end of the list
    // Starts and ends over buttons, but moves too far to be a tap.
    Finger::Drag({200, 120}, {200, 280});
    EXPECT_EQ(clicks, "");
    EXPECT_GT(list->Fraction(), 0.5f);
    // To the very end, where the last button can be reached.
    list->ScrollTo(1);
    world.Frame(0.1);
    Finger::Click("6");
    EXPECT_EQ(clicks, "6 ");
}

TEST_F(Elements, AFingerThrowsAListStopsItAndTapsOnIt) {
    auto* list = Add<ScrollView>({200, 200}, {200, 200});
    list->GetObject()->AddComponent<LayoutGroup>()->m_Overflows = true;
    // Keeps the names alive for the buttons. It is filled completely before the first pointer is
    // taken, as a growing vector moves its strings.
    std::vector<std::string> names;
    for (int i = 0; i < 60; i++) names.push_back(std::to_string(i));
    for (const std::string& name : names) AddButton(name.c_str(), {}, list->GetObject());
    world.Frame(0.1);
    // Eleven frames from 150 on, the finger still down at the end. The caller decides when to let
    // go, and with that whether the list is thrown.
    const auto pull = [&](float by) {
        for (int i = 0; i <= 10; i++) Touch(1, {150, 150 + by * static_cast<float>(i) / 10}, true);
    };
    // How far the list moves without being pulled while the given time passes.
    const auto slidesIn = [&](double seconds) {
        const float before = list->Offset().y;
        world.Run(seconds);
        return list->Offset().y - before;
    };
    pull(100);
    // Let go in the middle of the movement, so the list slides on.
    Touch(1, {150, 250}, false);
    EXPECT_GT(slidesIn(0.2), 50);
    // A tap on the moving list stops it and isn't passed on to the button below.
    Finger::Tap({150, 200});
    EXPECT_EQ(slidesIn(0.5), 0);
    EXPECT_EQ(clicks, "") << "it was to stop";
    pull(100);
    // The finger rests before it lets go, so there is no speed left to throw with.
    world.Run(0.2);
    Touch(1, {150, 250}, false);
    EXPECT_EQ(slidesIn(0.5), 0) << "the finger had stopped it";
    // Rolls 12 units sideways in three frames, which is still little enough for a tap.
    for (const float x : {150.0f, 156.0f, 162.0f}) Touch(1, {x, 150}, true);
    Touch(1, {162, 150}, false);
    EXPECT_NE(clicks, "") << "a thumb rolls while it taps";
    clicks.clear();
    list->ScrollTo(1);
    pull(100);
    Touch(1, {150, 250}, false);
    // The list can't move beyond its end, so this tap finds nothing to stop and reaches a button.
    world.Run(0.35);
    Finger::Tap({150, 200});
    EXPECT_NE(clicks, "") << "a list thrown at its end stands there";
}

TEST_F(Elements, OnlyWhatAPlayerCanReachIsPressed) {
    Button* button = AddButton("ok", {100, 100});
    // Only 2 units to the side, so it covers almost all of "ok".
    AddButton("below", {102, 100});
    // Lies over everything but has nothing on it, so it must not catch any press.
    UI::CreateCanvas("dialog", 10);
    world.Frame(0.1);
    EXPECT_THROW(Finger::Click("ok"), std::runtime_error); // "below" was added later, so it lies above
    Finger::Click("below");
    Object::Find("below")->SetActive(false);
    // Time for a calm tap, as the button on top has just changed.
    world.Run(0.5);

    button->m_Interactable = false; // greyed: it swallows the press
    Finger::Click("ok");
    button->m_Interactable = true;
    auto* group = canvas->AddComponent<CanvasGroup>();
    // Switches off all that lies in the group, here through the canvas itself.
    group->m_Interactable = false;
    Finger::Click("ok");
    EXPECT_EQ(clicks, "below ");
    group->m_Interactable = true;
    // The button serves as the key of the block, and the call with false has to name the same one.
    UI::BlockInput(button, true);
    Finger::Click("ok");
    UI::BlockInput(button, false);
    // Without the pause the tap could be taken for a quick one after those before.
    world.Run(0.5);
    Finger::Click("ok");
    EXPECT_EQ(clicks, "below ok ");
}

TEST_F(Elements, AFingerMeansTheSmallButtonBesideItAndAMouseDoesNot) {
    // A background under everything, so a tap beside a button still hits something.
    Add<Image>({300, 300}, {600, 600}, nullptr, "far below");
    // Reaches from 420 to 520. The panel ends at 450 and covers its left part.
    AddButton("hidden", {470, 300});
    Add<Image>({300, 300}, {300, 300}, nullptr, "panel");
    // Shrunk to 28 units, so it spans 186 to 214.
    AddButton("plus", {200, 300})->GetComponent<UIRect>()->SetSize({28, 28});
    AddButton("minus", {260, 300})->GetComponent<UIRect>()->SetSize({28, 28});
    // Lies between the two and takes no clicks itself, so a finger on it means the nearer button.
    Add<Image>({230, 300}, {20, 20}, nullptr, "a number between them");
    world.Frame(0.1);
    // At (200, 340) the finger is 26 units above the edge of "plus", which still counts; at (200,
    // 350) it is 36, which is too far. At x = 225 "plus" is 11 away and "minus" 21, and at 235 it
    // is the other way round.
    const struct {
        Vec2 at;
        const char* clicked;
    } cases[] = {{{200, 340}, "plus "}, {{160, 300}, "plus "}, {{225, 300}, "plus "}, {{235, 300}, "minus "},
                 {{200, 350}, ""},      {{430, 300}, ""}}; // behind the panel's edge is "hidden"
    for (const auto& c : cases) {
        clicks.clear();
        Finger::Tap(c.at);
        EXPECT_EQ(clicks, c.clicked) << c.at.x << " " << c.at.y;
        // A long pause, so that the next press isn't judged as a quick one.
        world.Run(1);
        clicks.clear();
        // The same places with the mouse. None of them lies on a button, so nothing may be
        // clicked.
        for (const bool isDown : {true, false}) {
            Input::FeedMouse(c.at, 0, isDown);
            world.Frame(0.1);
        }
        EXPECT_EQ(clicks, "") << "a mouse at " << c.at.x << " " << c.at.y;
        world.Run(1);
    }
}

TEST_F(Elements, WhoLiesOnTopAnswersTheBackKey) {
    // The highest canvas, though its handler is registered first. It still answers first, so the
    // order of registration doesn't decide.
    auto* dialog = UI::CreateCanvas("dialog", 10)->GetComponent<Canvas>();
    auto *older = Add<Image>({}, {}), *newer = Add<Image>({}, {});
    std::string answers;
    UI::PushBackHandler(dialog, [&] { answers += "dialog "; });
    UI::PushBackHandler(older, [&] { answers += "older "; });
    UI::PushBackHandler(newer, [&] { answers += "newer "; });
    // The key is let go again, so that the next call is a new press.
    const auto press = [&] {
        Input::FeedKey(Key::Escape, true);
        world.Frame(0.1);
        Input::FeedKey(Key::Escape, false);
        world.Frame(0.1);
    };
    // The order in which they lie on top of each other. Each is destroyed after its answer and
    // takes its handler with it.
    for (Component* top : std::initializer_list<Component*>{dialog, newer, older}) {
        press();
        Object::Destroy(top->GetObject());
        world.Frame(0.1);
    }
    // No handler is left, so this press adds nothing.
    press();
    EXPECT_EQ(answers, "dialog newer older ");
}

TEST_F(Elements, SwitchesAndSlidersTellOfEachChangeOnce) {
    auto* toggle = Add<Toggle>({100, 100}, {60, 30}, nullptr, "switch");
    // Spans 400 to 600. With whole numbers up to 4, one value is 50 units wide.
    auto* slider = Add<Slider>({500, 300}, {200, 30});
    slider->m_Max = 4;
    slider->m_WholeNumbers = true;
    std::string news;
    toggle->SetChange(toggle, [&](bool on) { news += on ? "on " : "off "; });
    slider->SetChange(slider, [&](float value) { news += std::to_string(std::lround(value)) + " "; });
    world.Frame(0.1);
    Finger::Click("switch");
    // The click has already switched it on, so setting the same value again tells nobody.
    toggle->Set(true);
    // Ten moves of 50 units: the first four give 1, 2, 3 and 4, and the others lie beyond the end
    // and change nothing.
    Finger::Drag({400, 300}, {900, 300}, 10); // beyond its end
    Finger::Click("switch");
    EXPECT_EQ(news, "on 1 2 3 4 off ");
}

TEST_F(Elements, AnInputFieldCountsCharacters) {
    auto* field = Add<InputField>({300, 300}, {200, 50}, nullptr, "name");
    // Counted in characters: "Zoë" is three of them but four bytes in UTF-8.
    field->m_MaxLength = 4;
    std::string submitted;
    field->SetSubmit(field, [&](const Text& text) { submitted = text; });
    world.Frame(0.1);
    Finger::Click("name");
    Input::FeedTyped("Zoë");
    world.Frame(0.1);
    // Removes the whole "ë", so there is room for two more. "ß" no longer fits.
    Input::FeedKey(Key::Backspace, true);
    world.Frame(0.1);
    Input::FeedTyped("éñß");
    world.Frame(0.1);
    Input::FeedKey(Key::Enter, true);
    world.Frame(0.1);
    EXPECT_EQ(submitted, "Zoéñ");
}

// A field in a window of 200 units, with the keys going to it.
struct Typing : Elements {
    InputField* Focused(bool isMultiLine) {
        // A new field on each call, at the same place and above those made before.
        auto* field = Add<InputField>({300, 300}, {200, 50}, nullptr, "name");
        // The label shows the text, or the part of it that fits. It is stretched to fill the
        // field.
        field->m_Label = Add<Label>({0, 0}, {200, 50}, field->GetObject());
        UIRect::Of(*field->m_Label->GetObject()).Stretch();
        field->m_MultiLine = isMultiLine;
        world.Frame(0.1);
        // Keys go to the focused field, so this has to come before any typing.
        field->Focus();
        return field;
    }
    // All in one frame. "<>^v" are the arrows, "[]" Home and End, "-" Backspace, "_" Delete, "*" pastes.
    void Type(std::string_view keys) {
        const std::map<char, Key> named = {
            {'<', Key::Left}, {'>', Key::Right},     {'^', Key::Up},     {'v', Key::Down},   {'[', Key::Home},
            {']', Key::End},  {'-', Key::Backspace}, {'_', Key::Delete}, {'\n', Key::Enter}, {'*', Key::V}};
        for (const char c : keys) {
            // Control is held for "*" alone, which makes V paste. It is fed for each character, so
            // it is released again before the next one.
            Input::FeedKey(Key::Control, c == '*');
            if (named.contains(c))
                Input::FeedKey(named.at(c), true); // never let go: the second time, it repeats
            else
                Input::FeedTyped({&c, 1});
        }
        // Keys and typed characters share one frame, so a mixed-up order would show in the text.
        world.Frame(0.1);
    }
};

TEST_F(Typing, KeysEditAtTheCaretInTheirOrder) {
    // In "[-<_>>_!" Backspace and Left do nothing at the start, Delete takes away "ñ", Delete at
    // the end does nothing, and "!" is added: "u!". In "[*x" two of eight characters are free, so
    // "é1" is pasted and the rest and the "x" are dropped.
    const struct {
        bool isMultiLine;
        const char *before, *keys, *after;
    } cases[] = {
        {false, "Zoë", "<<a", "Zaoë"},
        {false, "Zoë", "--", "Z"},
        {false, "ñu", "[-<_>>_!", "u!"},
        {false, "ab", "[x]y", "xaby"},
        {false, "ab", "<*", "aé12b"},
        {false, "abcdef", "[*x", "é1abcdef"}, // what doesn't fit is left out, not the text's end
        {true, "ab", "<*", "aé1\n2b"},
        {true, "ab", "\nab^xvy", "abx\naby"},
    };
    // A line break of two characters. A field with one line leaves it out, and one with several
    // lines keeps it as a single "\n".
    Clipboard::Write("é1\r\n2");
    for (const auto& c : cases) {
        InputField* field = Focused(c.isMultiLine);
        field->m_MaxLength = 8;
        field->SetText(c.before);
        Type(c.keys);
        EXPECT_EQ(field->GetText(), c.after) << c.keys;
    }
}

// As the usual methods tell it.
TEST_F(Typing, WhatAnInputMethodPutsTogetherCountsAtOnce) {
    // Each step tells the whole text composed so far and replaces the step before. An empty one
    // ends it.
    const auto compose = [](std::initializer_list<const char*> steps) {
        for (const char* step : steps) Input::FeedComposed(step);
    };
    // Every case starts with "a" in the field. Text that is typed after it was composed must not
    // appear twice: "hòa" followed by "hòa " gives "hòa " once. When Left has moved the caret in
    // between, "nâm" stays as it is and "!" goes before the "m".
    const struct {
        const char* what;
        std::function<void()> type;
        const char* after;
    } cases[] = {
        {"nothing is chosen yet",
         [&] {
             compose({"n", "na", "nâ", "nâm"});
         },
         "anâm"},
        {"a blank ends it",
         [&] {
             compose({"ho", "hòa"}), Input::FeedTyped("hòa "), compose({"", "n"});
         },
         "ahòa n"},
        {"all of it is taken back",
         [&] {
             compose({"x", ""});
         },
         "a"},
        {"handed over after the key that ended it",
         [&] { compose({"nâm"}), Type("<"), Input::FeedTyped("nâm"), compose({""}), Type("!"); }, "anâ!m"},
        {"no more than there is room for", [&] { compose({"bcdefghij"}), Input::FeedTyped("bcdefghij"); }, "abcdefgh"},
    };
    for (const auto& c : cases) {
        InputField* field = Focused(false);
        // Room for "a" and seven more, so "bcdefghij" ends at "h", while it is composed as well as
        // after it is handed over.
        field->m_MaxLength = 8;
        field->SetText("a");
        c.type();
        world.Frame(0.1);
        EXPECT_EQ(field->GetText(), c.after) << c.what;
    }
}

TEST_F(Typing, WhatWasComposedStaysWhereItIsLeft) {
    for (const bool isHandedOver : {true, false}) { // some methods do that, others forget it
        InputField* field = Focused(false);
        field->SetText("");
        // Each state gets its own frame, as if it were typed at normal speed.
        const auto type = [&](const char* composed) {
            Input::FeedComposed(composed);
            world.Frame(0.1);
        };
        // Composing ends, and perhaps the finished text is handed over late. It must not be
        // inserted again where the caret is now.
        const auto end = [&] {
            type("");
            if (isHandedOver) Input::FeedTyped("nâm");
            world.Run(1);
        };
        type("nâm");
        const Rect box = UIRect::Of(*field->GetObject()).CanvasRect();
        // A tap at the left edge puts the caret before the composed text. The "x" typed later
        // lands there, and "nâm" stays behind it.
        Finger::Tap({box.x + 1, box.Center().y});
        end();
        type("x");
        EXPECT_EQ(field->GetText(), "xnâm");

        field->SetText("");
        type("nâm");
        // The window loses the focus in the middle of composing. The text stays, and typing goes
        // on behind it.
        world.FocusApplication(false);
        end();
        world.FocusApplication(true);
        type("x");
        EXPECT_EQ(field->GetText(), "nâmx");

        field->SetText("");
        type("nâm");
        // The focus moves to a new field. What was composed for the old one must not turn up here.
        field = Focused(false);
        end();
        EXPECT_TRUE(field->GetText().empty()) << "another field";
        world.Run(1);
    }
}

TEST_F(Typing, AnInputMethodWorksOnlyWhereTextIsTyped) {
    EXPECT_FALSE(Input::TakeTextPlace());
    InputField* field = Focused(false);
    world.Run(0.1);
    EXPECT_TRUE(Input::TakeTextPlace());
    // Large enough to cover the field completely, although the field keeps its focus.
    auto* wait = Add<Image>({300, 300}, {900, 600});
    world.Frame(0.1);
    world.Frame(0.1);
    EXPECT_FALSE(Input::TakeTextPlace()) << "something lies over the field";
    // With the cover gone, only leaving the field can be the reason for the last result.
    wait->SetActive(false);
    field->Leave();
    world.Frame(0.1);
    EXPECT_FALSE(Input::TakeTextPlace());
}

TEST_F(Typing, WhatLiesOverAFieldHoldsItsKeys) {
    InputField* field = Focused(false);
    auto* wait = Add<Image>({300, 300}, {900, 600});
    world.Frame(0.1);
    // Typed while the field is covered. The letters are dropped and not kept until the cover is
    // gone, so only "c" arrives.
    Type("ab");
    wait->SetActive(false);
    Type("c");
    EXPECT_EQ(field->GetText(), "c");
}

TEST_F(Typing, ALongTextFollowsTheCaretAndAClickPlacesIt) {
    for (const bool isMultiLine : {false, true}) {
        InputField* field = Focused(isMultiLine);
        field->SetText(
            "First of many words that need far more room than two lines of this field offer, up to the last");
        // The caret stands at the end after SetText, so the label shows the last words.
        EXPECT_NE(field->m_Label->GetText().find("last"), Text::npos);
        // The label is given only as much as fits, so it has nothing to cut itself.
        EXPECT_FALSE(field->m_Label->IsCut());
        // Enough steps up to reach the first line, and then to its start. In a field with one
        // line, Home alone is enough.
        Type("^^^^^^^^[");
        EXPECT_TRUE(field->m_Label->GetText().starts_with("First"));

        const Rect box = UIRect::Of(*field->GetObject()).CanvasRect();
        // One unit behind the word "First" and just below the upper edge, so the caret goes
        // between "t" and the blank.
        Finger::Tap({box.x + Font::Width("First", field->m_Label->m_FontSize) + 1, box.Top() - 5});
        Type("!");
        EXPECT_TRUE(field->GetText().starts_with("First! of")) << field->GetText();
        // Keeps the next round's input apart from this one.
        world.Run(1);
    }
}

TEST_F(Elements, TheWheelScrollsTheListUnderTheMouse) {
    // Put among the templates, not in the scene: the list makes its cells from it.
    Object* cell = Object::Create("cell", world.Templates());
    cell->AddComponent<UIRect>()->m_SizeDelta = {200, 52};
    cell->AddComponent<Label>();
    auto* list = Add<RecyclingList>({200, 200}, {200, 200});
    list->m_CellTemplate = cell;
    auto* row = Add<ScrollView>({600, 200}, {200, 200});
    row->m_Horizontal = true;
    // Far wider than the view of 200, so the row has something to scroll.
    Add<Image>({0, 0}, {900, 100}, row->GetObject());
    world.Frame(0.1);
    list->SetItems(100, [](Object& o, int i) { o.GetComponent<Label>()->SetText(std::to_string(i)); });
    // Moves the mouse to the middle of an element and turns the wheel there. Negative notches lead
    // towards the end of a list.
    const auto turn = [&](const Component& over, float notches) {
        Input::FeedMouse(UIRect::Of(*over.GetObject()).CanvasCenter());
        Input::FeedWheel({0, notches});
        world.Run(0.1);
    };
    turn(*list, -10);
    EXPECT_TRUE(Finger::IsShown("11"));
    EXPECT_FALSE(Finger::IsShown("0"));
    // Only the list under the mouse may move.
    EXPECT_EQ(row->Offset(), Vec2());
    // The wheel turns up and down, but this view scrolls only sideways and takes the turn for
    // that.
    turn(*row, -2);
    EXPECT_GT(row->Offset().x, 0);

    // Covers the list, so the wheel must not reach it. After the next turn "11" is still shown.
    Image* dialog = Add<Image>({200, 200}, {300, 300});
    world.Frame(0.1);
    turn(*list, 50);
    EXPECT_TRUE(Finger::IsShown("11"));
    dialog->SetActive(false);
    // Far more notches than were turned down; the list stops at its first item.
    turn(*list, 50);
    EXPECT_TRUE(Finger::IsShown("0"));
}

TEST_F(Elements, TheBackKeyLeavesTheFieldBeforeTheDialog) {
    auto* field = Add<InputField>({300, 300}, {200, 50}, nullptr, "name");
    int closed = 0;
    UI::PushBackHandler(field->GetComponent<UIRect>(), [&] { closed++; });
    world.Frame(0.1);
    Finger::Click("name");
    // The first press only takes the focus from the field. The handler is called by the second
    // one.
    for (const int expected : {0, 1}) {
        Input::FeedKey(Key::Escape, true);
        world.Frame(0.1);
        Input::FeedKey(Key::Escape, false);
        EXPECT_FALSE(field->IsFocused());
        EXPECT_EQ(closed, expected);
    }
}

TEST_F(Elements, LongListsHaveOnlyTheirVisibleCells) {
    Object* cell = Object::Create("cell", world.Templates());
    cell->AddComponent<UIRect>()->m_SizeDelta = {200, 40};
    cell->AddComponent<Label>();
    auto* list = Add<RecyclingList>({200, 200}, {200, 200});
    list->m_CellTemplate = cell;
    world.Frame(0.1);
    // Ten thousand items, but only five cells of 40 units fit into the view of 200.
    list->SetItems(10000, [](Object& o, int i) { o.GetComponent<Label>()->SetText(std::to_string(i)); });
    world.Frame(0.1);
    EXPECT_TRUE(Finger::IsShown("0"));
    list->ScrollToItem(7000);
    world.Frame(0.1);
    EXPECT_TRUE(Finger::IsShown("7000"));
    EXPECT_FALSE(Finger::IsShown("0"));
    // Leaves room for a few cells beyond the visible ones. The point is that the number doesn't
    // grow with the items or with scrolling.
    EXPECT_LT(list->GetObject()->ChildCount(), 15);
}

// ---- layout

TEST_F(Elements, ARowSharesItsRoom) {
    auto* row = Add<LayoutGroup>({500, 300}, {400, 100});
    row->m_Kind = LayoutKind::Row;
    row->m_Gap = {10, 10};
    row->m_ChildAlignment = {0, 0.5f};
    // Leaves 305 to 695 across and 255 to 345 upwards for the children.
    row->SetPadding(5);
    auto *fixed = Add<Image>({}, {50, 40}, row->GetObject()), *growing = Add<Image>({}, {20, 20}, row->GetObject());
    UIRect &left = UIRect::Of(*fixed->GetObject()), &right = UIRect::Of(*growing->GetObject());
    // Takes the width that is left over and the full height of the row.
    right.m_Grows = right.m_Stretches = true;
    world.Frame(0.1);
    // Starts at the padding and keeps its own size. In the middle of the height its lower edge is
    // at 300 - 20 = 280.
    EXPECT_EQ(left.CanvasRect(), (Rect{305, 280, 50, 40}));
    // 305 + 50 + a gap of 10 = 365, and from there to 695 are 330.
    EXPECT_EQ(right.CanvasRect(), (Rect{365, 255, 330, 90}));

    fixed->SetActive(false);
    // Lays out at once, without a frame. The hidden child takes neither room nor a gap, so the
    // other one gets all 390.
    row->Rebuild();
    EXPECT_EQ(right.CanvasRect(), (Rect{305, 255, 390, 90}));
}

TEST_F(Elements, ACanvasIsLaidOutWhereverItGoes) {
    Object* inner = UI::CreateCanvas("inner", 1);
    auto& element = UIRect::Of(*Add<Image>({}, {50, 40}, inner)->GetObject());
    float at = 100;
    // Goes back and forth between lying in another canvas and standing by itself in the scene.
    for (Object* parent : {canvas, world.Scene(), canvas, world.Scene()}) {
        inner->SetParent(parent);
        element.SetAnchors({0, 0}, {0, 0});
        // A new place in each round, from 200 to 500, so a result left from the round before is
        // noticed.
        element.m_Anchored = {at += 100, 300};
        world.Frame(0.1);
        EXPECT_EQ(element.CanvasCenter(), Vec2(at, 300));
    }
}

// Panels slide in while their group stays in charge of where they belong.
TEST_F(Elements, MovingAnElementDoesNotFightItsLayout) {
    auto* row = Add<LayoutGroup>({500, 300}, {400, 100});
    Object* child = Add<Image>({}, {50, 40}, row->GetObject())->GetObject();
    world.Frame(0.1);
    const Vec2 home = child->LocalPosition();
    child->SetLocalPosition(home + Vec2{30, 0});
    // An ordinary frame must leave the child where it was moved to.
    world.Frame(0.1);
    EXPECT_EQ(child->LocalPosition(), (home + Vec2{30, 0}));
    // Asked to lay out again, the group puts the child back in its place.
    row->Rebuild();
    EXPECT_EQ(child->LocalPosition(), home);
}

// ---- texts

TEST_F(Elements, TextsAreCutBetweenCharacters) {
    // Wide enough for the whole text. Its measured width is the scale for the two narrower boxes
    // below.
    const TextFlow whole = TextFlow::Fit("Žluťoučký kůň", 20, {1000, 30}, false, true);
    EXPECT_EQ(whole.lines[0].runs[0].text, "Žluťoučký kůň");
    EXPECT_FALSE(whole.isCut);

    // At four fifths of the width the letters get smaller and nothing is lost.
    const TextFlow smaller = TextFlow::Fit("Žluťoučký kůň", 20, {whole.size.x * 0.8f, 30}, false, true);
    EXPECT_FALSE(smaller.isCut);
    EXPECT_LT(smaller.lines[0].runs[0].size, 20);

    // At two fifths that is no longer enough, and the text is cut.
    const TextFlow cut = TextFlow::Fit("Žluťoučký kůň", 20, {whole.size.x * 0.4f, 30}, false, true);
    EXPECT_TRUE(cut.isCut);
    const std::string& text = cut.lines[0].runs[0].text;
    ASSERT_TRUE(text.ends_with("…"));
    // The ellipsis takes three bytes in UTF-8. What stands before it must be the unchanged start
    // of the text.
    EXPECT_TRUE(std::string("Žluťoučký kůň").starts_with(text.substr(0, text.size() - 3)));
    EXPECT_LE(cut.size.x, whole.size.x * 0.4f);
}

TEST_F(Elements, AnEndlessTextIsCutAtOnce) {
    const std::clock_t start = std::clock(); // of this process alone: the machine may be busy
    for (const bool wraps : {false, true})
        for (const char* letter : {"x", "<", "\u0301"}) { // the last one has no width
            std::string text;
            // Each letter is hard in its own way: "x" gives one word with no place to break, and
            // "<" looks like the start of a tag every time.
            for (int i = 0; i < 20'000; i++) text += letter;
            // The 200 letters at the end make sure that the text is too wide even when the rest
            // has no width.
            EXPECT_TRUE(TextFlow::Fit(text + std::string(200, 'x'), 20, {300, 60}, wraps, true).isCut) << letter;
        }
    // A generous limit for all the texts together. It is there to notice work that grows much
    // faster than the text.
    EXPECT_LT(std::clock() - start, 15 * CLOCKS_PER_SEC);
}

TEST_F(Elements, TagsColourTheTextButNotTheTextOfOthers) {
    const TextFlow flow = TextFlow::Of("pay <color=#ff0000>80</color> <size=30>now</size> <3", 20);
    // The pieces are "pay ", "80", the blank between the tags, "now" and " <3". The last "<"
    // starts no tag and stays as it is.
    ASSERT_EQ(flow.lines[0].runs.size(), 5u);
    EXPECT_EQ(flow.lines[0].runs[1].color, Color::Hex(0xff0000));
    EXPECT_EQ(flow.lines[0].runs[3].size, 30);
    EXPECT_EQ(flow.lines[0].runs[4].text, " <3");
    // Text from others goes through Escape, so its tags are shown as characters and colour
    // nothing.
    const TextFlow escaped = TextFlow::Of(Label::Escape("<color=red>evil</color>"), 20);
    EXPECT_EQ(escaped.lines[0].runs[0].text, "<color=red>evil</color>");
}

TEST_F(Elements, TextsBreakBetweenWords) {
    const TextFlow flow = TextFlow::Of("one two <color=gold>three</color>, four\nfive", 20, 100);
    // Half a unit is allowed for rounding.
    for (const auto& line : flow.lines) EXPECT_LE(line.width, 100.5f);
    // The line break in the text starts a new line even if there is room left.
    EXPECT_EQ(flow.lines.back().runs[0].text, "five");
    const TextFlow word = TextFlow::Of("Donaudampfschifffahrtsgesellschaft", 20, 100);
    // A word longer than a line has no blank to break at, so it is divided within itself.
    EXPECT_GT(word.lines.size(), 3u);
}

}
