/*
 * Declares a pickup that works once, with a health and a speed variant. The base does the work
 * through ActiveItem, and m_ItemType alone tells the hero what he gets.
 */
#pragma once
#include "engine/core/Object.h"
#include "heroes/run/ItemInGame.h"

class HeroController;

// Something that helps the hero who touches it, once.
class ItemBaseController : public Component {
    COMPONENT(ItemBaseController)
public:
    ItemInGame::ItemType m_ItemType = ItemInGame::ItemType::ItemHP;
    Ref<Collider> m_Collider;
    bool IS_ACTIVE = false; // it is taken

    virtual void ActiveItem(HeroController* hero);

protected:
    void OnCreate() override;
    void OnTriggerEnter(Collider& other) override;

    Ref<HeroController> m_Hero; // who took it
};

// It needs no code of its own, as the base starts out as ItemHP.
class ItemHPController : public ItemBaseController {
    COMPONENT(ItemHPController)
};

class ItemSpeedController : public ItemBaseController {
    COMPONENT(ItemSpeedController)
protected:
    void OnCreate() override { m_ItemType = ItemInGame::ItemType::ItemSpeed; }
};
