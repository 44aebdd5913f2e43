#pragma once

// While a boss lives, keeps the hero from the part of its arena that no attack reaches: its own body, or a corner.
// Unturned, it bars what lies to its right.
class BossFence : public Component {
    COMPONENT(BossFence)
public:
    Ref<BoxCollider> m_Wall;

protected:
    void OnFixedUpdate() override;
};
