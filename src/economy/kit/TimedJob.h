#pragma once
#include "economy/kit/Price.h"

// Something that takes its time: a room's next level, a craft, an assignment.
struct TimedJob {
    int minutes = 0;
    double passed = 0; // with what videos took off
    int ruby = 0;      // to have it now
    int adCut = 0;     // minutes that a video takes off
    bool allowsAds = true;

    bool IsDone() const { return passed >= minutes; }
};

// What came of an attempt to finish one.
struct JobAdvance {
    std::optional<Refusal> refusal;
    bool isFinished = false;
    int adMinutes = 0; // that a video took off; it wasn't enough
};

struct JobCodes {
    int tooEarly = 0, noAds = 0, unknownType = 0;
    Price::Codes lack;
};

namespace OfflineLogic {
// It is finished by "normal" when its time is over, by "ads", or by "ruby", which are paid here.
JobAdvance Advance(const TimedJob& job, const Text& openType, const JobCodes& codes, const Text& location,
                   const Map<Text, Text>& details);
}
