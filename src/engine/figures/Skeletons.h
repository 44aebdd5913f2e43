#pragma once
#include "engine/figures/Skeleton.h"

// All live skeletons. They advance together; what happened is told when every pose is final.
class Skeletons {
public:
    Skeletons();
    void Add(Skeleton* skeleton) { m_All.push_back(skeleton); }
    void Remove(Skeleton* skeleton);
    static const figures::Figure* FigureOf(const Skeleton& skeleton) { return skeleton.FindFigure(); } // of any

    bool areAllOnGameTime = false;

private:
    void Update();

    std::vector<Ref<Skeleton>> m_All;
};
