#include "economy/heroes/RentedWeapon.h"

#include "backend/sync/TaskCreator.h"
#include "data/facade/Account.h"
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/facade/Rows.h"
#include "economy/items/ItemActions.h"
#include "economy/kit/Answer.h"
#include "economy/kit/OfflineLogic.h"
#include "economy/kit/Price.h"
#include "framework/settings/GamePlayerPrefs.h"

RentWeaponResponse OfflineLogic::RentWeapon(const ::RentWeapon& price, int weaponId) {
    constexpr char kLocation[] = "rent_weapon";
    Transaction all;
    const auto save = DBHelper::GetGameData();
    if (!save) return Refusal{ErrorCode::PLAYER_NOT_FOUND};
    if (!DBHelper::GetWeaponById(weaponId)) return Refusal{ErrorCode::INVENTORY_WEAPON_NOT_FOUND};
    const Price rent = Price::InUnit(price.type, price.price);
    const Price::Codes codes{.gold = ErrorCode::ROOM_NOT_ENOUGH_GOLD, .ruby = ErrorCode::ROOM_NOT_ENOUGH_RUBY};
    if (const auto lack = rent.Check(codes)) return *lack;

    rent.Pay(kLocation);
    OfferData offer;
    offer.weapons = {{.weapon_id = weaponId, .level = save->level}};
    RentWeaponData result;
    result.ImportFrom(GiveReward(offer, save, kLocation));
    result.rent_weapon = result.weapons[0];
    return all.Commit(Done<RentWeaponResponse>(result));
}

void HeroUtils::ClearRentWeapon() {
    using namespace GamePlayerPrefs;
    const Text heroUid = GetString(PREF_RENT_WEAPON_HERO_UID), rented = GetString(PREF_RENT_WEAPON_UID),
               old = GetString(PREF_OLD_WEAPON_UID);
    const auto equipment = DBHelper::LoadHeroEquipment(heroUid);
    if (!equipment || !equipment->id) return;
    Transaction all;
    if (DBHelper::getDBPlayerWeaponByUId(old))
        equipment->weapon_uid = old;
    else if (equipment->weapon_uid == rented)
        equipment->weapon_uid = "";
    DBHelper::SaveHeroEquipment(equipment);
    TaskCreator::AddTaskUpdateHeroEquipmentID(heroUid);
    if (DBHelper::getDBPlayerWeaponByUId(rented)) {
        DBHelper::DeleteWeaponIds({rented});
        TaskCreator::AddDecomposeItems(List<Text>::Empty(), {rented});
    }
    all.Commit();
    for (const char* key : {PREF_RENT_WEAPON_HERO_UID, PREF_OLD_WEAPON_UID, PREF_RENT_WEAPON_UID}) SetString(key, "");
}
