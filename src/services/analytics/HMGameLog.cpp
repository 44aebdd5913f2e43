/*
 * Turns what happens in the game into analytics events and player properties. Named events go
 * through LogEvent, which adds them to a short trail, sends them to Analytics and, if enabled, to
 * Adjust; raw events and asset changes skip the trail. The functions for missions, purchases, the
 * arena and tutorials build names and data and hand them down. Properties go through
 * SetUserProperty, and some milestones go straight to AppsFlyer. The trail lives in the world,
 * while the marks of what was told already are stored preferences.
 */
#include "services/analytics/HMGameLog.h"

#include <cmath>
#include <deque>

#include "data/facade/Account.h"
#include "data/facade/Arena.h"
#include "data/facade/Heroes.h"
#include "data/rules/HeroPower.h"
#include "data/state/GameDataManager.h"
#include "engine/core/World.h"
#include "engine/values/EnumName.h"
#include "engine/values/Number.h"
#include "framework/objects/SimpleLog.h"
#include "framework/settings/Constants.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "services/analytics/Analytics.h"
#include "services/analytics/MyAdjust.h"
#include "services/analytics/MyAppsFlyerTracking.h"
#include "services/analytics/QuenlowGameUA.h"
#include "services/remote/UserSegmentUtils.h"
#include "services/social/OneSignalManager.h"

namespace HMGameLog {
using namespace HMGameLogCode;

namespace {

constexpr std::size_t MAX_PROPERTY_LENGTH = 36;

struct Trail {
    std::deque<Text> lastEvents; // the newest at the end; no more than a property could ever name
};

// The newest codes that fit, the oldest of them first.
Text Join(const std::deque<Text>& codes) {
    // Codes are put in front one by one from the newest back, and the first that doesn't fit ends
    // the loop, so the text is an unbroken run of events. If the newest has 12 characters and the
    // one before it 20, the text has 33. A third of 2 gives 33 + 2 + 1 = 36 and stays out.
    std::string text;
    int count = 0;
    for (auto code = codes.rbegin(); code != codes.rend() && count < MAX_LAST_EVENT; ++code, ++count) {
        // The 1 stands for the separator and is counted for the first code too, so a newest code
        // of 35 characters or more leaves the text empty.
        if (text.size() + code->size() + 1 >= MAX_PROPERTY_LENGTH) break;
        text = text.empty() ? std::string(*code) : *code + "|" + text;
    }
    return text;
}

void Remember(const Text& eventName) {
    if (!World::Exists()) return;
    std::deque<Text>& codes = World::Get().Module<Trail>().lastEvents;
    // These codes are sent like others but don't enter the trail. The property then keeps its
    // value, and Analytics doesn't tell an unchanged one again.
    if (eventName != log_time && eventName != show_ad_network && eventName != asset_change) codes.push_back(eventName);
    // At most one code is added in a call, so taking one away is enough to keep the limit.
    if (codes.size() > MAX_PROPERTY_LENGTH) codes.pop_front();
    SetUserProperty("last_event", Join(codes));
}

template <class V>
void Send(const Text& eventName, const Map<Text, V>& data) {
    const json::Node parameters = Analytics::Parameters(data);
    Analytics::LogEvent(eventName, parameters);
    // Only maps of json values are logged here: DoLogFirebase, which sends maps of text, has
    // already logged its event itself. Asking IsOn first also saves writing the parameters out for
    // nothing.
    if (std::is_same_v<V, json::Node> && SimpleLog::IsOn())
        SimpleLog::Log("Firebase log event: " + eventName + " - with params: " + parameters.Write());
}

// Writes into the map it is given, so a caller that doesn't own its map clones it first, as
// LogPurchaseEvent does. Where both have a name, the value of `more` wins.
EventData With(EventData data, const EventData& more) {
    for (const auto& [name, value] : more) data[name] = value;
    return data;
}

}

void LogEvent(const Text& eventName, const EventData& customData) {
    // The trail comes first, so the last_event property already names this event when the event
    // itself is told.
    Remember(eventName);
    Send(eventName, customData);
    if (Constants::ENABLE_ADJUST) MyAdjust::LogEvent(eventName, customData);
}
// Goes to Analytics alone: neither the trail nor Adjust hears of it.
void LogRawEvent(const Text& eventName, const EventData& data) { Send(eventName, data); }
void DoLogFirebase(const Text& eventName, const Map<Text, Text>& data) {
    SimpleLog::LogEvent(eventName, data);
    Send(eventName, data);
}
void LogButton(const Text& screenName, const Text& buttonName) { LogEvent(buttonName, {{"screen_name", screenName}}); }
void LogAdEvent(const Text& eventName, const Text& buttonName, const EventData& customData) {
    // The custom data is laid over the button's name, so a "button_name" in it would replace the
    // one given.
    LogEvent(eventName, With({{"button_name", buttonName}}, customData));
}
void LogPurchaseEvent(const Text& eventName, const EventData& eventData, const PurchaseItemData& purchase) {
    // Adjust gets each purchase under the one code in_app_purchase, and org_event keeps the name
    // it had here. The data is cloned because the caller still uses its map.
    if (Constants::ENABLE_ADJUST)
        MyAdjust::LogPurchaseEvent(in_app_purchase,
                                   With(eventData.Clone(), {{"iap_id", purchase.iap_id}, {"org_event", eventName}}),
                                   purchase);
    // Sent whether or not Adjust is enabled.
    QuenlowGameUA::SendPurchase(purchase);
}

// ---- the player

void SetUserProperty(const Text& name, const Text& value) {
    SimpleLog::Log("User property:", name, value);
    Analytics::SetUserProperty(name, value);
}

// The save that asks for it must not fail with it.
void CheckUserSegment(DBGameData& gameData) {
    // gameData.data must hold a value: it is used here and again after the catch, so callers check
    // it first. On an exception the group stays as it was, and that old value is told.
    try {
        gameData.data->user_segment = UserSegmentUtils::GetUserSegment(&gameData);
    } catch (const std::exception& e) {
        Log::Error("The player's group can't be found: " + std::string(e.what()));
    }
    SetUserProperty("user_segment", gameData.data->user_segment);
}

static Map<Text, Text> PropertiesOf(const DBPlayer& player, const DBGameData& save) {
    const auto number = [](std::int64_t value) { return Text(std::to_string(value)); };
    // A save without counters reports zeros; the defaults are a copy, so nothing is added to the
    // save.
    const DBUserProperty counts = save.data.value_or(DBUserProperty());
    Map<Text, Text> all{{"player_id", number(player.id)}, {"config_set_name", player.config_set_name}};
    // An empty system or id is left out, not told as an empty property.
    if (!player.os_type.empty()) all["os_type"] = player.os_type;
    if (!player.fbid.empty()) all["fb_id"] = player.fbid;
    // The property "username" carries a number from the preferences here, not a name.
    const std::pair<const char*, std::int64_t> numbers[] = {
        {"username", GamePlayerPrefs::GetInt(GamePlayerPrefs::PREF_USER_MAP_SEGMENT)},
        {"exp", save.exp},
        {"gold", save.gold},
        {"ruby", save.ruby},
        {"level", save.level},
        {"version_code", Constants::CONFIG_VERSION},
        {"ad_watched", counts.ad_watched},
        {"chest_opened", counts.chest_opened},
        {"ruby_spent", counts.ruby_spent},
        {"gold_spent", counts.gold_spent},
        {"login_day_count", counts.login_day_count},
    };
    for (const auto& [name, value] : numbers) all[name] = number(value);
    return all;
}

void SetFirebaseUserProperty() {
    const auto player = DBHelper::GetPlayer();
    const auto save = DBHelper::GetGameData();
    // Without both rows nothing is told, not even the part that could be.
    if (!player || !save) return;
    // The group isn't part of this map: CheckUserSegment tells it on its own, so the tags sent
    // below don't have it.
    Map<Text, Text> all = PropertiesOf(*player, *save);
    if (save->data) CheckUserSegment(*save);
    try {
        // If this throws, only best_power is missing and all the other properties are still told.
        all["best_power"] = ToText(HeroUtils::FindCurrentBestHero().first);
    } catch (const std::exception& e) {
        Log::Error("The best hero can't be found: " + std::string(e.what()));
    }
    // Each value is offered again at every call, but Analytics writes only those that changed.
    for (const auto& [name, value] : all) SetUserProperty(name, value);
    Analytics::SetUserId(std::to_string(player->id));
    if (GamePlayerPrefs::IsSaveOneSignalID()) OneSignalManager::SendTags(all);
}

// ---- tutorials

static void LogTutorial(const Text& code, const Text& status, const Text& name) {
    // Starting a tutorial named "shop" sets "start_shop", and skipping it sets "skip_shop".
    SetUserProperty("tut_status", status + name);
    // Two events for each step: one under the shared code, to count all tutorials together, and
    // one with the name at its end, to count this one.
    for (const Text& event : {code, Text(code + name)}) LogEvent(event, {{"tutorial_name", name}});
}
void SetZoneStatus(const Text& missionLogId, int zoneNumber, bool isLastZone, bool isFinish) {
    // For a mission id "m12", finishing the last zone 2 gives "m12_2_l_f", and starting zone 1 of
    // several gives "m12_1_s".
    const Text status =
        missionLogId + "_" + std::to_string(zoneNumber) + "_" + (isLastZone ? "l_" : "") + (isFinish ? "f" : "s");
    SetUserProperty("zone_status", status);
    SimpleLog::Log("zone_status", status);
}

void LogTutorialStart(const Text& tutorialName) { LogTutorial(tutorial_start_, "start_", tutorialName); }
void LogTutorialComplete(const Text& tutorialName) { LogTutorial(tutorial_complete_, "complete_", tutorialName); }
void LogTutorialSkip(const Text& tutorialName) { LogTutorial(tutorial_skip_, "skip_", tutorialName); }

// ---- missions

static EventData GetMissionData(const MissionModel& mission) {
    EventData data{{"mission_id", mission.m_MissionId},
                   {"act", mission.m_ActId},
                   {"number", mission.m_Number},
                   {"mission_type", Text(EnumName(mission.m_MissionType))}};
    // The cast gives null for other kinds of mission, which then have no difficulty in their data.
    if (const auto* story = dynamic_cast<const MissionStoryModeModel*>(&mission))
        data["difficulty"] = Text(EnumName(story->m_Difficulty));
    return data;
}
static EventData GetMissionAndHero(const MissionModel& mission) {
    EventData data = GetMissionData(mission);
    // No hero may be chosen at this point; the two hero fields are left out then.
    if (const auto& hero = GameDataManager::getInstance()->m_CurHero) {
        data["hero_id"] = hero->m_HeroConfigId;
        data["hero_power"] = double(hero->m_TotalPower);
    }
    return data;
}
static bool IsStory(const MissionModel& mission) { return mission.m_MissionType == MissionType::StoryMode; }

// The first act's missions are told by number, too.
static void LogOfFirstAct(const std::string& code, const MissionModel& mission, const EventData& data) {
    // Mission 3 of act 1 adds "_1_3" to the code. Other acts and other mission types add no event
    // here.
    if (IsStory(mission) && mission.m_ActId == 1) LogEvent(code + "_1_" + std::to_string(mission.m_Number), data);
}

// Sends the plain code for each mission and adds the numbered one when the mission is in the first
// act of the story.
static void LogAlsoFirstAct(const std::string& code, const MissionModel& mission, const EventData& data) {
    LogEvent(code, data);
    LogOfFirstAct(code, mission, data);
}

// The first acts tell each mission's start and victory.
static void LogFirstActs(const std::string& what, const MissionModel& mission) {
    const int chapter = mission.m_ActId, level = mission.m_Number;
    // Lets through the story's acts up to 3 in full and levels 1 and 2 of act 4: "win" on level 2
    // there tells "win_level_4_2", level 3 tells nothing.
    if (!IsStory(mission) || chapter > 4 || (chapter == 4 && level > 2)) return;
    LogEvent(what + "_level_" + std::to_string(chapter) + "_" + std::to_string(level));
}

// Sends up to three events with the same data: the plain code, one that names type and act, and
// the numbered one of the first act.
void LogMissionStart(const MissionModel& mission, bool needPower) {
    const EventData data = GetMissionAndHero(mission);
    const std::string act = std::to_string(mission.m_ActId), weak = needPower ? "_p" : "";
    const std::string type = "_" + std::to_string(static_cast<int>(mission.m_MissionType));
    const bool isChallenge = mission.m_MissionType == MissionType::Challenge;
    LogEvent(mission_start_, data);
    // For a type with number n, a story mission of act 2 ends in "_n_2", or "_n_2_p" with
    // needPower. A challenge ends in "_n_2" in both cases, and other types in "_n" or "_n_p".
    LogEvent(mission_start_ + type + (isChallenge ? "_" + act : IsStory(mission) ? "_" + act + weak : weak), data);
    LogOfFirstAct(mission_start_, mission, data);
}

// Empty for a type that isn't told.
static std::string CompletionOf(const MissionModel& mission, int star) {
    const std::string act = std::to_string(mission.m_ActId), stars = std::to_string(star);
    // Read from the game's state here, while LogMissionStart is given the same mark by its caller.
    const std::string weak = GameDataManager::getInstance()->needPower ? "_p" : "";
    // The type's number is written out in each text, where LogMissionStart takes it from the enum.
    // If the enum's values change, the names of starts change and these don't. A challenge of act
    // 2 won with 3 stars gives "_4_2_3".
    switch (mission.m_MissionType) {
        case MissionType::StoryMode:
            return "_0_" + act + weak;
        case MissionType::Survival:
            return "_3_" + stars + weak;
        case MissionType::Challenge:
            return "_4_" + act + "_" + stars;
        case MissionType::Strike:
            return "_5" + weak;
        default:
            return "";
    }
}

void LogMissionComplete(const MissionModel& mission, int star) {
    const std::string variant = CompletionOf(mission, star);
    // A type without a variant tells nothing at all, not even the plain code.
    if (variant.empty()) return;
    const EventData data = GetMissionAndHero(mission);
    LogEvent(complete_mission_, data);
    LogEvent(complete_mission_ + variant, data);
    // What follows is for the story alone: the numbered event, the "win" event of the first acts
    // and the AppsFlyer milestone.
    if (!IsStory(mission)) return;
    LogOfFirstAct(complete_mission_, mission, data);
    LogFirstActs("win", mission);
    Log_AFEvent_CompleteLevel(mission.m_ActId, mission.m_Number);
}

void LogMissionStartInGame(const MissionModel& mission) {
    // The start inside the game carries the mission's data without a hero, unlike LogMissionStart.
    LogAlsoFirstAct(start_mission_in_game, mission, GetMissionData(mission));
    LogFirstActs("start", mission);
}
void LogLoadMapFailed(const MissionModel& mission) {
    LogEvent(load_map_failed,
             {{"mission_id", mission.m_MissionId}, {"mission_type", Text(EnumName(mission.m_MissionType))}});
}
void LogMissionLoadMapFinish(const MissionModel& mission) {
    LogAlsoFirstAct(start_mission_load_map_finish, mission, GetMissionData(mission));
}
void LogMissionReceiveReward(const MissionModel& mission) {
    LogAlsoFirstAct(receive_reward_mission_, mission, GetMissionAndHero(mission));
}
void LogMissionFail(const MissionModel& mission) {
    LogAlsoFirstAct(failed_mission_, mission, GetMissionAndHero(mission));
}
void LogMissionCompleteAnimFinish(const MissionModel& mission) {
    LogEvent(mision_complete_anim_finish, GetMissionAndHero(mission));
}
void LogMissionLoadedReward(const MissionModel& mission) {
    LogEvent(loaded_reward_mission_, GetMissionAndHero(mission));
}
void LogMissionClickReceiveReward(const MissionModel& mission) {
    LogEvent(click_reward_mission_, GetMissionAndHero(mission));
}
void LogMissionQuit(const MissionModel& mission) { LogEvent(quit_mission_, GetMissionAndHero(mission)); }

// ---- purchases

static void LogPurchase(const Text& code, const EventData& data, const PurchaseItemData& purchase) {
    // A purchase is told twice: as an ordinary event, which enters the trail, and then as a
    // purchase with its item.
    LogEvent(code, data);
    LogPurchaseEvent(code, data, purchase);
}
void LogShopPurchaseItem(int itemId, float price, const Text& itemType, const PurchaseItemData& purchase) {
    LogPurchase(shop_purchase_item,
                {{"item_id", itemId}, {"price", double(price)}, {"item_type", itemType}, {"iap_id", purchase.iap_id}},
                purchase);
}
void LogPurchaseSub(int itemId, int price, const PurchaseItemData& purchase) {
    // Uses the same code as shop items; the item_type "sub" is what tells them apart.
    LogPurchase(shop_purchase_item,
                {{"item_id", itemId}, {"price", price}, {"item_type", "sub"}, {"iap_id", purchase.iap_id}}, purchase);
}
void LogOfferPurchase(int offerId, const PurchaseItemData& purchase) {
    constexpr int kFacebookOffer = 11; // costs nothing
    const EventData data{{"offer_id", offerId}};
    // Leaves before LogPurchase, so this offer is an event but isn't counted as a purchase.
    if (offerId == kFacebookOffer) return LogEvent(offer_facebook, data);
    LogPurchase(purchase_offer, data, purchase);
}
void BuyStamina(const Text& type, const PurchaseItemData& purchase) {
    const EventData data{{"type", type}};
    // Only a buy with "usd" goes on to the purchase trackers; any other type is just an event.
    type == "usd" ? LogPurchase(stamina_buy, data, purchase) : LogEvent(stamina_buy, data);
}
void LogEventShopBuy(int storeId, const PurchaseItemData& purchase) {
    LogPurchase(event_shop_purchase, {{"item_id", storeId}, {"iap_id", purchase.iap_id}}, purchase);
}
void LogPurchaseShopArena(int itemId, const Text& itemType, int index, const PurchaseItemData& purchase) {
    LogPurchase(arena_purchase_item,
                {{"item_id", itemId}, {"item_type", itemType}, {"index", index}, {"iap_id", purchase.iap_id}},
                purchase);
}

// ---- the arena

static Text JoinPowers(const std::map<int, std::string>& powers) {
    std::string text;
    // The map is ordered by hero id, so a hero is known by its place in the text and needs no id
    // there. Each hero must therefore have an entry, even one without a power.
    for (const auto& [id, power] : powers) text += (text.empty() ? "" : "_") + power;
    return text;
}
Text GetMyPlayerData(const List<Shared<HeroModel>>& myHeros) {
    std::map<int, std::string> powers;
    // Each hero first gets a mark, "0" if unlocked and "x" if locked, and then those in the team
    // get their power instead. With heroes 1 and 2 unlocked, 3 locked and only 1 in the team with
    // a power of 120, the text is "120_0_x".
    for (const auto& hero : DBHelper::GetListHero()) powers[hero->m_HeroConfigId] = hero->m_IsUnlock ? "0" : "x";
    for (const auto& hero : myHeros)
        if (hero->m_IsUnlock) powers[hero->m_HeroConfigId] = std::to_string(ToInt(HeroUtils::CalcCurrentPower(*hero)));
    return JoinPowers(powers);
}
Text GetPlayerBData(const DBPlayerArena& enemy) {
    std::map<int, std::string> powers;
    // Heroes outside the enemy's team keep this mark, "y" for a bot and "x" otherwise, so the text
    // also shows what kind of enemy it was.
    for (const auto& hero : DBHelper::GetListHeroConfigs()) powers[hero->heroId] = enemy.bot == 1 ? "y" : "x";
    if (enemy.heros)
        for (const DBArenaHero& hero : enemy.heros->hero_list)
            if (powers.contains(hero.heroId)) powers[hero.heroId] = std::to_string(hero.power);
    return JoinPowers(powers);
}

// The player's arena row must exist when this is called, for time_frame is read from it directly.
static EventData GetArenaData(const List<Shared<HeroModel>>& myHeros, const DBPlayerArena& enemy) {
    return {{"player_a", GetMyPlayerData(myHeros)},
            {"player_b", GetPlayerBData(enemy)},
            {"time_frame", DBHelper::GetPlayerArena(false)->time_frame}};
}
void LogArenaStart(const List<Shared<HeroModel>>& myHeros, const DBPlayerArena& enemy) {
    LogEvent(arena_start, With(GetArenaData(myHeros, enemy), {{"bot", enemy.bot}}));
}
void LogArenaFinish(const List<Shared<HeroModel>>& myHeros, const DBPlayerArena& enemy, bool isWin, int time,
                    int aliveHeros) {
    LogEvent(arena_finish,
             With(GetArenaData(myHeros, enemy),
                  {{"result", int(isWin)}, {"time", time}, {"alive_hero", aliveHeros}, {"bot", enemy.bot}}));
}

// ---- others

void LogChallengeStarReward(int step) {
    // The step is in both the name and the data: step 3 adds "_3" to the code.
    LogEvent(challenge_star_reward + ("_" + std::to_string(step)), {{"step", step}});
}
void LogChestOpen(const Text& chestType, const Text& action) { LogEvent(action, {{"chest_type", chestType}}); }
void LogRoomEvent(const Text& eventName, int roomId, int roomLevel, const Text& openType) {
    EventData data{{"room_id", roomId}, {"room_level", roomLevel}};
    // Without an open type the field is left out, not sent empty.
    if (!openType.empty()) data["open_type"] = openType;
    LogEvent(eventName, data);
}
void LogLoadConfig(bool success) { LogEvent(success ? load_config_success : load_config_fail); }

void LogAFEvent_Ad_InterEligible() { MyAppsFlyerTracking::LogEvent("af_inters_ad_eligible"); }
void LogAFEvent_Ad_InterApiCalled() { MyAppsFlyerTracking::LogEvent("af_inters_api_called"); }
void LogAFEvent_Ad_RewardedEligible() { MyAppsFlyerTracking::LogEvent("af_rewarded_ad_eligible"); }
void LogAFEvent_Ad_RewardedApiCalled() { MyAppsFlyerTracking::LogEvent("af_rewarded_api_called"); }
void LogAFEvent_Ad_RewardedDisplayed() { MyAppsFlyerTracking::LogEvent("af_rewarded_ad_displayed"); }
void LogAFEvent_Ad_InterDisplayed() {
    constexpr char kCount[] = "count_show_inter", kShown[] = "af_inters_displayed";
    MyAppsFlyerTracking::LogEvent(kShown);
    const int count = AddHeld(GamePlayerPrefs::GetInt(kCount), 1);
    GamePlayerPrefs::SetInt(kCount, count);
    // The count grows by one at each shown ad, so equality tells each mark once: the fifth ad
    // sends "af_inters_displayed_5_times" after the plain event.
    if (count == 5 || count == 10 || count == 15)
        MyAppsFlyerTracking::LogEvent(kShown + ("_" + std::to_string(count)) + "_times");
}
void Log_AFEvent_CompleteLevel(int chapter, int level) {
    // Told are chapter 1 from level 3 on and chapter 2 up to level 4: 1-3 and 2-4 are told, 1-2
    // and 2-5 aren't, and neither is anything from chapter 3 on.
    const bool isTold = chapter <= 1 ? level >= 3 : chapter == 2 && level <= 4;
    const std::string name = "completed_level_" + std::to_string(chapter) + "_" + std::to_string(level);
    // The event's name is also the key of its mark in the preferences, so a level played again
    // isn't told a second time. Renaming the event would make it count as not yet told.
    if (!isTold || GamePlayerPrefs::GetInt(name) != 0) return;
    MyAppsFlyerTracking::LogEvent(name);
    GamePlayerPrefs::SetInt(name, 1);
}
}
