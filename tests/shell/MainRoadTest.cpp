/*
 * Plays one long road from the first start to a stronger hero, by finger and by what the labels
 * say. A step presses a button, waits, checks the new screen with See and compares numbers read
 * before and after. Program starts the game, MissionPlayer fights the missions and Inspector looks
 * for a screen and for complaints about it. The game is restarted twice on the way, and the
 * screens must then show what they showed before.
 */
#include <gmock/gmock.h>

#include "engine/ui/UI.h"
#include "engine/ui/pointer/Finger.h"
#include "ingame/modes/story/SceneStoryMode.h"
#include "support/Inspector.h"
#include "support/MissionPlayer.h"
#include "support/Program.h"
#include "support/TakePicture.h"

namespace {

using testing::HasSubstr;
using testing::IsEmpty;
using Texts = std::vector<std::string>;

// A new player who has nothing but fingers and the screen: whatever is known here was read from it.
class MainRoad : public Program {
protected:
    // With a fixed seed the game's own dice start alike in each run.
    MainRoad() { Random::Seed(1); }

    // Called again midway, this is the player closing and reopening the game, so whatever is shown
    // afterwards has come from storage.
    void StartTheGame() {
        Start();
        Reach(/*seconds*/ 60);
        Wait();
    }
    static void Wait(double seconds = 3) { World::Get().Run(seconds); }
    // A press counts as answered if a name or a text on the screen differs after the given number
    // of frames, at 60 a second. A change of colour or position alone isn't noticed. The long wait
    // afterwards lets the screen settle before the next step.
    static void Press(std::string_view button, int answersWithinFrames = 1) {
        const Texts before = Everything();
        Finger::Click(button);
        Wait(answersWithinFrames / 60.0);
        EXPECT_TRUE(Everything() != before) << button << " doesn't answer in time";
        Wait();
    }
    static Texts Everything() {
        Texts shown;
        for (const UIRect* element : Object::FindAllOfType<UIRect>()) shown.push_back(element->GetObject()->Name());
        for (const Label* label : Object::FindAllOfType<Label>()) shown.push_back(label->GetText());
        return shown;
    }
    // Nothing went wrong on the way there, and nothing looks wrong.
    void See(const std::string& screen) {
        // The picture comes first, so it exists even if the checks below fail.
        TakePicture("road-" + std::to_string(++m_Steps) + "-" + screen);
        EXPECT_THAT(m_Inspector.Complaints(screen), IsEmpty()) << screen;
        // Throws instead of noting a failure, since the next steps would read labels of a screen
        // that isn't there.
        if (!Inspector::Find(screen)) throw std::runtime_error("the road ends before " + screen);
    }

    // Reads the digits at the start and ignores the rest, so "3/4" gives 3. A label that begins
    // with no number throws, and a shortened one such as 123.5K would give 123, so it suits small
    // sums.
    static int Number(std::string_view label) { return std::stoi(Finger::TextOf(label)); }
    static int Gold() { return Number("m_LbGold"); }
    // The screen must be there, as after a See: the result of the search is used unchecked.
    static Texts Read(std::string_view screen) {
        Texts texts;
        for (const Label* label : Inspector::Find(screen)->GetComponentsInChildren<Label>())
            texts.push_back(Finger::TextOf(*label->GetObject()));
        return texts;
    }
    static Texts ReadWithHeader(std::string_view screen) {
        Texts texts = Read(screen);
        // The header holds the gold and other balances, so a comparison of these texts covers them
        // too.
        std::ranges::copy(Read("UIHeader"), std::back_inserter(texts));
        return texts;
    }

    void WinTheMission() {
        See("SceneStoryMode");
        // Fights with the same means as a player, by touching the screen.
        MissionPlayer(*Object::FindOfType<SceneStoryMode>(), MissionPlayer::Fingers).Play(200);
        Wait(8);
        See("UIMissionComplete");
        Press("CONTINUE");
    }
    void TakeTheRewardAndReachLevel(int level) {
        See("PopupChestOpen");
        EXPECT_TRUE(Finger::IsShown("ItemReward"));
        Press("OK", /*answersWithinFrames*/ 4); // the coins burst after a twentieth of a second
        See("PopupPlayerLevelUp");
        EXPECT_EQ(Number("txtLevelUp"), level);
        Press("OK");
    }
    void HearHankOut() {
        See("PopupTutorialDialog");
        // The number of pages varies, so it goes on while there is a NEXT, but five times at most,
        // lest a dialog that never ends hold up the test.
        for (int page = 0; page < 5 && Finger::IsShown("NEXT"); page++) Press("NEXT");
    }
    // The button takes the gold that was asked, and the hero's power grows.
    static void GrowStrongerBy(std::string_view button, int price) {
        // Both numbers must be read before the press changes them.
        const int power = Number("totalPower"), gold = Gold();
        Press(button);
        EXPECT_GT(Number("totalPower"), power) << button;
        EXPECT_EQ(Gold(), gold - price) << button;
    }

private:
    Inspector m_Inspector;
    int m_Steps = 0;
};

TEST_F(MainRoad, FromTheFirstStartToAStrongerHero) {
    StartTheGame();
    EXPECT_THAT(Finger::TextOf("txt"), HasSubstr("to move"));
    WinTheMission();
    TakeTheRewardAndReachLevel(2);
    HearHankOut();
    See("SceneMission");
    EXPECT_EQ(Finger::TextOf("fillBar"), "3/4") << "stars";

    const Texts hub = ReadWithHeader("SceneMission");
    // Whatever the hub showed, down to the header, must be there again after a restart.
    StartTheGame();
    See("SceneMission");
    EXPECT_EQ(ReadWithHeader("SceneMission"), hub);

    // A plain click, because Press would complain that nothing on the screen changes.
    Finger::Click("BtnChapter2"); // it is the chosen one already
    Wait();
    EXPECT_EQ(Finger::TextOf("txtMissionName"), "Scarecrow Field");
    Press("READY"); // Hank is strong enough to start at once
    EXPECT_TRUE(Finger::IsShown("MISSION 1-2"));
    WinTheMission();
    TakeTheRewardAndReachLevel(3);
    See("SceneMission");
    EXPECT_EQ(Finger::TextOf("lb_Stamina"), "94/100");

    const int gold = Gold();
    Press("actRewards");
    TakeTheRewardAndReachLevel(4);
    See("PopupUnlockHero2");
    EXPECT_TRUE(Finger::IsShown("MIA"));
    Press("OK");
    // Taken after the chapter reward, so that the weekly gift can be measured by itself: exactly
    // 300 more.
    const int richer = Gold();
    EXPECT_GT(richer, gold);

    Press("m_BtnHome");
    See("PopupWeeklyGift");
    Press("CLAIM");
    See("PopupChestOpen");
    Press("Close", /*answersWithinFrames*/ 4);
    Press("OK");
    HearHankOut();
    EXPECT_EQ(Gold(), richer + 300);
    See("PopupTutorialMask2");
    Press("btnMask"); // over the hero room
    See("PopupHelpHeroRoom");
    Press("Close");
    See("SceneEquipment");
    Press("slotWeapon");
    Press("itemWeapon");
    See("PopupReplaceItem");
    GrowStrongerBy("EQUIP", 0);

    Press("slotWeapon");
    See("PopupSlotItem");
    // The price is read as an argument, before the press. Afterwards the label could already show
    // the price of the next level.
    GrowStrongerBy("btnUpgrade", Number("txtGoldRequire"));
    Press("Close");
    EXPECT_EQ(Number("txtCurrentLevel"), 2);

    Press("IconSkill");
    See("PopupSkillDetail");
    // Worked out while the dialog is open, and compared with the label in the room once it is
    // closed.
    const int pointsLeft = Number("m_LbHeroSkill") - Number("m_SkillPointRequire");
    GrowStrongerBy("UPGRADE", 0);
    Press("Close");
    EXPECT_EQ(Number("m_LbHeroSkill"), pointsLeft);

    GrowStrongerBy("LEVEL UP", Number("txtLevelGoldRequire"));
    EXPECT_TRUE(Finger::IsShown("Lv.2/5"));

    // The game is closed in the middle of the hero room.
    const Texts room = ReadWithHeader("SceneEquipment");
    // The game now opens at home, so the player walks back to the hero room to compare it with the
    // texts noted before.
    StartTheGame();
    See("SceneHome");
    EXPECT_EQ(Number("m_LbLevel"), 4);
    Press("INVENTORY");
    See("SceneInventory");
    Press("m_BtnBack");
    Press("HERO ROOM");
    See("SceneEquipment");
    EXPECT_EQ(ReadWithHeader("SceneEquipment"), room);
    Press("m_BtnBack");
    Press("PLAY");
    See("SceneMission");
    EXPECT_EQ(Finger::TextOf("txtMissionId"), "MISSION 1.3");
    // Two missions brought three stars each. Taking the first reward moved the goal from 4 to 8.
    EXPECT_EQ(Finger::TextOf("fillBar"), "6/8") << "stars, and their first reward is taken";
}

}
