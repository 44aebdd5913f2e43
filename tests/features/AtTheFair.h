/*
 * A fixture for tests that start from a fixed time and move it by hand. The constructor sets the
 * clock and keeps offers away, Pass moves the clock on and lets the world run, and ComeHome stores
 * the save before it loads the home scene.
 */
#pragma once
#include "data/facade/BattlePass.h"
#include "economy/tasks/BattlePassUtils.h"
#include "economy/tasks/EventUtils.h"
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"
#include "hero_screens/HeroRoom.h"
#include "shop/reveal/PopupChestOpen.h"
#include "support/Inspector.h"
#include "support/RemoteValues.h"
#include "support/WeeklyGift.h"

// A player at home on a noon of the Frost Fair, whom no offer disturbs.
class AtTheFair : public HeroRoom {
protected:
    AtTheFair() {
        SetClock("2026-03-01 12:01:00"); // on the hour the old frame still counts
        PutOffWeeklyGift();
        UseRemoteValues(R"({"offer_show_time": 0})");
    }
    // The ticks are taken as UTC whatever kind the text had, and the text must be one that Parse
    // accepts.
    static void SetClock(const char* utc) { Time::SetWallClock({DateTime::Parse(utc)->ticks, DateTime::Kind::Utc}); }
    static void Pass(double hours) {
        Time::SetWallClock(Time::UtcNow().AddHours(hours));
        World::Get().Run(2);
    }
    void ComeHome() {
        DBHelper::SaveGameData(save);
        EXPECT_TRUE(Resources::LoadScene("Home"));
        World::Get().Run(2);
    }
    static bool IsOpen(const char* screen) { return Inspector::Find(screen) != nullptr; }
    static void CloseReveal() {
        ASSERT_TRUE(IsOpen("PopupChestOpen"));
        Press("Close", *Object::FindOfType<PopupChestOpen>());
    }
    // A dot that exists but is hidden, itself or through a parent, doesn't count.
    static bool HasDot(const Object& object) {
        const Object* dot = object.FindChild("icon_notice");
        return dot && dot->IsActiveInTree();
    }
    // The element must be on screen, as the result of the search is used unchecked.
    static bool HasDot(std::string_view element) { return HasDot(*UI::FindElement(element)); }
};
