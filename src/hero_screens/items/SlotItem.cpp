/*
 * Draws one equipment slot of a hero. Show finds the worn item, the usable ones and the strongest,
 * separately for weapons and gear, then ShowItem draws either kind through the small overloads
 * above it. The uids and the count it stores are what haveBetterGear and the click callback's
 * receiver read later, so Show has to come first.
 */
#include "hero_screens/items/SlotItem.h"

#include "data/facade/Items.h"
#include "data/rules/HeroPower.h"
#include "engine/values/Case.h"
#include "engine/values/EnumName.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/assets/RemoteImage.h"
#include "framework/objects/SimpleLog.h"
#include "framework/rules/GameDataUtils.h"
#include "framework/text/LanguageUtils.h"
#include "framework/text/Rarities.h"

REFLECT_COMPONENT(SlotItem, AbstractItemUI,
                  FIELDS(m_ImgQuality, m_ImageGear, classIcon, btnSelect, m_ImgSelected, levelHolder, remainCountHolder,
                         iconNotice, txtSlotType, txtCurrentLevel, txtRemaining),
                  METHODS(OnClickSlot))

static const Text& UidOf(const WeaponModel& weapon) { return weapon.m_PlayerWeaponUId; }
static const Text& UidOf(const GearModel& gear) { return gear.m_PlayerGearUId; }
static void ShowPicture(const Ref<Image>& image, const WeaponModel& weapon) {
    GameUtils::LoadWeaponImage(image->GetObject(), weapon.m_HeroClass, weapon.m_NameCode);
}
static void ShowPicture(const Ref<Image>& image, const GearModel& gear) {
    GameUtils::LoadGearImage(image->GetObject(), gear.m_HeroClass, gear.m_NameCode, gear.m_GearType);
}

static void TellWronglyWorn(const WeaponModel&) { SimpleLog::LogError("Wrong Weapon wearing"); }
static void TellWronglyWorn(const GearModel& gear) { SimpleLog::LogWarning("Wrong Gear wearing: " + UidOf(gear)); }

void SlotItem::Show(GearType slot, const HeroModel& hero) {
    slotType = slot;
    heroClass = hero.m_HeroClass;
    // A locked hero wears nothing here and gets no best item either, so the notice stays off.
    const Text uid = hero.m_IsUnlock ? MyUtils::GetCurrentGearId(hero.m_HeroEquipment.get(), slot) : Text("");
    const bool isWeapon = slot == GearType::Weapon;
    const Text name(EnumName(slot));
    txtSlotType->SetText(LanguageUtils::GetLocalizeShort(ToLower(name)));
    SetHightLight(isWeapon);
    btnSelect->GetObject()->SetName((isWeapon ? "btnSlot" : "btnSlotGear") + name); // tutorials point at it by name
    if (isWeapon) {
        GetObject()->SetName("slotWeapon");
        const auto usable = HeroUtils::GetListWeaponForHero(hero, /*excludeEquipped*/ true);
        const auto best = hero.m_IsUnlock ? HeroUtils::FindBestWeapon(hero, usable) : nullptr;
        ShowItem(DBHelper::GetPlayerWeaponByUId(uid), best, usable);
    } else {
        const auto usable = HeroUtils::GetListGearForHero(hero, slot, /*excludeEquipped*/ true);
        const auto best = hero.m_IsUnlock ? HeroUtils::FindBestGear(hero, slot, usable) : nullptr;
        ShowItem(DBHelper::GetPlayerGearByUId(uid), best, usable);
    }
}

// Works for weapons and gear alike, given UidOf, ShowPicture and TellWronglyWorn for the type.
// Either worn or best may be null.
template <class Item>
void SlotItem::ShowItem(const Shared<Item>& worn, const Shared<Item>& best, const List<Shared<Item>>& usable) {
    currentItemUId = worn ? UidOf(*worn) : Text("");
    bestItemUId = best ? UidOf(*best) : Text("");
    // Counts usable items besides the worn one: four that include it give +3.
    remainingCount = static_cast<int>(
        std::ranges::count_if(usable, [&](const auto& item) { return UidOf(*item) != currentItemUId; }));
    // The count equals the whole list only if the worn item isn't in it, so the hero wears
    // something that isn't listed as usable.
    if (worn && remainingCount == usable.Count()) TellWronglyWorn(*worn);
    remainCountHolder->SetActive(remainingCount > 0);
    txtRemaining->SetText("+" + std::to_string(remainingCount));
    const auto power = [](const Shared<Item>& item) { return item ? std::trunc(item->CalcPower()) : 0; };
    // Whole numbers are compared, as a gain below one point isn't worth a notice: 120.2 against
    // 120.9 is 120 against 120. An empty slot counts as 0.
    SetNotice(haveBetterGear() && power(worn) < power(best));
    levelHolder->SetActive(worn && worn->m_Level > 0);
    // What depends on emptiness, such as the level holder, must be set before this return, or a
    // slot that was just emptied would keep its old state.
    if (!worn) return ShowEmpty();
    txtCurrentLevel->SetText(std::to_string(worn->m_Level));
    classIcon->SetPicture(GameUtils::LoadHeroClassIcon(worn->m_HeroClass));
    m_ImgQuality->m_Accent = GameUtils::GetAccentOfQuality(worn->m_Rarity);
    // Undoes the faintness that ShowEmpty may have left.
    m_ImageGear->SetAlpha(1);
    ShowPicture(m_ImageGear, *worn);
}

// Shows the hero's class and a faint default picture instead of an item.
void SlotItem::ShowEmpty() {
    constexpr float kFaint = 0.35f;
    classIcon->SetPicture(GameUtils::LoadHeroClassIcon(heroClass));
    m_ImgQuality->m_Accent = "";
    m_ImageGear->SetAlpha(kFaint);
    // Comes before the default picture, so that one still loading for an earlier item doesn't
    // replace it.
    if (auto* pending = m_ImageGear->GetComponent<RemoteImage>()) pending->Forget();
    m_ImageGear->SetPicture(slotType == GearType::Weapon ? GameUtils::LoadDefaultWeaponImage(heroClass)
                                                         : GameUtils::LoadDefaultGearSprite(slotType));
}

void SlotItem::OnClickSlot() {
    if (onClickSlotCallback) onClickSlotCallback(*this);
}
