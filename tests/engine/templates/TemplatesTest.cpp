/*
 * Builds objects from indented template texts and from template files, then checks their
 * components, their filled fields and the mistakes that are reported with line numbers. The sample
 * components name their fields and handlers through REFLECT_COMPONENT, and the texts refer to them
 * by these names. Most tests go through the TemplateFiles fixture: its Make builds an original,
 * instantiates it and runs a frame, so that layout is done before anything is clicked or measured.
 * Problems gather in the fixture, so a test that builds several texts has to clear them in between
 * or expect none at all. The last two tests go through all templates that Templates::All lists.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/draw/Renderers.h"
#include "engine/draw/Screen.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Layers.h"
#include "engine/resources/Resources.h"
#include "engine/templates/Templates.h"
#include "engine/ui/UI.h"
#include "engine/ui/layout/CheckLayout.h"
#include "engine/ui/pointer/Finger.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

class SampleCell : public Component {
    COMPONENT(SampleCell)
public:
    Ref<Label> txtName;
    Ref<Image> imgThumb;
    // A plain Object field can be filled by an object of whatever kind, so a line with nothing but
    // its name doesn't say what to build. That is the mistake "can be anything", tested below with
    // m_Notice.
    Ref<Object> m_ImgLock, m_Notice;
    int clicks = 0;
    void OnClick() { clicks++; }
};
REFLECT_COMPONENT(SampleCell, Component, FIELDS(txtName, imgThumb, m_ImgLock, m_Notice), METHODS(OnClick))

class SampleBadge : public Component {
    COMPONENT(SampleBadge)
public:
    Ref<Label> txtName;
    Ref<Image> imgIcon;
    int clicks = 0;
    void OnClick() { clicks++; }
};
REFLECT_COMPONENT(SampleBadge, Component, FIELDS(txtName, imgIcon), METHODS(OnClick))

class SampleDialog : public Component {
    COMPONENT(SampleDialog)
public:
    // The labels and buttons are separate fields, though a label may sit inside a button. A text
    // that gives m_BtnLeft its own caption therefore has to declare m_LbLeft empty.
    Ref<Label> m_LbMsg, m_LbTitle;
    Ref<Button> m_BtnLeft, m_BtnRight;
    Ref<Label> m_LbLeft, m_LbRight;
    Ref<Toggle> m_ToggleSound;
    // The handler named on this field's line is looked up in SampleBadge, not in the dialog: a
    // click raises the badge's own counter.
    Ref<SampleBadge> featured;
    // Several lines may name a list field. Each adds one cell, in the order of the lines.
    List<Ref<SampleCell>> m_Cells;
    // The click handlers add a word and a blank, so one comparison shows which of them ran and in
    // what order.
    std::string pressed;

    void ClickLeft() { pressed += "left "; }
    void ClickRight() { pressed += "right "; }
    // The argument comes from the brackets in the template: "-> ClickLanguage(cs)" adds "cs ".
    void ClickLanguage(const Text& language) { pressed += language + " "; }
    void Hide() { SetActive(false); }
};
REFLECT_COMPONENT(SampleDialog, Component,
                  FIELDS(m_LbMsg, m_LbTitle, m_BtnLeft, m_BtnRight, m_LbLeft, m_LbRight, m_ToggleSound, featured,
                         m_Cells),
                  METHODS(ClickLeft, ClickRight, ClickLanguage, Hide))
const Templates::RegisterFrame s_Dialog(reflect::recordOf<SampleDialog>, Templates::Frame::Dialog, 100);

class SampleShop : public Component {
    COMPONENT(SampleShop)
public:
    Ref<RecyclingList> m_List;
    Ref<SampleCell> m_PrefabCell;
    std::string tab;
    void ClickTab(const Text& name) { tab = name; }
};
REFLECT_COMPONENT(SampleShop, Component, FIELDS(m_List, m_PrefabCell), METHODS(ClickTab))
const Templates::RegisterFrame s_Screen(reflect::recordOf<SampleShop>, Templates::Frame::Screen);

// Its template leads to itself.
class SampleOwl : public Component {
    COMPONENT(SampleOwl)
public:
    // Holds a template of the same type, so loading it must come to an end although it needs
    // itself.
    Ref<SampleOwl> m_PrefabOwl;
};
REFLECT_COMPONENT(SampleOwl, Component, FIELDS(m_PrefabOwl), METHODS())

class SampleActor : public Component {
    COMPONENT(SampleActor)
public:
    // The text that sets this uses 2.5, so a setting that was ignored would show up as 1.
    float m_Speed = 1;
    Vec2 m_Aim;
    List<int> m_Steps;
    // Filled in two ways below: m_Body by a line that bears its name, m_Shadow by a setting that
    // names another object.
    Ref<SpriteRenderer> m_Body, m_Shadow;
    Ref<Object> m_Hand, m_Missing;
    Ref<Image> m_ImgHp;
};
REFLECT_COMPONENT(SampleActor, Component, FIELDS(m_Speed, m_Aim, m_Steps, m_Body, m_Shadow, m_Hand, m_Missing, m_ImgHp),
                  METHODS())

class SampleWalker : public Component {
    COMPONENT(SampleWalker)
public:
    // Both are of the base type, so a box or a circle fits either one. That makes it possible to
    // test when a collider belongs to a field without doubt and when it doesn't.
    Ref<Collider> m_Feet, m_Head;
};
REFLECT_COMPONENT(SampleWalker, Component, FIELDS(m_Feet, m_Head), METHODS())

class TemplateFiles : public testing::Test {
protected:
    // Makes the sample templates that lie beside the tests loadable by name. GoogleTest creates
    // the fixture anew for each test, so this runs every time.
    TemplateFiles() { Templates::AddFolder(Resources::Folder() + "/../tests/engine/templates"); }
    // Returns null if nothing could be built. Otherwise the result is an instance of the original
    // in the running world, and the mistakes are left in problems for the test to look at.
    Object* Make(std::string_view text) {
        const Object* original = Templates::Build(text, "test", problems);
        if (!original) return nullptr;
        Object* made = Object::Instantiate(*original);
        // One frame lets the new object start and be laid out. Clicks and layout checks need the
        // final places.
        world.Frame(1.0 / 60);
        return made;
    }
    World world;
    Problems problems;
};

TEST_F(TemplateFiles, ADialogHasItsFrameAndWhatTheFileSays) {
    // The first line names the component and its settings, and indentation says what lies in what.
    // Fields without a line must stand in "empty=", or they are reported. m_BtnRight has no arrow
    // although a method ClickRight exists, which the clicks below rely on.
    Object* object = Make(R"(SampleDialog w=480 close=Hide empty=m_LbMsg|m_LbLeft
  title
    m_LbTitle "LANGUAGE"
  body
    row gap=12
      button "DEUTSCH" -> ClickLanguage(de)
      button "ČEŠTINA" -> ClickLanguage(cs)
      m_ToggleSound
      featured empty=imgIcon -> OnClick
        txtName "New"
    row
      m_Cells "Ann"
      SampleCell m_Cells "Bob"
        txtName color=good
  buttons
    m_BtnLeft "OK" style=plain -> ClickLeft
    m_BtnRight
      m_LbRight "AGREE"
)");
    const auto* dialog = object->GetComponent<SampleDialog>();
    EXPECT_THAT(problems, IsEmpty());
    EXPECT_THAT(CheckLayout(*object), IsEmpty());
    // Finger::Click finds its goal by the text on it or by the object's name; both are used here.
    // "ČEŠTINA" adds "cs ", "OK" adds "left ", and "AGREE" adds nothing.
    for (const char* button : {"ČEŠTINA", "OK", "AGREE", "m_ToggleSound", "featured"}) Finger::Click(button);
    EXPECT_EQ(dialog->pressed, "cs left "); // a button has no handler by the likeness of its name
    // One click has switched it off, so it was on when the dialog was built.
    EXPECT_FALSE(dialog->m_ToggleSound->IsOn());
    EXPECT_EQ(dialog->featured->clicks, 1);
    EXPECT_EQ(Finger::TextOf("m_LbTitle"), "LANGUAGE");
    // The text sets no colour for the title, so this one has to come from the template code.
    EXPECT_EQ(dialog->m_LbTitle->m_Color, Color::Hex(0xffcf4a));
    // An assertion that ends the test, since the next check reads the second cell.
    ASSERT_EQ(dialog->m_Cells.size(), 2u);
    // The quoted word on the cell's line ends up in txtName, and the line below that only changes
    // the colour doesn't take it away again.
    EXPECT_EQ(dialog->m_Cells[1]->txtName->GetText(), "Bob");
    // A field that was declared empty stays null.
    EXPECT_FALSE(dialog->m_LbMsg);
    // No line of the text places a "Close" button: the dialog's frame brings it, and "close=Hide"
    // ties it to the method that makes the object inactive.
    Finger::Click("Close");
    EXPECT_FALSE(object->IsActive());
}

TEST_F(TemplateFiles, WhatAFileLeavesOpenIsAMistakeAndNeverGuessed) {
    // Declares three fields empty, which leaves m_Body and m_Shadow open. The case that adds
    // "|m_Shadow" leaves only m_Body, and even then a SpriteRenderer called "picture" isn't taken
    // for it.
    const std::string actor = "object SampleActor empty=m_Hand|m_Missing|m_ImgHp";
    const struct {
        std::string text, mistake;
    } cases[] = {
        {"SampleBadge\n  text \"Name\"\n  image icon=coin",
         "test:1: SampleBadge has fields that are neither placed nor declared empty: txtName|imgIcon"},
        {"row\n  gap\n  SampleBadge\n    txtName",
         "test:3: SampleBadge has fields that are neither placed nor declared empty: imgIcon"},
        {"SampleBadge empty=txtName|imgIcon|imgIkon", "test:1: 'imgIkon' is declared empty, but is no field here"},
        {"SampleCell empty=txtName|imgThumb|m_ImgLock\n  m_Notice", "test:2: 'm_Notice' can be anything"},
        {"SampleBadge frame=dialog empty=txtName|imgIcon", "test:1: say what the dialog's X does"},
        {actor + "|m_Shadow\n  SpriteRenderer picture", "empty: m_Body"}, // pictures go by name
        {"object SampleWalker\n  BoxCollider m_Feet", "empty: m_Head"},   // the only one is taken
        {"object SampleWalker\n  + BoxCollider", "empty: m_Feet|m_Head"},
        {"object SampleWalker empty=m_Head\n  + BoxCollider\n  + CircleCollider", "empty: m_Feet"},
        {"object SampleWalker empty=m_Head\n  object m_Feet\n    BoxCollider one\n    BoxCollider two",
         "test:2: 'm_Feet' wants one Collider"},
    };
    // The originals aren't instantiated: the mistakes are known once the text has been built.
    for (const auto& c : cases) {
        // Without this, the mistakes of earlier cases would be counted in this one.
        problems.clear();
        Templates::Build(c.text, "test", problems);
        // Exactly one problem is allowed, so a case also fails if its mistake causes further
        // messages.
        EXPECT_THAT(problems, ElementsAre(HasSubstr(c.mistake))) << c.text;
    }
}

TEST_F(TemplateFiles, AFieldWithoutALineTakesItsOnlyCandidate) {
    // In all four texts the circle is the only choice left for m_Feet. First it is the only
    // collider. Then one on the object itself goes before a box on a child. In the last two, the
    // box already belongs to m_Head, by its name or by "as=".
    for (const char* text : {"object SampleWalker empty=m_Head\n  CircleCollider below",
                             "object SampleWalker empty=m_Head\n  + CircleCollider\n  BoxCollider below",
                             "object SampleWalker\n  BoxCollider m_Head\n  CircleCollider below",
                             "object SampleWalker\n  + BoxCollider as=m_Head\n  + CircleCollider"}) {
        // The fields are read from the original, as the links are already set when Build returns.
        const auto* walker = Templates::Build(text, "test", problems)->GetComponent<SampleWalker>();
        // The field only knows the base type, so the cast tells a circle from a box. It also fails
        // if the field is null.
        EXPECT_TRUE(dynamic_cast<CircleCollider*>(walker->m_Feet.Get())) << text;
        EXPECT_THAT(problems, IsEmpty()) << text;
    }
}

TEST_F(TemplateFiles, ScenesReplaceEachOtherAndFindTheirCells) {
    // What can't be found is told by the return value: false for a scene, null for a template. A
    // path that leads out of the folder finds nothing either.
    EXPECT_FALSE(Resources::LoadScene("NoSuchScene"));
    EXPECT_EQ(Resources::LoadTemplate("NoSuchTemplate"), nullptr);
    EXPECT_EQ(Resources::LoadTemplate("../README"), nullptr);
    // Stands in the scene that is about to be replaced, and must be gone afterwards.
    Object::Create("old");
    ASSERT_TRUE(Resources::LoadScene("SampleShop"));
    // The new scene is looked at only after a frame has run.
    world.Frame(0.1);
    EXPECT_EQ(world.SceneName(), "SampleShop");
    EXPECT_EQ(Object::Find("old"), nullptr);
    const auto* shop = Object::FindOfType<SampleShop>();
    Finger::Click("RUBIES");
    // The button says "RUBIES" but the handler gets "ruby", so the argument was read from the
    // template and not from the caption.
    EXPECT_EQ(shop->tab, "ruby");

    int bought = -1;
    // Called to fill a cell for item i. The click handler keeps its own copy of i, since the
    // parameter is gone by the time of the click.
    shop->m_List->SetItems(40, [&](Object& cell, int i) {
        cell.GetComponent<SampleCell>()->txtName->SetText("item " + std::to_string(i));
        cell.GetComponentInChildren<Button>()->SetClick(shop->m_List.Get(), [&bought, i] { bought = i; });
    });
    // Item 39 is the last of 40.
    shop->m_List->ScrollToItem(39);
    world.Frame(0.1);
    Finger::Click("80"); // on every cell
    // All cells say "80", so it doesn't matter which is hit. An index above 20 proves that the
    // cells were filled for the items at the end, not left as they were at the start.
    EXPECT_GT(bought, 20);
}

TEST_F(TemplateFiles, MayLeadToEachOtherInCircles) {
    const auto* owl = Resources::LoadTemplate<SampleOwl>("SampleOwl");
    // The very same object, not a copy: a copy for each reference would never end.
    EXPECT_EQ(owl->m_PrefabOwl, owl);
}

TEST_F(TemplateFiles, MistakesAreToldWithTheirLine) {
    Make(R"(SampleDialog close=none empty=m_LbTitle|m_LbRight|featured|m_Cells
  m_LbTitel "OOPS"
  m_LbMsg colour=gold "Hi
  m_BtnLeft -> ClickLeftt
	m_BtnRight
  m_BtnRight size=120
  m_BtnRight
  m_LbLeft icon=coin font=small wide
  m_ToggleSound m_Interactable=maybe
    + Body m_Type=Kinetic
)");
    // The order of the messages is left open, but none may be missing and none may be added.
    EXPECT_THAT(problems,
                testing::UnorderedElementsAre(
                    HasSubstr("test:2: 'm_LbTitel' is no field of SampleDialog (did you mean 'm_LbTitle'?)"),
                    HasSubstr("test:3: unknown setting 'colour' (did you mean 'color'?)"),
                    HasSubstr("test:3: the text has no closing quote"),
                    HasSubstr("test:4: there is no handler 'ClickLeftt' (did you mean 'ClickLeft'?)"),
                    HasSubstr("test:5: indent with spaces, not tabs"), HasSubstr("test:6: size wants WIDTHxHEIGHT"),
                    HasSubstr("test:7: 'm_BtnRight' is placed twice"), HasSubstr("test:8: unexpected word 'wide'"),
                    HasSubstr("test:9: m_Interactable wants 0 or 1, not 'maybe'"),
                    HasSubstr("test:10: m_Type wants one of its names, not 'Kinetic'")));
}

TEST_F(TemplateFiles, ObjectsOfTheWorldHavePlacesComponentsAndFields) {
    // Settings on the first line reach both the object, such as its tag, and the component's
    // fields. "m_Shadow=Shade" names an object that is placed only further down, so names are
    // resolved after all lines are read.
    Object* object =
        Make(R"(object SampleActor tag=Enemy layer=Zombie m_Speed=2.5 m_Steps=3|1|2 m_Shadow=Shade empty=m_Missing
  + CanvasGroup m_Alpha=0.5
  + Body m_Type=Kinematic
  SpriteRenderer m_Body m_Size=2x1 at=0,1
  SpriteRenderer Shade m_SortingOrder=-1
  object m_Hand at=0.5,1.25 rotation=90
  canvas Bar world at=0,2 size=100x12 scale=0.01
    bar m_ImgHp w=100 h=12
)");
    EXPECT_THAT(problems, IsEmpty());
    const auto* actor = object->GetComponent<SampleActor>();
    EXPECT_EQ(object->Tag(), "Enemy");
    EXPECT_EQ(object->Layer(), Layers::Index("Zombie"));
    EXPECT_EQ(actor->m_Speed, 2.5f);
    // The list was written as 3|1|2, so the last entry shows that its order is kept.
    EXPECT_EQ(actor->m_Steps[2], 2);
    EXPECT_EQ(actor->m_Body->m_Size, (Vec2{2, 1}));
    EXPECT_EQ(actor->m_Shadow->GetObject()->Name(), "Shade");
    EXPECT_EQ(actor->m_Hand->Position(), (Vec2{0.5f, 1.25f}));
    EXPECT_FALSE(actor->m_Missing);
    EXPECT_EQ(object->GetComponent<Body>()->m_Type, BodyType::Kinematic);
    // The whole object is moved only now. The canvas lies at (0, 2) inside it, so the middle of
    // the bar is expected at (5, 2).
    object->SetPosition({5, 0});
    const Vec2 bar = UIRect::Of(*actor->m_ImgHp->GetObject()).CanvasCenter(); // in the world here
    EXPECT_NEAR(bar.x, 5, 0.01);
    EXPECT_NEAR(bar.y, 2, 0.01);
}

TEST_F(TemplateFiles, TheCheckFindsWhatAPlayerWouldComplainAbout) {
    // Each fault is put there on purpose. Two buttons of 150 need 300 in a row of 200. The card is
    // as low as "Covered" but larger and comes later, so it lies on top. The long text gets a
    // width of only 60.
    Object* screen = Make(R"(canvas Screen
  row at=top-left w=200 h=50 gap=0
    button "FIRST" w=150 h=50
    button "SECOND" w=150 h=50
  button Covered "OK" at=bottom w=100
  card Cover at=bottom size=300x100
  text "A text that is much too long for its place" at=left w=60
)");
    EXPECT_THAT(CheckLayout(*screen),
                ElementsAre(HasSubstr("sticks out"), HasSubstr("'Cover' lies over it"), HasSubstr("its text is cut")));
}

TEST_F(TemplateFiles, ASceneIsNotDrawnBeforeItHasStarted) {
    bool isDrawn = false;
    // The callback runs when a picture has been drawn, so the flag tells in which frame that was.
    Screen::Capture([&](const Pixels&) { isDrawn = true; });
    ASSERT_TRUE(Resources::LoadScene("SampleShop"));
    // No time passes in these frames: it is their number that counts. The first one switches to
    // the scene, and the second one draws it.
    world.Frame(0);
    EXPECT_EQ(world.SceneName(), "SampleShop");
    EXPECT_FALSE(isDrawn);
    world.Frame(0);
    EXPECT_TRUE(isDrawn);
}

// Every template of the game, as players on different phones see it.
TEST_F(TemplateFiles, AllOfTheGameAreSound) {
    for (const std::string& path : Templates::All()) {
        Object* original = Resources::LoadTemplate(path);
        ASSERT_TRUE(original) << path;
        Ref<Object> shown = ShowWithoutGame(*original);
        // Aspect ratios of 16:9, 20:9 and 4:3.
        for (const Vec2 window : {Vec2{1280, 720}, Vec2{1600, 720}, Vec2{1024, 768}}) {
            Screen::SetHeadlessSize(window);
            // The layout follows the new window size in this frame, so it has to run before the
            // check.
            world.Frame(1.0 / 60);
            EXPECT_THAT(CheckLayout(*shown), IsEmpty()) << path << " at " << window.x << " x " << window.y;
        }
        // Clears the scene, so that one template doesn't lie over the next.
        world.Scene()->EachChild([](Object& o) { Object::Destroy(&o); });
    }
    // Puts the size back, so that nothing later is left with the last window of 1024 x 768.
    Screen::SetHeadlessSize(Screen::kReference);
    EXPECT_THAT(Templates::AllProblems(), IsEmpty());
}

TEST_F(TemplateFiles, NoButtonOfTheGameIsDead) {
    for (const std::string& path : Templates::All()) {
        const Object* original = Resources::LoadTemplate(path);
        // A template that can't be loaded is passed over here, as the test above already fails for
        // it.
        if (!original || path.ends_with("/ButtonAds")) continue; // whoever places it says what it does
        // Includes buttons that are hidden at first, since they may be shown later in the game.
        for (const Button* button : original->GetComponentsInChildren<Button>(/*withInactive*/ true))
            EXPECT_FALSE(button->m_Method.empty()) << path << ": " << button->GetObject()->Name();
    }
}

}
