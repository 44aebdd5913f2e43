/*
 * Turns one attempt to finish a timed job into a refusal, a number of minutes taken off, or a
 * finished job.
 */
#include "economy/kit/TimedJob.h"

#include "data/facade/Account.h"
#include "services/analytics/GameTracking.h"

JobAdvance OfflineLogic::Advance(const TimedJob& job, const Text& openType, const JobCodes& codes, const Text& location,
                                 const Map<Text, Text>& details) {
    if (openType == "normal") {
        if (!job.IsDone()) return {.refusal = Refusal{codes.tooEarly}};
    } else if (openType == "ads") {
        if (!job.allowsAds) return {.refusal = Refusal{codes.noAds}};
        GameTracking::TrackAds(*DBHelper::GetGameData());
        // The job is const, so the caller must store the cut. With 60 minutes and a cut of 15, 40
        // passed gives 55 and returns 15; 45 passed finishes it.
        if (job.passed + job.adCut < job.minutes) return {.adMinutes = job.adCut};
    } else if (openType == "ruby") {
        const Price price = Price::Ruby(job.ruby);
        if (const auto lack = price.Check(codes.lack)) return {.refusal = lack};
        price.Pay(location, details);
    } else {
        return {.refusal = Refusal{codes.unknownType}};
    }
    return {.isFinished = true};
}
