/*
 * Announces a new account level with its rewards and a room unlocked by it, then hands control
 * back through the stored action once the player confirms.
 */
#include "shell/PopupPlayerLevelUp.h"

#include "data/facade/Rooms.h"
#include "engine/values/Case.h"
#include "framework/LanguageUtils.h"
#include "framework/SoundConfig.h"
#include "shop/OfferRewards.h"

REFLECT_COMPONENT(PopupPlayerLevelUp, PopupBase, FIELDS(txtLevelUp, txtUnlockRoom, listRewardHolder), METHODS(ClickOk))

void PopupPlayerLevelUp::Show(Action onNext, int level, const OfferData& rewards) {
    actionNext = std::move(onNext);
    PopupBase::Show();
    txtLevelUp->SetText(std::to_string(level));
    const auto rooms = DBHelper::GetListRoom();
    // The level must match exactly, and only the first such room is named. Without a match the
    // line is hidden.
    const auto room = std::ranges::find(rooms, level, [](const auto& r) { return r->unlock_level; });
    txtUnlockRoom->SetActive(room != rooms.end());
    if (room != rooms.end())
        txtUnlockRoom->SetText(ToUpper(LanguageUtils::GetLocalizeString("you_can_unlock", "You Can Unlock") + " " +
                                       LanguageUtils::GetLocalizeShort((*room)->room_name)));
    OfferMgr::Show(rewards, *listRewardHolder);
    SoundConfig::PlaySoundLevelUpAccount();
}

void PopupPlayerLevelUp::ClickOk() {
    // The action is moved out before the popup goes, so it runs from a local after removal, and a
    // second click finds nothing to run.
    const Action next = std::exchange(actionNext, nullptr);
    RemovePopup();
    if (next) next();
}
