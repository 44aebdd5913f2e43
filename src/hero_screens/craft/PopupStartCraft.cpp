#include "hero_screens/craft/PopupStartCraft.h"

#include "framework/objects/Notices.h"

REFLECT_COMPONENT(PopupStartCraft, PopupBase, FIELDS(panelInfo), METHODS(ClickStart, ClickCancel))

void PopupStartCraft::Show(CraftItemType type, const Row<DBComposeGearConfig>& recipe, const Shared<HeroModel>& hero,
                           std::function<void(bool)> onAnswer) {
    m_OnAnswer = std::move(onAnswer);
    panelInfo->UpdateData(type, recipe, hero);
    Show();
}

void PopupStartCraft::ClickCancel() {
    CloseWith(false);
    Notifications::Post(GameEvent::EVENT_CRAFT_CANCEL);
}

void PopupStartCraft::CloseWith(bool isOk) {
    const auto tell = std::exchange(m_OnAnswer, nullptr);
    RemovePopup();
    if (tell) tell(isOk);
}
