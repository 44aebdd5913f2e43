#pragma once
#include "engine/core/Object.h"

// Tells the analytics, once, how far the hero has come.
class PosTrigger : public Component {
    COMPONENT(PosTrigger)
public:
    int m_Number = 0; // from the left, from 1

protected:
    void OnTriggerEnter(Collider& other) override;
};

// Numbers the points below it from left to right.
class PosTriggerManager : public Component {
    COMPONENT(PosTriggerManager)
public:
    void UpdateListPos();

private:
    std::vector<Ref<PosTrigger>> m_ListPos;
};
