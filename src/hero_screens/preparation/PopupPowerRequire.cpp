/*
 * Lists ways to make the current hero stronger and runs the one that the player picks. Show first
 * prepares a rental weapon from remote configuration, then draws the rows, which read that offer.
 * A click comes back through ClickAction, which either leaves for another screen or starts the
 * rental. A rented weapon is confirmed by the backend, passed to PopupEquipWeapon and followed by
 * PlayNow, so the mission can go on.
 */
#include "hero_screens/preparation/PopupPowerRequire.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/ItemOperations.h"
#include "data/facade/Account.h"
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/facade/Rooms.h"
#include "data/rules/HeroPower.h"
#include "data/state/GameDataManager.h"
#include "engine/core/Notifications.h"
#include "engine/core/UnlessGone.h"
#include "engine/json/Json.h"
#include "engine/values/Number.h"
#include "framework/objects/Notices.h"
#include "framework/rules/AnyOf.h"
#include "framework/rules/Formulas.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/text/LanguageUtils.h"
#include "hero_screens/preparation/PopupEquipWeapon.h"
#include "services/ads/AdUtils.h"
#include "services/analytics/HMGameLog.h"
#include "services/remote/ItemKeys.h"
#include "shell/cards/BasicSlotItem.h"
#include "shop/chests/PopupChest.h"
#include "shop/chests/SceneChest.h"

REFLECT_COMPONENT(PopupPowerRequire, PopupBase, FIELDS(listItemPowerUp, m_SlotWeapon),
                  METHODS(PlayNow, Prepare, ClickClose))

void PopupPowerRequire::Show() {
    // Forgets the previous offer first: if OfferRent returns early or fails, the rental row stays
    // hidden instead of showing an old weapon.
    m_RentWeaponModel = nullptr;
    World::Guard("rent offer", [this] { OfferRent(); }); // a wrong configuration must not lock the way on
    PopupBase::Show();
    // Must follow OfferRent, since ShowRent reads the model and the price that it prepares.
    for (const auto& row : listItemPowerUp) ShowRow(*row);
}

void PopupPowerRequire::ShowRow(ItemPowerUp& row) {
    row.UpdateUI();
    row.ActionClick = UnlessGone(this, &PopupPowerRequire::ClickAction);
    switch (row.type) {
        case PowerUpType::BetterEquipment:
            // The row stays visible while chests are closed; the flag goes to its action button.
            return row.SetActionButton(SceneChest::isChestOpen());
        case PowerUpType::LevelUpHero:
            return row.SetActionButton(true);
        case PowerUpType::Craft:
            return row.SetActionButton(DBHelper::IsRoomBuilt(HomeRoom::Craft));
        case PowerUpType::RentWeapon:
            return ShowRent(row);
    }
}

void PopupPowerRequire::ClickAction(PowerUpType type) {
    switch (type) {
        case PowerUpType::BetterEquipment:
            return GetBetterGear();
        case PowerUpType::LevelUpHero:
            return LevelUp();
        case PowerUpType::Craft:
            return Crafting();
        case PowerUpType::RentWeapon:
            return RentWeapon(_rentWeapon.type, _rentWeapon.price);
    }
}

void PopupPowerRequire::ShowRent(ItemPowerUp& row) {
    const auto& weapon = m_RentWeaponModel;
    // Without a model the whole row disappears, not just its button.
    row.SetActive(bool(weapon));
    if (!weapon) return;
    row.UpdateButtonType(_rentWeapon.type, _rentWeapon.price);
    row.SetWeaponImage(weapon->m_WeaponConfigId);
    row.m_LbMsg->SetText(LanguageUtils::GetLocalizeShort(weapon->m_Name) + "\n" +
                         LanguageUtils::GetLocalizeShort("Power") + ": " + std::to_string(ToInt(weapon->CalcPower())) +
                         "\n" + LanguageUtils::GetLocalizeShort("For one mission"));
    m_SlotWeapon->SetWeapon(weapon);
}

void PopupPowerRequire::OfferRent() {
    const Text configured = GetRemoteConfigValue(MyFirebase::RENT_GEAR);
    const auto player = DBHelper::GetGameData();
    // RandomWeapon dereferences the current hero and the price needs the player's level, so both
    // must exist before going on.
    if (configured.empty() || !player || !GameDataManager::getInstance()->m_CurHero) return;
    _rentWeapon = json::Parse<::RentWeapon>(configured);
    // A price formula replaces the fixed price. It is evaluated with the player's level and
    // rounded down: a result of 17.5 costs 17.
    if (!_rentWeapon.fprice.empty())
        _rentWeapon.price =
            ToInt(std::floor(MyUtils::ParseFunc(_rentWeapon.fprice, "player_level")({double(player->level)})));
    // Overwrites whatever type the configuration gave, so offers made here are priced in rubies.
    _rentWeapon.type = "ruby";
    const auto weapon = RandomWeapon();
    if (!weapon) return;
    // The level is set on a clone, which leaves the weapon in the shared list as it was.
    m_RentWeaponModel = weapon->Clone();
    m_RentWeaponModel->m_Level = player->level;
}

// One rarity above the best that the hero has, as configured.
Shared<WeaponModel> PopupPowerRequire::RandomWeapon() const {
    constexpr int kHighest = 4;
    const HeroModel& hero = *GameDataManager::getInstance()->m_CurHero;
    const auto best = HeroUtils::FindBestWeapon(hero, /*excludeEquipped*/ true);
    const double owned = best ? static_cast<double>(best->m_Rarity) : 0;
    // The formula gets 0 when no weapon is found. With "rarity + 1", for example, nothing owned
    // gives 1, a best of 2 gives 3, and a best of 4 gives 5, which is cut to 4.
    const int rarity = std::min(ToInt(MyUtils::ParseFunc(_rentWeapon.frarity, "rarity")({owned})), kHighest);
    std::vector<Shared<WeaponModel>> fitting;
    for (const auto& weapon : DBHelper::GetListWeaponForHeroClass(hero.m_HeroClass))
        if (static_cast<int>(weapon->m_Rarity) == rarity) fitting.push_back(weapon);
    // Happens when the hero's class has no weapon of exactly this rarity; OfferRent then leaves
    // the model null and there is no offer.
    if (fitting.empty()) return nullptr;
    return AnyOf(fitting);
}

void PopupPowerRequire::RentWeapon(const Text& type, int price) {
    if (!m_RentWeaponModel) return;
    if (type != "ad") return DoRentWeapon(type, price);
    // Captures type and price by value, because the references passed in may be gone when the
    // video ends.
    AdUtils::AfterVideo(this, "rent_weapon", [=, this] { DoRentWeapon(type, price); });
}

void PopupPowerRequire::DoRentWeapon(const Text& type, int price) {
    // Sends the configuration id, not a player's weapon uid: the rented weapon gets its uid in the
    // answer.
    APIHelper::RentWeapon({.type = type, .price = price}, m_RentWeaponModel->m_WeaponConfigId,
                          WhenDone(this, [this](const auto& answer) { WearRented(*answer.data.rent_weapon); }));
}

void PopupPowerRequire::WearRented(const DBPlayerWeapon& weapon) {
    // The rental may have cost money, so listeners are told before the next dialog opens.
    Notifications::Post(GameEvent::UPDATE_MONEY);
    const HeroModel& hero = *GameDataManager::getInstance()->m_CurHero;
    const Text heroUid = hero.m_PlayerHeroUId;
    HMGameLog::LogRentWeapon(hero.m_HeroConfigId, hero.m_Level, weapon.weapon_ref_id, weapon.level);
    // This popup stays until the equip dialog is left; PlayNow then hides it and starts the
    // mission, unless the popup is gone by then.
    PopupEquipWeapon::Open(weapon.uid, heroUid, /*force*/ true, UnlessGone(this, &PopupPowerRequire::PlayNow));
}

void PopupPowerRequire::PlayNow() {
    Hide();
    // Callers may leave the action unset; the popup then just closes. The same holds for Prepare
    // and LevelUp.
    if (ActionPlayNow) ActionPlayNow(/*needPower*/ true);
}
void PopupPowerRequire::Prepare() {
    Hide();
    if (ActionPrepare) ActionPrepare();
}
void PopupPowerRequire::LevelUp() {
    Hide();
    if (ActionLevelUp) ActionLevelUp();
}
void PopupPowerRequire::GetBetterGear() {
    Hide();
    PopupChest::CheckShowPopup();
}
void PopupPowerRequire::Crafting() {
    HMGameLog::LogButton(SceneConfig::SCENE_EQUIPMENT, HMGameLogCode::button_crafting);
    Hide();
    SceneConfig::LoadScene(SceneConfig::SCENE_CRAFT);
}
