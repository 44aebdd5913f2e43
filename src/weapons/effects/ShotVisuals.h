#pragma once
#include "heroes/body/CharacterBase.h"

class Body;
class LineController;
class SpriteRenderer;

// A line along the shot, for an instant.
// Nothing uses it yet.
class BulletLine : public Component {
    COMPONENT(BulletLine)
public:
    Ref<LineController> m_LineController;
    MoveDirect m_FireDirect = MoveDirect::Right;

    static BulletLine* Spawn(const BulletLine& original, Vec2 position, MoveDirect direction);
    void CastLine(MoveDirect direction);
    void UpdateLine();
    void Disappear();

private:
    float length = 10;
};

// An ejected shell casing.
// Nothing uses it yet.
class CartoucheController : public Component {
    COMPONENT(CartoucheController)
public:
    MoveDirect m_FireDirect = MoveDirect::Right;

    static CartoucheController* SpawnCartouche(const CartoucheController& original, Vec2 position,
                                               MoveDirect direction);
    void ThrownCartouche();
    void ResetData();
    void Dissappear();

private:
    Ref<Body> m_RigidBody;
    Ref<SpriteRenderer> m_Sprite;
};
