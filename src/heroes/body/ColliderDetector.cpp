/*
 * Passes trigger contacts of a box to callbacks set by its owner, and sizes that box from ranges.
 */
#include "heroes/body/ColliderDetector.h"

REFLECT_COMPONENT(ColliderDetector, Component, FIELDS(m_BoxCollider, m_RangeDetectX, m_RangeDetectY), METHODS())

void ColliderDetector::OnCreate() {
    if (!m_BoxCollider) m_BoxCollider = GetComponent<BoxCollider>();
}

void ColliderDetector::SetupRangeDetect(float x, float y) {
    // Centred on the parent, so the ranges reach equally far to both sides.
    GetObject()->SetLocalPosition({});
    m_RangeDetectX = x;
    m_RangeDetectY = y;
    if (!m_BoxCollider) return;
    m_BoxCollider->m_Offset = {};
    // Ranges are half sizes: 6 and 10 make a box of 12 by 20.
    m_BoxCollider->m_Size = {2 * x, 2 * y};
}

void ColliderDetector::OnTriggerEnter(Collider& other) {
    if (m_OnTriggerEnter2D) m_OnTriggerEnter2D(other);
}
void ColliderDetector::OnTriggerExit(Collider& other) {
    if (m_OnTriggerExit2D) m_OnTriggerExit2D(other);
}
