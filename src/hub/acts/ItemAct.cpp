/*
 * Shows acts as buttons or list rows and passes taps on through callbacks that the owner sets. The
 * act has to be set before UpdateUI, which reads it unchecked.
 */
#include "hub/acts/ItemAct.h"

#include "framework/assets/AssetLoaders.h"
#include "framework/objects/SimpleLog.h"
#include "framework/text/LanguageUtils.h"

REFLECT_COMPONENT(ItemAct, Component, FIELDS(act_number, button_name, txtNumber, txtName, btnAct), METHODS(OnClickAct))
REFLECT_COMPONENT(ItemActList, Component, FIELDS(txtName, imgAct, imgSelected), METHODS(OnClick))

static Text CaptionOf(const ActModel& act) {
    return LanguageUtils::Caption("act") + " " + std::to_string(act.m_Number);
}

void ItemAct::UpdateUI() {
    txtNumber->SetText(CaptionOf(*m_ActModel));
    txtName->SetText(LanguageUtils::GetLocalizeShort(m_ActModel->m_Name));
    btnAct->GetObject()->SetName("BtnAct" + std::to_string(m_ActModel->m_Number));
}

void ItemAct::OnClickAct() {
    SimpleLog::Log("Click Act " + std::to_string(act_number));
    // The two cases exclude each other: number 0 sends the button's name, all others send the act.
    // A callback that isn't set is skipped.
    if (act_number != 0 && OnClickActModel) OnClickActModel(*m_ActModel);
    if (act_number == 0 && OnClickButtonName) OnClickButtonName(button_name);
}

void ItemActList::SetAct(Shared<ActModel> act) {
    _actModel = std::move(act);
    txtName->SetText(CaptionOf(*_actModel));
    imgAct->SetPicture(GameUtils::LoadActSprite(*_actModel));
}

// Despite its name, `actId` is compared with the act's number, the same value that OnClick sends.
void ItemActList::UpdateSelected(int actId) { imgSelected->SetActive(_actModel && _actModel->m_Number == actId); }

void ItemActList::OnClick() {
    if (_actModel && OnSelectAct) OnSelectAct(_actModel->m_Number);
}
