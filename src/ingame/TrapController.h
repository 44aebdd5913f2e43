#pragma once
#include "enemies/LevelData.h"
#include "heroes/CharacterBase.h"

// What a level places besides enemies and boxes.
class TrapController : public CharacterBase {
    COMPONENT(TrapController)
public:
    Shared<TrapModel> m_TrapData;

    virtual void ApplyData(); // takes its place from m_TrapData
};
