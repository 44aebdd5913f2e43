#include "shell/home/PopupWelcome.h"

#include "shell/widgets/AnimShowUI.h"

REFLECT_COMPONENT(PopupWelcome, PopupBase, FIELDS(m_Card), METHODS())

static constexpr float kStays = 5, kLeaves = 0.5f;

void PopupWelcome::Show() {
    m_Scene = World::Get().SceneName();
    SetActive(true);
    CallLater(&PopupWelcome::Hide, kStays);
}

void PopupWelcome::Hide() {
    m_Card->AnimHide();
    CallLater(&PopupWelcome::OnHideFinish, kLeaves);
}

void PopupWelcome::OnUpdate() {
    if (World::Get().SceneName() != m_Scene) RemovePopup();
}
