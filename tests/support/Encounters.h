#pragma once
#include "engine/values/Vec2.h"

class InGameBase;

// What a player meets on his way through a level: enemies in view, traps close by, and what chases him.
class Encounters {
public:
    static constexpr double kLongestCalm = 8; // seconds
    struct Calm {
        double seconds = 0;
        float from = 0, to = 0; // where he was

        std::string Tell() const;
    };

    void Look(const InGameBase& scene); // often
    const Calm& LongestCalm() const { return m_Longest; }
    int TimesCaughtUp() const { return m_TimesCaughtUp; } // a chaser came back into view

private:
    Calm m_Now, m_Longest;
    double m_LookedAt = -1;
    int m_TimesCaughtUp = 0;
    bool m_IsChaserSeen = true; // it is there when he sets off
};
