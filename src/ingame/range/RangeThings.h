#pragma once
#include "engine/core/Object.h"

// A coin or a heart of the test range: it turns, and it comes back.
class RangeCoin : public Component {
    COMPONENT(RangeCoin)
protected:
    void OnUpdate() override;
    void OnTriggerEnter(Collider& other) override;

private:
    void ComeBack() { SetActive(true); }
};
