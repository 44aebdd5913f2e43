/*
 * Shows a hero class as a tinted icon with its name in capitals, the name being taken from the
 * enum value itself.
 */
#include "shell/cards/UIHeroClass.h"

#include "engine/values/Case.h"
#include "engine/values/EnumName.h"
#include "framework/assets/AssetLoaders.h"

REFLECT_COMPONENT(UIHeroClass, Component, FIELDS(txtClass, imgClass), METHODS())

void UIHeroClass::UpdateClass(HeroClass heroClass, Color color) {
    hero_class = heroClass;
    imgClass->SetPicture(GameUtils::LoadHeroClassIcon(heroClass));
    imgClass->SetColor(color);
    txtClass->SetText(ToUpper(Text(EnumName(heroClass))));
    txtClass->SetColor(color);
}

// Changes neither the colours nor hero_class, which stay as UpdateClass left them.
void UIHeroClass::SetAllClass(const Text& text) {
    txtClass->SetText(text);
    imgClass->SetPicture(GameUtils::LoadImageAt("Images/IconClass/ic_class_all"));
}
