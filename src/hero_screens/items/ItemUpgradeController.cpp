/*
 * Decides whether an item can be upgraded, sets its two buttons to match, and sends the upgrade.
 * Show resets the state and passes the item's level and rarity to Evaluate, which stores a price
 * only when the upgrade is open to the player. OnClickUpgrade does nothing without that price, and
 * Price() hands it to the surrounding dialog, so Show has to come before both. A successful
 * upgrade is announced through two events.
 */
#include "hero_screens/items/ItemUpgradeController.h"

#include "backend/api/ErrorMgr.h"
#include "backend/api/WhenDone.h"
#include "backend/operations/ItemOperations.h"
#include "data/facade/Account.h"
#include "data/facade/Items.h"
#include "economy/heroes/RentedWeapon.h"
#include "economy/items/ItemCosts.h"
#include "engine/values/EnumName.h"
#include "framework/dialogs/PopupError.h"
#include "framework/objects/Notices.h"
#include "framework/text/LanguageUtils.h"
#include "services/analytics/HMGameLog.h"
#include "services/remote/ItemKeys.h"

REFLECT_COMPONENT(ItemUpgradeController, Component, FIELDS(btnUpgrade, grayBtn, btnLevelUpText),
                  METHODS(OnClickUpgrade, ShowAccLevelRequire))

// Only whether there is a value counts; the prices are the game's own.
static bool AreUpgradesOn() { return !GetRemoteConfigValue(MyFirebase::UPGRADE_CONFIG).empty(); }

void ItemUpgradeController::Show(GearType slot, const Text& uid) {
    slotType = slot;
    m_Uid = uid;
    // All is cleared first, so a rented item or a uid that isn't found leaves no button and no
    // price from the item before.
    m_Price.reset();
    btnUpgrade->SetActive(false);
    grayBtn->SetActive(false);
    if (HeroUtils::IsRented(uid)) return;
    if (slot == GearType::Weapon) {
        if (const auto weapon = DBHelper::GetPlayerWeaponByUId(uid)) Evaluate(weapon->m_Level, weapon->m_Rarity);
    } else if (const auto gear = DBHelper::GetPlayerGearByUId(uid)) {
        Evaluate(gear->m_Level, gear->m_Rarity);
    }
}

// An item never outgrows its player.
void ItemUpgradeController::Evaluate(int level, ItemRarity rarity) {
    const auto save = DBHelper::GetGameData();
    const bool isOn = save && AreUpgradesOn();
    // The item must be strictly below the player's level: at player level 10, an item of level 9
    // gets the upgrade button and one of level 10 the gray one. With upgrades off or no save,
    // neither shows.
    const bool canGrow = isOn && level < save->level;
    btnUpgrade->SetActive(canGrow);
    grayBtn->SetActive(isOn && !canGrow);
    if (!canGrow) return;
    m_Price = HeroUtils::CostOfNextItemLevel(rarity, level);
    btnLevelUpText->SetText(LanguageUtils::Caption(m_Price->ruby_price > 0 ? "ascend" : "level_up"));
}

void ItemUpgradeController::OnClickUpgrade() {
    if (!m_Price) return;
    APIHelper::UpgradeItem(static_cast<int>(slotType), m_Uid, *m_Price,
                           WhenDone(this, &ItemUpgradeController::OnUpgraded));
}

void ItemUpgradeController::OnUpgraded(const UpgradeItemResponse& answer) {
    HMGameLog::LogUpgradeItem(Text(EnumName(slotType)), answer.data.new_level);
    Notifications::Post(GameEvent::EVENT_ITEM_UPGRADE, {}, this);
    Notifications::Post(GameEvent::UPDATE_MONEY, {}, this);
}

void ItemUpgradeController::ShowAccLevelRequire() {
    PopupError::Show(ErrorMgr::getErrorCodeString(ErrorCode::EQUIPMENT_REQUIRE_LEVEL), "");
}
