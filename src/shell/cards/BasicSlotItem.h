#pragma once
#include "data/models/GearModel.h"
#include "data/models/WeaponModel.h"
#include "engine/ui/UI.h"

class Skeleton;

enum class SlotItemMode { Normal, Select };

// The card of a weapon or a piece of gear. It tells who wants to know of a press; in Select mode it is marked by one.
class BasicSlotItem : public Component {
    COMPONENT(BasicSlotItem)
public:
    Ref<Image> imgGear;
    Ref<Object> iconPowerUp;
    Ref<Label> txtLevel;
    Ref<Skeleton> itemAnim;
    Shared<GearModel> _gearModel; // one of the two
    Shared<WeaponModel> _weaponModel;
    GearType slotType = GearType::Weapon;
    bool is_select = false;

    std::function<void(const Shared<GearModel>&)> OnClickGear;
    std::function<void(const Shared<WeaponModel>&)> OnClickWeapon;
    std::function<void(const Shared<GearModel>&, bool)> OnSelectGear;
    std::function<void(const Shared<WeaponModel>&, bool)> OnSelectWeapon;

    void SetWeapon(const Shared<WeaponModel>& weapon);
    void SetGear(const Shared<GearModel>& gear);
    void SetConfigItem(const Text& type, int configId); // "weapon", else gear; without a level
    void SetItem(GearType type, const Text& uid);       // one that the player owns
    void LoadDefaultWeapon(HeroClass heroClass);
    void ShowLevel(int level); // 0 or below: none
    void ShowPowerUp(bool on);
    void ShowItemAnim(ItemRarity rarity); // epic and legendary ones sparkle
    ItemRarity Rarity() const;
    void SetMode(SlotItemMode mode, bool isSelected);
    void UpdateUI(); // as its mode has it
    void OnClick();

protected:
    void OnStart() override;

private:
    void ShowLook(HeroClass heroClass, ItemRarity rarity, int level);

    Ref<Image> bg, classIcon;
    Ref<Object> levelHolder, bgSelected;
    Ref<Button> itemButton;
    SlotItemMode item_mode = SlotItemMode::Normal;
};
