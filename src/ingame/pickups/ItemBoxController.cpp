/*
 * Runs a box that can be shot open and leaves an item in its place. ShootableObjectController
 * handles the damage; this class adds the animations, takes the broken box out of the physics and
 * creates the item.
 */
#include "ingame/pickups/ItemBoxController.h"

#include "engine/figures/Skeleton.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/resources/Resources.h"

REFLECT_COMPONENT(ItemBoxController, ShootableObjectController, FIELDS(m_Anim, m_Collider, m_RigidBody), METHODS())

void ItemBoxController::ApplyData() {
    m_ItemData->ParseData(Text(m_ItemData->m_Data));
    GetObject()->SetLocalPosition(m_ItemData->m_Pos);
}

void ItemBoxController::OnStart() {
    m_Anim->ClearTracks();
    m_Anim->SetAnimation(0, "idle", true);
}

bool ItemBoxController::DoHitted(float damage) {
    if (!ShootableObjectController::DoHitted(damage)) return false;
    // Track 1 plays over the idle loop on track 0, which goes on.
    m_Anim->SetAnimation(1, "hitted", false);
    return true;
}

void ItemBoxController::DoBreak() {
    ShootableObjectController::DoBreak();
    // Clears a hit reaction that would otherwise play over the boom.
    m_Anim->ClearTracks();
    m_Anim->SetAnimation(0, "boom", false).mixSeconds = 0;
    m_Collider->SetActive(false);
    m_RigidBody->SetSimulated(false);
    ReleaseItem();
}

void ItemBoxController::ReleaseItem() {
    // Every type other than ItemHP yields the speed item.
    const bool isHealth = m_ItemData->m_ItemType == ItemInGame::ItemType::ItemHP;
    const Object* item =
        Resources::LoadTemplate(isHealth ? "LevelDesign/Items/ItemHPHolder" : "LevelDesign/Items/ItemSpeedHolder");
    if (item) Object::Instantiate(*item, Position());
}
