/*
 * Runs the home screen from entry to exit. OnStart brings day, hero and room data up to date,
 * fills the header, tiles and buttons, and then starts the greetings. These form a chain of weekly
 * gift, notice, offer and tutorial: a step that opens nothing calls the next one directly, and a
 * step that opened a popup leaves that to the popup's close event. FROM_SCENE carries the name of
 * the screen being left across the scene load and is used up at the end of the chain. The
 * remaining handlers bring badges, tiles and the header up to date after other screens have
 * closed.
 */
#include "shell/home/SceneHome.h"

#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/Rooms.h"
#include "data/facade/Shop.h"
#include "data/rules/HeroPower.h"
#include "data/state/GameDataManager.h"
#include "data/state/PlayerToken.h"
#include "economy/arena/ArenaUtils.h"
#include "economy/assignments/AssignmentUtils.h"
#include "economy/craft/CraftUtils.h"
#include "economy/daily/DailyMissionUtils.h"
#include "economy/heroes/HeroCosts.h"
#include "economy/heroes/HeroNotices.h"
#include "economy/heroes/RentedWeapon.h"
#include "economy/missions/MissionUtils.h"
#include "economy/rooms/RoomRules.h"
#include "economy/shop/ShopUtils.h"
#include "economy/tasks/EventUtils.h"
#include "engine/core/Make.h"
#include "engine/core/UnlessGone.h"
#include "features/battle_pass/PopupBattlePass.h"
#include "features/daily/SceneDailyMission.h"
#include "features/gift/PopupWeeklyGift.h"
#include "features/mail/MailUtils.h"
#include "framework/objects/CallFuncDelay.h"
#include "framework/objects/Notices.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/objects/SimpleLog.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/sound/SoundConfig.h"
#include "framework/tutorial/TutorialMgr.h"
#include "framework/tutorial/TutorialTrigger.h"
#include "hero_screens/room/HeroStage.h"
#include "services/ads/AdMediationMgr.h"
#include "services/ads/AdUtils.h"
#include "services/analytics/HMGameLog.h"
#include "services/analytics/QuenlowGameUA.h"
#include "services/remote/HomeKeys.h"
#include "services/social/OneSignalManager.h"
#include "shell/header/UIHeader.h"
#include "shell/home/ActionUtils.h"
#include "shell/home/PopupHomeAdsRuby.h"
#include "shell/home/PopupHomeNotice.h"
#include "shell/home/PopupWelcome.h"
#include "shell/home/RoomController.h"
#include "shell/startup/StartupCheck.h"
#include "shell/testers/MyMiniProfiler.h"
#include "shop/chests/SceneChest.h"
#include "shop/offers/OfferMgr.h"
#include "shop/offers/OfferRow.h"

REFLECT_COMPONENT(SceneHome, MyScene,
                  FIELDS(listRooms, m_HeroFigure, txtHeroName, m_OfferRow, btnShop, btnEvent, btnMail, btnBlackMarket,
                         btnLeaderBoard, btnWeeklyGift, btnBattlePass, btnGiftCode, btnAdsRuby),
                  METHODS(OnClickAct, OnClickShop, clickEvent, ClickMail, ClickBattlePass, ClickWeeklyGift,
                          ClickLeaderBoard, ClickBlackMarket, ShowPopupGiftCode, ShowPopupRubyAds, OnClickCommingSoon,
                          OnOfferUpdate, OnCloseOffer, OnCloseNotice, OnCloseWeeklyGift, OnMailClose, OnChestClose,
                          OnShopClose, OnRubyAdsUpdate, OnArenaShopClose, OnBPUpdateNoti, CheckCanLevelupHero,
                          ReloadFakeToken))

namespace {

constexpr float kArenaAfter = 1, kPushIdAfter = 2, kInstallsAfter = 5; // the screen comes first

// Gives 0 while there is no save, so ids built from it read "home_notice_0", and the level
// comparison in CheckCanLevelupHero finds no hero below the player.
int PlayerLevel() {
    const auto save = DBHelper::GetGameData();
    return save ? save->level : 0;
}

// The stored flag is written right after Show, without waiting for the popup to close, so being
// shown once is enough to count as welcomed.
void WelcomeOnce() {
    if (GamePlayerPrefs::GetInt(GamePlayerPrefs::SHOW_WELCOME) > 0) return;
    PopupWelcome::getInstance()->Show();
    GamePlayerPrefs::SetInt(GamePlayerPrefs::SHOW_WELCOME, 1);
}

}

void SceneHome::ReturnFrom(const Text& screen) {
    // Must be set before the load, because the new scene reads it at the end of its greeting
    // chain.
    FROM_SCENE = screen;
    SceneConfig::LoadScene(SceneConfig::SCENE_HOME);
}

// Static, and built from static checks, so it can be asked while no home scene exists.
bool SceneHome::HasHomeNoti() {
    return SceneChest::CanOpenChest() || SceneDailyMission::CanDoDailyMisison() || HeroUtils::ShouldNoticeHeroRoom() ||
           AssignmentUtils::HavePendingAssignment() || CraftUtils::HavePendingComplete() ||
           ShopUtils::ShouldNotiShop(DBHelper::GetListShopItems());
}

void SceneHome::OnEnable() {
    using namespace GameEvent;
    // The close events of the weekly gift, the notice and the offer are what carry the greeting
    // chain on after a popup; without them it would stop at the first one that opened.
    for (const char* name :
         {EVENT_UPDATE_OFFER, EVENT_CLOSE_OFFER, EVENT_CLOSE_NOTICE, EVENT_CLOSE_WEEKLY_GIFT, EVENT_MAIL_CLOSE,
          EVENT_CHEST_CLOSE, EVENT_SHOP_CLOSE, EVENT_UPDATE_RUBY_ADS_BTN, EVENT_ARENA_SHOP_CLOSE, BP_UPDATE_NOTI})
        Notifications::Observe(this, name);
}
void SceneHome::OnDisable() { Notifications::Leave(this); }

// ---- opening

void SceneHome::OnStart() {
    // Needs its name: an unnamed temporary would be destroyed at the end of this statement, while
    // this one lives until OnStart returns and so spans all the loading below.
    const TaskCreator::TimePasses unplayed;
    MyScene::OnStart();
    SoundConfig::PlayMusicHome();
    // Comes before heroes, rooms and features are loaded, so that they read the state as the day
    // check leaves it.
    World::Guard("new day", StartupCheck::CheckNextDay);
    ShowHeader();
    // Reading the flag also clears it, so later visits to this screen pass without the ad until
    // something sets it again.
    if (std::exchange(show_ads_open, false)) AdUtils::ShowInterstitialOpenGame("home", nullptr);
    LoadHeroes();
    ShowHero();
    LoadRooms();
    ReloadFeatures();
    ShowButtons();
    // Comes after the tiles and buttons are filled, since the chain sets the badge on one of those
    // buttons and may cover the screen with a popup.
    Arrive();
    TellServices();
    MyMiniProfiler::HideIfThere();
    OfferMgr::CheckNewVersionMessage();
    WelcomeOnce();
    // Set last, so that everything called above still sees the value from before this visit.
    GameDataManager::getInstance()->animated_home = true;
}

void SceneHome::ShowHeader() {
    UIHeader* header = UIHeader::getInstance();
    header->Show();
    header->ShowUserInfo();
    header->ShowMoney();
    // ClickAvatar is static, so the shared header is given no pointer to this scene.
    header->ShowBtnAvatar(ClickAvatar);
}

void SceneHome::LoadHeroes() {
    GameDataManager* game = GameDataManager::getInstance();
    // The test also sets the flag: the first visit loads the hero data, and later ones skip it for
    // as long as the flag stays set.
    if (!std::exchange(game->loaded_gears, true)) game->LoadHeroData();
    ShopUtils::ConvertShardToShopToken();
    HeroUtils::ClearRentWeapon(); // before anything counts or shows it
    HeroUtils::CalculateCachePower();
}

void SceneHome::ShowHero() {
    const auto hero = HeroUtils::FindCurrentBestHero().second;
    // Without a best hero the figure and its name are left as they are, and OnStart carries on.
    if (!hero) return;
    hero->LoadEquipments();
    HeroStage::Show(*m_HeroFigure, *hero);
    m_HeroFigure->PlayLoop("idle");
    txtHeroName->SetText(hero->m_Name);
}

// None waits for another: a room that isn't built never reports back.
void SceneHome::ReloadFeatures() {
    AssignmentUtils::ReloadAssignment([] { SimpleLog::Log("Reload assignment"); });
    DailyMissionUtils::CheckAndReloadDailyMisison([] { SimpleLog::Log("Reload dailymission"); });
    EventUtils::CheckAndReloadEvent([] { SimpleLog::Log("Reload event"); });
    OnOfferUpdate();
    // The mail may arrive after the player has left, hence the guard around the callback. On
    // arrival it refreshes the badge just as closing the mailbox does.
    MailUtils::LoadMail(UnlessGone(this, &SceneHome::OnMailClose));
}

void SceneHome::TellServices() {
    AdMediationMgr::CheckReloadRewardVideo();
    HMGameLog::SetFirebaseUserProperty();
    // Ids of 1 and below are not passed on; 2 is the first that is.
    if (DBHelper::GetPlayerId() > 1) OneSignalManager::SetUserID(std::to_string(DBHelper::GetPlayerId()));
    // This one is a method of the scene, while the two below are static functions that use nothing
    // of it and count real time, so a changed time scale doesn't delay them.
    CallLater(&SceneHome::PreloadArena, kArenaAfter);
    CallFuncDelay::CallFunc(kPushIdAfter, /*isRealTime*/ true, OneSignalManager::ReSendIdToServer);
    CallFuncDelay::CallFunc(kInstallsAfter, /*isRealTime*/ true, QuenlowGameUA::CheckReSendMissingRequest);
}

void SceneHome::PreloadArena() {
    if (ActionUtils::CanGoTo("arena")) ArenaUtils::PreloadTopList();
}

// ---- who greets the player

void SceneHome::Arrive() {
    // CheckAndShow is tried only if the gift may be shown. When either check says no, the chain
    // moves on within this same call.
    if (!PopupWeeklyGift::CanShowWeeklyGift() || !PopupWeeklyGift::CheckAndShow(/*force*/ false)) OnCloseWeeklyGift();
}
void SceneHome::OnCloseWeeklyGift() {
    // Reached both after the popup closes and when none opened, so the badge is also set on a
    // plain arrival.
    MyUtils::ShowNoticeOnObject(btnWeeklyGift.Get(), PopupWeeklyGift::ShouldNotice());
    // At level 7 the id is "home_notice_7". If nothing is triggered for it, the offers get their
    // turn at once with "offer_home_7".
    if (!PopupHomeNotice::Trigger("home_notice_" + std::to_string(PlayerLevel()))) OnCloseNotice();
}
void SceneHome::OnCloseNotice() {
    if (!OfferMgr::TriggerOffer("offer_home_" + std::to_string(PlayerLevel()))) OnCloseOffer();
}
void SceneHome::OnCloseOffer() {
    // If one of these starts, FROM_SCENE isn't read and keeps its value for a later pass.
    if (ShowNewcomerAround() || TutorialTrigger::TriggerHome()) return;
    // The exchange empties FROM_SCENE, so when another offer closes later the same return isn't
    // reported twice. The level-up hint comes last, only if no tutorial started for that return.
    if (!TutorialTrigger::TriggerSceneToHome(std::exchange(FROM_SCENE, ""), PlayerLevel())) CheckCanLevelupHero();
}

// What the second mission left to say waits in memory only: the next victory takes its place, or the program's end.
bool SceneHome::ShowNewcomerAround() {
    // The first room built ends this state, so the tutorial can't start from here afterwards.
    const bool isNewcomer = MissionUtils::CheckMissionComplete(1, 2) && !RoomRules::HasBuiltAny();
    return isNewcomer && TutorialTrigger::Trigger("home_get_reward_1_2_normal");
}

void SceneHome::CheckCanLevelupHero() {
    // The hint belongs between two tutorials: the chest one has been opened and the level-up one
    // hasn't.
    const bool isDue = MissionUtils::IsMisisonComplete(1, 2, "normal") &&
                       TutorialMgr::IsTutorialOpened("tutorial_open_chest") &&
                       !TutorialMgr::IsTutorialOpened("tutorial_levelup_hero");
    const auto hero = isDue ? HeroUtils::FindCurrentBestHero().second : nullptr; // whom the hero room shows first
    // With the player at level 5, a hero at level 4 passes and one at level 5 doesn't.
    // CanLevelUpHero must agree as well.
    if (hero && hero->m_Level < PlayerLevel() && HeroUtils::CanLevelUpHero(*hero).can)
        TutorialTrigger::Trigger("level_up_hero");
}

// ---- what other screens tell

void SceneHome::OnOfferUpdate() { m_OfferRow->UpdateOfferList(); }
void SceneHome::OnMailClose() { MyUtils::ShowNoticeOnObject(btnMail.Get(), MailUtils::ShouldNoticeMail()); }
void SceneHome::OnBPUpdateNoti() { Need<ButtonBattlePass>(*btnBattlePass).UpdateNoti(); }

void SceneHome::OnChestClose() {
    // The return is reported as "chest" on the next line, so an origin still stored is dropped;
    // otherwise OnCloseOffer could report it later.
    FROM_SCENE = "";
    TutorialTrigger::TriggerSceneToHome("chest", PlayerLevel());
    if (RoomController* chests = TileOf(static_cast<int>(HomeRoom::Chest))) chests->CheckJobOnRoom();
}

void SceneHome::OnShopClose() {
    MyUtils::ShowNoticeOnObject(btnShop.Get(), ShopUtils::ShouldNotiShop(DBHelper::GetListShopItems()));
    // A purchase can change what waits in this room, so its tile is checked along with the shop's
    // badge. TileOf may give null, and then there is no tile to update.
    if (RoomController* heroes = TileOf(static_cast<int>(HomeRoom::Equipment))) heroes->CheckJobOnRoom();
}

// The two buttons exclude each other and the ruby ads come first: the gift code shows only when
// they are hidden and its remote value is above 0, so both can be hidden.
void SceneHome::OnRubyAdsUpdate() {
    const bool hasRubies = HomeUtils::CanShowBtnRuby();
    btnAdsRuby->SetActive(hasRubies);
    btnGiftCode->SetActive(!hasRubies && GetRemoteConfigInt(MyFirebase::SHOW_BUTTON_GIFTCODE) > 0);
}

void SceneHome::OnArenaShopClose() {
    UIHeader::getInstance()->UpdateUI();
    UIHeader::getInstance()->UpdateCountFx();
}

void SceneHome::ReloadFakeToken() {
    APIHelper::PLAYER_TOKEN = GamePlayerPrefs::GetString(GamePlayerPrefs::PREF_GAME_PLAYER_TOKEN);
    SimpleLog::Log("Fake token");
}
