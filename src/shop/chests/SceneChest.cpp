/*
 * Runs the chest room: it hands the boxes their actions, sends the matching request for each way
 * of opening, and turns the answer into a reveal. Nearly all ways meet in WhenOpened, and all of
 * them in ShowResult, which redraws the boxes, gathers new heroes and starts the reveal. When the
 * reveal ends, OpenChestFinishCallback brings up the details, the heroes and the new weapons. An
 * Opening travels along with each request and tells the later steps what was opened and how.
 */
#include "shop/chests/SceneChest.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/ChestOperations.h"
#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/facade/Rooms.h"
#include "data/tuning/ChestTuning.h"
#include "economy/chests/ChestCosts.h"
#include "economy/daily/DailyMissionUtils.h"
#include "framework/objects/Notices.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/text/LanguageUtils.h"
#include "framework/tutorial/TutorialMgr.h"
#include "framework/tutorial/TutorialTrigger.h"
#include "hero_screens/preparation/PopupEquipWeapon.h"
#include "hero_screens/room/PopupUnlockHero2.h"
#include "services/ads/AdMediationMgr.h"
#include "services/ads/AdUtils.h"
#include "services/analytics/HMGameLog.h"
#include "services/remote/OfferKeys.h"
#include "shell/header/UIHeader.h"
#include "shell/home/SceneHome.h"
#include "shop/chests/ChestPremium.h"
#include "shop/chests/PopupChestDetail.h"
#include "shop/reveal/PopupChestOpen.h"

REFLECT_COMPONENT(SceneChest, MyScene, FIELDS(m_ListChestBox, m_ChestPremium), METHODS(OnShopClose))

static constexpr char kHeroChest[] = "shard";
static constexpr float kRevealSeconds = 2; // until the player has seen what was in the chest

void SceneChest::OpenScene() {
    // The flag is static because the room that will read it doesn't exist until the scene is
    // loaded.
    UpdateUIHeader = true;
    SceneConfig::LoadScene(SceneConfig::SCENE_CHEST);
}

bool SceneChest::isChestOpen() { return DBHelper::IsRoomBuilt(HomeRoom::Chest); }

bool SceneChest::CanOpenChest() {
    if (!isChestOpen()) return false;
    return std::ranges::any_of(DBHelper::GetListChestBox(), [](const ChestBoxItem& box) {
        // Chests the player owns count for every kind. A hero shard chest counts only in this way,
        // not for an opening that is due.
        return box.ChestCount() > 0 || (box.chestType != kHeroChest && ChestBox::canOpenChest(box));
    });
}

// ---- the room

void SceneChest::OnStart() {
    MyScene::OnStart();
    // Reading the flag also clears it, so a room that starts later inside a dialog leaves the
    // header alone.
    if (std::exchange(UpdateUIHeader, false)) ShowHeader();
    for (const auto& box : m_ListChestBox) {
        box->actions = Actions();
        box->ClickOpenDetail = [this](const Text& kind) { OpenChestDetail(kind); };
    }
    m_ChestPremium->ClickOpenDetail = [this](const Text& kind) { CheckShowPopupChest(kind); };
    UpdateListChest();
    if (TutorialMgr::IsTutorialOpened("tutorial_build")) TutorialTrigger::Trigger("open_first_chest");
    AdMediationMgr::CheckReloadRewardVideo();
    TutorialTrigger::TriggerUnlockRoom(static_cast<int>(HomeRoom::Chest));
}

void SceneChest::OnEnable() { Notifications::Observe(this, GameEvent::EVENT_SHOP_CLOSE); }
void SceneChest::OnDisable() {
    Notifications::Leave(this);
    if (PopupChestDetail* details = PopupChestDetail::Existing()) details->RemovePopup();
}

void SceneChest::ShowHeader() {
    UIHeader* header = UIHeader::getInstance();
    header->ShowTitle(LanguageUtils::Caption("chest"));
    header->ShowBtnBack(OnBackPress);
    header->ShowMoney();
    header->Show();
}

void SceneChest::OnBackPress() {
    if (!TutorialMgr::IsTutorialOpened("tut_upgrade_hero"))
        TutorialTrigger::SuggestHomeTrigger("chest_to_equipment_1_5_normal");
    HMGameLog::LogScreen(SceneConfig::SCENE_HOME, SceneConfig::SCENE_CHEST);
    SceneHome::ReturnFrom("chest");
}

void SceneChest::UpdateListChest() {
    const auto items = DBHelper::GetListChestBox();
    // Boxes and items are paired by position, so the order of m_ListChestBox must follow that of
    // GetListChestBox. The shorter list sets the end, and boxes beyond it stay as they are.
    for (std::size_t i = 0; i < std::min(items.size(), m_ListChestBox.size()); i++) {
        m_ListChestBox[i]->chestBoxItem = items[i];
        m_ListChestBox[i]->UpdateUI();
    }
    const auto save = DBHelper::GetGameData();
    const bool hasPremium = save && save->level >= DBHelper::GetConfigInt(Tuning::CHEST_PREMIUM_LEVEL);
    m_ChestPremium->SetActive(hasPremium);
    if (hasPremium) m_ChestPremium->ShowChestPremium();
    Notifications::Post(GameEvent::UPDATE_MONEY);
}

// A pack may have brought chests.
void SceneChest::OnShopClose() {
    UpdateListChest();
    // This reaches the details dialog, which draws its own box. The room doesn't observe the
    // event, so it has to redraw itself first.
    Notifications::Post(GameEvent::EVENT_UPDATE_CHEST);
}

// The details close with the room, so no box that has these outlives it.
ChestBoxActions SceneChest::Actions() {
    return {.ActionOpenOne = std::bind_front(&SceneChest::OpenOneChest, this),
            .ActionOpenAll = std::bind_front(&SceneChest::OpenAllChest, this),
            .ActionOpenOneRuby = std::bind_front(&SceneChest::OpenOneChestRuby, this),
            .ActionOpenTenRuby = std::bind_front(&SceneChest::Open10ChestRuby, this),
            .ActionOpenFreeChest = std::bind_front(&SceneChest::OpenFreeChest, this),
            .ActionOpenAdsChest = std::bind_front(&SceneChest::OpenAdsChest, this)};
}

void SceneChest::OpenChestDetail(const Text& kind) {
    if (IsLive()) PopupChestDetail::getInstance()->Show(kind, Actions());
}

void SceneChest::CheckShowPopupChest(const Text& kind) {
    // The premium chest opens its details only while this remote setting is above 0; the other
    // boxes go to OpenChestDetail directly.
    if (GetRemoteConfigInt(MyFirebase::SHOW_CHEST_DETAIL) > 0) OpenChestDetail(kind);
}

// ---- the ways to open a chest

void SceneChest::OpenOneChest(const Text& kind, const Text& uid) {
    const auto show = [this, kind](const OpenChestResponse& answer) {
        ShowResult({.kind = kind, .offersLoneWeapon = true}, answer.data);
    };
    APIHelper::OpenChest({uid}, WhenDone(this, show).Behind("Loading"));
}

// Those whom the room was explained to hear it, however they open their first one.
void SceneChest::CommentOnFirstChest() {
    if (TutorialMgr::IsTutorialOpened("tutorial_open_chest"))
        TutorialTrigger::Trigger("tutorial_open_chest_after_openned");
}

void SceneChest::OpenAllChest(const Text& kind, const List<Text>& uids) {
    // The number of chests goes along for the daily missions: seven uids are recorded as seven
    // openings. numForRuby stays 0, so the reveal offers no repeat.
    APIHelper::OpenChest(uids, WhenOpened({.kind = kind, .count = uids.Count()}));
}

void SceneChest::OpenOneChestRuby(const Text& kind) {
    // Hero shard chests are bought through another operation. The turn is made here because
    // "again" in the reveal comes back to this method with the same kind.
    if (kind == kHeroChest) return OpenChestHeroShard();
    HMGameLog::LogChestOpen(kind, HMGameLogCode::open_chest_ruby_one);
    APIHelper::RubyOpenChest(kind, 1, WhenOpened({.kind = kind, .numForRuby = 1, .offersLoneWeapon = true}));
}

void SceneChest::Open10ChestRuby(const Text& kind) {
    if (kind == kHeroChest) return Open10ChestHeroShard();
    HMGameLog::LogChestOpen(kind, HMGameLogCode::open_chest_ruby_ten);
    APIHelper::RubyOpenChest(kind, 10, WhenOpened({.kind = kind, .count = 10, .numForRuby = 10}));
}

void SceneChest::OpenChestHeroShard() {
    HMGameLog::LogChestOpen(kHeroChest, HMGameLogCode::open_chest_ruby_one);
    APIHelper::OpenHeroShardChest(kHeroChest, 1, WhenOpened({.kind = kHeroChest, .numForRuby = 1}));
}

// They count as one, in the analytics and for the daily missions.
void SceneChest::Open10ChestHeroShard() {
    HMGameLog::LogChestOpen(kHeroChest, HMGameLogCode::open_chest_ruby_one);
    APIHelper::OpenHeroShardChest(kHeroChest, 10, WhenOpened({.kind = kHeroChest, .numForRuby = 10}));
}

void SceneChest::OpenFreeChest(const Text& kind) {
    HMGameLog::LogChestOpen(kind, HMGameLogCode::open_chest_free);
    APIHelper::OpenFreeChest(kind, WhenOpened({.kind = kind}));
}

void SceneChest::OpenAdsChest(const Text& kind) {
    // The log entry and the request wait in the callback, so neither is made at the click itself.
    AdUtils::AfterVideo(this, "chest_free_ad", [this, kind] { DoOpenAdsChest(kind); });
}

void SceneChest::DoOpenAdsChest(const Text& kind) {
    HMGameLog::LogChestOpen(kind, HMGameLogCode::open_chest_ad);
    APIHelper::OpenAdsChest(kind, WhenOpened({.kind = kind}));
}

// ---- what was in it

ResponseCallback<OpenChestResponse> SceneChest::WhenOpened(const Opening& opening) {
    // The opening is captured by value: the caller's object is a temporary that is gone when the
    // answer arrives.
    return WhenDone(this, [this, opening](const OpenChestResponse& answer) { ShowResult(opening, answer.data); })
        .Behind("Loading");
}

void SceneChest::ShowResult(const Opening& opening, const OpenChestData& opened) {
    UpdateListChest();
    // Heroes are gathered before the reveal starts, because its end presents whatever is in this
    // list. They are added, not assigned, so those still waiting from an earlier purchase stay.
    for (const auto& hero : opened.reward.unlock_heros) m_NewHeroes.Add(hero);
    ChestResultData result;
    result.listGears = opened.player_gears;
    result.listWeapons = opened.player_weapons;
    result.listBadges = opened.reward.badges;
    result.shard_inc = opened.reward.shard_inc;
    result.gold = opened.reward.gold;
    // CheckNewWeapon is asked only after the two cheaper conditions hold. If it takes the weapon,
    // there is no reveal, and so OpenChestFinishCallback doesn't run for this opening.
    const bool isOffered = opening.offersLoneWeapon && result.HasOnlyOneWeapon() &&
                           PopupEquipWeapon::CheckNewWeapon(result.listWeapons, nullptr);
    if (!isOffered) Reveal(opening, result);
    CallLater(&SceneChest::CommentOnFirstChest, kRevealSeconds);
    DailyMissionUtils::RecordOpenChest(opening.kind, opening.count);
    Notifications::Post(GameEvent::EVENT_UPDATE_CHEST);
}

void SceneChest::Reveal(const Opening& opening, const ChestResultData& result) {
    // This function is copied into the reveal and into "again", and both may call it. The shared
    // flag makes the copies act as one, so the follow-up runs once; a plain bool would be separate
    // in each copy. The Ref is tested because the reveal can outlast the room.
    const auto finish = [room = Ref(this), kind = opening.kind, weapons = result.listWeapons,
                         isDone = std::make_shared<bool>(false)](OpenNextAction) {
        if (room && !std::exchange(*isDone, true)) room->OpenChestFinishCallback(kind, weapons);
    };
    PopupChestOpen* reveal = PopupChestOpen::getInstance();
    const auto config = DBHelper::GetChestConfigByType(opening.kind);
    // Without a config there is no price to show, so even a purchase for rubies then gets the
    // plain reveal.
    if (opening.numForRuby == 0 || !config)
        return reveal->ShowWithChestAnim(opening.kind, "open_chest", result, finish, PopupChestOpen::kAmongDialogs);

    // What follows this reveal opens first, so that it lies below whatever the next purchase brings.
    const auto again = [room = Ref(this), finish, num = opening.numForRuby](const Text& kind) {
        finish(OpenNextAction::None);
        if (room) num == 1 ? room->OpenOneChestRuby(kind) : room->Open10ChestRuby(kind);
    };
    // The price shown for "again" is for the same number as was just bought, 1 or 10.
    const int price = PriceOfChests(*config, opening.numForRuby).Amount(Currency::Ruby);
    reveal->ShowWithAgain("open_chest", opening.kind, price, again, result, finish, PopupChestOpen::kAmongDialogs);
}

void SceneChest::OpenChestFinishCallback(const Text& kind, const Rows<DBPlayerWeapon>& weapons) {
    OpenChestDetail(kind);
    PresentNewHeroes();
    // A lone weapon that was offered in place of the reveal was already handled in ShowResult and
    // doesn't come through here.
    PopupEquipWeapon::CheckNewWeapon(weapons, nullptr);
}

// After "again" the heroes of the last purchase may still wait below the reveal: the new ones follow them.
void SceneChest::PresentNewHeroes() {
    // One batch is presented at a time. If hero C arrives while A and B are on screen, this
    // returns and C stays in the list. Closing the batch clears the flag and calls again, which
    // shows C; the call after that finds the list empty and stops.
    if (m_IsPresenting || m_NewHeroes.empty()) return;
    m_IsPresenting = true;
    const auto goOn = [room = Ref(this)] {
        if (!room) return;
        room->m_IsPresenting = false;
        room->PresentNewHeroes();
    };
    // The exchange empties the list as it hands the heroes over, so no batch is shown twice.
    PopupUnlockHero2::getInstance()->Show("unlock_hero", goOn, std::exchange(m_NewHeroes, {}));
}
