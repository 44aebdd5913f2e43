/*
 * Gives each object tag one shared spelling; the text is what counts, and it can differ from the
 * constant's name, as "ShootableObject" does for SHOOTABLE_OBJ.
 */
#pragma once

// Tags of objects, for collisions and queries.
namespace GameTag {
constexpr char ZOMBIE[] = "Zombie";
constexpr char SHOOTABLE_OBJ[] = "ShootableObject";
constexpr char HERO[] = "Hero";
constexpr char HERO_HITBOX[] = "HeroHitBox";
constexpr char BULLET[] = "Bullet";
constexpr char ITEM_BOX[] = "ItemBox";
constexpr char GROUND[] = "Ground";
constexpr char PHYSICS_OBJECT[] = "PhysicsObject";
constexpr char PLATFORM[] = "Platform";
constexpr char ENEMY_WALL[] = "EnemyWall";
constexpr char HERO_WALL[] = "HeroWall";
constexpr char CHASM[] = "Chasm";
constexpr char CAM_BOX[] = "CamBox";
}
