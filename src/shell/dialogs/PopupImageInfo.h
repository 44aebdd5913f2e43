#pragma once
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"

class ChestAnimation;
struct HeroModel;
struct HeroSkill;

// A picture with its name and what it is: an item, a chest, a good of an event's store, a skill.
class PopupImageInfo : public SingletonPopup<PopupImageInfo> {
    COMPONENT(PopupImageInfo)
public:
    Ref<Image> icon;
    Ref<ChestAnimation> chestAnim;

    using PopupBase::Show;
    void Show(const PictureRef& sprite, const Text& name, const Text& description);
    void ShowChest(const Text& chestType, const Text& name, const Text& description);
    void ShowEventStore(const Text& nameCode, const Text& name, const Text& description);
    void ShowSkill(const HeroSkill& skill);
    void ShowPassiveSkill(const HeroModel& hero);

private:
    void ShowTexts(const Text& name, const Text& description);

    Ref<Label> txtName, txtDesc;
};
