/*
 * Does each action of a table as a player would, by buttons or by calls to APIHelper, and compares
 * which kinds of task it counted in three features: daily missions, events and the battle pass.
 * TakeCounts turns the rows into one line of text and empties them, so that an action is judged
 * alone. Screens and the save do carry over from one action to the next, so the order of the table
 * matters. What was seen on the way is kept, and at the end the starter tasks are checked against
 * it.
 */
#include "arena/battle/Battle.h"
#include "arena/prepare/SceneArenaPrepare.h"
#include "backend/api/APIHelper.h"
#include "economy/arena/ArenaUtils.h"
#include "features/AtTheFair.h"
#include "features/TaskRooms.h"
#include "ingame/modes/Modes.h"
#include "ingame/modes/challenge/SceneChallengeMode.h"
#include "ingame/modes/story/SceneStoryMode.h"
#include "support/Videos.h"

namespace {

// The real actions, and what they leave in the rows of daily missions, events and the battle pass.
class CountingPlaces : public AtTheFair {
protected:
    CountingPlaces() {
        // A fixed seed makes the draws the same on each run.
        Random::Seed(1);
        Videos::Offer();
        UseRemoteValues(R"({"lv_show_offer": 99})");
        for (const HomeRoom room : {HomeRoom::DailyMission, HomeRoom::Assignment, HomeRoom::Craft, HomeRoom::Pvp})
            BuildRoom(room);
        const auto workshop = DBHelper::GetPlayerRoom(static_cast<int>(HomeRoom::Craft));
        workshop->level = 2; // for epic items
        DBHelper::AddNewItem(workshop);
        Grow(8, 3);
        OwnHero(kMia);
        OwnHero(kJenny);
        // Enough that no action in the table fails for its price.
        save->gold = save->ruby = save->material->m = 1'000'000;
        save->compose_slot = 1;
        DBHelper::SaveGameData(save);
    }

    // "daily: a b, event: c, pass: d", and the rows start afresh.
    std::string TakeCounts() {
        // Popups left open by the last action could cover the buttons of the next.
        for (PopupBase* left : Object::FindAllOfType<PopupBase>()) left->RemovePopup();
        // The daily rows must be collected before Take empties their table, as the final check
        // needs them together.
        for (const auto& row : DBService::GetList<DBPlayerDailyMissionTask>()) m_DailyRows.Add(row);
        return "daily:" + Take<DBPlayerDailyMissionTask>("daily") + ", event:" + Take<DBPlayerEventTask>("event") +
               ", pass:" + Take<DBPlayerBPTask>("pass");
    }
    // Daily tasks are judged by progress: remaining below count means that at least one step was
    // counted, not that the task is complete. For events and the pass it is enough that a row with
    // the task's action was seen. The daily and event tasks for finishing all others are left out,
    // as the table has no action for them.
    void ExpectEveryStarterTaskCounted() const {
        for (const auto& task : DBHelper::GetList<DBDailyMissionTask>())
            if (task->action != DailyMissionUtils::kFinishAll)
                EXPECT_LT(DailyMissionUtils::CheckCompleteTask(*task, m_DailyRows, 0).remaining, task->count)
                    << task->action;
        for (const auto& task : DBHelper::GetList<DBEventTask>())
            if (task->action != EventUtils::kFinishAll)
                EXPECT_TRUE(m_Counted.contains("event " + task->action)) << task->action;
        for (const auto& task : DBHelper::GetListBPTask())
            EXPECT_TRUE(m_Counted.contains("pass " + task->action)) << task->action;
    }

    static void Visit(const char* scene) {
        Resources::LoadScene(scene);
        World::Get().Run(2);
    }
    static void PressAll(std::initializer_list<const char*> buttons) {
        for (const char* button : buttons) Press(button);
    }
    // Ends a run as won without playing it. The scene must be loading or loaded already, and the
    // time afterwards lets the victory be counted and shown.
    template <class Scene>
    static void Win() {
        Modes::UntilStarted<Scene>().OnClickFinishNow();
        World::Get().Run(10);
    }
    static void WinStory() {
        // The mission is chosen before the scene loads, so that the scene starts with it.
        GameDataManager::getInstance()->SetCurMission(*DBHelper::GetMissionModelByActAndNum(1, 2));
        Visit("StoryMode");
        Win<SceneStoryMode>();
    }
    static void WinChallenge() {
        GameDataManager::getInstance()->m_CurChallengeMission = DBHelper::GetMissionChallengeModelByPackAndNum(1, 1);
        Visit("ChallengeMode");
        Win<SceneChallengeMode>();
    }
    // The wave decides what a defeat is worth: in the table, losing in wave 1 counts nothing,
    // while wave 7 counts survival_victory for the event but not for the pass.
    static void LoseSurvivalIn(int wave) {
        Modes::EnterSurvival(10);
        auto& run = Modes::UntilStarted<SceneSurvivalMode>();
        Modes::KillUntilWave(run, wave);
        run.m_Hero->DoHitted(Modes::DeadlyBlow());
        World::Get().Run(20); // the offer to go on runs out
    }
    static void WinArena() {
        SceneArenaPrepare::Open(ArenaUtils::GetListEnemy()[0]);
        World::Get().Run(4);
        PressAll({"btnSuggest", "btnStart"});
        // The other team is killed again on each round until the victory shows. The limit of 20
        // keeps a battle that doesn't end from hanging the test, and the counts then fail to
        // match.
        for (int i = 0; i < 20 && !IsOpen("PopupArenaVictory"); i++) {
            std::ranges::for_each(Object::FindOfType<SceneArenaMode>()->m_ListHeroTeamB, Battle::Kill);
            World::Get().Run(1);
        }
    }
    // The job is put on offer first, so that the scene finds it when it is built.
    static void VisitJob(int id) {
        OfferJobs({id});
        Visit("SceneAssignment");
    }
    static void Watch(const char* button) {
        Press(button);
        Videos::End(/*isWatched*/ true);
    }

private:
    // Gives the kinds counted in one feature's rows, each with a space before it, then removes
    // those rows. The set sorts the kinds and drops repeats, so the expected texts in the table
    // must be in alphabetical order. With nothing counted the result is empty, which leaves
    // "daily:" bare.
    template <class T>
    std::string Take(const std::string& feature) {
        std::set<std::string> kinds;
        for (const auto& row : DBService::GetList<T>()) {
            m_Counted.insert(feature + " " + row->action);
            const bool hasDetails = std::is_same_v<T, DBPlayerDailyMissionTask>;
            // A daily action is cut at its first '_', since what follows is detail, and one
            // without '_' stays whole. Event and pass actions keep their full name, as in
            // craft_epic_item. A row with count 0 adds no word.
            if (row->count > 0) kinds.insert(hasDetails ? row->action.substr(0, row->action.find('_')) : row->action);
        }
        DBHelper::ReplaceItems(Rows<T>::Empty());
        std::string text;
        for (const std::string& kind : kinds) text += " " + kind;
        return text;
    }

    // Daily rows of the whole test, kept after their table has been emptied.
    DailyMissionUtils::Counters m_DailyRows = DailyMissionUtils::Counters::Empty();
    // Feature and action with a space between, such as "event win_arena".
    std::set<std::string> m_Counted;
};

TEST_F(CountingPlaces, CountForEveryStarterTask) {
    // The action on an item's level presses slotWeapon, so a weapon must be worn by then.
    Wear(*hank, GearType::Weapon, OwnWeapon(kFieldHand));
    const struct {
        const char* what;
        std::function<void()> action;
        const char* counts;
    } places[] = {
        {"a hero's level", [&] { Enter(), Press("LEVEL UP"); }, "daily: traininghero, event:, pass: traininghero"},
        {"an item's level",
         [&] {
             // Still in the hero's room that the action before has entered.
             PressAll({"slotWeapon", "btnUpgrade"});
         },
         "daily: upgradegear, event:, pass:"},
        {"granted material", [] { APIHelper::WatchAdReward("test", {.material = 5}); },
         "daily: gainmaterial, event:, pass:"},
        {"taking apart", [] { APIHelper::Decompose({OwnWeapon(kShotgun)}, {}); }, "daily: gainmaterial, event:, pass:"},
        {"a craft of material",
         [&] {
             APIHelper::ComposeMaterial(/*compose_id*/ 1, hank->uid);
             // Rubies end the craft at once. Index 0 is the craft just begun, as no other is
             // pending.
             APIHelper::OpenMaterial(DBHelper::GetListPendingComposeMaterial()[0]->uid, "ruby");
         },
         "daily: gainmaterial, event:, pass:"},
        {"material for rubies", [] { APIHelper::BuyMaterialRubyPopup(/*ruby*/ 1, /*material*/ 5); },
         "daily: gainmaterial, event:, pass:"},
        {"material for a video", [] { APIHelper::BuyMaterialAdPopup(/*material*/ 5); },
         "daily: gainmaterial, event:, pass:"},
        {"an epic craft",
         [] {
             Visit("SceneCraft");
             // Confirming begins the craft, and the rubies pressed next finish it.
             PressAll({"emptySlot", "itemCraftHeroHank", "itemCraftTypeWeapon", "itemCraftGearEpic", "btnConfirm"});
             Press("btnRuby");
         },
         "daily: craftgear, event: craft_epic_item, pass: craft_epic_item craftgear"},
        {"a chest", [] { Visit("SceneChest"), Finger::Click(*UI::FindElement("gold")->FindBelow("btnOpenTen")); },
         "daily: openchest, event:, pass:"},
        {"the black market",
         [&] {
             // The chest scene is still open from the action before, and the market's button is at
             // home.
             ComeHome(), PressAll({"btnBlackMarket", "bgBuy"});
         },
         "daily: purchaseblackmarket, event:, pass:"},
        {"a job",
         [] {
             VisitJob(1);
             // The job's reward holds material, hence gainmaterial beside playassignment.
             PressAll({"btnStartAssignment1", "itemHeroAssault", "btnPopupStartAssignment", "btnRubyAssignment1"});
         },
         "daily: gainmaterial playassignment, event: complete_assignment, pass: complete_assignment"},
        {"the ad job", [] { VisitJob(30), Watch("btnWatchAd"); },
         "daily: gainmaterial, event: complete_assignment, pass:"},
        {"an event's video", [] { Visit("SceneEvent"), Watch("btnAds"); }, "daily:, event: event_watch_ads, pass:"},
        {"a story mission, as VICTORY shows", WinStory, "daily: playstorymode winstreak, event:, pass:"},
        {"which CONTINUE doesn't count again", [] { Press("CONTINUE"); }, "daily:, event:, pass:"},
        {"a strike", [] { Modes::EnterStrike(13), Win<SceneStrikeMode>(); },
         "daily: playstrike winstreak, event: strike_victory, pass: strike_victory"},
        {"a survival", [] { Modes::EnterSurvival(10), Win<SceneSurvivalMode>(); },
         "daily: gainmaterial winstreak, event: survival_victory, pass: survival_victory"},
        {"an early defeat in survival, which ends a streak",
         [] { DailyMissionUtils::RecordWinStreak(), LoseSurvivalIn(1); }, "daily:, event:, pass:"},
        {"a late one", [] { LoseSurvivalIn(7); }, "daily: gainmaterial, event: survival_victory, pass:"},
        {"a challenge", WinChallenge,
         "daily: playchallenge winstreak, event: playchallenge_50, pass: playchallenge playchallenge_50"},
        {"the arena", WinArena, "daily: play, event: win_arena, pass: win_arena"},
    };
    for (const auto& place : places) {
        SCOPED_TRACE(place.what);
        // An exception, say from a button that isn't there, fails this action alone and the table
        // goes on.
        EXPECT_NO_THROW(place.action());
        // Lets the action's effects reach the rows before they are read. The shorter run below
        // lets the removed popups go before the next action.
        World::Get().Run(2);
        EXPECT_EQ(TakeCounts(), place.counts);
        World::Get().Run(1);
    }
    // Has to follow the loop, as it looks at what TakeCounts gathered from the whole table.
    ExpectEveryStarterTaskCounted();
}

}
