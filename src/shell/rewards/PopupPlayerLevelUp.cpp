/*
 * Presents a new level with its rewards and any room it unlocks, and continues with the caller's
 * action once the player confirms. The logo appears once and then repeats its idle animation.
 */
#include "shell/rewards/PopupPlayerLevelUp.h"

#include "data/facade/Rooms.h"
#include "engine/values/Case.h"
#include "framework/sound/SoundConfig.h"
#include "framework/text/LanguageUtils.h"
#include "shell/rewards/ChestAnimation.h"
#include "shell/startup/LogoAnim.h"
#include "shop/reveal/OfferRewards.h"

REFLECT_COMPONENT(PopupPlayerLevelUp, PopupBase,
                  FIELDS(txtLevelUp, txtUnlockRoom, listRewardHolder, logoAnim, chestAnimation), METHODS(ClickOk))

void PopupPlayerLevelUp::Show(Action onNext, int level, const OfferData& rewards) {
    actionNext = std::move(onNext);
    PopupBase::Show();
    txtLevelUp->SetText(std::to_string(level));
    ShowUnlockedRoom(level);
    logoAnim->ShowAnim("appear_level_up", [this] { ShowIdle(); });
    SoundConfig::PlaySoundLevelUpAccount();
    OfferMgr::Show(rewards, *listRewardHolder);
    chestAnimation->ShowOpenAnim("craft");
}

// Completed only through ClickOk, which runs the stored action, so a routine waiting on it resumes
// when the player confirms.
Completion<bool> PopupPlayerLevelUp::OpenAsync(int level, const OfferData& rewards) {
    const Completion<bool> closed;
    getInstance()->Show([closed] { closed.Set(true); }, level, rewards);
    return closed;
}

void PopupPlayerLevelUp::OnStart() {
    logoAnim->ShowAnim("appear_level_up_2", [this] { ShowIdle(); });
}
void PopupPlayerLevelUp::ShowIdle() { logoAnim->SetRepeatAnim("idle_level_up_2"); }

void PopupPlayerLevelUp::ShowUnlockedRoom(int level) {
    const auto rooms = DBHelper::GetListRoom();
    // Needs an exact match: with rooms unlocking at 3 and 5, level 4 finds none and the label is
    // hidden. If two rooms share a level, the first is named.
    const auto room = std::ranges::find(rooms, level, [](const auto& r) { return r->unlock_level; });
    txtUnlockRoom->SetActive(room != rooms.end());
    if (room != rooms.end())
        txtUnlockRoom->SetText(ToUpper(LanguageUtils::GetLocalizeString("you_can_unlock", "You Can Unlock") + " " +
                                       LanguageUtils::GetLocalizeShort((*room)->room_name)));
}

void PopupPlayerLevelUp::ClickOk() {
    // Taken out before it runs, because it may show this same popup again and store a new action,
    // which must not be cleared afterwards.
    const Action next = std::exchange(actionNext, nullptr);
    RemovePopup();
    if (next) next();
}
