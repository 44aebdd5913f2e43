#pragma once
#include "enemies/waves/LevelData.h"
#include "weapons/damage/ShootableObjectController.h"

class Body;
class Skeleton;

// A box with something good in it.
class ItemBoxController : public ShootableObjectController {
    COMPONENT(ItemBoxController)
public:
    Shared<ItemModel> m_ItemData;
    Ref<Collider> m_Collider; // on an object of its own

    bool DoHitted(float damage) override;
    void DoBreak() override;
    void ApplyData(); // takes its place from m_ItemData

protected:
    void OnStart() override;

private:
    void ReleaseItem();

    Ref<Skeleton> m_Anim;
    Ref<Body> m_RigidBody;
};
