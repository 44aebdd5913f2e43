/*
 * Presents a weapon the player has just got and offers to equip it on a fitting hero.
 * CheckNewWeapon picks weapon and hero and calls Show; Open does so for a given pair. Equipping
 * goes through SilentEquip, and its success leads a click to EquipOk, which swaps the weapon's
 * picture for the hero. Leaving through ClickContinue runs the stored callback once.
 */
#include "hero_screens/preparation/PopupEquipWeapon.h"

#include "backend/api/ErrorMgr.h"
#include "backend/api/WhenDone.h"
#include "backend/operations/HeroOperations.h"
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "economy/heroes/RentedWeapon.h"
#include "engine/core/UnlessGone.h"
#include "engine/figures/Skeleton.h"
#include "engine/ui/UI.h"
#include "engine/ui/widgets/Theme.h"
#include "engine/values/Number.h"
#include "framework/sound/SoundConfig.h"
#include "framework/text/LanguageUtils.h"
#include "hero_screens/preparation/WeaponHighlight.h"
#include "hero_screens/room/HeroStage.h"
#include "shell/cards/BasicSlotItem.h"
#include "shell/cards/UIHeroClass.h"

REFLECT_COMPONENT(PopupEquipWeapon, PopupBase,
                  FIELDS(slotItem, txtTitle, txtName, txtPower, m_TxtHero, heroClass, weaponHightlight, heroStand,
                         m_HeroFigure, btnEquip, btnContinue),
                  METHODS(ClickEquip, ClickContinue))

static bool IsStronger(const WeaponModel& weapon, const HeroModel& hero) {
    // A weapon without a uid counts as none, and equal power isn't stronger.
    return !hero.m_Weapon || hero.m_Weapon->m_PlayerWeaponUId.empty() ||
           hero.m_Weapon->CalcPower() < weapon.CalcPower();
}

// Gives the hero to present the weapon with, or null if it is unknown, not the first of its kind,
// or no hero has its class.
Shared<HeroModel> PopupEquipWeapon::CheckNewWeaponEquip(const Text& weaponUid) {
    const auto weapon = DBHelper::GetPlayerWeaponByUId(weaponUid);
    if (!weapon) return nullptr;
    const auto owned = DBHelper::GetPlayerWeapons();
    const auto isSame = [&](const auto& row) { return row->weapon_ref_id == weapon->m_WeaponConfigId; };
    // The new weapon is itself among the owned ones, so a count of 1 means that it is the first.
    if (std::ranges::count_if(owned, isSame) > 1) return nullptr;

    const auto heroes = DBHelper::GetListHeroForClass(weapon->m_HeroClass);
    for (const auto& hero : heroes) {
        // IsStronger reads the worn weapon, so the equipment has to be loaded before.
        hero->LoadEquipments();
        if (hero->m_Level >= weapon->m_Level && IsStronger(*weapon, *hero)) return hero;
    }
    // Nobody gains from it, yet the weapon is still presented, with the first hero of the class.
    return heroes.empty() ? nullptr : heroes[0];
}

// Only the first weapon worth presenting gets the popup. True means that onLeave waits for the
// player to continue; false means that it has already run.
bool PopupEquipWeapon::CheckNewWeapon(const Rows<DBPlayerWeapon>& weapons, Action onLeave, bool shouldEquip) {
    for (const auto& weapon : weapons)
        if (const auto hero = CheckNewWeaponEquip(weapon->uid)) {
            PopupEquipWeapon* popup = getInstance();
            popup->actionCallback = std::move(onLeave);
            popup->Show(weapon->uid, hero, /*force*/ false);
            // Must follow Show, which sets the weapon and hero and clears equipSuccess. Once this
            // succeeds, a click on equip celebrates without a second request.
            if (shouldEquip && IsStronger(*popup->playerWeapon, *hero)) popup->SilentEquip(nullptr);
            return true;
        }
    if (onLeave) onLeave();
    return false;
}

// An unknown uid leaves the list empty, so onLeave runs at once.
bool PopupEquipWeapon::CheckNewWeapon(const Text& weaponUid, Action onLeave) {
    Rows<DBPlayerWeapon> weapons;
    if (const auto weapon = DBHelper::getDBPlayerWeaponByUId(weaponUid)) weapons.Add(weapon);
    return CheckNewWeapon(weapons, std::move(onLeave));
}

void PopupEquipWeapon::Open(const Text& weaponUid, const Text& heroUid, bool force, Action onLeave) {
    getInstance()->actionCallback = std::move(onLeave);
    getInstance()->Show(weaponUid, DBHelper::GetHeroFromPlayerHeroId(heroUid), force);
}

// Both weapon and hero must exist. With force, equipping is offered even if the weapon isn't
// stronger.
void PopupEquipWeapon::Show(const Text& weaponUid, const Shared<HeroModel>& hero, bool force) {
    playerWeapon = DBHelper::GetPlayerWeaponByUId(weaponUid);
    heroModel = hero;
    heroModel->LoadEquipments();
    slotItem->SetWeapon(playerWeapon);
    txtTitle->SetText(LanguageUtils::Caption(HeroUtils::IsRented(weaponUid) ? "For one mission" : "NEW WEAPON"));
    txtName->SetText(LanguageUtils::GetLocalizeShort(playerWeapon->m_Name));
    txtPower->SetText(ToText(std::nearbyint(playerWeapon->CalcPower())));
    m_TxtHero->SetText(heroModel->m_Name);
    heroClass->UpdateClass(playerWeapon->m_HeroClass, Theme::ColorOf("white"));
    weaponHightlight->SetWeapon(playerWeapon);
    ShowHero(false);
    equipSuccess = false;
    const bool canEquip = force || IsStronger(*playerWeapon, *heroModel);
    // Just one of the two buttons is active at first.
    btnEquip->SetActive(canEquip);
    btnContinue->SetActive(!canEquip);
    btnContinue->SetInteractable(true);
    PopupBase::Show();
    // The handler is replaced after the popup is shown: going back now counts as a click on
    // continue, and only while that button is live.
    UI::PopBackHandler(this); // it has no X
    UI::PushBackHandler(this, [this] {
        if (btnContinue->IsLive()) btnContinue->Click();
    });
}

void PopupEquipWeapon::ShowHero(bool isShown) {
    heroStand->SetActive(isShown);
    weaponHightlight->SetActive(!isShown);
}

void PopupEquipWeapon::SilentEquip(Action onFinish) {
    const auto goOn = [this, onFinish](const HeroEquipmentResponse&) {
        equipSuccess = true;
        if (onFinish) onFinish();
    };
    const auto explain = [this](const BaseResponse* refusal) {
        equipSuccess = false;
        // While equipping is offered, continue is hidden, so a refusal has to bring it back.
        btnContinue->SetActive(true); // there is no other way out
        ErrorMgr::ShowError(refusal);
    };
    APIHelper::EquipWeapon(heroModel->m_PlayerHeroUId, playerWeapon->m_PlayerWeaponUId,
                           WhenDone(this, goOn).OnRefused(explain));
}

void PopupEquipWeapon::ClickEquip() {
    if (equipSuccess) return EquipOk();
    SilentEquip(UnlessGone(this, &PopupEquipWeapon::EquipOk));
}

void PopupEquipWeapon::EquipOk() {
    SoundConfig::PlaySoundLevelUpAccount();
    // Fetched again, so that the figure appears with the weapon just equipped.
    heroModel = DBHelper::GetHeroFromPlayerHeroId(heroModel->m_PlayerHeroUId);
    heroModel->LoadEquipments();
    ShowHero(true);
    HeroStage::Show(*m_HeroFigure, *heroModel);
    HeroStage::AppearAndDance(*m_HeroFigure, *heroModel);
    btnEquip->SetActive(false);
    btnContinue->SetActive(true);
}

void PopupEquipWeapon::ClickContinue() {
    // Stops a second click while the popup is closing.
    btnContinue->SetInteractable(false);
    Hide();
    // Emptied before it runs, so a callback that opens this popup again can store a new one
    // without losing it.
    if (const Action next = std::exchange(actionCallback, nullptr)) next();
}
