/*
 * Lends the current hero a weapon for a price and takes it back later. RentWeapon ends an earlier
 * rent, pays, gives the weapon as a reward and has Remember store three uids in the preferences:
 * the hero, his old weapon and the rented one. ClearRentWeapon reads them to undo the rent and
 * then empties them. The rented uid is the mark of a running rent: while it is empty, IsRented is
 * false and ClearRentWeapon does nothing.
 */
#include "economy/heroes/RentedWeapon.h"

#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/facade/Rows.h"
#include "data/state/GameDataManager.h"
#include "data/state/Marks.h"
#include "economy/items/ItemActions.h"
#include "economy/kit/Answer.h"
#include "economy/kit/OfflineLogic.h"
#include "economy/kit/Price.h"
#include "framework/settings/GamePlayerPrefs.h"

using namespace GamePlayerPrefs;

namespace {

Rows<DBHeroEquipment> WearersOf(const Text& weapon) {
    auto wearers = DBHelper::GetListHeroEquipment();
    std::erase_if(wearers.Items(), [&](const auto& equipment) { return equipment->weapon_uid != weapon; });
    return wearers;
}

// In the transaction of the rent: without these the weapon would never go back.
void Remember(const Text& rented) {
    const auto hero = GameDataManager::getInstance()->m_CurHero;
    if (!hero) return;
    const auto equipment = DBHelper::LoadHeroEquipment(hero->m_PlayerHeroUId);
    // A hero with no equipment row is remembered with an empty old weapon, so his slot is simply
    // emptied at the end.
    Marks::Set(PREF_OLD_WEAPON_UID, equipment ? equipment->weapon_uid : Text(""));
    Marks::Set(PREF_RENT_WEAPON_HERO_UID, hero->m_PlayerHeroUId);
    Marks::Set(PREF_RENT_WEAPON_UID, rented);
}

}

RentWeaponResponse OfflineLogic::RentWeapon(const ::RentWeapon& price, int weaponId) {
    constexpr char kLocation[] = "rent_weapon";
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    if (!DBHelper::GetWeaponById(weaponId)) return Refusal{ErrorCode::INVENTORY_WEAPON_NOT_FOUND};
    const Price rent = Price::InUnit(price.type, price.price);
    const Price::Codes codes{.gold = ErrorCode::ROOM_NOT_ENOUGH_GOLD, .ruby = ErrorCode::ROOM_NOT_ENOUGH_RUBY};
    if (const auto lack = rent.Check(codes)) return *lack;

    HeroUtils::ClearRentWeapon(); // the weapon that comes back is the one to remember
    rent.Pay(kLocation);
    OfferData offer;
    offer.weapons = {{.weapon_id = weaponId, .level = save->level}};
    RentWeaponData result;
    result.ImportFrom(GiveReward(offer, save, kLocation));
    // The offer holds just this one weapon, so the first in the result is the rented one.
    result.rent_weapon = result.weapons[0];
    Remember(result.rent_weapon->uid);
    return all.Commit(Done<RentWeaponResponse>(result));
}

bool HeroUtils::IsRented(const Text& weaponUid) {
    // Between rents the stored uid is empty, and without the first test an empty weapon slot would
    // pass as rented.
    return !weaponUid.empty() && weaponUid == GetString(PREF_RENT_WEAPON_UID);
}

void HeroUtils::ClearRentWeapon() {
    const Text heroUid = GetString(PREF_RENT_WEAPON_HERO_UID), rented = GetString(PREF_RENT_WEAPON_UID),
               old = GetString(PREF_OLD_WEAPON_UID);
    if (rented.empty()) return;
    Transaction all;
    for (const auto& equipment : WearersOf(rented)) {
        // The old weapon returns only to the hero who rented, if it still exists and nobody has
        // put it on since. If another hero took it meanwhile, this one is left without a weapon,
        // so that one weapon is never worn twice.
        const bool comesBack =
            equipment->hero_uid == heroUid && DBHelper::getDBPlayerWeaponByUId(old) && WearersOf(old).empty();
        equipment->weapon_uid = comesBack ? old : Text("");
        DBHelper::SaveHeroEquipment(equipment);
        TaskCreator::AddTaskUpdateHeroEquipmentID(equipment->hero_uid);
    }
    // Deleted after its wearers have let go of it, so no equipment row points to a missing weapon.
    // It may be gone already; then only the preferences are left to clear.
    if (DBHelper::getDBPlayerWeaponByUId(rented)) {
        DBHelper::DeleteWeaponIds({rented});
        TaskCreator::AddDecomposeItems(List<Text>::Empty(), {rented});
    }
    for (const char* key : {PREF_RENT_WEAPON_HERO_UID, PREF_OLD_WEAPON_UID, PREF_RENT_WEAPON_UID}) Marks::Set(key, "");
    all.Commit();
    Marks::Settle();
}
