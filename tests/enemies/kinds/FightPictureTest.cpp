/*
 * Takes series of pictures of enemies and bombs for people to look at; nothing is compared.
 * Without the PICTURES variable SetUp skips the tests. Otherwise it sets a small screen and a
 * camera near the hero, and the tests bring in their subjects and call Film, which alternates
 * between taking a picture and letting the world run.
 */
#include "enemies/Arena.h"
#include "engine/draw/Camera.h"
#include "engine/figures/Skeleton.h"
#include "engine/values/EnumName.h"
#include "support/TakePicture.h"

namespace {

// For people: PICTURES=/tmp build/tests --gtest_filter='FightPictures*'.
class FightPictures : public Arena {
protected:
    void SetUp() override {
        if (!std::getenv("PICTURES")) GTEST_SKIP() << "set PICTURES to a folder";
        Screen::SetHeadlessSize({400, 240});
        auto* camera = Object::Create("Camera")->AddComponent<Camera>();
        camera->m_OrthographicSize = 2.7f;
        camera->SetPosition({2.5f, 2.2f});
    }
    // Takes six pictures, numbered 0 to 5, with gap seconds of game time after each. A gap of 0.08
    // thus covers 0.4 seconds from first to last.
    static void Film(const std::string& name, double gap) {
        for (int i = 0; i < 6; i++) {
            TakePicture(name + "_" + std::to_string(i));
            Run(gap);
        }
    }
};

TEST_F(FightPictures, ShowEveryKindAttacking) {
    using enum EnemyClass;
    for (const EnemyClass kind : {Runner, Poggy, Sharky, Ticky, Chaser, ChaserB, Dog, Gunner, GunnerB, Turret, Thrower,
                                  Bouncer, Shielder, Bat, Fish, FireBat, Dragonfly, Quadrone}) {
        ZombieController* enemy = Spawn(kind, {kind == Dog ? 2.8f : 5.5f, 0.05f});
        Film("coming_" + std::string(EnumName(kind)), 0.02);
        // The result is ignored, so a kind that doesn't attack in time is filmed anyway.
        Until([&] { return enemy->CountAttack() > 0; });
        Film("enemy_" + std::string(EnumName(kind)),
             enemy->m_SkeletonAnim->AnimationLength("attack") > 0.75f || kind == Ticky ? 0.08 : 0.02);
        enemy->ForceDie();
        // Leaves time for the dead enemy to go before the next one enters.
        Run(5.5);
    }
}

TEST_F(FightPictures, ShowAllKindsSideBySide) {
    Screen::SetHeadlessSize({1280, 720});
    Camera* camera = Object::FindOfType<Camera>();
    camera->m_OrthographicSize = 5;
    camera->SetPosition({0, 4});
    for (const float height : {2.8f, 5.8f}) Platform({0, height}, 20);
    // Counts through the enum's values and fills rows of seven from the top. The value 9 lands in
    // column 2 of row 1, at x = -2.8 and y = 3.05, just above the lower platform's surface at 3.
    // More than three rows would end up below the ground.
    for (int i = 0; i <= static_cast<int>(EnemyClass::Quadrone); i++) {
        const Vec2 cell{static_cast<float>(i % 7), static_cast<float>(i / 7)};
        Spawn(static_cast<EnemyClass>(i), {cell.x * 2.4f - 7.6f, 6.05f - cell.y * 3});
    }
    hero->SetPosition({7, 0.05f});
    // Keeps the enemies from attacking, so that they stay in view side by side.
    hero->m_ZombieTargetAttack->CAN_ATTACK = false;
    Run(1.5);
    Film("kinds", 0.2);
}

TEST_F(FightPictures, ShowAShieldersWarnings) {
    Object::FindOfType<Camera>()->m_Background = Color::Hex(0xe8c090); // sand, where red is hardest to see
    ZombieController* shielder = Ready(EnemyClass::Shielder, {5.5f, 0.05f});
    Hit(shielder, 1);
    Run(0.03);
    Film("shielder", 0.45);
}

TEST_F(FightPictures, ShowEveryBombFalling) {
    for (const std::string name : {"Keg", "Z_IceBomb", "Z_MagmaStone", "Z_SnowBomb"}) {
        Drop(name, {3, 4});
        // These two get a head start of 0.8 seconds before filming begins.
        if (name == "Z_IceBomb" || name == "Z_MagmaStone") Run(0.8);
        Film("bomb_" + name, 0.1);
        Run(4);
    }
}

}
