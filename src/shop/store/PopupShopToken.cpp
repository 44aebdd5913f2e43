/*
 * Fills the token dialog with a picture and three texts found by name: a nameCode of "abc" reads
 * "abc_name", "abc_subtitle" and "abc_desc", so a new token needs these three keys.
 */
#include "shop/store/PopupShopToken.h"

#include "framework/assets/AssetLoaders.h"
#include "framework/text/LanguageUtils.h"

REFLECT_COMPONENT(PopupShopToken, PopupBase, FIELDS(img, txtTitle, txtSubTitle, txtDesc), METHODS())

void PopupShopToken::Show(const Text& iconPath, const Text& nameCode) {
    img->SetPicture(GameUtils::LoadImage(nameCode, iconPath));
    txtTitle->SetText(LanguageUtils::GetLocalizeShort(nameCode + "_name"));
    txtSubTitle->SetText(LanguageUtils::GetLocalizeShort(nameCode + "_subtitle"));
    txtDesc->SetText(LanguageUtils::GetLocalizeShort(nameCode + "_desc"));
    Show();
}
