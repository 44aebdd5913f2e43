#pragma once
#include "heroes/body/CharacterBase.h"

// The changes of speed that work on somebody at the moment. They pass in game time. Whoever owns them calls Update when
// the next one ends.
class SpeedBuffs {
public:
    static constexpr char kItem[] = "item"; // the name of what is picked up

    void Add(const SpeedBuff& buff);
    void AddOrRenew(const SpeedBuff& buff); // of the same name only the time is renewed
    float Update();                         // drops those that are over; the sum of the others
    float SecondsToNextEnd() const;         // 0: there is none
    bool Has(const Text& nameCode) const;
    void Clear() { m_All.clear(); }
    bool IsEmpty() const { return m_All.empty(); }

private:
    void Pass();

    std::vector<SpeedBuff> m_All;
    double m_PassedAt = 0;
};
