#pragma once
#include "engine/figures/Skeleton.h"
#include "engine/ui/UI.h"
#include "framework/scenes/MyScene.h"

class OfferRow;
class RoomController;
struct DBPlayerRoom;
enum class BuyGoldResult;

// The menu between missions: the rooms of the base, the way to the missions, and what waits for the player.
class SceneHome : public MyScene {
    COMPONENT(SceneHome)
public:
    static inline Text& FROM_SCENE = Resettable<Text>(""); // the screen that the player comes back from says so
    static inline bool& show_ads_open = Resettable(false); // the game has just been opened, and that calls for an ad

    List<Ref<RoomController>> listRooms;

    static void ReturnFrom(const Text& screen);
    static bool HasHomeNoti(); // something waits here
    void ReloadRoom(int roomId);
    void CheckCanLevelupHero();
    void ReloadFakeToken();

protected:
    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;

private:
    void ShowHeader();
    void LoadHeroes();
    void ShowHero();
    void ReloadFeatures();
    void TellServices();
    void PreloadArena();

    // The first that has something to say greets the player; when it closes, those after it get their turn.
    void Arrive();
    void OnCloseWeeklyGift();
    void OnCloseNotice();
    void OnCloseOffer();
    static bool ShowNewcomerAround();

    void OnOfferUpdate();
    void OnMailClose();
    void OnChestClose();
    void OnShopClose();
    void OnRubyAdsUpdate();
    void OnArenaShopClose();
    void OnBPUpdateNoti();

    // HomeRooms.cpp
    void LoadRooms();
    RoomController* TileOf(int roomId) const;
    void ClickRoom(int roomId);
    void ShowBuild(int roomId);
    void UpgradeRoom(int roomId);
    void OnBuyGoldCallback(int roomId, BuyGoldResult bought);
    void CompleteUpgradeRoom(int roomId, const Text& type);
    void FinishBuild(int roomId, const Text& type);
    void ShowFinishedBuild(const DBPlayerRoom& room);

    // HomeButtons.cpp
    void ShowButtons();
    void OnClickAct();
    void OnClickChest();
    void OnClickEquipment();
    void OnClickInventory();
    void OnClickCraft();
    void ClickDailyMission();
    static void ClickAvatar();
    void ClickArena();
    void OnClickShop();
    void clickEvent();
    void ClickMail();
    void ClickBattlePass();
    void ClickWeeklyGift();
    void ClickLeaderBoard();
    void ClickBlackMarket();
    void ShowPopupGiftCode();
    void ShowPopupRubyAds();
    void OnClickCommingSoon();

    Ref<Skeleton> m_HeroFigure;
    Ref<Label> txtHeroName;
    Ref<OfferRow> m_OfferRow;
    Ref<Object> btnShop, btnEvent, btnMail, btnBlackMarket, btnLeaderBoard, btnWeeklyGift, btnBattlePass;
    Ref<Object> btnGiftCode, btnAdsRuby;
};
