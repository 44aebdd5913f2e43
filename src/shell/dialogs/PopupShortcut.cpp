/*
 * Registers the card's two labels and its click method for reflection.
 */
#include "shell/dialogs/PopupShortcut.h"

REFLECT_COMPONENT(PopupShortcut, Component, FIELDS(m_Title, m_Desc), METHODS(ClickAction))
