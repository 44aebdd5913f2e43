#pragma once
#include "data/records/PlayerAccount.h"

// How often and when last a kind of chest was opened for free, or for an ad. It looks into the save row that it was
// made from. A kind without a timer of its own has the wooden chest's.
class ChestOpenings {
public:
    ChestOpenings() = default; // without a timer
    static ChestOpenings Free(DBGameData& save, const Text& chestType);
    static ChestOpenings ByAd(DBGameData& save, const Text& chestType);
    static void BeginDay(DBGameData& save); // all counts start anew; the waits of the four boxes go on

    bool HasTimer() const { return m_Count != nullptr; }
    int Count() const { return m_Count ? *m_Count : 0; }
    std::optional<int> MinutesToNext(int allowed, int waitMinutes) const; // 0: now; none: there will be none
    int Check(int allowed, int waitMinutes) const;                        // the code of a refusal, else 0
    void Use() const;                                                     // needs a timer

private:
    ChestOpenings(int& count, std::optional<DateTime>& last) : m_Count(&count), m_Last(&last) {}

    int* m_Count = nullptr;
    std::optional<DateTime>* m_Last = nullptr;
};
