/*
 * Draws a player's picture with its medal, and the entries of a medal list, which pass a click on
 * to whoever set OnClickMedal.
 */
#include "shell/header/Avatar.h"

#include "data/facade/Ranks.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/assets/RemoteImage.h"
#include "framework/text/LanguageUtils.h"

REFLECT_COMPONENT(Avatar, Component, FIELDS(image, medal), METHODS())
REFLECT_COMPONENT(MedalItem, Component, FIELDS(imgMedal, imgLock, txtName), METHODS(OnClick))

void Avatar::LoadAvatar(const Text& url) {
    image->GetObject()->GetOrAddComponent<RemoteImage>()->LoadImageFromURL(url);
}

void Avatar::LoadDefault() {
    LoadAvatar("");
    image->SetPicture(GameUtils::LoadImageAt("Images/Icon/Icon"));
}

void Avatar::SetMedal(int medalId) {
    // An id without a config hides the medal just as 0 does.
    const auto config = medalId > 0 ? DBHelper::GetMedalConfig(medalId) : nullptr;
    medal->SetActive(config != nullptr);
    if (config) medal->SetPicture(GameUtils::LoadMedalSprite(config->name_code));
}

void MedalItem::SetMedal(const PlayerMedalModel& medal) {
    // A copy is kept, because OnClick hands it over when the caller's medal may be long gone.
    _medalModel = medal;
    imgLock->SetActive(!medal.isUnlocked);
    imgMedal->SetPicture(GameUtils::LoadMedalSprite(medal.name_code));
    txtName->SetText(LanguageUtils::Caption(medal.name));
}

void MedalItem::OnClick() {
    if (OnClickMedal) OnClickMedal(_medalModel);
}
