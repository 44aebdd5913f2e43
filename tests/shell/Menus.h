#pragma once
#include <gmock/gmock.h>

#include "engine/templates/Templates.h"
#include "shell/Home.h"
#include "support/RemoteValues.h"

// The same player before any screen, for dialogs and widgets by themselves.
class Menus : public Home {
protected:
    // A canvas with these lines of a template; its T has not started yet.
    template <class T>
    static T* Make(const std::string& lines) {
        Problems problems;
        const Object* original = Templates::Build("MyScene frame=overlay\n  free fill\n" + lines, "test", problems);
        EXPECT_THAT(problems, testing::IsEmpty());
        return Object::Instantiate(*original)->GetComponentInChildren<T>(/*withInactive*/ true);
    }
};
