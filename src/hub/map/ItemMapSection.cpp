/*
 * Shows one section of the hub's map with its lock, highlight and notice, and reports a press on
 * it. UpdateUI has to run first: it works out isLock, by which OnClick chooses between calling
 * OnClickSection and explaining the lock. SetSelected sets the alpha anew, locked or not, so the
 * later of the two calls decides how the section looks.
 */
#include "hub/map/ItemMapSection.h"

#include "data/facade/Account.h"
#include "data/facade/Config.h"
#include "data/tuning/ModeTuning.h"
#include "engine/tween/Tween.h"
#include "framework/dialogs/Toast.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/text/FillText.h"
#include "framework/text/LanguageUtils.h"

REFLECT_COMPONENT(ItemMapSection, Component, FIELDS(name_code, imgLock, txtName, imgMap, ignore_lock), METHODS(OnClick))

static constexpr float kLockedAlpha = 0.5f, kUnselectedAlpha = 0.3f, kLockIsExplained = 2;

int ItemMapSection::UnlockLevel(const Text& section) {
    return DBHelper::GetConfigInt(Tuning::UNLOCK_LEVEL.Of(section));
}

bool ItemMapSection::CheckLock() const {
    if (ignore_lock || name_code == "campaign") return false;
    const auto player = DBHelper::GetGameData();
    const auto key = Tuning::UNLOCK_LEVEL.Of(name_code);
    const auto [isConfigured, level] = DBHelper::GetGameConfigInt(key.Name(), key.defaultValue);
    // A section also stays locked while the player's data or its configured level is missing. With
    // a level of 10, a player at 9 is kept out and one at 10 gets in.
    return !player || !isConfigured || player->level < level;
}

void ItemMapSection::UpdateUI() {
    isLock = CheckLock();
    imgLock->SetActive(isLock);
    if (isLock) SetAlpha(kLockedAlpha);
    txtName->SetText(LanguageUtils::GetLocalizeShort(name_code));
}

void ItemMapSection::SetAlpha(float alpha) {
    imgMap->SetAlpha(alpha);
    txtName->SetAlpha(alpha);
}

void ItemMapSection::SetSelected(const Text& section) {
    constexpr float kSeconds = 0.1f, kSelectedScale = 1.2f;
    const bool isSelected = section == name_code;
    SetAlpha(isSelected ? 1 : kUnselectedAlpha);
    // Stops a scaling still under way, or two tweens would pull at the same scale when sections
    // are switched quickly.
    Tween::KillOn(GetObject());
    Tween::On(this).Scale(isSelected ? kSelectedScale : 1, kSeconds);
}

void ItemMapSection::ShowNotice(bool isShow) { MyUtils::ShowNoticeOnObject(GetObject(), isShow); }

void ItemMapSection::OnClick() {
    if (!isLock) {
        if (OnClickSection) OnClickSection(name_code);
        return;
    }
    const Text message = LanguageUtils::GetLocalizeString("lock_" + name_code, "");
    const auto player = DBHelper::GetGameData();
    const bool isHighEnough = player && player->level >= UnlockLevel(name_code); // it is locked for another reason
    // The level is explained only when it is what the player lacks: at a required level of 10, a
    // player at 12 gets the other toast, as does anyone when the section has no lock text.
    if (message.empty() || isHighEnough) return Toast::getInstance()->ShowComingShoon();
    Toast::getInstance()->showToast(MyUtils::FillText(message, {std::to_string(UnlockLevel(name_code))}),
                                    kLockIsExplained);
}
