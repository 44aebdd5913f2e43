#pragma once

// While a boss lives, keeps the hero from the part of its arena that no attack reaches: its own body, or a corner.
// Unturned, it bars what lies to its right.
class BossFence : public Component {
    COMPONENT(BossFence)
protected:
    void OnFixedUpdate() override;

private:
    Ref<BoxCollider> m_Wall;
};
