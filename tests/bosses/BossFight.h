#pragma once
#include "bosses/kit/BossKit.h"
#include "enemies/Arena.h"

// The arena with one boss in it.
template <class T>
class BossFight : public Arena {
protected:
    BossFight(BossClass kind, Vec2 place) : boss(static_cast<T*>(Spawn(EnemyClass::None, kind, place))) {}

    void UntilItBegins(BossSkill skill) {
        ASSERT_TRUE(Until([&] { return boss->m_CurSkill != skill; }, 40));
        ASSERT_TRUE(Until([&] { return boss->m_CurSkill == skill; }, 300));
    }
    template <class Shot>
    static void TakeAwayAll() {
        for (Shot* shot : Object::FindAllOfType<Shot>()) shot->ForceDestroy();
    }

    T* boss;
};
