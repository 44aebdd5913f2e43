#pragma once
#include "engine/core/Ref.h"

// Switches a part on or off that a template may leave out.
template <class T>
void Show(const Ref<T>& part, bool on) {
    if (part) part->SetActive(on);
}
