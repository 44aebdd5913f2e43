#pragma once
#include "heroes/body/CharacterBase.h"

// A splash of blood to one side.
// Nothing uses it yet.
class ZombieBloodHit : public Component {
    COMPONENT(ZombieBloodHit)
public:
    MoveDirect m_Direct = MoveDirect::Right;

    void SetDirect(MoveDirect direct);

protected:
    void OnStart() override { SetDirect(m_Direct); }
};
