#include "hero_screens/craft/PopupSelectCraftHero.h"

#include "data/facade/Heroes.h"
#include "engine/core/UnlessGone.h"
#include "framework/objects/ObjectUtils.h"
#include "shell/dialogs/PopupHeroBusy.h"

REFLECT_COMPONENT(PopupSelectCraftHero, CraftPicker, FIELDS(m_PrefabHeroItem), METHODS())

void PopupSelectCraftHero::Show(Chosen onChosen) {
    m_OnChosen = std::move(onChosen);
    MyUtils::RemoveAllChildrenObject(*listItemHolder);
    for (const auto& hero : DBHelper::GetListUnlockedHero()) {
        ItemCraftHeroItem& cell = *MyUtils::AddCell(m_PrefabHeroItem, *listItemHolder);
        cell.SetHero(hero);
        cell.SetSelected(false);
        cell.SetBusy(hero->m_BusyStatus);
        cell.OnClickHeroItem = [this](const Shared<HeroModel>& clicked) { OnClickHero(clicked); };
    }
    Show();
}

void PopupSelectCraftHero::OnClickHero(const Shared<HeroModel>& hero) {
    if (hero->m_BusyStatus <= 0) return CloseWith(m_OnChosen, hero);
    PopupHeroBusy::getInstance()->Show(PopupHeroBusy::kCrafting, hero->m_BusyStatus,
                                       UnlessGone(this, &PopupSelectCraftHero::ClickCancel));
}
