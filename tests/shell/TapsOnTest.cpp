/*
 * Keeps tapping on the spot where a button was, and checks that nothing is paid once a different
 * button has come under the finger. Open puts the player and his rooms back to the same state and
 * goes to the place afresh, for the first look and again before each spot is tried. Buttons gives
 * the spots, and TapFor3Seconds compares the Purse before and after each tap.
 */
#include "data/facade/Arena.h"
#include "data/facade/Rooms.h"
#include "data/facade/Rows.h"
#include "engine/ui/UI.h"
#include "engine/ui/pointer/Pointers.h"
#include "framework/dialogs/SingletonPopup.h"
#include "shell/Home.h"
#include "shell/header/UIHeader.h"
#include "support/Await.h"
#include "support/Inspector.h"
#include "support/Places.h"
#include "support/WinMission.h"

namespace {

using Places::Place;

// Somebody who can pay for everything, and taps on wherever a button was.
class TapsOn : public Home, public testing::WithParamInterface<Place> {
protected:
    TapsOn() {
        Random::Seed(1);
        for (int mission = 1; mission <= 6; mission++) WinMission(mission);
    }
    void Open() {
        save->level = 12;
        save->gold = 200'000;
        save->ruby = 5000;
        for (const auto& config : DBHelper::GetList<DBRoomConfig>()) {
            const auto room = DBHelper::GetPlayerRoom(config->roomId);
            room->level = 1;
            room->is_upgrading = true; // and ready
            room->time_start = Time::UtcNow().AddDays(-1);
            DBHelper::AddNewItem(room);
        }
        SceneConfig::LoadScene(SceneConfig::SCENE_HOME);
        Rest(0.5);
        CloseDialogs();
        // The weekly gift has to be on offer before its detail can be shown.
        if (GetParam().open == &PopupWeeklyGift::ShowDetail) OfferWeeklyGift();
        GetParam().open();
        Rest(1);
        // Dialogs that popped up over a plain screen would cover its buttons. If the place is
        // itself a dialog, closing them would remove it.
        if (!std::string_view(GetParam().screen).starts_with("Popup")) CloseDialogs();
        ASSERT_TRUE(Inspector::Find(GetParam().screen)) << "never reached";
        ASSERT_TRUE(AwaitEvenly(World::Get(), 0.05, [] { return !Buttons().empty(); })) << "it loads for ever";
    }
    static void Rest(double seconds) { World::Get().Run(seconds, 0.05); }
    static void CloseDialogs() {
        for (PopupBase* dialog : Object::FindAllOfType<PopupBase>()) dialog->RemovePopup();
        Rest(0.1);
    }
    static std::vector<Vec2> Buttons() {
        std::vector<Vec2> places;
        // Keeps a button only if nothing else lies over it, and leaves out those of the header.
        for (const Button* button : Object::FindAllOfType<Button>())
            if (Finger::WhatCovers(*button->GetObject()) == button->GetObject() &&
                !button->GetComponentInParent<UIHeader>())
                places.push_back(UIRect::Of(*button->GetObject()).CanvasCenter());
        return places;
    }
    std::array<std::int64_t, 5> Purse() const {
        const auto arena = DBHelper::GetPlayerArena(/*forceReload*/ false);
        return {save->gold, save->ruby, save->stamina->value, arena->token, arena->ticket};
    }
    // What he has paid for another button than the first one.
    std::int64_t TapFor3Seconds(Vec2 at) {
        const Ref<Object> first = Pointers::FindClicked(at);
        std::int64_t paid = 0;
        bool hasChanged = false;
        for (int taps = 0; taps < 30; taps++) {
            const Object* button = Pointers::FindClicked(at);
            // Stays true once set, so payments count from then on even if the first button
            // returns. A moment with no button there doesn't count as a change.
            hasChanged |= button && button != first.Get();
            const auto before = Purse();
            Finger::Tap(at);
            // The pauses go round 0.03, 0.05, 0.07 and 0.09 seconds, so taps fall at varied
            // moments of a transition.
            World::Get().Run(0.03 + 0.02 * (taps % 4), 0.03);
            const auto after = Purse();
            // Gains don't make up for costs: 200 gold less and 5 rubies more count as 200 paid.
            for (std::size_t i = 0; hasChanged && i < after.size(); i++)
                paid += std::max<std::int64_t>(0, before[i] - after[i]);
        }
        return paid;
    }
};

std::vector<Place> MenuPlaces() {
    std::vector<Place> menus;
    for (const Place& place : Places::kAll)
        if (!std::string_view(place.screen).ends_with("Mode")) menus.push_back(place); // the others are fights
    return menus;
}
INSTANTIATE_TEST_SUITE_P(Every, TapsOn, testing::ValuesIn(MenuPlaces()),
                         [](const auto& run) { return std::string(run.param.screen); });

TEST_P(TapsOn, ButPaysForNothingThatComesUnderTheFinger) {
    Open();
    // The spots are collected once, from the first Open.
    for (const Vec2 at : Buttons()) {
        Open();
        EXPECT_EQ(TapFor3Seconds(at), 0) << at.x << " " << at.y;
    }
}

}
