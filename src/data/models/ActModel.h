#pragma once
#include "data/models/Shared.h"
#include "engine/values/Text.h"

// A story act or a challenge pack, as the screens show it.
struct ActModel {
    ActModel() = default;
    ActModel(int number, Text name, Text desc);

    int m_Number = 0; // of a pack its id
    Text m_Name;
    Text m_Desc;
    int m_Status = 0; // 1: listed

    void Normalize();
    Shared<ActModel> Clone() const { return CopyNormalized(*this); }
};
