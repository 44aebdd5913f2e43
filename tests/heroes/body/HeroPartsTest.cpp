/*
 * Tests the parts around a hero one by one: health bar, blood screen, shadow, animation handler,
 * marker, damage numbers, equipment and ground detection. Most tests build a World, create just
 * the part they need, feed it values and run time forward until its animation has settled. The
 * Ground fixture instead assembles a small walker from a body, a collider and feet, and counts the
 * landings and take-offs that the feet report.
 */
#include <gtest/gtest.h>

#include "data/StarterTables.h"
#include "data/records/CombatConfig.h"
#include "engine/figures/FigureLibrary.h"
#include "engine/figures/Skeleton.h"
#include "engine/physics/Physics.h"
#include "engine/resources/Resources.h"
#include "engine/ui/UI.h"
#include "heroes/Field.h"
#include "heroes/body/FollowedShadow.h"
#include "heroes/body/HeroAnimHandler.h"
#include "heroes/body/HeroEquipmentManager.h"
#include "heroes/body/OnPlatformDetect.h"
#include "heroes/hud/BloodBar.h"
#include "heroes/hud/BloodScreen.h"
#include "heroes/hud/HeroPos.h"
#include "heroes/hud/TextDamEffect.h"
#include "heroes/run/PlatformController.h"

namespace {

// Instantiates the prefab and returns its component T. Tests create their World first, since the
// object is placed in it.
template <class T>
T* Show(const char* path) {
    return Object::Instantiate(*Resources::LoadTemplate(path))->GetComponent<T>();
}

TEST(BloodBar, DrainsBehindAndGoesWhenItIsEmpty) {
    World world;
    auto* bar = Show<BloodBar>("Prefabs/UI/Common/BloodBar");
    bar->SetValue(0.6f, true);
    EXPECT_FLOAT_EQ(bar->m_ImgMainProgress->m_FillAmount, 0.6f);
    world.Run(0.1);
    // The second bar trails the main one: 0.8 is halfway between full and 0.6, and 0.15 s later it
    // has caught up.
    EXPECT_NEAR(bar->m_ImgSubProgress->m_FillAmount, 0.8f, 0.05f);
    world.Run(0.15);
    EXPECT_FLOAT_EQ(bar->m_ImgSubProgress->m_FillAmount, 0.6f);

    // Hiding works by scaling to zero, so the prefab's own scale is kept to check that Show brings
    // back exactly that.
    const Vec2 scale = bar->GetObject()->LocalScale();
    bar->SetValue(0, true);
    world.Run(0.2);
    EXPECT_EQ(bar->GetObject()->LocalScale(), Vec2());
    bar->Show();
    EXPECT_EQ(bar->GetObject()->LocalScale(), scale);
    bar->SetValue(0, true);
    // The refill follows before the bar has gone, so the hiding that zero set off must be called
    // off.
    bar->SetValue(1, false); // revived at once
    world.Run(0.2);
    EXPECT_EQ(bar->GetObject()->LocalScale(), scale);
}

TEST(BloodScreen, RestsByHealthAndFlashesAtHits) {
    World world;
    auto* screen = Show<BloodScreen>("Prefabs/GamePlay/Controls/BloodScreen");
    const auto opacity = [&] { return screen->m_ImgBloodScreen->m_Color.a; };
    screen->SetupHP(1000);
    // Out of 1000, 150 still shows nothing, one point less gives 0.5, and 99 gives 0.75.
    for (const auto& [health, rest] : {std::pair{150.0f, 0.0f}, std::pair{149.0f, 0.5f}, std::pair{99.0f, 0.75f}}) {
        screen->UpdateHP(health);
        screen->ResetOpacity();
        EXPECT_FLOAT_EQ(opacity(), rest) << health;
    }
    // After a hit at 500 the screen must fade to 0, although the last update left it at 0.75.
    screen->DoHitted(500);
    world.Run(0.35);
    EXPECT_GT(opacity(), 0.6f);
    world.Run(0.5);
    EXPECT_EQ(opacity(), 0);
    screen->DoHitted(0);
    screen->DoDie();
    world.Run(2);
    EXPECT_FLOAT_EQ(opacity(), 0.75f) << "until the hero is back";
}

TEST(FollowedShadow, ShrinksWithTheHeight) {
    World world;
    auto* shadow = Object::Create("shadow")->AddComponent<FollowedShadow>();
    shadow->m_Target = Object::Create("jumper");
    // Below the ground the scale stays 1. A straight line from 1 at height 0 through 0.5 at 2.5
    // would give 0.2 at 4, so the 0.3 is a lower limit.
    for (const auto& [height, scale] : {std::pair{-1.0f, 1.0f}, {2.5f, 0.5f}, {4.0f, 0.3f}}) {
        shadow->m_Target->SetPosition({7, height});
        world.Run(0.05);
        // The shadow follows sideways only and stays on the ground at y = 0.
        EXPECT_EQ(shadow->Position(), Vec2(7, 0));
        EXPECT_FLOAT_EQ(shadow->GetObject()->LocalScale().x, scale) << height;
    }
}

TEST(HeroAnimHandler, GoesThroughTransitionsAndBack) {
    World world;
    auto* figure = Object::Create("figure")->AddComponent<Skeleton>();
    figure->SetFigure("Hank");
    auto* handler = figure->GetObject()->AddComponent<HeroAnimHandler>();
    handler->skeletonAnimation = figure;
    handler->statesAndAnimations.Add({"Air", "fall"});
    handler->statesAndAnimations.Add({"Rest", "idle"});
    handler->transitions.Add({"fall", "idle", "land"});
    // Going from fall to idle has a transition, so "land" plays first. The unknown state must
    // change nothing.
    for (const char* state : {"Air", "Rest", "Unknown"}) handler->PlayAnimationForState(state, 0);
    EXPECT_EQ(figure->CurrentAnimation(0), "land");
    handler->PlayOneShot("strike");
    // Long enough for the one-shot and the transition to finish and idle to follow.
    world.Run(1);
    EXPECT_EQ(figure->CurrentAnimation(0), "idle");
    for (const float side : {-1.0f, 0.0f}) handler->SetFlip(side);
    EXPECT_LT(figure->BonePosition("fire_point").x, 0) << "0 keeps the side";
}

TEST_F(Field, AMarkerPointsToAHeroAboveTheView) {
    Play(Model());
    const HeroPos* marker = Object::FindOfType<HeroPos>();
    // The marker hides by a scale of 0 while the hero is in view.
    EXPECT_EQ(marker->GetObject()->LocalScale().x, 0);
    hero->SetPosition({2, 20});
    world.Run(0.1);
    EXPECT_EQ(marker->GetObject()->LocalScale().x, 1);
    EXPECT_EQ(marker->Position(), Vec2(2, Camera::Main()->View().Top() - 1.5f));
    TakePicture("hero-marker");
}

TEST(TextDamEffect, ShowsDamageAndHealingAndIsUsedAgain) {
    World world;
    // A damage of zero spawns no text. Below, a negative value is damage and shown without its
    // sign, a positive one is healing.
    EXPECT_EQ(TextDamEffect::Spawn({}, 0, false, false), nullptr);
    auto* hit = TextDamEffect::Spawn({3, 1}, -250, true, false);
    EXPECT_EQ(hit->m_LbDam->GetText(), "250");
    EXPECT_EQ(hit->m_LbDam->m_Color, hit->m_ColorCrit);
    world.Run(0.3);
    EXPECT_NEAR(hit->GetObject()->LocalScale().x, 2, 0.1f);
    world.Run(5);
    auto* heal = TextDamEffect::Spawn({}, 40, false, false);
    // The same object comes back once its first showing is over, so text and colour must be set
    // anew at each spawn.
    EXPECT_EQ(heal, hit);
    EXPECT_EQ(heal->m_LbDam->GetText(), "40");
    EXPECT_EQ(heal->m_LbDam->m_Color, heal->m_ColorBuff);
}

TEST(HeroEquipmentManager, ShowsEveryWeaponThatCanBeEquipped) {
    World world;
    Object* hero = Object::Create("hero");
    auto* figure = hero->AddComponent<Skeleton>();
    figure->SetFigure("Hank");
    auto* equipment = hero->AddComponent<HeroEquipmentManager>();
    equipment->skeletonAnimation = figure;
    equipment->equippables.Add({GearType::Weapon, "weapon"});
    // The muzzle's place tells which weapon the figure holds: further out than its own for the
    // long one, closer in for the short one.
    const auto muzzle = [&] { return figure->BonePosition("fire_point").x; };
    const float own = muzzle();
    equipment->Equip({GearType::Weapon, "Avalanche", nullptr});
    EXPECT_GT(muzzle(), own);
    equipment->Equip({GearType::Weapon, "StreetNeedle", nullptr});
    EXPECT_LT(muzzle(), own);
    // Only a weapon slot was registered, so this must leave the short weapon in place although it
    // names the long one.
    equipment->Equip({GearType::Helmet, "Avalanche", nullptr});
    EXPECT_LT(muzzle(), own) << "there is no place for helmets";

    // Each weapon in the starter tables needs a drawing under its name code.
    for (const auto& weapon : StarterTables().All<DBWeaponConfig>())
        EXPECT_TRUE(figures::FigureLibrary::Get().FindItem(weapon->name_code)) << weapon->name_code;
}

class Ground : public ::testing::Test {
protected:
    // Only a platform that can be jumped down from is one-way; the others block from every side.
    PlatformController* Platform(Vec2 place, Vec2 size, PlatformType type) {
        Object* object = Object::Create("platform");
        object->SetLayer(Layers::Index(type == PlatformType::Ground ? "Ground" : "Platform"));
        object->SetPosition(place);
        auto* collider = object->AddComponent<BoxCollider>();
        collider->m_Size = size;
        collider->m_IsOneWay = type == PlatformType::CanJumpDown;
        auto* platform = object->AddComponent<PlatformController>();
        platform->m_PlatformType = type;
        return platform;
    }
    // The collider is raised by 1 so that the walker's origin lies at its feet, and the detector
    // sits just above that as a child. Both counters hang on the detector's events.
    Ground() {
        Object* walker = Object::Create("walker");
        walker->SetLayer(Layers::Index("Hero"));
        body = walker->AddComponent<Body>();
        collider = walker->AddComponent<CapsuleCollider>();
        collider->m_Offset = {0, 1};
        feet = Object::Create("feet", walker)->AddComponent<OnPlatformDetect>();
        feet->GetObject()->SetLocalPosition({0, 0.1f});
        feet->SetBody(body, collider);
        feet->m_OnLanding.Add(feet, [this] { landings++; });
        feet->m_OnTakeOff.Add(feet, [this] { takeOffs++; });
    }

    World world;
    Body* body;
    CapsuleCollider* collider;
    OnPlatformDetect* feet;
    int landings = 0, takeOffs = 0;
};

TEST_F(Ground, IsFeltOnceAtEachLandingAndTakeOff) {
    // Its top is at y = 0, and the plank's is at 2 + 0.2 = 2.2.
    Platform({0, -1}, {10, 2}, PlatformType::Ground);
    auto* plank = Platform({0, 2}, {10, 0.4f}, PlatformType::CanJumpDown);
    body->SetPosition({0, 1});
    world.Run(1);
    EXPECT_TRUE(feet->IsOnPlatform());
    EXPECT_FALSE(feet->CanJumpDown());
    EXPECT_EQ(landings, 1);

    body->SetVelocityY(9); // through the plank, and down upon it
    world.Run(0.2);
    EXPECT_EQ(takeOffs, 1);
    // Passing the plank on the way up must not count as a landing.
    EXPECT_EQ(landings, 1);
    world.Run(3);
    EXPECT_EQ(landings, 2);
    EXPECT_EQ(feet->m_CurPlatform, plank);
    EXPECT_TRUE(feet->CanJumpDown());
    EXPECT_EQ(feet->GetListGroundOnLanding().size(), 1u);

    // No time passes here: the answer must change as soon as the collider is off.
    collider->SetEnabled(false);
    EXPECT_FALSE(feet->IsOnPlatform());
}

TEST_F(Ground, ObjectsAreDroppedOntoIt) {
    Platform({0, -1}, {10, 2}, PlatformType::Ground);
    auto* start = Object::Create("start")->AddComponent<CastPosToGround>();
    start->m_Height = 0.5f;
    // The ground spans x from -5 to 5. At 2 the object ends m_Height above the top, at 0.5; at 20
    // nothing lies below and it stays at 5.
    for (const auto& [from, to] : {std::pair{Vec2{2, 5}, Vec2{2, 0.5f}}, std::pair{Vec2{20, 5}, Vec2{20, 5}}}) {
        start->SetPosition(from);
        world.Run(0.1);
        start->SetPosToGround();
        EXPECT_NEAR(start->Position().y, to.y, 0.01f) << from.x;
    }
}

}
