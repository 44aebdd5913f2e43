/*
 * Gives game code one place to report what happened, either through plain functions or through
 * small callable objects. An event that needs only a code and some named values is an Event
 * object: calling it pairs the values with their names in a map and hands code and map to
 * LogEvent, the same entry that screens call directly. Reports that draw on a mission, a
 * real-money purchase or the arena teams are functions taking those objects. A further group has
 * empty bodies, so screens may call it and nothing is sent. Parameter names and codes reach the
 * analytics as text, so renaming a C++ identifier changes no report, while editing a string does.
 */
#pragma once
#include <array>

#include "data/models/Shared.h"
#include "data/records/PlayerAccount.h"
#include "engine/json/Json.h"
#include "services/analytics/HMGameLogCode.h"
#include "services/analytics/PurchaseItemData.h"

// Forward declarations are enough because these types appear below only behind references or as
// the element type of a list taken by reference. Reading a member of one here would need its full
// header.
class MissionModel;
struct ActModel;
struct HeroModel;
struct DBPlayerArena;

// What the game tells the analytics. Calls cost nothing worth mentioning and keep their order. The codes of events
// stand in HMGameLogCode.h; screens log most of them through LogEvent, LogButton and LogAdEvent.
namespace HMGameLog {
using EventData = Map<Text, json::Node>;

// An inline reference, so every source file that includes this header sees the same int. It starts
// at 5, and assigning through the name changes the limit for the whole program.
inline int& MAX_LAST_EVENT =
    Resettable(5); // how many of the newest codes the property "last_event" names, where they fit

// "No parameters" arrives in two forms: nullptr when the caller leaves customData out, and
// EventData::Empty() with nothing added when an Event<> is called. The implementation has to
// accept both.
void LogEvent(const Text& eventName, const EventData& customData = nullptr);
void LogButton(const Text& screenName, const Text& buttonName);
void LogAdEvent(const Text& eventName, const Text& buttonName, const EventData& customData = nullptr);
// These two leave no trace in "last_event".
void LogRawEvent(const Text& eventName, const EventData& data = nullptr);
// Values are Text here, not json::Node as in EventData, so numbers must be turned into text before
// the call and an EventData map can't be passed on as it is.
void DoLogFirebase(const Text& eventName, const Map<Text, Text>& data);
// Tells the user acquisition, and the attribution where that is on. The event itself is the caller's.
void LogPurchaseEvent(const Text& eventName, const EventData& eventData, const PurchaseItemData& purchase);

void SetUserProperty(const Text& name, const Text& value);
void SetFirebaseUserProperty();              // everything known about the player
void CheckUserSegment(DBGameData& gameData); // needs its `data`

// ---- the way of a mission; those of the first acts are also told apart
void LogLoadMapFailed(const MissionModel& mission);
void LogMissionStart(const MissionModel& mission, bool needPower); // needPower: with less power than it asks for
void LogMissionLoadMapFinish(const MissionModel& mission);
void LogMissionStartInGame(const MissionModel& mission);
void LogMissionComplete(const MissionModel& mission, int star);
void LogMissionCompleteAnimFinish(const MissionModel& mission);
void LogMissionLoadedReward(const MissionModel& mission);
void LogMissionClickReceiveReward(const MissionModel& mission);
void LogMissionReceiveReward(const MissionModel& mission);
void LogMissionFail(const MissionModel& mission);
void LogMissionQuit(const MissionModel& mission);
void SetZoneStatus(const Text& missionLogId, int zoneNumber, bool isLastZone, bool isFinish);

void LogTutorialStart(const Text& tutorialName);
void LogTutorialComplete(const Text& tutorialName);
void LogTutorialSkip(const Text& tutorialName);

// ---- purchases with real money
void LogShopPurchaseItem(int itemId, float price, const Text& itemType, const PurchaseItemData& purchase);
void LogPurchaseSub(int itemId, int price, const PurchaseItemData& purchase);
void LogOfferPurchase(int offerId, const PurchaseItemData& purchase);
void BuyStamina(const Text& type, const PurchaseItemData& purchase);
void LogEventShopBuy(int storeId, const PurchaseItemData& purchase);
void LogPurchaseShopArena(int itemId, const Text& itemType, int index, const PurchaseItemData& purchase);

// ---- the arena. The chosen heroes and the opponent; both teams are told hero by hero.
void LogArenaStart(const List<Shared<HeroModel>>& myHeros, const DBPlayerArena& enemy);
void LogArenaFinish(const List<Shared<HeroModel>>& myHeros, const DBPlayerArena& enemy, bool isWin, int time,
                    int aliveHeros);
Text GetMyPlayerData(const List<Shared<HeroModel>>& myHeros);
Text GetPlayerBData(const DBPlayerArena& enemy);

// ---- what screens may tell, and the analytics don't want to hear
inline void LogTime(const Text& /*eventName*/, float /*time*/) {}
// The bodies are empty, yet arguments are still evaluated at the call, so an expensive expression
// passed here is still paid for. Parameter names stay in comments because nothing reads them.
inline void LogScreen(const Text& /*screenName*/, const Text& /*fromScreen*/) {}
inline void LogPlayNow(const Text& /*configName*/) {}
inline void LogRegisterFacebook(const Text& /*configName*/) {}
inline void LogChooseAct(const ActModel&) {}
inline void LogClickMission(const MissionModel&) {}
inline void LogChooseMission(const MissionModel&) {}
inline void LogTutorialStep(const Text& /*tutorialName*/, int /*step*/) {}

void LogChallengeStarReward(int step);
void LogChestOpen(const Text& chestType, const Text& action); // action: the chest's code
void LogRoomEvent(const Text& eventName, int roomId, int roomLevel, const Text& openType);
// The codes header keeps a separate code for each outcome, "cfs" for success and "cff" for
// failure.
void LogLoadConfig(bool success);

// ---- the second attribution service
void LogAFEvent_Ad_InterEligible();
void LogAFEvent_Ad_InterApiCalled();
void LogAFEvent_Ad_RewardedEligible();
void LogAFEvent_Ad_RewardedApiCalled();
void LogAFEvent_Ad_RewardedDisplayed();
void LogAFEvent_Ad_InterDisplayed(); // the 5th, 10th and 15th of a device are told apart
void Log_AFEvent_CompleteLevel(int chapter, int level);

// An event that is nothing but its code and its parameters, called like a function.
template <class... Values>
struct Event {
    // Only the pointer is kept, so the text must live as long as the Event. The arrays in
    // HMGameLogCode.h have static storage and meet that.
    const char* code;
    // One name for each value type, in the same order. Too many names fail to compile, but too few
    // do compile and leave null pointers at the end, so count them when adding a parameter.
    std::array<const char*, sizeof...(Values)> names;

    // Must be const, since the events below are constexpr objects. Arguments convert to the
    // declared types first: LogShopRubyItem(7, type, 2) turns 2 into 2.0f and sends item_id 7,
    // item_type and item_price 2.
    void operator()(const Values&... values) const {
        EventData data = EventData::Empty();
        // Walks the names in step with the values. The comma fold runs left to right, so the first
        // value takes names[0], the second names[1], and so on; another fold order would mix up
        // the pairs. For Event<> the fold is empty and i goes unread, hence maybe_unused.
        [[maybe_unused]] std::size_t i = 0;
        (data.Add({names[i++], json::Node(values)}), ...);
        // Going through LogEvent, not LogRawEvent, is what lets these events count towards
        // "last_event".
        LogEvent(code, data);
    }
};
namespace Codes = HMGameLogCode;

// Four ints in a row, so the compiler can't notice swapped arguments. LogRentWeapon(3, 12, 41, 2)
// means hero_id 3, hero_level 12, weapon_id 41, weapon_level 2.
inline constexpr Event<int, int, int, int> LogRentWeapon{Codes::rent_weapon,
                                                         {"hero_id", "hero_level", "weapon_id", "weapon_level"}};
inline constexpr Event<Text, int, int> LogWatchAdReward{Codes::watch_ad_reward,
                                                        {"localtion", "gold_receive", "ruby_receive"}};
// This and the next two take the same parameters as LogWatchAdReward and differ only in code: "Ak"
// for the question, "Ak1" for ok and "Ak2" for cancel. Keep the parameter lists alike so the steps
// can be compared.
inline constexpr Event<Text, int, int> LogAskWatchAdReward{Codes::ask_watch_reward,
                                                           {"localtion", "gold_receive", "ruby_receive"}};
inline constexpr Event<Text, int, int> LogAskWatchAdOk{Codes::ask_watch_reward_ok,
                                                       {"localtion", "gold_receive", "ruby_receive"}};
inline constexpr Event<Text, int, int> LogAskWatchAdCancel{Codes::ask_watch_reward_cancel,
                                                           {"localtion", "gold_receive", "ruby_receive"}};
inline constexpr Event<int> LogAdRetry{Codes::retry_ad, {"retry_time"}};
inline constexpr Event<Text> ShowAdNetwork{Codes::show_ad_network, {"network"}};
// Reports know the shop's and the event's tabs by these codes, crossed as they are.
inline constexpr Event<Text> LogShopTab{Codes::show_shop, {"shop_tab"}};
inline constexpr Event<> LogShowShop{Codes::show_shop_tab, {}};
inline constexpr Event<> LogShowEvent{Codes::show_event, {}};
// Sent under the same code as LogShowEvent, "sh2". Only the presence of "tab" tells the two apart.
inline constexpr Event<Text> LogShowEventTab{Codes::show_event, {"tab"}};
inline constexpr Event<int, Text, float> LogShopRubyItem{Codes::shop_buy_item, {"item_id", "item_type", "item_price"}};
inline constexpr Event<int> LogShopFreeItem{Codes::shop_get_free_item, {"item_id"}};
inline constexpr Event<int> LogOfferShow{Codes::show_offer, {"offer_id"}};
inline constexpr Event<int> ClickOffer{Codes::click_offer, {"offer_id"}};
inline constexpr Event<> ClickBtnShop{Codes::click_shop, {}};
inline constexpr Event<Text> ShowStaminaPopup{Codes::stamina_show, {"localtion"}};
// The first id is Text and the second an int, so both ids of a hero travel together and can't be
// swapped unnoticed. LogUpgradeHero starts with the same pair but ends with "evolve" in place of
// the level.
inline constexpr Event<Text, int, int> LogLevelUpHero{Codes::level_up_hero,
                                                      {"player_hero_id", "hero_id", "hero_level"}};
inline constexpr Event<Text, int, int> LogUpgradeHero{Codes::upgrade_hero, {"player_hero_id", "hero_id", "evolve"}};
inline constexpr Event<int> LogUnlockhero{Codes::unlock_hero, {"hero_id"}};
inline constexpr Event<int> LogAutoEquip{Codes::auto_equip, {"hero_id"}};
inline constexpr Event<Text, int> LogUpgradeItem{Codes::upgrade_item, {"type", "level"}};
inline constexpr Event<Text, int> LogUpgradeSkill{Codes::upgrade_skill, {"skill", "level"}};
inline constexpr Event<> ShowBonusWeapon{Codes::weapon_reward_show, {}};
inline constexpr Event<> BonusWeaponOk{Codes::weapon_reward_ok, {}};
inline constexpr Event<> BonusWeaponCancel{Codes::weapon_reward_cancel, {}};
inline constexpr Event<int, Text> LogEventGoToTask{Codes::event_go_to_task_, {"task_id", "go_to"}};
inline constexpr Event<int> LogEventReceiveTask{Codes::event_receive_task_, {"task_id"}};
inline constexpr Event<int> LogEventPassRuby{Codes::event_pass_ruby, {"task_id"}};
inline constexpr Event<int> LogEventWatchAd{Codes::event_watch_ad, {"task_id"}};
inline constexpr Event<int, int> LogEventBuyStore{Codes::event_buy_store_, {"item_id", "time"}};
inline constexpr Event<int> LogClickEvent{Codes::click_event, {"type"}};
inline constexpr Event<Text> LogClaimBPTask{Codes::battle_pass_claim_task, {"action"}};
inline constexpr Event<int> LogClaimBPReward{Codes::battle_pass_claim_reward, {"rewardId"}};
inline constexpr Event<> LogPurchaseBP{Codes::battle_pass_purchase, {}};
inline constexpr Event<> LogOpenPopupPurchaseBP{Codes::battle_pass_open_popup_purchase, {}};
inline constexpr Event<int, int, int> LogByPassBP{Codes::bp_bypass, {"index", "price", "next_token"}};
// The first three parameters match those of LogArenaShopClickItem in name and order, so a click
// and a buy of the same item can be matched. The last three are all ints, and their order is up to
// the caller to get right.
inline constexpr Event<int, Text, int, int, int> LogBuyShopArena{Codes::arena_buy_item,
                                                                 {"item_id", "item_type", "index", "price", "shop_id"}};
// Sends the arena's code "ars", though the name doesn't mention the arena.
inline constexpr Event<> LogResetShop{Codes::arena_reset_shop, {}};
inline constexpr Event<int> LogArenaBuyTicket{Codes::arena_buy_ticket, {"ruby"}};
inline constexpr Event<> LogArenaShopClick{Codes::arena_shop_click, {}};
inline constexpr Event<int, Text, int> LogArenaShopClickItem{Codes::arena_click_item,
                                                             {"item_id", "item_type", "index"}};
inline constexpr Event<> LogArenaResetEnemy{Codes::arena_reset_enemy, {}};
inline constexpr Event<> LogClickHomeStart{Codes::click_home_start, {}};
inline constexpr Event<> LogAcceptTerm{Codes::accept_term, {}};
inline constexpr Event<> LogAcceptTermFail{Codes::accept_term_fail, {}};
inline constexpr Event<> LogTermRetry{Codes::retry_term, {}};
inline constexpr Event<int> ShowHomeNotice{Codes::show_home_notice, {"notice_id"}};
// Carries the same "notice_id" as ShowHomeNotice, which lets clicks be set against showings of one
// notice. ViewEmail and ClickEmail are paired in the same way by "email_id".
inline constexpr Event<int> ClickHomeNotice{Codes::click_home_notice, {"notice_id"}};
inline constexpr Event<int> LogInventoryTab{Codes::view_inventory_tab, {"tab"}};
inline constexpr Event<> ClickButtonLeaderBoard{Codes::leader_board_button_click, {}};
inline constexpr Event<Text> ShowLeaderBoardTab{Codes::leader_board_tab, {"type"}};
inline constexpr Event<int> ShowLeaderBoardItem{Codes::leader_board_item, {"rank"}};
inline constexpr Event<int> ViewEmail{Codes::view_email, {"email_id"}};
inline constexpr Event<int> ClickEmail{Codes::click_email, {"email_id"}};
inline constexpr Event<int> LogErrorCode{Codes::show_error, {"error_code"}};
inline constexpr Event<Text> LogLinkFbSuccess{Codes::link_fb_success, {"location"}};
inline constexpr Event<Text> LogClickLoginFB{Codes::click_login_facebook, {"location"}};
}
