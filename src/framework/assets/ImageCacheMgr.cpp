/*
 * Fills the file cache ahead of need, for the tutorial's speakers and for gear. Both jobs first
 * look at a flag in the player's preferences and stop when it is set, so finished work isn't
 * repeated at each call. The gear job is a routine on a singleton, which also remembers the
 * downloads under way; the speakers need only a counter shared by their callbacks.
 */
#include "framework/assets/ImageCacheMgr.h"

#include "data/facade/Items.h"
#include "engine/http/Network.h"
#include "engine/values/EnumName.h"
#include "framework/assets/AssetNames.h"
#include "framework/assets/AssetServer.h"
#include "framework/assets/ImageDownloadRequest.h"
#include "framework/objects/SimpleLog.h"
#include "framework/objects/SingletonObject.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "services/remote/StartupKeys.h"

using Utils::ImageCacheStatus;

namespace {

constexpr const char* kSpeakers[] = {"hank", "jenny"};
// The pictures of these came with the game.
const std::set<int> kBuiltInGear = {5,  6,  7,  8,  9,  15, 16, 17,  18,  25,  26,  27,  28, 85,
                                    86, 87, 88, 95, 96, 97, 98, 105, 106, 107, 108, 161, 162};

// The number is part of the key: another one makes a key that isn't set yet, and the pictures are
// checked again.
std::string TutorialDone() { return GamePlayerPrefs::PREFT_LOAD_CACHE_IMAGES + std::string("18"); }
std::string GearDone() { return GamePlayerPrefs::PREFT_LOAD_CACHE_GEARS_VERSION + std::string("23"); }

// Its routine outlives the screen that asked for the gear.
class GearPrefetch : public SingletonObject<GearPrefetch> {
    COMPONENT(GearPrefetch)
public:
    Routine LoadCacheGear();

private:
    void DoLoadCacheGear(const DBGearConfig& gear);
    std::set<int> m_Loading;
};
REFLECT_COMPONENT(GearPrefetch, Component, FIELDS(), METHODS())

void GearPrefetch::DoLoadCacheGear(const DBGearConfig& gear) {
    const Text heroClass = Text(EnumName(static_cast<HeroClass>(gear.hero_class)));
    const Text url =
        AssetNames::IsSafe(gear.name_code) ? AssetServer::ImageUrl("Gears/" + heroClass + "/" + gear.name_code) : "";
    // The success is recorded even when the singleton is gone by then. Taking the id out of
    // m_Loading lets a later run try a failed piece again.
    Utils::ImageCacheLoader::CheckCacheOrDownload(url, [self = Ref(this), id = gear.gearId](ImageCacheStatus status) {
        SimpleLog::Log("Load gear result", status);
        if (status != ImageCacheStatus::LoadFail) GamePlayerPrefs::SetGearImageCacheOk(id);
        if (self) self->m_Loading.erase(id);
    });
}

Routine GearPrefetch::LoadCacheGear() {
    const int batchCount = GetRemoteConfigInt(MyFirebase::GEAR_CACHE_BATCH_COUNT);
    int started = 0;
    const auto all = DBHelper::GetGearConfigs();
    for (const auto& gear : all) {
        const int id = gear->gearId;
        // The order matters: insert comes last, so only gear that really needs fetching enters
        // m_Loading. A piece already under way fails the insert and is skipped.
        if (kBuiltInGear.contains(id) || GamePlayerPrefs::IsGearImageCache(id) || !m_Loading.insert(id).second)
            continue;
        SimpleLog::Log("Start load gear", gear->name_code);
        co_await Seconds(1);
        DoLoadCacheGear(*gear);
        // With a batch count of 2, two pieces start, a second apart, and the rest wait for the
        // next call. A count of 0 still starts one, as the check follows the start.
        if (++started >= batchCount) co_return;
    }
    if (started == 0) GamePlayerPrefs::SetInt(GearDone(), 1);
}

}

void UI::ImageCacheMgr::LoadCache() {
    if (GamePlayerPrefs::GetInt(TutorialDone()) > 0) return;
    // Set to the full number before the loop, because a cached picture answers at once. With two
    // speakers it goes 2, 1, 0 and the flag is set; one failure keeps it above 0, so the next call
    // tries again.
    const auto missing = std::make_shared<std::size_t>(std::size(kSpeakers));
    for (const char* speaker : kSpeakers)
        Utils::ImageCacheLoader::CheckCacheOrDownload(AssetServer::ImageUrl(std::string("Character/") + speaker),
                                                      [missing](ImageCacheStatus status) {
                                                          if (status != ImageCacheStatus::LoadFail && --*missing == 0)
                                                              GamePlayerPrefs::SetInt(TutorialDone(), 1);
                                                      });
}

void UI::ImageCacheMgr::StartLoadCacheGear() {
    if (GamePlayerPrefs::GetInt(GearDone()) > 0 || !Network::IsReachable()) return;
    GearPrefetch* prefetch = GearPrefetch::getInstance();
    prefetch->StartRoutine(prefetch->LoadCacheGear());
}
