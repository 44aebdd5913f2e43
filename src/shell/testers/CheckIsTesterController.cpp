#include "shell/testers/CheckIsTesterController.h"

#include "data/facade/Account.h"
#include "framework/settings/Constants.h"
#include "shell/testers/UITestGame.h"

REFLECT_COMPONENT(CheckIsTesterController, Component, FIELDS(), METHODS(OnClickAva))

bool CheckIsTesterController::IsTester() {
    const auto save = DBHelper::GetGameData();
    return save ? save->IsTester() : Constants::CHEAT_MODE;
}

void CheckIsTesterController::OnClickAva() {
    if (!IsTester()) return;
    if (UITestGame* open = UITestGame::Existing(); open && open->IsLive()) return open->Hide();
    UITestGame::getInstance()->Show();
    UITestGame::getInstance()->Expand();
}
