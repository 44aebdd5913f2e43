/*
 * Builds single widgets from short layout texts and checks them through what a player would see,
 * hear or click. Make creates the widget, Run lets time pass, and Finger finds and clicks
 * captions. Many checks depend on the moment: they look shortly before and shortly after a delay
 * or a step is due, so the lengths of the runs belong to the widgets' own times and can't be
 * changed alone.
 */
#include "engine/core/Notifications.h"
#include "engine/draw/Screen.h"
#include "engine/sound/Sound.h"
#include "framework/objects/Notices.h"
#include "framework/settings/GameSetting.h"
#include "hub/results/MissionResultAnim.h"
#include "shell/Menus.h"
#include "shell/cards/Star.h"
#include "shell/widgets/ActionButton.h"
#include "shell/widgets/AnimShowUI.h"
#include "shell/widgets/AnimWidgets.h"
#include "shell/widgets/CountingLabel.h"
#include "shell/widgets/DragableUI.h"
#include "shell/widgets/FillBar.h"
#include "shell/widgets/LevelLock.h"
#include "shell/widgets/TabHolder.h"
#include "shell/widgets/TxtDmgIncrease.h"
#include "shell/widgets/UITextTypeWriter.h"

namespace {

using Widgets = Menus;

constexpr char kTwoTabs[] = R"(
      ButtonTab first tabId=0
      ButtonTab second tabId=1
)";

Vec2 PlaceOf(const Component& element) { return UIRect::Of(*element.GetObject()).CanvasCenter(); }

TEST_F(Widgets, TabsStartOnTheirFirstPageAndSwitchIt) {
    auto* tabs = Make<TabHolder>(std::string("    TabHolder style=row selectedTab=1") + kTwoTabs + R"(
      text "Gear"
        + TabView tabId=0
      text "Story"
        + TabView tabId=1
)");
    // Names the visible pages by one letter each, so that "GS" would show that two are open at
    // once.
    const auto pages = [] {
        return std::string(Finger::IsShown("Gear") ? "G" : "") + (Finger::IsShown("Story") ? "S" : "");
    };
    Run(0.1);
    // The layout asks for tab 1, yet this holder begins with the page of tab 0.
    EXPECT_EQ(pages(), "G");
    Finger::Click("second");
    EXPECT_EQ(pages(), "S");
    EXPECT_TRUE(tabs->listButtonTabs[1]->img_selected->IsActive());
    // No tab has the id 7. The call closes the open page and takes the mark from every tab.
    tabs->OnClickTab(7);
    EXPECT_EQ(pages(), "");
    EXPECT_FALSE(Finger::IsShown("img_selected"));
    tabs->DisableTab(1);
    EXPECT_FALSE(Finger::IsShown("second"));
    tabs->EnableAllTab();
    EXPECT_TRUE(Finger::IsShown("second"));
}

TEST_F(Widgets, TabsTellTheirChoiceAlsoWhenTheyMayNotChange) {
    auto* tabs = Make<ButtonTabHolder>(std::string("    ButtonTabHolder style=row selectedTab=1") + kTwoTabs);
    std::string told;
    tabs->OnTabSelected = [&](int id) { told += std::to_string(id); };
    Run(0.1);
    tabs->changeTabOnClick = false;
    Finger::Click("first");
    // The 1 is told at the start for the selected tab, the 0 by the click. The click is told
    // although the tabs may not change, and the mark stays on the second tab.
    EXPECT_EQ(told, "10");
    EXPECT_FALSE(tabs->listButtonTabs[0]->img_selected->IsActive());
    EXPECT_TRUE(tabs->listButtonTabs[1]->img_selected->IsActive());
}

TEST_F(Widgets, TabsThatAScreenFillsTellTheirNewNumbers) {
    auto* tabs = Make<ButtonTabHolder>(std::string("    ButtonTabHolder style=row clickOnStart=false") + kTwoTabs);
    std::string told;
    tabs->OnTabSelected = [&](int id) { told += std::to_string(id); };
    // The tab takes the id 7 in place of 1. Hiding the others and the click below must both go by
    // the new number. Since clickOnStart is false, nothing was told before that click.
    tabs->listButtonTabs[1]->SetValue("SILVER", 7);
    tabs->listButtonTabs[1]->SetIcon("token_silver", "Images/Event/token_silver"); // it has no place for one
    tabs->HideOtherTab(7);
    Run(0.1);
    EXPECT_FALSE(Finger::IsShown("first"));
    Finger::Click("SILVER");
    EXPECT_EQ(told, "7");
}

TEST_F(Widgets, AFixedRowOfStarsKeepsItsNumberWithinItsMaximum) {
    auto* stars = Make<UIStar>(R"(
    UIStar style=row m_ListStar=a|b|c
      image a hidden
      image b hidden
      image c hidden
)");
    // The number is kept between 1 and the maximum, with 1 winning when the maximum is 0. A count
    // of 9 with a maximum of 5 gives 5, but only three pictures exist, so three are shown.
    const struct {
        int count, maximum, number;
        std::size_t shown;
    } cases[] = {{3, 0, 1, 0}, {0, 2, 1, 2}, {9, 5, 5, 3}};
    for (const auto& c : cases) {
        stars->SetStar(c.count, c.maximum);
        stars->Normalize();
        stars->UpdateUI();
        EXPECT_EQ(stars->m_NumberStar, c.number);
        EXPECT_EQ(stars->GetObject()->GetComponentsInChildren<Image>().size(), c.shown);
    }
}

TEST_F(Widgets, AButtonIsFoundByTheCaptionThatCodeGaveIt) {
    Make<CustomTextButton>("    CustomTextButton\n      text text\n")->SetText("Act 2");
    Run(0.1);
    EXPECT_TRUE(Finger::IsShown("Act 2"));
}

TEST_F(Widgets, ABarWithoutAMaximumIsFull) {
    auto* bar = Make<FillBar>("    FillBar bar\n");
    const struct {
        int current, maximum;
        float fill;
        const char* text;
    } cases[] = {{12, 50, 0.24f, "12/50"}, {60, 50, 1, "60/50"}, {0, 0, 1, "0/0"}, {3, -1, 1, "3/-1"}};
    for (const auto& c : cases) {
        bar->SetValue(c.current, c.maximum);
        EXPECT_FLOAT_EQ(bar->imgBar->m_FillAmount, c.fill) << c.text;
        EXPECT_EQ(bar->displayText->GetText(), c.text);
    }
    bar->setFillColor({1, 0, 0, 1});
    EXPECT_EQ(bar->imgBar->m_Color.g, 0);
}

TEST_F(Widgets, AStarLandsAfterItsDelayAndOnlyALitOneIsHeard) {
    auto* star = Make<StarAnim>(R"(
    StarAnim size=80x80
      LogoAnim logoAnim fill
        Skeleton skelGraphic fill m_Figure=result_star
)");
    const auto isHeard = [] {
        return std::ranges::any_of(Object::FindAllOfType<AudioSource>(), &AudioSource::IsPlaying);
    };
    // The unlit star goes first, as a sound of the lit one that still plays would spoil the check
    // for silence.
    for (const bool isLit : {false, true}) {
        star->ShowStar(!isLit, 0.2f); // replaced before it lands
        star->ShowStar(isLit, 0.5f);
        Run(0.4);
        // At 0.4 seconds the first star, due at 0.2, would have landed if the second call hadn't
        // replaced it. The second one lands at 0.5, within the next run.
        EXPECT_FALSE(star->logoAnim->IsLive());
        Run(0.15);
        EXPECT_EQ(star->logoAnim->skelGraphic->CurrentAnimation(0), isLit ? "star_ok_appear" : "star_fail_appear");
        EXPECT_EQ(isHeard(), isLit);
    }
}

TEST_F(Widgets, APadlockOpensAtItsLevel) {
    for (const int level : {3, 4}) {
        auto* lock =
            Make<LevelLock>("    LevelLock level_unlock=" + std::to_string(level) + "\n      image iconLock\n");
        Run(0.1);
        // The padlock opens as soon as the player's level equals the one it asks for.
        EXPECT_EQ(lock->iconLock->IsActive(), level > save->level);
    }
}

TEST_F(Widgets, ANumberCountsInStepsAndANewCountEndsTheOldOne) {
    auto* count = Make<CountingLabel>("    text number\n      + CountingLabel\n");
    std::string told;
    count->SetValue(100);
    count->CountTo(200, 1, [&] { told += "up "; });
    Run(0.05);
    EXPECT_EQ(Finger::TextOf("number"), "100");
    Run(0.2);
    // After a quarter of a second an even count from 100 to 200 would stand at 125. The label
    // shows 120 because it moves in steps.
    EXPECT_EQ(Finger::TextOf("number"), "120");
    count->CountTo(150, 0, [&] { told += "less "; }); // below the old target, above what is shown
    Run(0.15);
    EXPECT_EQ(Finger::TextOf("number"), "150");
    count->CountTo(7, 0.25f, [&] { told += "down "; });
    Run(2);
    EXPECT_EQ(Finger::TextOf("number"), "7");
    // The first count never tells its end, as the second one replaced it on the way. Only counts
    // that reach their target call back.
    EXPECT_EQ(told, "less down ");
}

TEST_F(Widgets, AGainRisesAndIsGone) {
    // Ref notices when the widget is destroyed, which a plain pointer could not show in the last
    // check.
    const Ref<TxtDmgIncrease> gain =
        Make<TxtDmgIncrease>("    text gain at=center w=60 h=20\n      + TxtDmgIncrease\n");
    Run(0.1);
    const float start = PlaceOf(*gain).y;
    gain->SetValue(-35);
    EXPECT_EQ(Finger::TextOf("gain"), "-35");
    gain->SetValue(15);
    gain->StartAnim(1);
    Run(1.15);
    EXPECT_EQ(Finger::TextOf("gain"), "+15");
    // The gain has risen by 50 shortly after its delay of one second, and is removed within the
    // next 0.3 seconds.
    EXPECT_NEAR(PlaceOf(*gain).y - start, 50, 0.1);
    Run(0.3);
    EXPECT_FALSE(gain);
}

TEST_F(Widgets, TheTypewriterRestsAroundWhatFollowsAComma) {
    auto* writer = Make<UITextTypeWriter>("    text \"An old story\"\n      + UITextTypeWriter playOnAwake=true\n");
    int finished = 0;
    writer->OnFinishTextCallback = [&] { finished++; };
    Run(0.2);
    EXPECT_EQ(writer->text->GetText(), "An");
    // The new text arrives while the old one is still being written and starts from its first
    // letter. Its second letter takes more than one byte in UTF-8 and has to appear whole.
    writer->ChangeText("Hế, u.");
    // The letters come quickly, but the text rests twice: after the comma, from 0.35 to 0.85
    // seconds, and again after the space that follows it.
    const std::pair<double, const char*> shownAt[] = {{0.06, "H"},   {0.2, "Hế"},    {0.35, "Hế,"},  {0.85, "Hế,"},
                                                      {1.0, "Hế, "}, {1.35, "Hế, "}, {1.5, "Hế, u"}, {1.63, "Hế, u."}};
    const double start = Time::Now();
    for (const auto& [time, text] : shownAt) {
        // Runs up to a moment counted from the start, so that small overruns of single runs don't
        // add up.
        Run(start + time - Time::Now());
        EXPECT_EQ(writer->text->GetText(), text) << time;
    }
    EXPECT_EQ(finished, 0);
    Run(3);
    EXPECT_EQ(finished, 1);
}

TEST_F(Widgets, ARowEntersFromBesideItsPlaceInTheList) {
    constexpr char kList[] = R"(
    col at=center gap=0
      rect size=100x40
      rect size=100x40
        + AnimShowUI m_AnimType=1 m_DelayAnim=0.2
)";
    // Two rows of 40 make a centred column of 80, so the middle of the second row lies 20 below
    // that of the screen. It enters from 120 to the side.
    const Vec2 place = Screen::Canvas() / 2 - Vec2{0, 20}, beside = place + Vec2{120, 0};
    const auto isAt = [](const AnimShowUI* row, Vec2 at) { return Vec2::Distance(PlaceOf(*row), at) < 0.1f; };
    auto* row = Make<AnimShowUI>(kList);
    Run(0.1);
    EXPECT_TRUE(isAt(row, beside));
    Run(0.6);
    EXPECT_TRUE(isAt(row, place));
    row->AnimHide();
    Run(0.5);
    EXPECT_TRUE(isAt(row, beside));

    // With the time standing still an entrance would never end and the row would wait beside its
    // place. It has to stand there at once instead.
    Time::SetScale(0);
    row = Make<AnimShowUI>(kList);
    Run(0.1);
    EXPECT_TRUE(isAt(row, place)) << "in a pause";
    Time::SetScale(1);
    GameSetting::getInstance()->SaveSetting_AnimUI(false);
    row = Make<AnimShowUI>(kList);
    Run(0.1);
    EXPECT_TRUE(isAt(row, place)) << "switched off";
}

TEST_F(Widgets, ADraggedButtonSlidesToTheNearestEdgeAndIsNotClicked) {
    auto* button = Make<DragableUI>("    rect floating style=primary size=60x40 at=top-left\n      + DragableUI\n");
    int clicks = 0;
    button->m_OnClick = [&] { clicks++; };
    // The clock is stopped for the whole test, so sliding and clicking have to work in a pause as
    // well.
    Time::SetScale(0);
    Run(0.1);
    const Vec2 screen = Screen::Canvas();
    // The button measures 60x40, so its middle rests 30 from a side edge or 20 from the upper or
    // lower one. The third case is released almost in a corner: it goes to the right edge, and its
    // height is raised from 10 to 20 to keep it on the screen.
    const std::pair<Vec2, Vec2> cases[] = {
        {{100, 300}, {30, 300}},
        {screen / 2, {screen.x / 2, screen.y - 20}},
        {{screen.x - 5, 10}, {screen.x - 30, 20}},
        {{400, 90}, {400, 20}},
    };
    for (const auto& [released, rests] : cases) {
        Finger::Drag(PlaceOf(*button), released);
        Run(0.3);
        EXPECT_LT(Vec2::Distance(PlaceOf(*button), rests), 0.1f) << released.x << " " << released.y;
    }
    EXPECT_EQ(clicks, 0);
    Finger::Click("floating");
    EXPECT_EQ(clicks, 1);
}

TEST_F(Widgets, APictureGivesWayToTheAnimationOfThatName) {
    auto* widget =
        Make<ImageAnim>("    ImageAnim anims=wood|iron\n      image img\n      rect wood\n      rect iron\n");
    const auto shown = [] {
        std::string names;
        for (const char* name : {"img", "wood", "iron"}) names += Finger::IsShown(name) ? name : "";
        return names;
    };
    widget->ShowAnim("iron");
    EXPECT_EQ(shown(), "iron");
    // A name without an animation leaves nothing visible; the picture comes back only through
    // LoadImages.
    widget->ShowAnim("glass");
    EXPECT_EQ(shown(), "");
    widget->LoadImages("champion", "Images/Medals/champion");
    widget->LoadImages("", "");
    EXPECT_EQ(shown(), "img");
    EXPECT_TRUE(widget->img->GetPicture());
}

TEST_F(Widgets, AFigureTellsOfItsOwnEventOnly) {
    for (const std::string event : {"appear_finnish", "power"}) {
        auto* anim = Make<SimpleAnim>("    SimpleAnim animName=appear eventName=" + event +
                                      "\n      rect skelGraphic size=80x80\n        + Skeleton m_Figure=walker\n");
        // The counter is shared with the callback because the figure stays in the world after its
        // pass of the loop and could still call it.
        const auto told = std::make_shared<int>();
        anim->OnAnimEvent = [told] { ++*told; };
        anim->ShowAnim();
        Run(5);
        EXPECT_EQ(*told, event == "power" ? 0 : 1);
    }
}

TEST_F(Widgets, ThePlayButtonKeepsStillDuringATutorial) {
    auto* button = Make<ButtonPlay>(
        "    ButtonPlay animDefault=in animOff=end\n      rect skelGraphic\n        + Skeleton "
        "m_Figure=press\n");
    Run(0.1);
    EXPECT_EQ(button->skelGraphic->CurrentAnimation(0), "in");
    // The button answers to the notification at once, as nothing runs between posting and
    // checking. It takes animOff while the tutorial lasts and animDefault after it.
    Notifications::Post(GameEvent::EVENT_TURORIAL_START);
    EXPECT_EQ(button->skelGraphic->CurrentAnimation(0), "end");
    Notifications::Post(GameEvent::EVENT_TURORIAL_END);
    EXPECT_EQ(button->skelGraphic->CurrentAnimation(0), "in");
}

}
