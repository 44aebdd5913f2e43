/*
 * One dialog for pictures of several kinds, with a name and a description. Still pictures go
 * through Show and chests through ShowChest; both set the picture part first and end in ShowTexts,
 * which opens the dialog.
 */
#include "shell/dialogs/PopupImageInfo.h"

#include "data/models/HeroModel.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/text/LanguageUtils.h"
#include "shell/rewards/ChestAnimation.h"

REFLECT_COMPONENT(PopupImageInfo, PopupBase, FIELDS(icon, txtName, txtDesc, chestAnim), METHODS())

using LanguageUtils::GetLocalizeShort;

void PopupImageInfo::Show(const PictureRef& sprite, const Text& name, const Text& description) {
    // Image and chest share the dialog, so each way of showing switches the other off, or an
    // earlier one could remain.
    chestAnim->SetActive(false);
    icon->SetActive(true);
    icon->SetPicture(sprite);
    ShowTexts(name, description);
}

void PopupImageInfo::ShowChest(const Text& chestType, const Text& name, const Text& description) {
    icon->SetActive(false);
    chestAnim->SetActive(true);
    chestAnim->ShowAnim(chestType);
    ShowTexts(name, description);
}

void PopupImageInfo::ShowEventStore(const Text& nameCode, const Text& name, const Text& description) {
    // Show comes first because it sets the icon's picture, here to null. Called after the load, it
    // could wipe out the store's image.
    Show(nullptr, name, description);
    GameUtils::LoadEventShopImage(icon->GetObject(), nameCode);
}

void PopupImageInfo::ShowSkill(const HeroSkill& skill) {
    Show(GameUtils::LoadSkillSprite(skill), GetLocalizeShort(skill.m_Name), GetLocalizeShort(skill.m_Desc));
}

void PopupImageInfo::ShowPassiveSkill(const HeroModel& hero) {
    // The hero's name is passed as it is, unlike a skill's name, which is localized.
    Show(GameUtils::LoadPassiveSkillSprite(hero), hero.m_Name, GetLocalizeShort(hero.m_PassiveDesc));
}

void PopupImageInfo::ShowTexts(const Text& name, const Text& description) {
    txtName->SetText(name);
    txtDesc->SetText(description);
    Show();
}
