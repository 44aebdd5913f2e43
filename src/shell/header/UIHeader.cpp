/*
 * Runs the header that the menu screens share. A screen picks the navigation part with methods
 * such as ShowUserInfo, ShowTitle or ShowWayBack, and the counters with methods such as ShowMoney,
 * which go through ShowCounters so that at most one panel is visible. UpdateUI fills the labels
 * from the saved game, on showing and after a stamina request. isShow tells whether the header is
 * in use and gates that periodic request.
 */
#include "shell/header/UIHeader.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/ShopOperations.h"
#include "data/facade/Account.h"
#include "data/facade/Arena.h"
#include "data/facade/Config.h"
#include "data/facade/Rooms.h"
#include "data/tuning/StaminaTuning.h"
#include "engine/core/Make.h"
#include "engine/templates/Templates.h"
#include "engine/ui/layout/Canvases.h"
#include "engine/values/Case.h"
#include "features/events/TokenInfo.h"
#include "framework/objects/Notices.h"
#include "framework/objects/SimpleLog.h"
#include "framework/rules/Formulas.h"
#include "framework/rules/TimeFrames.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/text/LanguageUtils.h"
#include "shell/dialogs/PopupSettings.h"
#include "shell/header/Avatar.h"
#include "shell/header/CountFXManager.h"
#include "shell/header/MoneyPanel.h"
#include "shop/shortages/PopupStamina.h"
#include "shop/store/PopupShop.h"
#include "shop/store/PopupShopToken.h"

REFLECT_COMPONENT(UIHeader, Component,
                  FIELDS(m_PanelUserInfo, m_panelBackButton, m_panelCurrency, avatar, m_BtnBack, m_BtnHome,
                         btnAddStamina, btnSetting, m_LbTitle, m_LbUserName, m_LbLevel, m_LbGold, m_LbDiamond,
                         m_LbHeroSkill, txtReviveCount, expBar, iconStamina, m_HomeNotice, m_PanelArena, tokenInfo,
                         materialInfo, m_Badge, m_LbMaterial, txtArenaRuby, txtArenaToken, m_TransformGold,
                         m_TransformRuby, m_TransformEXP, m_TransformStamina),
                  METHODS(OnUpdateMoney, OnLeaveMenus, LookAfterStamina, ClickBack, ClickAvatar, ClickSettings,
                          goToShopGold, goToShopGem, goToAddStamina, ClickArenaToken))
static const Templates::RegisterFrame s_Frame(reflect::recordOf<UIHeader>, Templates::Frame::Bar, 1);

static constexpr float kFirstLook = 1, kBetweenLooks = 60;

UIHeader* UIHeader::getInstance() { return SingletonObject::getInstance("Prefabs/UI/Common/UIHeader", "UIHeader"); }

void UIHeader::ForceHide() {
    // Existing, because hiding a header that was never made shouldn't create one.
    if (UIHeader* header = Existing()) header->Hide();
}

void UIHeader::OnEnable() {
    Notifications::Observe(this, GameEvent::UPDATE_MONEY);
    Notifications::Observe(this, GameEvent::LEAVE_MENUS);
}
void UIHeader::OnDisable() { Notifications::Leave(this); }
void UIHeader::OnStart() {
    UI::PushBackHandler(&UIRect::Of(*m_panelBackButton), [this] { AnswerBackKey(); });
    CallLater(&UIHeader::LookAfterStamina, kFirstLook);
}

// ---- what it shows

void UIHeader::ShowOnLayer(int sortingOrder) {
    SetActive(true);
    isShow = true;
    NeedBelow<Canvas>(*GetObject()).SetSortingOrder(sortingOrder);
    UpdateUI();
    UpdateCountFx();
}

// With on false these targets are cleared, and CountFXManager sends the icons to m_AvaTransform
// instead. BattlePassToken has no counter here and isn't touched.
void UIHeader::SetCountFxTargets(bool on) {
    using enum CountFXManager::CountType;
    const std::pair<CountFXManager::CountType, Ref<UIRect>> counters[] = {
        {Gold, m_TransformGold}, {Ruby, m_TransformRuby}, {EXP, m_TransformEXP}, {Stamina, m_TransformStamina}};
    for (const auto& [type, counter] : counters)
        CountFXManager::getInstance()->SetTargetTransform(on ? counter.Get() : nullptr, type);
}

void UIHeader::Hide() {
    SetActive(false);
    // A stamina look that still comes after this ends without a request.
    isShow = false;
}

// The opposite of ShowTitle: player panel and settings on, back panel off. Without a player the
// picture stays as it was.
void UIHeader::ShowUserInfo() {
    m_PanelUserInfo->SetActive(true);
    m_panelBackButton->SetActive(false);
    btnSetting->SetActive(true);
    if (const auto player = DBHelper::GetPlayer()) avatar->LoadAvatar(player->avatar);
}

void UIHeader::ShowBtnAvatar(Action onClick) {
    m_panelBackButton->SetActive(false);
    m_OnClickAvatar = std::move(onClick);
}

void UIHeader::ShowTitle(const Text& title) {
    UpdateTitle(title);
    m_PanelUserInfo->SetActive(false);
    m_panelBackButton->SetActive(true);
    btnSetting->SetActive(false);
}
void UIHeader::UpdateTitle(const Text& title) { m_LbTitle->SetText(title); }

// Home and back are two looks for one stored action, and one of the two buttons is on at a time. A
// new call replaces the action of the former screen.
void UIHeader::ShowWayBack(Action onClick, bool isHome) {
    m_panelBackButton->SetActive(true);
    m_PanelUserInfo->SetActive(false);
    m_BtnBack->SetActive(!isHome);
    m_BtnHome->SetActive(isHome);
    m_OnClickBack = std::move(onClick);
}
void UIHeader::ShowHomeNotice(bool on) { m_HomeNotice->SetActive(on); }

void UIHeader::ShowRoom(int roomId, Action onClickBack) {
    const auto config = DBHelper::GetRoomConfigById(roomId);
    const auto room = DBHelper::GetPlayerRoom(roomId);
    const Text name = config ? LanguageUtils::GetLocalizeShort(config->room_name) : Text("");
    // Name and word are put in capitals before the number follows: "Forge" at level 3 reads "FORGE
    // LEVEL 3" in English.
    ShowTitle(ToUpper(name + " " + LanguageUtils::GetLocalizeString("level", "Level")) + " " +
              std::to_string(room->level));
    ShowBtnBack(std::move(onClickBack));
    // A screen that has hidden the currency panel keeps it hidden; ShowCounters resets it to
    // stamina when the counters next change.
    if (m_panelCurrency->GetObject()->IsActive()) m_panelCurrency->CheckRoom(roomId);
}

void UIHeader::ShowCounters(const Object* panel) {
    if (!m_panelCurrency->GetObject()->IsActive()) m_panelCurrency->ShowStamina(); // so it comes back
    // Null matches none of the four and so hides them all; ShowArenaInfo(false) relies on that.
    for (Object* each :
         {m_panelCurrency->GetObject(), materialInfo->GetObject(), m_PanelArena.Get(), tokenInfo->GetObject()})
        each->SetActive(each == panel);
}

// Goes back to stamina in any case, while ShowOnlyMoney keeps the counters that a visible panel
// already had, such as those from CheckRoom.
void UIHeader::ShowMoney() {
    ShowCounters(m_panelCurrency->GetObject());
    m_panelCurrency->ShowStamina();
}
void UIHeader::ShowOnlyMoney() {
    ShowCounters(m_panelCurrency->GetObject());
    m_panelBackButton->SetActive(false);
}
void UIHeader::ShowMaterialInfo() {
    ShowCounters(materialInfo->GetObject());
    materialInfo->ShowButtonAdd(World::Get().SceneName() != SceneConfig::SCENE_INVENTORY); // it leads there
    materialInfo->LoadData();
}
void UIHeader::ShowTokenInfo() {
    ShowCounters(tokenInfo->GetObject());
    const auto save = DBHelper::GetGameData();
    if (save) tokenInfo->ShowTokenInfo(save->tokens);
}
void UIHeader::ShowArenaInfo(bool on) {
    ShowCounters(on ? m_PanelArena.Get() : nullptr);
    UpdateUI();
}

void UIHeader::UpdateUI() {
    const auto save = DBHelper::GetGameData();
    if (!save) return;
    ShowAmount(*m_LbGold, save->gold);
    ShowAmount(*m_LbDiamond, save->ruby);
    ShowAmount(*m_LbMaterial, save->material ? save->material->m : 0);
    ShowAmount(*m_LbHeroSkill, save->data ? save->data->skillpoint : 0);
    ShowAmount(*txtArenaRuby, save->ruby);
    // The empty check comes first because the arena record is dereferenced; without one the
    // counter shows 0.
    ShowAmount(*txtArenaToken, DBHelper::IsEmptyArena() ? 0 : DBHelper::GetPlayerArena(/*forceReload*/ false)->token);
    m_Badge->LoadBadgeCount();
    materialInfo->SetGameData(*save);
    ShowPlayer(*save);
    SetStamina(*save);
}

void UIHeader::ShowPlayer(const DBGameData& save) {
    const auto player = DBHelper::GetPlayer();
    m_LbUserName->SetText(player ? Label::Escape(player->username) : Text(""));
    m_LbLevel->SetText(std::to_string(save.level));
    txtReviveCount->SetText(std::to_string(save.revive));
    // The level counts as at least 1. With 150 exp and a formula result of 600.7, floor gives 600
    // and the bar stands at 0.25. A need of 0 can't be divided by, so the bar is then full.
    const double need = std::floor(MyUtils::fnExpRequire()({double(std::max(save.level, 1))}));
    expBar->SetFill(need > 0 ? static_cast<float>(save.exp) / static_cast<float>(need) : 1);
    avatar->LoadAvatar(player ? player->avatar : Text(""));
    avatar->SetMedal(save.medal);
}

void UIHeader::SetStamina(DBGameData& save) {
    // A missing record is filled in on the given save before it is read: the button below needs a
    // type, and the label then shows 100 out of the maximum rather than a plus.
    if (!save.stamina) save.stamina = DBStamina{DBStamina::kRegenerates, 100, Time::UtcNow()};
    iconStamina->SetValueWithMax(save.stamina);
    btnAddStamina->SetInteractable(save.stamina->type == DBStamina::kRegenerates);
}

// ---- stamina comes back

void UIHeader::LookAfterStamina() {
    // The next look is booked first, so the cycle goes on whatever CheckGainStamina finds.
    CallLater(&UIHeader::LookAfterStamina, kBetweenLooks);
    CheckGainStamina();
}

// Asks for stamina only when the header is shown, the stamina regenerates and is below the
// maximum, and the time frame is no longer that of start_time. Within the same frame nothing is
// due, so most looks cost no request.
void UIHeader::CheckGainStamina() {
    const auto save = DBHelper::GetGameData();
    if (!isShow) return;
    if (!save || !save->stamina) return SimpleLog::Log("Null stamina");
    const DBStamina& stamina = *save->stamina;
    if (stamina.type != DBStamina::kRegenerates ||
        stamina.value >= DBHelper::GetConfigInt(Tuning::STAMINA_MAX_OF_HEADER))
        return;
    const int hours = DBHelper::GetConfigInt(Tuning::STAMINA_GAIN_TIME);
    if (MyUtils::GetTimeFrameNow(hours) == MyUtils::GetTimeFrameStr(hours, stamina.start_time)) return;
    const auto show = [this](const auto&) { UpdateUI(); };
    APIHelper::GainStamina(WhenDone(this, show).OnRefused(show)); // the player didn't ask: nothing to explain
}

// ---- its buttons

void UIHeader::AnswerBackKey() const {
    // A live home button goes before the back button. The topmost object at the button's centre
    // must lie below the button in the object tree, so when a dialog covers it, or nothing is
    // found there, the key does nothing.
    Button& way = m_BtnHome->IsLive() ? *m_BtnHome : *m_BtnBack;
    const Object* top = World::Get().Module<Canvases>().TopAt(UIRect::Of(*way.GetObject()).CanvasCenter());
    if (top && top->IsBelow(*way.GetObject())) way.Click(); // only where a finger could
}
void UIHeader::ClickBack() {
    // Called through a copy, because the action may open a screen that replaces m_OnClickBack
    // while it still runs.
    if (const Action back = m_OnClickBack) back();
}
void UIHeader::ClickAvatar() {
    // Copied for the same reason as in ClickBack.
    if (const Action open = m_OnClickAvatar) open();
}
// Opened from here, the dialog shows its links and pauses nothing.
void UIHeader::ClickSettings() { PopupSettings::getInstance()->ShowSettings(/*isInMission*/ false); }
void UIHeader::goToShopGold() { PopupShop::CheckShowPopup(ShopTab::Gold); }
void UIHeader::goToShopGem() { PopupShop::CheckShowPopup(ShopTab::Ruby); }
void UIHeader::goToAddStamina() { PopupStamina::getInstance()->Show("ui_header"); }
void UIHeader::ClickArenaToken() { PopupShopToken::getInstance()->Show("Images/Arena/arena_token", "arena_token"); }
