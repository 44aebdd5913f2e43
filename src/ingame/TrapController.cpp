/*
 * Parses the trap's stored text into its model first, since place, scale and rotation are then
 * read from that model.
 */
#include "ingame/TrapController.h"

REFLECT_COMPONENT(TrapController, CharacterBase, FIELDS(), METHODS())

void TrapController::ApplyData() {
    m_TrapData->ParseData(m_TrapData->m_Data);
    GetObject()->SetLocalPosition(m_TrapData->m_Position);
    GetObject()->SetLocalScale(m_TrapData->m_Scale);
    GetObject()->SetLocalRotation(m_TrapData->m_Rotation);
}
