#include "backend/records/HeroResponses.h"

REFLECT(RentWeapon, type, price, fprice, frarity, flevel)

void EquipData::setData(int slot, const Text& uid) {
    static constexpr Text EquipData::*kUids[] = {&EquipData::weapon_uid, &EquipData::helmet_uid, &EquipData::gloves_uid,
                                                 &EquipData::armor_uid,  &EquipData::bag_uid,    &EquipData::belt_uid,
                                                 &EquipData::boots_uid};
    if (slot >= 0 && slot < std::ssize(kUids)) this->*kUids[slot] = uid;
}
