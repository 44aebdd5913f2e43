#include "shop/reveal/PopupChestOpen.h"

#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/tuning/ChestTuning.h"
#include "engine/core/Make.h"
#include "engine/core/UnlessGone.h"
#include "engine/tween/Tween.h"
#include "engine/ui/widgets/Theme.h"
#include "engine/values/Case.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/sound/SoundConfig.h"
#include "framework/text/LanguageUtils.h"
#include "services/analytics/HMGameLog.h"
#include "shell/cards/BasicSlotItem.h"
#include "shell/cards/ItemMaterial.h"
#include "shell/cards/ItemReward.h"
#include "shell/header/CountFXManager.h"
#include "shell/rewards/ChestAnimation.h"
#include "shop/reveal/OfferRewards.h"

REFLECT_COMPONENT(PopupChestOpen, PopupBase,
                  FIELDS(txtTitle, txtRewards, listItems, btnHolder, chestAnimation, btnAgain, btnGotoChest, btnChange,
                         openAgainMaterial),
                  METHODS(ClickClose, OpenAgainClick, GoToChestClick, ClickChange))

namespace {

constexpr float kBetweenItems = 0.05f, kPopSeconds = 0.2f, kPopScale = 1.3f;
constexpr float kCoinsTakeOff = 0.25f;

void tweenItem(Component& cell, float delay) {
    cell.GetObject()->SetLocalScale(0);
    Tween::On(&cell).Delay(delay).Scale(kPopScale, kPopSeconds).Scale(1, kPopSeconds).RealTime();
}

template <class Cell>
void PopIn(const Object& list) {
    float delay = 0;
    for (Cell* cell : list.GetComponentsInChildren<Cell>()) {
        tweenItem(*cell, delay);
        delay += kBetweenItems;
    }
}

}

PopupChestOpen* PopupChestOpen::getInstance() {
    return Singletons::CopyTemplate("Prefabs/UI/Chest/PopupChestOpen", "PopupChestOpen")
        ->GetComponent<PopupChestOpen>();
}

// ---- opening

void PopupChestOpen::ShowWithChestAnim(const Text& chestType, const Text& titleCode, const ChestResultData& result,
                                       Next onClose, int sortingOrder) {
    if (sortingOrder == kAmongDialogs)
        Object::KeepAcrossScenes(GetObject()); // in the scene it would lie below them all
    actionNext = std::move(onClose);
    ShowListItems(titleCode, result);
    for (Object* later : {listItems.Get(), btnHolder.Get()}) later->SetActive(false);
    txtRewards->SetActive(false);
    btnAgain->SetActive(false);
    btnGotoChest->SetActive(false);
    btnChange->SetActive(result.showBtnChange);
    NeedBelow<Canvas>(*GetObject()).SetSortingOrder(sortingOrder);
    chestAnimation->OnAnimEvent = UnlessGone(this, &PopupChestOpen::ShowItemAfterAnim);
    chestAnimation->ShowOpenAnim(chestType, result.HasHeroShardLegend());
}

void PopupChestOpen::ShowWithAgain(const Text& titleCode, const Text& chestType, int rubyPrice, Again onAgain,
                                   const ChestResultData& result, Next onClose, int sortingOrder) {
    ActionOpenAgain = std::move(onAgain);
    chest_type = chestType;
    ShowWithChestAnim(chestType, titleCode, result, std::move(onClose), sortingOrder);
    const auto save = DBHelper::GetGameData();
    const std::int64_t rubies = save ? save->ruby : 0;
    btnAgain->SetActive(true);
    openAgainMaterial->SetCustom(GameUtils::LoadImageAt("Images/UI/icon_ruby"),
                                 std::to_string(rubies) + "/" + std::to_string(rubyPrice),
                                 Theme::ColorOf(rubies < rubyPrice ? "bad" : "white"));
}

void PopupChestOpen::ShowAnimReveal(const Text& titleCode, const ChestResultData& result, Next onClose,
                                    int sortingOrder) {
    ShowWithChestAnim("craft", titleCode, result, std::move(onClose), sortingOrder);
    const auto save = DBHelper::GetGameData();
    const bool knowsChests = save && save->level >= DBHelper::GetConfigInt(Tuning::GO_TO_CHEST_LEVEL);
    btnGotoChest->SetActive(result.HasChest() && knowsChests && !result.disableGoToChest);
    txtRewards->SetActive(true);
}

Completion<OpenNextAction> PopupChestOpen::ShowAnimRevealAsync(const Text& titleCode, const ChestResultData& result,
                                                               int sortingOrder) {
    const Completion<OpenNextAction> closed;
    getInstance()->ShowAnimReveal(
        titleCode, result, [closed](OpenNextAction choice) { closed.Set(choice); }, sortingOrder);
    return closed;
}

void PopupChestOpen::ShowListItems(const Text& titleCode, const ChestResultData& result) {
    txtTitle->SetText(titleCode.empty() ? Text("") : ToUpper(LanguageUtils::GetLocalizeString(titleCode, "OPEN")));
    Show();
    OfferMgr::ShowChestResult(*listItems, result);
}

void PopupChestOpen::ShowItemAfterAnim() {
    listItems->SetActive(true);
    PopIn<ItemReward>(*listItems);
    PopIn<BasicSlotItem>(*listItems);
    btnHolder->SetActive(true);
    SoundConfig::PlaySoundOpenChest();
}

// ---- closing

void PopupChestOpen::ClickClose() {
    if (!std::exchange(m_IsClosing, true)) StartRoutine(DoClose());
}

void PopupChestOpen::OpenAgainClick() {
    if (m_IsClosing) return; // a double click mustn't buy twice
    ClickClose();
    if (ActionOpenAgain) ActionOpenAgain(chest_type);
}

void PopupChestOpen::GoToChestClick() {
    HMGameLog::LogButton("PopupChest", HMGameLogCode::button_go_to_chest);
    CloseWith(OpenNextAction::GoToChest);
}

Routine PopupChestOpen::DoClose() {
    const bool areFlying = CountFXManager::ShowFXCountRewards(*listItems);
    const Wait moment = areFlying ? RealSeconds(kCoinsTakeOff) : NextFrame();
    co_await moment;
    CloseWith(OpenNextAction::None);
}

void PopupChestOpen::CloseWith(OpenNextAction choice) {
    const Next next = std::exchange(actionNext, nullptr);
    RemovePopup();
    if (next) next(choice);
}
