#include "framework/tutorial/PopupTutorialDialog.h"

#include "data/facade/Account.h"
#include "engine/figures/Portrait.h"
#include "engine/tween/Tween.h"
#include "engine/values/Case.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/assets/AssetNames.h"
#include "framework/tutorial/TutorialMgr.h"
#include "services/remote/MissionKeys.h"

REFLECT_COMPONENT(PopupTutorialDialog, PopupBase,
                  FIELDS(btnSkip, btnBack, btnNext, txtDialog, txtName, txtNext, imgCharacter),
                  METHODS(Next, Back, Skip))

namespace {

constexpr float kPopFrom = 1.5f, kPopSeconds = 0.4f;

Text Personal(const Text& msg) {
    constexpr std::string_view kName = "@player_name@";
    const auto player = DBHelper::GetPlayer();
    const std::string name = player ? Label::Escape(player->username) : "";
    std::string text = msg;
    for (std::size_t at = 0; (at = text.find(kName, at)) != std::string::npos; at += name.size())
        text.replace(at, kName.size(), name);
    return text;
}

}

void PopupTutorialDialog::Show(const Text& msg, bool canSkip, const Text& character, const Text& characterName) {
    txtName->SetText(ToUpper(characterName));
    txtDialog->SetText(Personal(msg));
    Show();
    StopAllRoutines(); // of an earlier step
    btnNext->SetActive(false);
    btnSkip->SetActive(false);
    btnBack->SetActive(TutorialMgr::CanBackText());
    ShowCharacter(character);
    StartRoutine(IShowNext(GetRemoteConfigInt(MyFirebase::TIME_TUTORIAL_NEXT)));
    StartRoutine(IShowSkip(TutorialMgr::SecondsUntilSkip(canSkip)));
}

Routine PopupTutorialDialog::IShowNext(int seconds) {
    if (seconds > 0) co_await RealSeconds(seconds);
    ShowNextButton();
}
Routine PopupTutorialDialog::IShowSkip(int seconds) {
    if (seconds > 0) co_await RealSeconds(seconds);
    ShowSkipButton();
}

void PopupTutorialDialog::ShowCharacter(const Text& name) {
    const PictureRef portrait = AssetNames::IsSafe(name) ? Portrait(name) : nullptr;
    imgCharacter->SetPicture(portrait);
    if (!portrait) GameUtils::LoadCharacterImage(imgCharacter->GetObject(), name);
}

void PopupTutorialDialog::ShowNextButton() {
    btnNext->SetActive(true);
    txtNext->GetObject()->SetLocalScale(kPopFrom);
    Tween::On(txtNext.Get()).Scale(1, kPopSeconds).RealTime();
}

void PopupTutorialDialog::Next() { TutorialMgr::NextAction(); }
void PopupTutorialDialog::Back() { TutorialMgr::BackAction(); }
void PopupTutorialDialog::Skip() { TutorialMgr::Skip(); }
