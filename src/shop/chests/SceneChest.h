#pragma once
#include "backend/records/ShopResponses.h"
#include "framework/scenes/MyScene.h"
#include "shop/chests/ChestBox.h"

class ChestPremium;
struct ChestResultData;

// The chest room: opens the chests that the player owns, gets free, for a video or for rubies, and shows what was in
// them. It is a scene, or lies in PopupChest.
class SceneChest : public MyScene {
    COMPONENT(SceneChest)
public:
    static void OpenScene();
    static bool isChestOpen();  // the room is built
    static bool CanOpenChest(); // without paying

protected:
    void OnEnable() override;
    void OnStart() override;
    void OnDisable() override;

private:
    struct Opening {
        Text kind;
        int count = 1;                 // for the daily missions
        int numForRuby = 0;            // above 0: so many were bought, and may be bought again
        bool offersLoneWeapon = false; // in place of the reveal
    };
    static inline bool& UpdateUIHeader = Resettable(false);

    void ShowHeader();
    static void OnBackPress();
    void UpdateListChest();
    void OnShopClose();
    ChestBoxActions Actions();
    void OpenChestDetail(const Text& kind);
    void CheckShowPopupChest(const Text& kind);

    void OpenOneChest(const Text& kind, const Text& uid);
    void OpenAllChest(const Text& kind, const List<Text>& uids);
    void OpenOneChestRuby(const Text& kind);
    void Open10ChestRuby(const Text& kind);
    void OpenChestHeroShard();
    void Open10ChestHeroShard();
    void OpenFreeChest(const Text& kind);
    void OpenAdsChest(const Text& kind);
    void DoOpenAdsChest(const Text& kind);

    ResponseCallback<OpenChestResponse> WhenOpened(const Opening& opening);
    void ShowResult(const Opening& opening, const OpenChestData& opened);
    void Reveal(const Opening& opening, const ChestResultData& result);
    void OpenChestFinishCallback(const Text& kind, const Rows<DBPlayerWeapon>& weapons);
    void CommentOnFirstChest();
    void PresentNewHeroes();

    List<Ref<ChestBox>> m_ListChestBox;
    Ref<ChestPremium> m_ChestPremium;
    Rows<DBPlayerHero> m_NewHeroes; // unlocked, and not yet presented
    bool m_IsPresenting = false;
};
