#pragma once

// An unseen wall of an arena that a diving boss rebounds from. Unturned, it is a floor.
class ReflexPlane : public Component {
    COMPONENT(ReflexPlane)
public:
    Vec2 m_Normal{0, 1};
    Ref<BoxCollider> m_Collider; // a trigger, until the boss makes it solid

    void UpdateNormal() { m_Normal = Vec2{0, 1}.Rotated(GetObject()->Rotation()); }

protected:
    void OnCreate() override { UpdateNormal(); }
};
