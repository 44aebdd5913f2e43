/*
 * Fills one box either as a notice with a middle button or as a question with a left and a right
 * one, by switching which buttons are visible. A click passes its stored action to the virtual
 * Answer, where a subclass can add its own closing. Neither Ask shows the box itself; that is left
 * to the caller.
 */
#include "framework/dialogs/MessageBox.h"

#include "engine/values/Case.h"

REFLECT_COMPONENT(MessageBox, PopupBase,
                  FIELDS(m_LbMsg, m_LbTitle, m_BtnLeft, m_BtnRight, m_BtnMiddle, m_LbLeft, m_LbRight, m_LbMiddle),
                  METHODS(OnClickLeft, OnClickRight, OnClickMiddle))

void MessageBox::Ask(const Text& msg, const Text& title, const Text& lbMiddle, Action onClickMiddle) {
    m_LbMsg->SetText(msg);
    m_LbTitle->SetActive(!title.empty());
    m_LbTitle->SetText(ToUpper(title));
    m_LbMiddle->SetText(lbMiddle);
    m_OnClickMiddle = std::move(onClickMiddle);
    m_BtnLeft->SetActive(false);
    m_BtnRight->SetActive(false);
    m_BtnMiddle->SetActive(true);
}

void MessageBox::Ask(const Text& msg, const Text& lbLeft, Action onClickLeft, const Text& lbRight,
                     Action onClickRight) {
    m_LbMsg->SetText(msg);
    // A title that an earlier Ask put into this box shows again here; an empty one stays hidden.
    m_LbTitle->SetActive(!m_LbTitle->GetText().empty());
    m_LbLeft->SetText(lbLeft);
    m_LbRight->SetText(lbRight);
    m_OnClickLeft = std::move(onClickLeft);
    m_OnClickRight = std::move(onClickRight);
    m_OnClickMiddle = nullptr;
    m_BtnLeft->SetActive(true);
    m_BtnRight->SetActive(true);
    m_BtnMiddle->SetActive(false);
}

void MessageBox::Answer(Action action) {
    // Calling an empty std::function throws, so a button without an action has to be let through
    // here.
    if (action) action();
}
