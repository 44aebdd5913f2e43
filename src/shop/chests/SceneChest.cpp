#include "shop/chests/SceneChest.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/ChestOperations.h"
#include "data/facade/Rooms.h"
#include "economy/chests/ChestCosts.h"
#include "framework/objects/Notices.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/text/LanguageUtils.h"
#include "services/analytics/HMGameLog.h"
#include "shell/header/UIHeader.h"
#include "shell/home/SceneHome.h"
#include "shop/chests/ChestBox.h"
#include "shop/reveal/PopupChestOpen.h"

REFLECT_COMPONENT(SceneChest, MyScene, FIELDS(listChestBox), METHODS())

static constexpr int kRevealOrder = 100;

void SceneChest::OpenScene() { SceneConfig::LoadScene(SceneConfig::SCENE_CHEST); }

bool SceneChest::isChestOpen() { return DBHelper::IsRoomBuilt(HomeRoom::Chest); }

bool SceneChest::CanOpenChest() {
    if (!isChestOpen()) return false;
    return std::ranges::any_of(DBHelper::GetListChestBox(), [](const ChestBoxItem& item) {
        return item.ChestCount() > 0 || (item.chestType != "shard" && ChestBox::CanOpenFreeChest(item));
    });
}

void SceneChest::OnStart() {
    MyScene::OnStart();
    UIHeader* header = UIHeader::getInstance();
    header->ShowTitle(LanguageUtils::Caption("chest"));
    header->ShowBtnBack([] {
        SceneHome::FROM_SCENE = "chest";
        SceneConfig::LoadScene(SceneConfig::SCENE_HOME);
    });
    header->ShowMoney();
    header->Show();
    for (const auto& box : listChestBox) {
        box->ActionOpen = [this](const Text& type, const List<Text>& uids) {
            APIHelper::OpenChest(uids, ShowResult(type));
        };
        box->ActionOpenFreeChest = [this](const Text& type) {
            HMGameLog::LogChestOpen(type, HMGameLogCode::open_chest_free);
            APIHelper::OpenFreeChest(type, ShowResult(type));
        };
        box->ActionOpenRuby = [this](const Text& type, int num) { OpenForRuby(type, num); };
    }
    UpdateListChest();
}

void SceneChest::UpdateListChest() {
    const auto items = DBHelper::GetListChestBox();
    for (std::size_t i = 0; i < std::min(items.size(), listChestBox.size()); i++) listChestBox[i]->Show(items[i]);
    UIHeader::getInstance()->UpdateUI();
}

void SceneChest::OpenForRuby(const Text& type, int num) {
    const bool countsAsOne = num == 1 || type == "shard";
    HMGameLog::LogChestOpen(type,
                            countsAsOne ? HMGameLogCode::open_chest_ruby_one : HMGameLogCode::open_chest_ruby_ten);
    if (type == "shard")
        APIHelper::OpenHeroShardChest(type, num, ShowResult(type, num));
    else
        APIHelper::RubyOpenChest(type, num, ShowResult(type, num));
}

void SceneChest::Reveal(const Text& type, int numForRuby, const ChestResultData& result) {
    PopupChestOpen* popup = PopupChestOpen::getInstance();
    const auto boxes = DBHelper::GetListChestBox();
    const auto box = std::ranges::find(boxes, type, &ChestBoxItem::chestType);
    if (numForRuby == 0 || box == boxes.end() || !box->chestConfig)
        return popup->ShowWithChestAnim(type, "open_chest", result, nullptr, kRevealOrder);
    const int price = PriceOfChests(*box->chestConfig, numForRuby).Amount(Currency::Ruby);
    const auto again = [room = Ref(this), numForRuby](const Text& same) { room->OpenForRuby(same, numForRuby); };
    popup->ShowWithAgain("open_chest", type, price, again, result, nullptr, kRevealOrder);
}

ResponseCallback<OpenChestResponse> SceneChest::ShowResult(const Text& type, int numForRuby) {
    return WhenDone(this, [this, type, numForRuby](const OpenChestResponse& answer) {
        UpdateListChest();
        ChestResultData result;
        result.listGears = answer.data.player_gears;
        result.listWeapons = answer.data.player_weapons;
        result.listBadges = answer.data.reward.badges;
        result.shard_inc = answer.data.reward.shard_inc;
        result.gold = answer.data.reward.gold;
        Reveal(type, numForRuby, result);
        Notifications::Post(GameEvent::EVENT_UPDATE_CHEST);
    });
}
