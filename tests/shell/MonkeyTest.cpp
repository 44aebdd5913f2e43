/*
 * Plays at random and checks after each step that the game can still go on. Play draws an action
 * through Act, lets the world run for a random while, and then looks at progress, balances, worn
 * equipment and logged errors. The choices come from one seeded generator, which also seeds the
 * game's own dice, so a seed can be played again. Grow prepares a poor or a rich player, and the
 * parametrised suite starts such a player in each listed place, because chance alone would rarely
 * lead there.
 */
#include <random>
#include <set>
#include <thread>

#include "backend/api/APIHelper.h"
#include "backend/sync/UpdateTaskMgr.h"
#include "data/facade/Account.h"
#include "data/facade/Heroes.h"
#include "data/facade/Missions.h"
#include "data/facade/Rooms.h"
#include "data/facade/Rows.h"
#include "economy/items/NewItems.h"
#include "enemies/body/ZombieController.h"
#include "engine/core/Hooks.h"
#include "engine/draw/Screen.h"
#include "engine/ui/pointer/Finger.h"
#include "framework/dialogs/SingletonPopup.h"
#include "framework/scenes/SceneConfig.h"
#include "heroes/run/InGameManager.h"
#include "support/Inspector.h"
#include "support/MissionPlayer.h"
#include "support/Places.h"
#include "support/Program.h"
#include "weapons/damage/DamModel.h"

namespace {

// A variable that is set but holds no number counts as 0, not as the alternative.
int Asked(const char* variable, int otherwise) {
    const char* value = std::getenv(variable);
    return value ? std::atoi(value) : otherwise;
}

enum class Purse { Empty, Full };

// Presses whatever is there, at any moment. MONKEY_SEED and MONKEY_STEPS ask for another hunt, which tells its steps.
class Monkey : public Program {
protected:
    // The dice and counters at the end of the class are initialised before this body runs, so
    // Restart can already draw from them.
    Monkey() { Restart(); }

    void Restart() {
        Tell("restarts");
        // The first start has a fixed date, which keeps runs alike. Later ones come 5 seconds or
        // 30 hours after the present moment, so some restarts also bring a new day.
        m_StartsAt = m_World ? Time::UtcNow().AddSeconds(Below(2) ? 5 : 30 * 3600) : DateTime::FromUnixSeconds(1.8e9);
        Random::Seed(Below(1'000'000));
        // Even seeds play with changed switches and odd ones with the defaults. It has to happen
        // before Start, so that the game starts with these values.
        if (m_Seed % 2 == 0) FlipTheOperatorsSwitches();
        Start();
        // Whole fixed steps, and fresh dice after them: how long the splash screen's thread took leaves no trace.
        for (int i = 0; i < 3000 && m_World->SceneName() == SceneConfig::SCENE_SPLASH; i++) {
            // The splash screen waits for a real thread, so real time has to pass between the
            // frames. The loop gives up after 3000 of them.
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            m_World->Frame(Time::kFixedDelta);
        }
        // The clock is set to one minute after the start, whatever number of frames the splash
        // screen took.
        Time::SetWallClock(m_StartsAt->AddSeconds(60));
        Random::Seed(Below(1'000'000));
        // Marks from before the restart mean nothing for the new run.
        m_MovedAt = m_RanAt = 0;
    }

    // Everything is open to both players; one can pay for it.
    void Grow(Purse purse) {
        const bool isRich = purse == Purse::Full;
        // Completes 2 to 6 missions in order. The limit is drawn once, before the loop, and not
        // anew in each round.
        for (int number = 1, last = 2 + Below(5); number <= last; number++) {
            const int mission = DBHelper::GetMissionConfigByActAndNum(1, number)->missionId;
            APIHelper::CompleteMission(mission, "normal", true, true, true);
            World::Get().Run(2.1);
        }
        const auto save = DBHelper::GetGameData();
        save->level = 12;
        save->gold = isRich ? 200'000 : 0;
        save->ruby = isRich ? 5000 : 0;
        // One assignment fills both fields with the same amount.
        save->revive = save->stamina->value = isRich ? 50 : 0;
        save->material = MaterialData{isRich ? 2000 : 0};
        save->data->skillpoint = isRich ? 20 : 0;
        DBHelper::SaveGameData(save);
        for (const auto& config : DBHelper::GetList<DBRoomConfig>()) {
            const auto room = DBHelper::GetPlayerRoom(config->roomId);
            room->level = isRich ? 1 + Below(3) : 1;
            DBHelper::AddNewItem(room);
        }
        if (isRich) Own();
        // The game starts anew with this player, so the screens are built from the stored rows and
        // not from what was there before.
        Restart();
    }
    void Own() {
        for (const auto& hero : DBHelper::GetListHeroConfigs()) {
            const auto shards = DBHelper::GetHeroShard(hero->id);
            // From 0 to 199 shards, so some heroes may have none.
            shards->count = Below(200);
            DBHelper::SaveHeroShard(shards);
        }
        for (const int hero : {2, 5, 7}) DBHelper::SavePlayerHero(NewItems::Hero(hero));
        for (const int weapon : {11, 41, 43, 45}) DBHelper::AddNewItem(NewItems::Weapon(weapon, 1));
        for (const int gear : {110, 111, 122, 133, 144, 150, 210}) DBHelper::AddNewItem(NewItems::Gear(gear, 1));
    }

    void Play(int steps = 250) {
        // MONKEY_STEPS replaces whatever number the caller passed. The loop ends at the first
        // failure, so the last step told is the one that led to it.
        for (int left = Asked("MONKEY_STEPS", steps); left > 0 && !HasFailure(); left--) {
            Act();
            // Values listed twice are twice as likely: 4 of the 11 entries wait for 0.02 seconds
            // or less, so many actions hit a screen that has hardly moved.
            constexpr double kWaits[] = {0, 0, 0.02, 0.02, 0.05, 0.1, 0.2, 0.3, 0.5, 1, 2};
            const double wait = Any(kWaits);
            // One wait in eight is a single frame as long as the whole wait, up to 2 seconds.
            Below(8) ? World::Get().Run(wait) : World::Get().Frame(wait); // a hitch brings much in one frame
            NoteScreens();
            CheckTheWayOn();
            CheckBalances();
            CheckWhatIsWorn();
            // Compared with the count at construction, so an error logged during a start or by
            // Grow fails here as well.
            EXPECT_EQ(Log::ErrorCount(), m_ErrorsBefore);
        }
    }

    void TearDown() override {
        std::string names;
        for (const auto& name : m_Visited) names += " " + name;
        std::printf("The monkey visited%s\n", names.c_str());
    }

private:
    static constexpr Key kKeys[] = {Key::A, Key::D, Key::S, Key::W, Key::E, Key::R, Key::F, Key::Space};
    static constexpr Vec2 kWindows[] = {{1136, 640}, {1024, 768}, {2100, 900}};
    struct Target {
        std::string name;
        Vec2 at;
    };

    // The count must not be 0, since the remainder would be undefined. For the same reason Any
    // needs a list with at least one entry.
    int Below(std::size_t count) { return static_cast<int>(m_Dice() % count); }
    template <class Range>
    std::ranges::range_value_t<Range> Any(const Range& choices) {
        return choices[Below(std::size(choices))];
    }
    // Goes in hundredths from 0 to 99, so the right and the opposite edge are never hit exactly.
    Vec2 Anywhere() { return {Screen::Canvas().x * Below(100) / 100, Screen::Canvas().y * Below(100) / 100}; }
    static void Frame() { World::Get().Frame(1.0 / 60); }
    static void Tell(const std::string& deed) {
        // The world is needed for the time and the scene's name, and the first start is told
        // before there is one.
        if (std::getenv("MONKEY_SEED") && World::Exists())
            std::fprintf(stderr, "monkey %.2f %s: %s\n", Time::RealNow(), World::Get().SceneName().data(),
                         deed.c_str());
    }

    static std::string NameOf(const Object& element) {
        const auto* button = element.GetComponent<Button>();
        // Made of parent, own name and the button's method, which may be empty: "Bar/btnStart/"
        // then ends in a slash, and HeadForAMission relies on these slashes. The element must have
        // a parent.
        return element.Parent()->Name() + "/" + element.Name() + "/" + (button ? button->m_Method : Text(""));
    }
    static std::vector<Target> Targets() {
        std::vector<Target> targets;
        for (const UIRect* rect : Object::FindAllOfType<UIRect>()) {
            const Object& element = *rect->GetObject();
            // A target needs a live part that answers the pointer, and must itself be what a
            // finger would hit there. Buttons under a dialog are thus left out.
            const auto answers = [](const auto& part) { return part->IsLive() && Hooks::AnswersPointer(*part); };
            if (std::ranges::any_of(element.Components(), answers) && Finger::WhatCovers(element) == &element)
                targets.push_back({NameOf(element), rect->CanvasCenter()});
        }
        return targets;
    }

    void Act() {
        // One roll from 0 to 199 decides, and the order of the tests sets the odds. Escape takes 4
        // to 19, so 16 of 200 or 8 percent. In a fight, rolls up to 69 go to the keys and 70 to
        // 179 to the fighting, while elsewhere 36 to 99 look for a way into a mission. What is
        // left becomes a click.
        const int roll = Below(200);
        const auto mission = Object::FindOfType<InGameBase>();
        const bool isFighting = mission && mission->m_Hero && !mission->IS_ENDED_GAME;
        // The older of the two marks counts, so 3 seconds without a new sight or without running
        // time are enough. A roll of 0 then falls through to LookAway.
        const bool mayBeStuck = Time::RealNow() - std::min(m_MovedAt, m_RanAt) > 3; // a restart would hide it
        if (roll < 1 && !mayBeStuck) return Restart();
        if (roll < 3) return LookAway();
        if (roll < 4) return Screen::SetHeadlessSize(Any(kWindows));
        if (roll < 20) return PressEscape();
        if (roll < 26) return Finger::Drag(Anywhere(), Anywhere(), 1 + Below(5));
        if (roll < 32) return Finger::Tap(Anywhere());
        if (roll < 36 || (isFighting && roll < 70)) return FlipAKey();
        if (isFighting && !InGameManager::IS_PAUSE && roll < 180) return Fight(*mission);
        if (roll < 100 && HeadForAMission()) return;
        Click();
    }

    bool HeadForAMission() {
        // Seeds divisible by 3 never head for a mission on purpose. The false sends Act on to an
        // ordinary click.
        if (m_Seed % 3 == 0) return false; // some would rather stay in the menus
        for (const Target& target : Targets())
            for (const char* way : {"/OnClickAct", "/btnPrepare/", "/btnStart/", "/m_BtnHome/", "/Close/"})
                if (target.name.find(way) != std::string::npos && Below(2)) {
                    Tell("heads for " + target.name);
                    // Each match is taken with an even chance, so the first one in the list
                    // doesn't always win.
                    Finger::Tap(target.at);
                    return true;
                }
        return false;
    }

    void FlipTheOperatorsSwitches() {
        // Each entry begins with a comma and is joined to a first fixed one, so the JSON stays
        // valid even if no switch is drawn. A switch is left out one time in three and keeps its
        // default; otherwise it becomes 0, 1 or 2.
        std::string values;
        for (const char* name : {"interstitial_end_game",
                                 "inter_end_game_lose_count",
                                 "inter_end_game_win_count",
                                 "choose_reward",
                                 "disable_power_require",
                                 "popup_chest",
                                 "popup_shop",
                                 "shop_tab",
                                 "buy_gold_ad",
                                 "buy_material_ad",
                                 "mission_btn_home",
                                 "auto_receive_reward",
                                 "home_ads_ruby",
                                 "equip_require_level",
                                 "revive_to_shop",
                                 "init_revive",
                                 "ruby_inter_reward",
                                 "show_tos",
                                 "time_tutorial_next",
                                 "ads_interval",
                                 "time_tutorial_skip",
                                 "show_button_event",
                                 "btn_leaderboard",
                                 "map_segment"})
            if (Below(3)) values += ",\"" + std::string(name) + "\":" + std::to_string(Below(3));
        Tell("has " + values);
        Configure(R"({"rating_location": "mission_1_3_normal")" + values + "}");
    }
    void LookAway() {
        Tell("looks away");
        // First the focus goes and the pause begins, then both are undone, with a frame after each
        // so that the game notices the change.
        for (const bool isBack : {false, true}) {
            World::Get().FocusApplication(isBack);
            World::Get().PauseApplication(!isBack);
            Frame();
        }
    }
    void PressEscape() {
        Tell("Escape");
        // Press and release fall into separate frames, so the game sees the key held for one.
        for (const bool isDown : {true, false}) {
            Input::FeedKey(Key::Escape, isDown);
            Frame();
        }
    }
    void FlipAKey() {
        const Key key = Any(kKeys);
        Tell("key " + std::to_string(static_cast<int>(key)));
        // Turns the key over and leaves it so: a direction stays held through later steps until
        // the same key is drawn again.
        Input::FeedKey(key, !Input::IsHeld(key));
        // Typed text with a tag, a letter outside ASCII and a quote, for any field that happens to
        // listen.
        Input::FeedTyped("<b>é'");
        if (Below(4) == 0) {
            // The pad is connected in two cases of three, and its button may change even while it
            // isn't.
            Input::FeedPadConnected(Below(3));
            Input::FeedPadButton(Any(std::array{0, 1, 4, 5}), Below(2));
        }
        Frame();
    }
    void Fight(InGameBase& mission) {
        // One fight in twelve is a single blow, and one in thirty of the others goes on to the
        // end. The rest play for 0 to 3.9 seconds with keys or fingers.
        if (Below(12) == 0) return Strike(mission);
        if (Below(30) == 0) return FightToTheEnd(mission);
        Tell("fights " + Finger::TextOf(*mission.GetObject()->FindBelow("m_LbMissionName")));
        MissionPlayer(mission, Below(2) ? MissionPlayer::Keys : MissionPlayer::Fingers).Play(0.1 * Below(40));
    }

    // The hero, the enemies, or all of them in the same frame.
    void Strike(InGameBase& mission) {
        // 0 strikes the hero alone, 1 the hero and the enemies, 2 and 3 the enemies alone. The
        // same blow, with one id, goes to all of them before another frame runs.
        const int whom = Below(4);
        Tell("strikes " + std::to_string(whom));
        const DamModel blow{.m_Dam = 1e6f, .m_InstanceID = InGameManager::getInstance()->GenDamInstanceID()};
        if (whom < 2) mission.m_Hero->DoHitted(blow);
        for (ZombieController* enemy : Object::FindAllOfType<ZombieController>())
            if (whom > 0 && enemy->CanHitted()) enemy->DoHitted(blow, enemy->Position(), /*isCorrected*/ false);
    }
    void FightToTheEnd(InGameBase& scene) {
        Tell("fights to the end");
        // The reference turns empty when the mission goes away during the fight, which isOver has
        // to ask before it looks inside.
        const Ref<InGameBase> mission = &scene;
        const auto isOver = [&] { return !mission || mission->IS_ENDED_GAME || Object::FindOfType<PopupBase>(); };
        for (int i = 0; i < 100 && !isOver(); i++) MissionPlayer(scene).Play(4);
        // The message reads the mission, but only when the check fails, and then isOver has just
        // found it still there.
        EXPECT_TRUE(isOver()) << "nothing leads on from " << mission->m_Hero->Position().x << " metres";
        // The fight may have lasted longer than CheckTheWayOn allows without a change, so both
        // watches start again here.
        m_MovedAt = m_RanAt = Time::RealNow();
    }

    void Click() {
        const std::vector<Target> targets = Targets();
        if (targets.empty()) return;
        const Target one = Rare(targets), other = Any(targets);
        // 7 to 11 tap once, 5 and 6 tap the same spot twice, 3 and 4 tap a second target right
        // after the first. 0 to 2 need separate touches. The second target was found before the
        // first tap, so by then something else may lie at that spot.
        const int manner = Below(12);
        Tell("clicks " + one.name + " in manner " + std::to_string(manner) + (manner < 5 ? ", " + other.name : ""));
        if (manner > 6) return Finger::Tap(one.at);
        if (manner > 2) {
            Finger::Tap(one.at);
            return Finger::Tap(manner > 4 ? one.at : other.at);
        }
        Input::FeedTouch(1, one.at, true);
        if (manner == 0) {
            Frame();
            Input::FeedTouch(1, one.at, false);
            // The release is fed without a frame of its own, so it reaches the game together with
            // Escape.
            return PressEscape();
        }
        Input::FeedTouch(2, other.at, true);
        Frame();
        Input::FeedTouch(1, one.at, false);
        // With manner 1 the two fingers leave in different frames, with manner 2 in the same one.
        if (manner == 1) Frame();
        Input::FeedTouch(2, other.at, false);
        Frame();
    }
    // Left to chance, it would seldom get past the ways out of a screen.
    Target Rare(const std::vector<Target>& targets) {
        // Starts from one random target and draws up to seven more, keeping a drawn one if it was
        // clicked less often so far. With counts of 5, 2 and 3 drawn in that order, the one with 2
        // stays. Zero draws leave plain chance, so frequent targets still get their turn.
        Target rarest = Any(targets);
        for (int draws = Below(8); draws > 0; draws--)
            if (const Target next = Any(targets); m_Clicks[next.name] < m_Clicks[rarest.name]) rarest = next;
        m_Clicks[rarest.name]++;
        return rarest;
    }

    void NoteScreens() {
        // Notes the class names of the scenes, mission panels and dialogs present. The set
        // outlives restarts, so TearDown prints the whole tour.
        const auto note = [&](const auto& screens) {
            for (const Component* screen : screens) m_Visited.insert(screen->GetRecord().name);
        };
        note(Object::FindAllOfType<MyScene>());
        note(Object::FindAllOfType<MissionPanel>());
        note(Object::FindAllOfType<PopupBase>());
    }
    void CheckTheWayOn() {
        const double now = Time::RealNow();
        const auto mission = Object::FindOfType<InGameBase>();
        // The scene's name and the targets in it stand for what the player sees. If this text
        // stays the same for 40 seconds, or 200 in a mission, there seems to be no way on.
        std::string sight(World::Get().SceneName());
        for (const Target& target : Targets()) sight += " " + target.name;
        // The exchange stores the new sight and hands back the old one for the comparison.
        if (std::exchange(m_Sight, sight) != sight) m_MovedAt = now;
        EXPECT_LT(now - m_MovedAt, mission ? 200 : 40) << "nothing leads on from " << sight;

        // An open dialog or a finished mission may hold the time for as long as it likes; the
        // other watch still sees whether there is a way out.
        const bool isHeld = mission && (Object::FindOfType<PopupBase>() || mission->IS_ENDED_GAME);
        // Slowed time doesn't count as running either, so it too must be over within 20 seconds.
        // The pause flag matters in a mission only.
        const bool runs = Time::Scale() == 1 && !(mission && InGameManager::IS_PAUSE);
        if (runs || isHeld) m_RanAt = now;
        EXPECT_LT(now - m_RanAt, 20) << "time stands still in " << sight;

        // The sync may be held during a mission and on the splash screen. Anywhere else, a held
        // one was not let go on the way out.
        const bool mayHoldSync = mission || World::Get().SceneName() == SceneConfig::SCENE_SPLASH;
        EXPECT_TRUE(mayHoldSync || !UpdateTaskMgr::getInstance()->pauseTask) << "the sync stays held";
    }
    // Parts that a save doesn't have count as zero, so an absent one equals an empty one.
    static std::vector<std::int64_t> Balances(const DBGameData& save) {
        return {save.gold,
                save.ruby,
                save.revive,
                save.exp,
                save.stamina.value_or(DBStamina()).value,
                save.material.value_or(MaterialData()).m,
                save.data.value_or(DBUserProperty()).skillpoint};
    }
    static void CheckWhatIsWorn() {
        // Holds the ids of all owned weapons and gear. Each worn item takes its id out, so an id
        // that is missing was either taken by another slot or never owned. Empty slots are passed
        // over.
        std::set<std::string> free;
        for (const auto& weapon : DBHelper::GetList<DBPlayerWeapon>()) free.insert(weapon->uid);
        for (const auto& gear : DBHelper::GetList<DBPlayerGear>()) free.insert(gear->uid);
        for (const auto& worn : DBHelper::GetListHeroEquipment())
            for (int slot = 0; DBHeroEquipment::UidOfSlot(slot); slot++) {
                const Text& uid = (*worn).*DBHeroEquipment::UidOfSlot(slot);
                EXPECT_TRUE(uid.empty() || free.erase(uid)) << "worn twice, or not owned";
            }
    }
    static void CheckBalances() {
        const auto save = DBHelper::GetGameData();
        if (!save) return;
        // Compares the save in use with the row in the database, so a balance changed without
        // saving fails in the very step that changed it.
        EXPECT_EQ(Balances(*save), Balances(*DBService::GetList<DBGameData>()[0])) << "not saved";
        EXPECT_GE(std::ranges::min(Balances(*save)), 0);
        for (const auto& shards : DBHelper::GetList<DBHeroShard>()) EXPECT_GE(shards->count, 0);
    }

    // The seed has to be declared before the dice, which are built from it: members are
    // initialised in this order.
    const int m_Seed = Asked("MONKEY_SEED", 1), m_ErrorsBefore = Log::ErrorCount();
    std::mt19937 m_Dice{static_cast<unsigned>(m_Seed)};
    // Counted by name and kept over restarts, so a button clicked often before is still avoided
    // afterwards.
    std::map<std::string, int> m_Clicks;
    std::set<std::string> m_Visited;
    std::string m_Sight;
    double m_MovedAt = 0, m_RanAt = 0;
};

TEST_F(Monkey, BreaksNothingForANewPlayer) { Play(); }

TEST_F(Monkey, BreaksNothingForARichOne) {
    Grow(Purse::Full);
    Play();
}

// ---- every screen: left to chance, it would seldom get into most of them

using Places::Place;
class MonkeyIn : public Monkey, public testing::WithParamInterface<std::tuple<Place, Purse>> {};
// Runs each place with both purses. The names, such as "Rich" followed by the screen, must be
// unique and made of letters, digits or underscores, as the test library demands.
INSTANTIATE_TEST_SUITE_P(Every, MonkeyIn,
                         testing::Combine(testing::ValuesIn(Places::kAll), testing::Values(Purse::Empty, Purse::Full)),
                         [](const auto& run) {
                             const char* player = std::get<Purse>(run.param) == Purse::Full ? "Rich" : "Poor";
                             return player + std::string(std::get<Place>(run.param).screen);
                         });

TEST_P(MonkeyIn, BreaksNothing) {
    constexpr int kVisits = 3; // for soon it is elsewhere
    const auto& [place, purse] = GetParam();
    Grow(purse);
    for (int visit = 0; visit < kVisits && !HasFailure(); visit++) {
        // The first visit needs no restart, because Grow has just ended with one.
        if (visit > 0) Restart();
        SceneConfig::LoadScene(SceneConfig::SCENE_HOME);
        World::Get().Run(1);
        // Dialogs that greet the player at home would lie over the place to be opened.
        for (PopupBase* greeting : Object::FindAllOfType<PopupBase>()) greeting->RemovePopup();
        place.open();
        World::Get().Run(3);
        // Ends the test here, since steps taken elsewhere would say nothing about this screen.
        ASSERT_TRUE(Inspector::Find(place.screen)) << "never reached";
        // Missions get more steps than menus, 100 against 10, unless MONKEY_STEPS sets the number
        // for both.
        Play(Object::FindOfType<InGameBase>() ? 100 : 10);
    }
}

}
