#pragma once
#include "enemies/LevelData.h"
#include "ingame/ShootableObjectController.h"

// A box with something good in it.
class ItemBoxController : public ShootableObjectController {
    COMPONENT(ItemBoxController)
public:
    Shared<ItemModel> m_ItemData;
};
