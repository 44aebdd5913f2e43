/*
 * Shows the player's profile and lets them change name, medal and account. Show reads the stored
 * player and save afresh and fills every part. A pressed medal goes through SelectMedal to the
 * backend, and a new name comes back through ShowName. Linking starts at the social network, whose
 * success event reaches this popup while it is enabled and is handed on to AccountLink.
 */
#include "shell/account/PopupUserProfile.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/GiftOperations.h"
#include "data/facade/Account.h"
#include "data/facade/Ranks.h"
#include "engine/core/UnlessGone.h"
#include "engine/input/Clipboard.h"
#include "engine/values/Number.h"
#include "framework/dialogs/Toast.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/rules/Formulas.h"
#include "framework/text/LanguageUtils.h"
#include "services/analytics/HMGameLog.h"
#include "services/social/MyFacebookUtil.h"
#include "shell/account/AccountLink.h"
#include "shell/account/PopupChangeName.h"
#include "shell/dialogs/InfoPopups.h"
#include "shell/header/Avatar.h"
#include "shell/header/UIHeader.h"
#include "shell/widgets/FillBar.h"

REFLECT_COMPONENT(PopupUserProfile, PopupBase,
                  FIELDS(m_GridList, btnLinkFB, btnLogout, prefab_MedalItem, avatar, txtLevel, txtProfileName,
                         m_LbAppVersion, fillBar),
                  METHODS(OnClickUpdate, OnClickCopyID, LinkWithFacebook, OnClickLogOut))

namespace {
constexpr char kLocation[] = "user_profile";
constexpr float kCopyIsConfirmed = 1;
}

void PopupUserProfile::OnEnable() {
    MyFacebookUtil::getInstance()->OnLoginSuccess.Add(this, &PopupUserProfile::OnFBLoginSucess);
}
void PopupUserProfile::OnDisable() {
    // Takes only an instance that is there already, which may be none, instead of asking
    // getInstance for one.
    if (MyFacebookUtil* network = MyFacebookUtil::Existing()) network->OnLoginSuccess.Remove(this);
}

void PopupUserProfile::Show() {
    const auto player = DBHelper::GetPlayer();
    const auto save = DBHelper::GetGameData();
    // The level, experience and medal come from the save, so without one the popup goes away
    // unshown. A missing player only leaves the name and picture empty.
    if (!save) return RemovePopup();
    ShowName();
    avatar->LoadAvatar(player ? player->avatar : Text(""));
    avatar->SetMedal(save->medal);
    ShowExperience(*save);
    ShowMedals();
    // An fbid marks a linked player, who gets the log-out button. Others get the link button, but
    // only where the network is offered.
    const bool isLinked = player && !player->fbid.empty();
    btnLinkFB->SetActive(!isLinked && MyFacebookUtil::IsOffered());
    btnLogout->SetActive(isLinked);
    PopupBase::Show();
}

void PopupUserProfile::ShowName() {
    const auto player = DBHelper::GetPlayer();
    // Players choose this text themselves, so it is escaped lest the label read parts of it as
    // markup.
    txtProfileName->SetText(player ? Label::Escape(player->username) : Text(""));
}

void PopupUserProfile::ShowExperience(const DBGameData& save) {
    // A level below 1 counts as 1 in the formula.
    const double required = std::floor(MyUtils::fnExpRequire()({double(std::max(save.level, 1))}));
    // Rounded down: 250 of 400 gives 62.5, shown as 62%. A requirement of 0 shows 100% and avoids
    // the division.
    const int percent = required > 0 ? ToInt(std::floor(save.exp * 100.0 / required)) : 100;
    txtLevel->SetText(std::to_string(save.level));
    fillBar->SetValue(float(save.exp), float(required), std::to_string(percent) + "%");
}

void PopupUserProfile::ShowMedals() {
    // The old cells go first, or each Show would add the medals once more.
    MyUtils::RemoveAllChildrenObject(*m_GridList);
    for (const PlayerMedalModel& medal : DBHelper::GetPlayerMedalModels()) {
        MedalItem* cell = MyUtils::AddCell(prefab_MedalItem, *m_GridList);
        cell->OnClickMedal = [this](const PlayerMedalModel& chosen) { SelectMedal(chosen); };
        cell->SetMedal(medal);
    }
}

void PopupUserProfile::SelectMedal(const PlayerMedalModel& medal) {
    if (!medal.isUnlocked) return PopupMedalInfo::getInstance()->Show(medal);
    // Listeners hear of the medal at once, while the avatar here and the header wait for the
    // answer. The id is copied for that, as the medal itself may be gone by then.
    changeMedal(medal.medalId);
    APIHelper::WearMedal(medal.medalId, WhenDone(this, [this, id = medal.medalId](const auto&) {
                             avatar->SetMedal(id);
                             UIHeader::getInstance()->UpdateUI();
                         }));
}

void PopupUserProfile::OnClickUpdate() {
    // The name popup may call back after this one has gone, and the call is then dropped.
    PopupChangeName::getInstance()->Show(UnlessGone(this, &PopupUserProfile::ShowName));
}

void PopupUserProfile::OnClickCopyID() {
    Clipboard::Write(m_LbAppVersion->GetText());
    Toast::getInstance()->showToast(LanguageUtils::GetLocalizeShort("id_copied"), kCopyIsConfirmed);
}

void PopupUserProfile::LinkWithFacebook() {
    HMGameLog::LogClickLoginFB(kLocation);
    MyFacebookUtil::getInstance()->DoLoginFB();
}

void PopupUserProfile::OnFBLoginSucess(const FBUserInfo& user) {
    HMGameLog::LogLinkFbSuccess(kLocation);
    AccountLink::Begin(AccountLink::From::Profile, user);
}

void PopupUserProfile::OnClickLogOut() { AccountLink::LogOut(); }
