#pragma once
#include "enemies/body/ZombieController.h"
#include "heroes/body/HeroAim.h"

// Orders enemies by their health or by how near they are; for std::sort.
struct ZombieSort {
    Ref<Object> m_RootPos; // distances count from there
    bool m_IsDecrease = false;
    ZombieSortType m_SortType = ZombieSortType::HP;

    float Key(const ZombieController& enemy) const {
        return m_SortType == ZombieSortType::HP ? enemy.m_ZombieDataCurrent->m_HP
                                                : (enemy.Position() - m_RootPos->Position()).LengthSquared();
    }
    bool operator()(const Ref<ZombieController>& x, const Ref<ZombieController>& y) const {
        return m_IsDecrease ? Key(*x) > Key(*y) : Key(*x) < Key(*y);
    }
};
