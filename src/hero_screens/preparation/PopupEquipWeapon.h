#pragma once
#include <functional>

#include "data/models/HeroModel.h"
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

class BasicSlotItem;
class Skeleton;
class UIHeroClass;
class WeaponHighlight;

// Offers a new weapon to the hero whom it makes stronger.
class PopupEquipWeapon : public SingletonPopup<PopupEquipWeapon> {
    COMPONENT(PopupEquipWeapon)
public:
    using Action = std::function<void()>;
    using PopupBase::Show;

    Ref<Button> btnEquip;

    static Shared<HeroModel> CheckNewWeaponEquip(const Text& weaponUid); // whom to offer it; none: nobody
    // Offers the first one that somebody can use. `onLeave` always runs, at once when there is none.
    // With `shouldEquip` a better one is worn before the button is pressed.
    static bool CheckNewWeapon(const Rows<DBPlayerWeapon>& weapons, Action onLeave, bool shouldEquip = false);
    static bool CheckNewWeapon(const Text& weaponUid, Action onLeave);
    static void Open(const Text& weaponUid, const Text& heroUid, bool force, Action onLeave);

    void ClickEquip();
    void ClickContinue();

private:
    void Show(const Text& weaponUid, const Shared<HeroModel>& hero, bool force);
    void SilentEquip(Action onFinish);
    void EquipOk();
    void ShowHero(bool isShown);

    Ref<BasicSlotItem> slotItem;
    Ref<Label> txtTitle, txtName, txtPower, m_TxtHero;
    Ref<UIHeroClass> heroClass;
    Ref<WeaponHighlight> weaponHightlight; // until it is equipped; then the hero stands there
    Ref<Object> heroStand;
    Ref<Skeleton> m_HeroFigure;
    Ref<Button> btnContinue;
    Shared<WeaponModel> playerWeapon;
    Shared<HeroModel> heroModel;
    Action actionCallback;
    bool equipSuccess = false;
};
