/*
 * Holds the names under which notifications are posted, in one group for screens and one for
 * missions. Since a name is also the name of the method called on the observers, changing a text
 * means renaming those methods too, and the compiler does not check that they agree. Each source
 * file that includes these arrays has its own copies, so compare their text and not their
 * addresses.
 */
#pragma once

// Names of notifications. Posting one calls the method of that name on every observer.

// From screens; without data.
namespace GameConstants::GameEvent {
constexpr char EVENT_LOCALIZE_CHANGE[] = "OnLocalizeChange";
// The words can change places between constant and text: UPDATE_OFFER calls OnOfferUpdate.
constexpr char EVENT_UPDATE_OFFER[] = "OnOfferUpdate";
constexpr char EVENT_CLOSE_OFFER[] = "OnCloseOffer";
constexpr char EVENT_CLOSE_NOTICE[] = "OnCloseNotice";
constexpr char EVENT_CLOSE_WEEKLY_GIFT[] = "OnCloseWeeklyGift";
// This one calls a method without the "On" in front, as do UpdateChallengeTab and
// UpdateArenaTicket below.
constexpr char EVENT_UPDATE_EVENT_TOKEN[] = "UpdateEventToken";
constexpr char EVENT_MAIL_CLOSE[] = "OnMailClose";
constexpr char EVENT_CHEST_CLOSE[] = "OnChestClose";
constexpr char EVENT_SHOP_CLOSE[] = "OnShopClose";
constexpr char EVENT_GRIDVIEW_INIT[] = "OnGridViewInit";
constexpr char EVENT_UPDATE_CHALLENGE_TAB[] = "UpdateChallengeTab";
constexpr char EVENT_UPDATE_ARENA_TICKET[] = "UpdateArenaTicket";
constexpr char EVENT_ARENA_SHOP_CLOSE[] = "OnArenaShopClose";
constexpr char EVENT_UPDATE_RUBY_ADS_BTN[] = "OnRubyAdsUpdate";
constexpr char EVENT_BUY_MORE_GOLD[] = "OnBuyMoreGold";
// Only the constant is spelled TURORIAL; the observer's method is OnTutorialStart.
constexpr char EVENT_TURORIAL_START[] = "OnTutorialStart";
constexpr char EVENT_TURORIAL_END[] = "OnTutorialEnd";
// Here the text keeps the word Event, unlike OnBuyMoreGold above.
constexpr char EVENT_BUY_RUBY[] = "OnEventBuyRuby";
constexpr char EVENT_BUY_GOLD[] = "OnEventBuyGold";
constexpr char EVENT_UPDATE_CHEST[] = "OnUpdateChest";
constexpr char EVENT_UPDATE_CHEST_PREMIUM[] = "OnUpdateChestPremium";
constexpr char EVENT_CRAFT_CANCEL[] = "OnCraftCancel";
constexpr char EVENT_ITEM_UPGRADE[] = "OnItemUpgrade";
constexpr char EVENT_SKILL_UPGRADE[] = "OnSkillUpgrade";
constexpr char UPDATE_BP_TOKEN[] = "OnUpdateBPToken";
constexpr char SHOW_BP_REWARD[] = "OnShowBPReward";
constexpr char UPDATE_MONEY[] = "OnUpdateMoney";
constexpr char BP_UPDATE_NOTI[] = "OnBPUpdateNoti";
constexpr char LEAVE_MENUS[] = "OnLeaveMenus"; // for the splash, or for another screen without a header
}
namespace GameEvent = GameConstants::GameEvent;

// From a mission; with a table of data as the comments say.
namespace NotificationKey {
// In this group each constant is spelled exactly like the method it calls.
constexpr char OnHeroRevive[] = "OnHeroRevive";
constexpr char OnHeroRespawn[] = "OnHeroRespawn";
constexpr char OnHeroRespawnFinish[] = "OnHeroRespawnFinish";
// The key of the data has a capital here, while the keys noted below are in lower case.
constexpr char OnHeroDie[] = "OnHeroDie";                 // Hero
constexpr char OnBulletKillEnemy[] = "OnBulletKillEnemy"; // enemy, dam_model
constexpr char OnBulletHitEnemy[] = "OnBulletHitEnemy";
constexpr char OnBulletKillHeroPvP[] = "OnBulletKillHeroPvP";
constexpr char OnBossAppear[] = "OnBossAppear";               // enemy
constexpr char OnBossAppearFinish[] = "OnBossAppearFinish";   // enemy
constexpr char OnMissionStart[] = "OnMissionStart";           // mission
constexpr char OnMissionComplete[] = "OnMissionComplete";     // mission
constexpr char OnMissionFail[] = "OnMissionFail";             // mission
constexpr char OnShootableObjBreak[] = "OnShootableObjBreak"; // obj
}
