#include "arena/prepare/ArenaTeamCards.h"

#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/records/Boards.h"
#include "data/rules/HeroPower.h"
#include "engine/values/Number.h"
#include "shell/cards/BasicSlotItem.h"
#include "shell/cards/ItemHero.h"

REFLECT_COMPONENT(ArenaTeamHeroA, Component,
                  FIELDS(itemHero, imgLock, powerHolder, slotItem, txtIndex, txtPower, heroStar, index),
                  METHODS(OnClick))
REFLECT_COMPONENT(ArenaTeamHeroB, Component, FIELDS(itemHero, txtPower, slotItem, scoreItem, heroStar), METHODS())

void ArenaTeamHeroA::OnCreate() { SetHero(nullptr); }

void ArenaTeamHeroA::SetHero(const Shared<HeroModel>& hero) {
    _heroModel = hero ? HeroUtils::OwnCopy(*hero)->CalcStats() : nullptr;
    imgLock->SetActive(isEmpty());
    for (Object* part : {itemHero->GetObject(), slotItem->GetObject(), heroStar->GetObject(), powerHolder.Get()})
        part->SetActive(!isEmpty());
    if (isEmpty()) return;
    itemHero->m_HeroData = _heroModel;
    itemHero->UpdateUI();
    txtPower->SetText(Grouped(_heroModel->m_TotalPower));
    slotItem->SetWeapon(_heroModel->m_Weapon);
    heroStar->ChangeStar(_heroModel->m_Evolve);
}

void ArenaTeamHeroA::OnClick() {
    if (ClickRemoveHero) ClickRemoveHero(index);
}

void ArenaTeamHeroB::SetArenaHero(const DBArenaHero& hero) {
    const auto config = DBHelper::getHeroConfig(hero.heroId);
    if (!config) return;
    itemHero->SetBasicHero(config, hero.level, hero.evolve);
    scoreItem->SetActive(hero.power > 0);
    txtPower->SetText(Grouped(hero.power));
    heroStar->ChangeStar(hero.evolve);
    slotItem->LoadDefaultWeapon(static_cast<HeroClass>(config->hero_class));
    for (const DBArenaHeroItem& item : hero.hero_items) {
        const bool isWeapon = item.type == static_cast<int>(GearType::Weapon);
        const auto weapon = isWeapon ? DBHelper::GetWeaponConfig(item.item_id) : nullptr;
        if (!weapon) continue;
        weapon->m_Level = item.item_level;
        slotItem->SetWeapon(weapon);
    }
}
