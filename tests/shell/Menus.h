#pragma once
#include <gmock/gmock.h>

#include "data/OpenDatabase.h"
#include "data/facade/Account.h"
#include "data/facade/Heroes.h"
#include "economy/NewItems.h"
#include "engine/resources/Preferences.h"
#include "engine/resources/Templates.h"
#include "engine/ui/Finger.h"
#include "support/RemoteValues.h"

// A player of level 3 with one hero, on the starter tables, and no screen yet.
class Menus : public testing::Test {
protected:
    Menus() {
        save->id = 1;
        save->level = 3;
        save->playerId = DBHelper::GetPlayerId();
        save->stamina = DBStamina{DBStamina::kRegenerates, 50, Time::UtcNow()};
        DBHelper::ReplaceGameData(save);
        DBHelper::SavePlayerHeros({NewItems::Hero(2)});
    }
    ~Menus() override { Preferences::DeleteAll(); }

    static void Pass(double seconds) { World::Get().Run(seconds); }
    // A canvas with these lines of a template; its T has not started yet.
    template <class T>
    static T* Make(const std::string& lines) {
        Problems problems;
        const Object* original =
            Templates::Build("MyScene frame=overlay rest=none\n  free fill\n" + lines, "test", problems);
        EXPECT_THAT(problems, testing::IsEmpty());
        return Object::Instantiate(*original)->GetComponentInChildren<T>(/*withInactive*/ true);
    }

    OpenDatabase database{Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME};
    Row<DBGameData> save = std::make_shared<DBGameData>();
};
