/*
 * Drives the whole program as a player would: it finds elements a finger can reach, clicks them
 * and waits until the screen is quiet. A press ends in Look, which answers unasked dialogs from
 * kHabits or m_Wishes, inspects the screen and counts gold and rubies. Ways between screens are
 * built from presses, and missions from ways plus FightOn, which hands the hero to a
 * MissionPlayer. Getting stuck is thrown as an exception, to which Do adds the recent deeds. Open
 * must come first, since nearly everything else needs a running World.
 */
#include "career/Career.h"

#include "data/rules/HeroPower.h"
#include "economy/missions/MissionUtils.h"
#include "enemies/body/ZombieController.h"
#include "engine/ui/pointer/Finger.h"
#include "engine/ui/widgets/ScrollView.h"
#include "framework/dialogs/SingletonPopup.h"
#include "framework/scenes/MyScene.h"
#include "ingame/mission/InGameBase.h"
#include "support/Await.h"
#include "support/MissionPlayer.h"
#include "support/Seed.h"
#include "support/TakePicture.h"

namespace {

// How he answers what nobody asked for. Where the button is gone, or hasn't helped, he takes the other one.
constexpr struct Habit {
    // The screen is a component's class name; a button is an object's name or the text of its
    // label. An empty otherwise means there is no second choice, and the same button is then
    // pressed again and again.
    std::string_view screen, button, otherwise;
} kHabits[] = {
    {"PopupAd", "m_BtnClose"},
    {"PopupTutorialDialog", "btnNext"},
    {"PopupTutorialMask2", "btnMask"},
    {"PopupChestOpen", "Close"},
    {"PopupPlayerLevelUp", "Close"},
    {"PopupUnlockHero2", "Close"},
    {"UIMissionComplete", "btnContinue"},
    {"UIGameOver", "m_BtnReplay"},
    {"PopupStrikeComplete", "btnReceive"},
    {"PopupStrikeFail", "btnReceive"},
    {"PopupSurvivalComplete", "btnReceive"},
    {"PopupSurvivalFail", "btnReceive"},
    {"PopupChallengeVictory", "btnReceive"},
    {"PopupArenaVictory", "btnContinue"},
    {"PopupSaveMe", "WATCH"},
    {"PopupRevive", "m_BtnRevive", "GIVE UP"},
    {"PopupChooseReward", "btnClaim"},
    {"PopupGetBonusWeapon", "WATCH"},
    {"PopupEquipWeapon", "btnEquip", "btnContinue"},
    {"PopupInterRewards", "TAKE IT"},
    {"PopupTerm", "I AGREE"},
    {"PopupWeeklyGift", "btnWatchAd", "btnReceive"},
    {"PopupHomeNotice", "Close"},
    {"PopupOffer", "Close"},
    {"PopupOfferLoginFb", "Close"},
    {"PopupRate", "Close"},
    {"PopupHelpHeroRoom", "Close"},
};

// After a touch, like one that revives him, the hero would fire by himself.
void StandStill(double seconds) {
    // FightOn calls this once a second, so the key is tapped anew each time and also takes effect
    // after a touch in between.
    for (const bool isDown : {true, false}) Input::FeedKey(Key::Shift, isDown);
    World::Get().Run(seconds);
}

const Object* Below(const Object& screen, std::string_view button) {
    // Several elements may share a name or a text, so the search goes on past those that are
    // hidden or greyed.
    for (const UIRect* rect : screen.GetComponentsInChildren<UIRect>()) {
        const Object& element = *rect->GetObject();
        const Label* words = element.GetComponent<Label>();
        if (element.Name() != button && !(words && words->GetText() == button)) continue;
        const Object* top = Finger::WhatCovers(element);
        // Words usually lie inside their button, and then the finger meets the button first. That
        // counts as reached, since the label is below it.
        const bool isReached = top && (top == &element || element.IsBelow(*top));
        const Button* pressed = isReached ? top->GetComponent<Button>() : nullptr;
        if (isReached && !(pressed && !pressed->m_Interactable)) return &element;
    }
    return nullptr;
}

// The uppermost of those that a finger can reach.
const PopupBase* TopDialog() {
    // A dialog counts when at least one of its buttons is itself the first thing under the finger.
    // One that is fully covered, or has no button, is not found.
    for (const PopupBase* dialog : Object::FindAllOfType<PopupBase>())
        for (const Button* button : dialog->GetObject()->GetComponentsInChildren<Button>())
            if (Finger::WhatCovers(*button->GetObject()) == button->GetObject()) return dialog;
    return nullptr;
}

}

Career::Career() {
    SeedTheRun();
    // A fixed start, like the seed, keeps runs comparable.
    m_StartsAt = DateTime::Of({.year = 2026, .month = 3, .day = 2, .hour = 17}, DateTime::Kind::Utc);
}

void Career::Open(double hoursLater) {
    // All this has to be read before Start replaces the world, because the clocks belong to the
    // running one. On the first opening there is none, and the start set in the constructor holds.
    if (m_World) {
        m_MinutesBefore = MinutesPlayed();
        m_HoursWaited += hoursLater;
        m_StartsAt = Time::UtcNow().AddHours(hoursLater);
    }
    // Pictures are taken anew after each opening. m_Inspected is kept, so a complaint about a
    // screen is reported once in a career.
    m_Pictured.clear();
    Start();
    const std::string scene = Reach(/*seconds*/ 60);
    if (scene == "SplashScreen") throw std::runtime_error("the game doesn't start");
    Tell("opens the game at " + scene + " on " + m_StartsAt->ToColumn());
    Look();
}

void Career::SleepUntilMorning() {
    constexpr double kGetsUpAt = 8, kDay = 24;
    const double hour = (Time::UtcNow() - Time::UtcNow().Date()) / 3600;
    // At 17:00 he sleeps 24 + 8 - 17 = 15 hours, at 6:00 just 2. At exactly 8:00 it is a full day,
    // never zero.
    Open(hour < kGetsUpAt ? kGetsUpAt - hour : kDay + kGetsUpAt - hour);
}

double Career::MinutesPlayed() const { return m_MinutesBefore + (m_World ? Time::RealNow() / 60 : 0); }

// ---- eyes

void Career::Look(double seconds) {
    constexpr int kLongest = 100, kPatience = 60; // looks, minutes
    // Measured from the start of the current Do, this also ends loops outside that press and look
    // without getting anywhere.
    if (MinutesPlayed() - m_DoingSince > kPatience) throw std::runtime_error("he goes round in circles");
    constexpr double kFrame = 0.05;  // menus on a slow device
    constexpr double kRefusal = 0.2; // real seconds: so long a backend that is away takes at most
    const auto isWaiting = [] { return Finger::IsShown("bgTransparent"); };
    // Each continue means the screen was still changing and costs another look. Only a look that
    // finds nothing to answer, no new scene and no waiting gets to the end.
    for (int looks = 0; looks < kLongest; looks++) {
        if (isWaiting())
            AwaitEvenly(
                World::Get(), /*frame*/ 0, [] { return false; }, kRefusal);
        World::Get().Run(seconds, kFrame);
        // A running mission never comes to rest; FightOn steps it and answers its dialogs itself.
        if (IsFighting()) return;
        if (Answer()) continue;
        // exchange returns the old name, and m_Scene is compared after it has taken the new one,
        // so a difference means that the scene has just changed. An ad that couldn't be answered
        // yet is waited out.
        if (std::exchange(m_Scene, World::Get().SceneName()) != m_Scene || IsOpen("PopupAd")) continue;
        if (isWaiting()) continue;
        if (const PopupBase* dialog = TopDialog())
            Inspect(Inspector::ClassOf(*dialog));
        else if (const auto* menu = Object::FindOfType<MyScene>())
            Inspect(Inspector::ClassOf(*menu));
        if (const auto save = Save()) {
            // Purses see only the balance at rest: gaining 50 and spending 30 between two looks
            // counts as 20 earned and nothing spent.
            m_Gold.Count(save->gold);
            m_Rubies.Count(save->ruby);
        }
        return;
    }
    throw std::runtime_error("the screen doesn't come to rest");
}

bool Career::Answer() {
    // Emptied on each call, so it names an answer only if the call just before gave one.
    // PopupRevive thus gets m_BtnRevive first and, if it is still there at the next call, GIVE UP.
    const std::string before = std::exchange(m_LastAnswer, "");
    for (const Object* root : {World::Get().Scene(), World::Get().Persistent()})
        for (const Component* screen : root->GetComponentsInChildren<Component>()) {
            const auto* habit = std::ranges::find(kHabits, Inspector::ClassOf(*screen), &Habit::screen);
            if (habit == std::end(kHabits)) continue;
            const auto wish = m_Wishes.find(habit->screen);
            // A wish goes before the usual button, and that before the other one; empty names are
            // skipped.
            for (const std::string_view button :
                 {wish == m_Wishes.end() ? "" : wish->second, habit->button, habit->otherwise}) {
                const std::string answer = std::string(habit->screen) + "/" + std::string(button);
                const Object* element = button.empty() ? nullptr : Below(*screen->GetObject(), button);
                if (!element || (answer == before && !habit->otherwise.empty())) continue;
                if (habit->screen == "PopupChestOpen") World::Get().Run(1); // its things still pop up
                // Before the click, which may close the screen.
                Inspect(habit->screen);
                Tell("answers " + answer);
                // A wish is used up only when its own button was found; until then it waits.
                // m_Wishes holds views, so the strings given to AnswerOnce must live that long.
                if (wish != m_Wishes.end() && wish->second == button) m_Wishes.erase(wish);
                Finger::Click(*element);
                m_LastAnswer = answer;
                return true;
            }
        }
    return false;
}

void Career::Inspect(std::string_view screen) {
    // emplace reports true only for a new name, so there is one picture per screen. Adding 1000
    // keeps the names in order of time: minute 7 gives 1007, minute 12 gives 1012.
    if (m_Pictured.emplace(screen).second)
        TakePicture("career-" + std::to_string(1000 + static_cast<int>(MinutesPlayed())) + "-" + std::string(screen));
    const auto complaints = m_Inspector.Complaints(screen);
    // ADD_FAILURE marks the test as failed but lets the career go on.
    if (!complaints.empty() && m_Inspected.emplace(screen).second)
        ADD_FAILURE() << m_Doing << ", " << screen << ": " << testing::PrintToString(complaints);
}

void Career::Tell(const std::string& deed) {
    static const bool isAsked = std::getenv("CAREER_LOG");
    if (isAsked) std::printf("%6.1f min  %s: %s\n", MinutesPlayed(), m_Doing.c_str(), deed.c_str());
    constexpr std::size_t kRemembered = 8;
    // The oldest deed makes room, so a failure tells the last eight, whether or not the log is
    // printed.
    if (m_LastDeeds.size() == kRemembered) m_LastDeeds.erase(m_LastDeeds.begin());
    m_LastDeeds.push_back(deed);
}

std::string Career::Circumstances() const {
    std::string told = "\n  after " + std::to_string(MinutesPlayed()) + " minutes of play";
    // An error may come while no world exists, and then only the minutes and the deeds can be
    // told.
    if (World::Exists()) told += ", in " + std::string(World::Get().SceneName());
    if (World::Exists())
        for (const PopupBase* dialog : Object::FindAllOfType<PopupBase>())
            told += ", " + std::string(Inspector::ClassOf(*dialog));
    for (const std::string& deed : m_LastDeeds) told += "\n  " + deed;
    return told;
}

// ---- the finger

const Object* Career::InReach(std::string_view button) {
    // The scene is searched before the objects that outlive it; the first match wins.
    for (const Object* root : {World::Get().Scene(), World::Get().Persistent()})
        if (const Object* found = Below(*root, button)) return found;
    return nullptr;
}

void Career::Press(const Object& element) {
    Tell("presses " + element.Name());
    // An element handed over directly, like a hero's card, may be scrolled out of sight. The list
    // is moved first, and a short step lets it settle before the click.
    if (ScrollView* list = element.GetComponentInParent<ScrollView>()) {
        list->Show(element);
        World::Get().Run(0.05);
    }
    Finger::Click(element);
    Look();
}

void Career::Press(std::string_view button) {
    if (TryPress(button)) return;
    Tell("presses " + std::string(button));
    Finger::Click(button); // which says what is in its way
    Look();
}

bool Career::TryPress(std::string_view button) {
    const Object* element = InReach(button);
    if (element) Press(*element);
    // Only compared with null, since the press may have destroyed the object.
    return element;
}

void Career::CloseAll() {
    while (TryPress("Close")) {
    }
}

// ---- the ways

bool Career::IsAt(std::string_view scene) { return World::Get().SceneName() == scene; }

void Career::GoHome() {
    constexpr int kDeepest = 6;
    CloseAll();
    // The home button is a short cut, and going back is the way where there is none. Press is used
    // for the latter so that a screen with neither is reported.
    for (int steps = 0; steps < kDeepest && !IsAt("Home"); steps++)
        if (!TryPress("m_BtnHome")) Press("m_BtnBack");
    if (!IsAt("Home")) throw std::runtime_error("no way leads home");
}

void Career::GoToTheHub(std::string_view section) {
    if (!IsAt("SceneMission")) {
        GoHome();
        Press("PLAY");
    }
    // Pressed even when the scene is already open, because another section may be showing.
    Press(std::string(section) + "MapSection");
}

void Career::GoInto(std::string_view tile, std::string_view scene) {
    // Already there, he stays, and dialogs that are open stay open too.
    if (IsAt(scene)) return;
    GoHome();
    Press(tile);
    if (!IsAt(scene)) throw std::runtime_error(std::string(tile) + " doesn't lead to " + std::string(scene));
}
void Career::GoToTheHeroRoom() { GoInto("HERO ROOM", "SceneEquipment"); }

// ---- missions

void Career::Choose(const DBMissionConfig& mission, MissionDifficulty difficulty) {
    GoToTheHub();
    // The colon keeps "ACT 1:" from matching "ACT 10:".
    const std::string act = "ACT " + std::to_string(mission.act_ref_id) + ":";
    for (int pages = 0; pages < 6 && !Finger::TextOf("txtActName").starts_with(act); pages++) {
        // Skips the four characters of "ACT "; stoi stops at the colon. With act 3 shown and 5
        // wanted he turns forward twice.
        const int shown = std::stoi(Finger::TextOf("txtActName").substr(4));
        Press(shown < mission.act_ref_id ? "btnNextAct" : "btnPrevAct");
    }
    Press(difficulty == MissionDifficulty::Normal ? "NORMAL" : "HARD");
    Press("BtnChapter" + std::to_string(mission.number));
    Press("READY");
}

bool Career::Play(const DBMissionConfig& mission, MissionDifficulty difficulty) {
    return Fight([&] {
        Choose(mission, difficulty);
        // READY either begins the mission, and then nothing is left to do, or ends in the hero
        // room.
        if (!IsAt("SceneEquipment")) return;
        Press("START"); // his hero is too weak
        Press("btnPlayAnyway");
    });
}

bool Career::Fight(const std::function<void()>& start, Manner manner) {
    // start runs again after each refusal. As sleeping reopens the program, it must find its way
    // from any screen.
    for (start(); IsOpen("PopupStamina"); start()) {
        const int before = Save()->stamina->value;
        Press("ad");
        Press("Close");
        if (Save()->stamina->value <= before) SleepUntilMorning(); // no further video today
    }
    return FightOn(manner);
}

bool Career::IsFighting() {
    const auto* mission = Object::FindOfType<InGameBase>();
    return mission && !mission->IS_ENDED_GAME && !IsOpen("PopupArenaVictory");
}

bool Career::FightOn(Manner manner) {
    constexpr int kLongest = 400; // seconds
    // The Ref turns null when the mission's scene goes, so it is tested again after each step.
    Ref<InGameBase> scene = Object::FindOfType<InGameBase>();
    if (!scene) throw std::runtime_error("no mission begins");
    MissionPlayer player(*scene);
    for (int second = 0; second < kLongest && scene && !scene->IS_ENDED_GAME; second++) {
        // The condition covers both parts: he stands still only if told to and only once a boss is
        // there.
        manner == Manner::Fights || !scene->m_Boss ? player.Play(1) : StandStill(1);
        for (const char* dialog : {"PopupSettings", "PopupShop"})
            if (IsOpen(dialog)) Press("Close"); // the mouse has fired at its button
        // Look returns at once during a fight, so dialogs have to be answered here.
        if (scene && !scene->IS_ENDED_GAME && Object::FindOfType<PopupBase>()) Answer();
    }
    if (!scene || !scene->IS_ENDED_GAME) throw std::runtime_error("the mission doesn't end");
    // Read before Look, which leaves the result screen and may take the scene with it.
    const bool isWon = scene->m_EndGameType == InGameBase::EndGameType::MissionComplete;
    Tell(isWon ? "wins" : "loses");
    World::Get().Run(7);
    Look();
    return isWon;
}

bool Career::HasRubies(int price) {
    const bool hasThem = Save()->ruby >= price;
    // The latest question decides: asking for 500 with 320 in hand makes CanSpare refuse any ruby
    // price until a later question can be paid, which sets this back to 0.
    m_SavesFor = hasThem ? 0 : price;
    return hasThem;
}

int Career::Power() { return static_cast<int>(HeroUtils::FindCurrentBestHero().first); }
