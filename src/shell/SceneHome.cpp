/*
 * Builds the home screen and connects the room tiles to their scenes and server requests. OnStart
 * loads the hero data if needed, fills the header, tiles, hero and buttons, then triggers
 * tutorials and notifies the services. Upgrade requests answer later, so their callbacks hold a
 * Ref to the scene and test it before touching it. Statics such as FROM_SCENE and show_ads_open
 * carry messages from other screens and are cleared as they are read.
 */
#include "shell/SceneHome.h"

#include "backend/APIHelper.h"
#include "backend/ErrorMgr.h"
#include "data/facade/Account.h"
#include "data/facade/Heroes.h"
#include "data/state/GameDataManager.h"
#include "economy/EventUtils.h"
#include "economy/HeroNotices.h"
#include "economy/RentedWeapon.h"
#include "framework/CallFuncDelay.h"
#include "framework/SceneConfig.h"
#include "framework/SoundConfig.h"
#include "framework/Toast.h"
#include "hero_screens/HeroStage.h"
#include "hero_screens/SceneEquipment.h"
#include "hub/SceneMission.h"
#include "ingame/TutorialTrigger.h"
#include "services/AdUtils.h"
#include "services/MyFirebase.h"
#include "services/OneSignalManager.h"
#include "services/QuenlowGameUA.h"
#include "shell/HomeRoom.h"
#include "shell/RoomController.h"
#include "shell/UIHeader.h"
#include "shop/SceneChest.h"

REFLECT_COMPONENT(SceneHome, MyScene, FIELDS(listRooms, heroFigure, txtHeroName, btnEvent, btnMail),
                  METHODS(OnClickAct, clickEvent, NotBuilt))

// None where there is no screen yet.
static const char* SceneOf(HomeRoom room) {
    // Rooms that fall to the default make ClickRoom show the "coming soon" toast.
    switch (room) {
        case HomeRoom::Chest:
            return SceneConfig::SCENE_CHEST;
        case HomeRoom::Equipment:
            return SceneConfig::SCENE_EQUIPMENT;
        case HomeRoom::Inventory:
            return SceneConfig::SCENE_INVENTORY;
        case HomeRoom::Craft:
            return SceneConfig::SCENE_CRAFT;
        case HomeRoom::DailyMission:
            return SceneConfig::SCENE_DAILY_MISSION;
        case HomeRoom::Assignment:
            return SceneConfig::SCENE_ASSIGNMENT;
        default:
            return nullptr;
    }
}

// Makes the same two checks as the tiles' notices, but without asking whether the rooms are built.
bool SceneHome::HasHomeNoti() { return SceneChest::CanOpenChest() || HeroUtils::ShouldNoticeHeroRoom(); }

void SceneHome::OnStart() {
    MyScene::OnStart();
    SoundConfig::PlayMusicHome();
    // The exchange sets the flag and returns its old value, so later visits skip the loading for
    // as long as the flag stays set.
    if (!std::exchange(GameDataManager::getInstance()->loaded_gears, true))
        GameDataManager::getInstance()->LoadHeroData();
    HeroUtils::ClearRentWeapon();

    UIHeader* header = UIHeader::getInstance();
    header->Show();
    header->ShowUserInfo();
    header->ShowMoney();
    header->ShowBtnAvatar([] { Toast::getInstance()->ShowComingShoon(); });

    LoadRooms();
    ShowHero();
    ShowButtons();
    TriggerTutorial();
    TellServices();
}

// Not at once, so that the screen comes first.
void SceneHome::TellServices() {
    // Ids of 0 and 1 are not passed on.
    if (DBHelper::GetPlayerId() > 1) OneSignalManager::SetUserID(std::to_string(DBHelper::GetPlayerId()));
    // Both delayed calls take functions that need no scene object, so they don't depend on this
    // screen still being open.
    CallFuncDelay::CallFunc(2, /*isRealTime*/ true, OneSignalManager::ReSendIdToServer);
    CallFuncDelay::CallFunc(5, /*isRealTime*/ true, QuenlowGameUA::CheckReSendMissingRequest);
    // Taking the flag clears it, so coming back home doesn't ask for the opening ad again.
    if (std::exchange(show_ads_open, false)) AdUtils::ShowInterstitialOpenGame("home", nullptr);
}

void SceneHome::LoadRooms() {
    for (const auto& room : listRooms) {
        // These callbacks hold a bare pointer to the scene and stay in the tile, so the scene has
        // to outlive its tiles.
        room->ClickRoom = [this](int roomId) { ClickRoom(roomId); };
        room->ClickUpgradeRoom = [this](int roomId) { UpgradeRoom(roomId); };
        room->ClickCompleteUpgradeRoom = [this](int roomId, const Text& type) { CompleteUpgradeRoom(roomId, type); };
        room->LoadRoomData();
    }
}

void SceneHome::UpgradeRoom(int roomId) {
    if (roomId != static_cast<int>(HomeRoom::Equipment)) return NotBuilt(); // take no gold for an empty room
    // The tile is redrawn on success and on failure alike. If the error dialog ends with gold
    // bought by rubies or an ad, the upgrade is requested again; any other result ends the
    // attempt.
    APIHelper::UpgradeRoom(roomId, [home = Ref(this), roomId](bool ok, int, const UpgradeRoomResponse* answer) {
        if (home) home->ShowRoomAgain(roomId);
        if (ok) return;
        ErrorMgr::ShowError(answer, nullptr, [home, roomId](BuyGoldResult bought) {
            if (home && (bought == BuyGoldResult::Ruby || bought == BuyGoldResult::Ads)) home->UpgradeRoom(roomId);
        });
    });
}

void SceneHome::CompleteUpgradeRoom(int roomId, const Text& type) {
    APIHelper::CompleteUpgradeRoom(roomId, type,
                                   [home = Ref(this), roomId](bool ok, int, const UpgradeRoomResponse* answer) {
                                       if (home) home->ShowRoomAgain(roomId);
                                       // The error is shown even if the player has left the home
                                       // screen, since it doesn't need the scene.
                                       if (!ok) ErrorMgr::ShowError(answer);
                                   });
}

void SceneHome::ShowRoomAgain(int roomId) {
    for (const auto& room : listRooms)
        if (room->roomId == roomId) room->LoadRoomData();
    // The header is refreshed together with the tile, as an upgrade can change the money it shows.
    UIHeader::getInstance()->UpdateUI();
}

void SceneHome::ShowHero() {
    const auto hero = DBHelper::GetCurrentHero();
    // Without a current hero, the figure and the name stay as the scene has them.
    if (!hero) return;
    hero->LoadEquipments();
    HeroStage::Show(*heroFigure, *hero);
    heroFigure->PlayLoop("idle");
    txtHeroName->SetText(hero->m_Name);
}

void SceneHome::ShowButtons() {
    const auto save = DBHelper::GetGameData();
    btnEvent->SetActive(EventUtils::HasRunningEvent());
    // By default mail appears from level 10; without a save it stays hidden.
    btnMail->SetActive(save && save->level >= MyFirebase::GetRemoteConfigInt("lv_unlock_mail", 10));
}

void SceneHome::TriggerTutorial() {
    const auto save = DBHelper::GetGameData();
    // A home tutorial takes precedence. In that case, or without a save, FROM_SCENE isn't consumed
    // and remains for the next visit.
    if (TutorialTrigger::TriggerHome() || !save) return;
    TutorialTrigger::TriggerSceneToHome(std::exchange(FROM_SCENE, ""), save->level);
}

void SceneHome::ClickRoom(int roomId) {
    // Reset on every room click, because the flag is static and would otherwise keep its value
    // from an earlier visit.
    SceneEquipment::SHOW_MISSION = false;
    if (const char* scene = SceneOf(static_cast<HomeRoom>(roomId)))
        SceneConfig::LoadScene(scene);
    else
        NotBuilt();
}
void SceneHome::OnClickAct() { SceneMission::Open("campaign"); }
void SceneHome::clickEvent() { SceneConfig::LoadScene(SceneConfig::SCENE_EVENT); }
void SceneHome::NotBuilt() { Toast::getInstance()->ShowComingShoon(); }
