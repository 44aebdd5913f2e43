/*
 * Plays the program as a player would: ComeHome starts or restarts it and clears the home of
 * greetings, Press clicks a button, and Expect checks the screen that follows. m_Top carries the
 * name of that screen to the next Press, which looks for its button there. Complaints about a
 * screen only fail the test, while a missing screen or button throws, because no later step could
 * go on.
 */
#pragma once
#include <gmock/gmock.h>

#include "data/facade/Account.h"
#include "engine/ui/pointer/Finger.h"
#include "framework/dialogs/SingletonPopup.h"
#include "shell/startup/SceneSplash.h"
#include "support/HomeNotices.h"
#include "support/Inspector.h"
#include "support/Program.h"
#include "support/TakePicture.h"
#include "support/WeeklyGift.h"

// A run through the whole program's real buttons and real videos, with restarts.
class Road : public Program {
protected:
    explicit Road(std::string name) : m_Name(std::move(name)) {}

    void ComeHome(double minutesLater = 1) {
        // Read while the old world still runs, for Start takes it down. On the first call there is
        // none, and m_StartsAt stays as the test has set it.
        if (m_World) m_StartsAt = Time::UtcNow().AddMinutes(minutesLater);
        Start();
        SceneSplash::LeadTo("Home");
        EXPECT_EQ(Reach(/*seconds*/ 60), "Home");
        m_Top = "SceneHome";
        World::Get().Run(2);
        for (PopupBase* greeting : Object::FindAllOfType<PopupBase>()) greeting->RemovePopup(); // gifts, notices
        KeepNoticesFor("none");
        PutOffWeeklyGift();
        World::Get().Run(0.1);
    }
    static Row<DBGameData> Save() { return DBHelper::GetGameData(); }

    void Press(std::string_view button, const std::string& next) {
        SCOPED_TRACE(button);
        const Object& element = Find(button);
        // An element further down a list must be scrolled into view first, and the short run after
        // it lets the list settle before the click.
        if (ScrollView* list = element.GetComponentInParent<ScrollView>()) list->Show(element);
        World::Get().Run(0.05);
        Finger::Click(element);
        Expect(next);
    }
    // Soon that screen lies on top, with all its buttons in reach.
    void Expect(const std::string& next) {
        World::Get().Run(3);
        TakePicture(m_Name + "-" + std::to_string(++m_Steps) + "-" + next);
        EXPECT_THAT(m_Inspector.Complaints(next), testing::IsEmpty());
        // m_Top changes within the condition, so from here on Find searches the new screen.
        if (!Inspector::Find(m_Top = next)) throw std::runtime_error("the road ends before " + next);
    }
    void Watch(std::string_view button, const std::string& next = "PopupChestOpen") {
        Press(button, "PopupAd");
        // The ad plays for a while before its close button is pressed.
        World::Get().Run(5);
        Press("m_BtnClose", next);
    }

private:
    // By its name or its words; the screens below may have the same.
    const Object& Find(std::string_view button) const {
        // The top screen goes first, so its button wins over one in the header with the same name
        // or words.
        for (const char* screen : {m_Top.c_str(), "UIHeader"})
            for (const UIRect* element : Inspector::Find(screen)->GetComponentsInChildren<UIRect>()) {
                const Label* words = element->GetComponent<Label>();
                const Object& object = *element->GetObject();
                if (object.Name() == button || (words && words->GetText() == button)) return object;
            }
        throw std::runtime_error(m_Top + " has no " + std::string(button));
    }

    const std::string m_Name;
    Inspector m_Inspector;
    std::string m_Top;
    int m_Steps = 0;
};
