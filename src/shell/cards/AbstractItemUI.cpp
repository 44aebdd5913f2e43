/*
 * Gives every entrance animation found among the children of the row's object the same delay.
 */
#include "shell/cards/AbstractItemUI.h"

#include "shell/widgets/AnimShowUI.h"

REFLECT_COMPONENT(AbstractItemUI, Component, FIELDS(), METHODS())

void AbstractItemUI::SetDelayAnim(float seconds) {
    for (AnimShowUI* entrance : GetObject()->GetComponentsInChildren<AnimShowUI>()) entrance->m_DelayAnim = seconds;
}
