#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/figures/FigureLibrary.h"
#include "engine/figures/Level.h"
#include "engine/figures/Scenery.h"
#include "engine/figures/Skeleton.h"
#include "engine/physics/Collider.h"
#include "engine/ui/layout/UIRect.h"
#include "support/LoggedErrors.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

std::vector<std::string> s_Lines;
struct LogWatch {
    LogWatch() {
        s_Lines.clear();
        Log::SetSink([](Log::Level, std::string_view line) { s_Lines.emplace_back(line); });
    }
    ~LogWatch() { Log::SetSink(nullptr); }
};

// A figure on an object, and a record of what its animations tell.
class Stage {
public:
    explicit Stage(const Text& figure = "Rediro") : skeleton(Object::Create("figure")->AddComponent<Skeleton>()) {
        skeleton->m_Figure = figure;
        skeleton->OnStartAnimation(skeleton, [this](auto& entry) { told.push_back("start " + entry.animation); });
        skeleton->OnEvent(skeleton, [this](auto&, auto& event) { told.push_back(event); });
        skeleton->OnComplete(skeleton, [this](auto& entry) { told.push_back("end " + entry.animation); });
    }
    std::vector<std::string> Run(double seconds) {
        told.clear();
        world.Run(seconds, 0.05);
        return told;
    }

    World world;
    Skeleton* skeleton;
    std::vector<std::string> told;
};

TEST(Figures, AllLoadWithoutComplaintAndPlayEveryAnimation) {
    const int errors = Log::ErrorCount();
    Stage stage;
    auto& library = figures::FigureLibrary::Get();
    ASSERT_GT(library.FigureNames().size(), 10u);
    for (const std::string& name : library.FigureNames()) {
        const figures::Figure& figure = *library.FindFigure(name);
        stage.skeleton->SetFigure(name);
        for (const auto& [animation, clip] : figure.animations) {
            stage.skeleton->SetAnimation(0, "idle", true);
            stage.skeleton->SetAnimation(1, animation, false);
            const float reach = animation == "appear_boss" ? 25 : 10; // an entrance begins beyond the view
            for (float t = 0; t < clip.seconds + 0.3f; t += 0.1f) {
                stage.skeleton->Update(0.1f);
                for (const figures::Bone& bone : figure.bones) {
                    const Vec2 at = stage.skeleton->BonePosition(bone.name);
                    ASSERT_TRUE(at.Length() < reach) << name << " " << animation << " " << bone.name << " at " << t;
                }
            }
        }
    }
    EXPECT_EQ(Log::ErrorCount(), errors);
}

TEST(Figures, AllLevelsLoadWithoutComplaintAndTheirPropsExist) {
    const int errors = Log::ErrorCount();
    World world;
    for (const std::string& name : figures::FigureLibrary::Get().LevelNames()) {
        auto* scenery = Object::Create(name)->AddComponent<Scenery>();
        scenery->SetLevel(name);
        EXPECT_FALSE(figures::Level::Find(name)->sky.empty()) << name;
        std::vector<std::string> pictures;
        for (auto* prop : scenery->GetObject()->GetComponentsInChildren<SpriteRenderer>())
            pictures.push_back(prop->m_Picture);
        for (const auto& layer : figures::Level::Find(name)->layers)
            for (const std::string& picture : layer.pictures) pictures.push_back("prop/" + picture);
        for (const std::string& picture : pictures) EXPECT_TRUE(Picture::Load(picture)) << name << " " << picture;
    }
    EXPECT_EQ(Log::ErrorCount(), errors);
}

TEST(Figures, MistakesAreToldWithFileAndLine) {
    ExpectError("x.rig:");
    LogWatch watch;
    figures::FigureLibrary library;
    library.Add("x.rig",
                "rig r\n bone hip - 0 0\n bone leg hips 0 0\n bone arm hip 1e20 0\n anim idle 1\n  .5 hip 3\n  .2 hip "
                "4\n\nfigure f r\n wear hat");
    EXPECT_TRUE(library.FindFigure("f"));
    EXPECT_THAT(s_Lines,
                ElementsAre(HasSubstr("x.rig:3: there is no bone 'hips'"), HasSubstr("x.rig:4: '1e20' is no number"),
                            HasSubstr("x.rig:7: keys"), HasSubstr("x.rig:10: there is no item 'hat'")));
}

TEST(Figures, AnOtherNameOfTheirOwnHidesAnInheritedAnimation) {
    figures::FigureLibrary library;
    library.Add("x.rig", "rig r\n anim idle 1\n anim burst 2\n same bang burst\nfigure f r\n same burst idle");
    EXPECT_EQ(library.FindFigure("f")->FindAnimation("burst")->seconds, 1);
    EXPECT_EQ(library.FindFigure("f")->FindAnimation("bang")->seconds, 1);
}

TEST(Figures, TwoMeaningsOfOneAnimationAreAMistake) {
    ExpectError("x.rig:4: a second animation 'burst'");
    figures::FigureLibrary library;
    library.Add("x.rig", "rig r\n anim idle 1\n anim burst 2\n same burst idle");
    EXPECT_TRUE(library.FindFigure("r"));
}

TEST(Skeleton, TellsEventsThenTheEndThenTheNextAnimation) {
    Stage stage;
    stage.skeleton->SetAnimation(1, "reload", false);
    stage.skeleton->AddAnimation(1, "strike", false);
    EXPECT_TRUE(stage.told.empty());
    const auto all = {"start reload", "out", "ready", "end reload", "start strike", "hit", "end strike"};
    EXPECT_THAT(stage.Run(2), testing::ElementsAreArray(all));

    stage.skeleton->SetAnimation(1, "reload", false); // the same in a single long step
    stage.skeleton->AddAnimation(1, "strike", false);
    stage.told.clear();
    stage.skeleton->Update(3);
    EXPECT_THAT(stage.told, testing::ElementsAreArray(all));
}

TEST(Skeleton, AReplacedAnimationTellsNothingMore) {
    Stage stage;
    stage.skeleton->OnEvent(stage.skeleton, [&](auto&, auto& event) {
        if (event == "out") stage.skeleton->SetAnimation(1, "victory", true);
    });
    stage.skeleton->SetAnimation(1, "reload", false).onComplete = [&] { stage.told.push_back("wrong"); };
    stage.skeleton->Update(2);
    EXPECT_THAT(stage.told, ElementsAre("start reload", "out"));
    EXPECT_EQ(stage.skeleton->CurrentAnimation(1), "victory");
    EXPECT_THAT(stage.Run(1.7), ElementsAre("start victory", "end victory", "end victory")); // every round
    stage.skeleton->ClearTrack(1);
    EXPECT_TRUE(stage.Run(1).empty());
}

TEST(Skeleton, QueuedAnimationsBeginAtTheEndOrAfterTheirDelay) {
    Stage stage;
    Skeleton& s = *stage.skeleton;
    s.AddAnimation(3, "strike", false, 0.5f); // on an empty track: at once the current one, but it waits
    EXPECT_EQ(s.CurrentAnimation(3), "strike");
    EXPECT_TRUE(stage.Run(0.45).empty());
    EXPECT_THAT(stage.Run(0.1), ElementsAre("start strike"));

    s.SetAnimation(3, "reload", false); // 1.1 s
    s.AddAnimation(3, "hitted", false, 0.5f);
    s.AddAnimation(3, "strike", false, 0.6f);
    s.AddEmptyAnimation(3, 0.1f);
    EXPECT_THAT(stage.Run(0.5), ElementsAre("start reload", "out"));
    EXPECT_THAT(stage.Run(0.6), ElementsAre("start hitted", "end hitted"));
    EXPECT_THAT(stage.Run(0.55), ElementsAre("start strike", "hit", "end strike"));
    stage.Run(0.2);
    EXPECT_EQ(s.Current(3), nullptr);
}

TEST(Skeleton, AMissingAnimationEndsAtTheNextUpdate) {
    LogWatch watch;
    Stage stage;
    EXPECT_FALSE(stage.skeleton->HasAnimation("fly"));
    for (int i = 0; i < 2; i++) {
        stage.skeleton->SetAnimation(0, "fly", true);
        EXPECT_THAT(stage.Run(0.2), ElementsAre("start fly", "end fly"));
    }
    EXPECT_THAT(s_Lines, ElementsAre(HasSubstr("Anim not found: fly")));
}

TEST(Skeleton, PausesWithTheGameUnlessItIgnoresTheTimeScale) {
    Stage stage;
    Time::SetScale(0);
    stage.skeleton->SetAnimation(0, "strike", false);
    EXPECT_TRUE(stage.Run(1).empty());
    stage.skeleton->m_IgnoresTimeScale = true;
    EXPECT_THAT(stage.Run(1), ElementsAre("start strike", "hit", "end strike"));
    Skeleton::SetAllOnGameTime(true);
    stage.skeleton->SetAnimation(0, "strike", false);
    EXPECT_TRUE(stage.Run(1).empty());
}

TEST(Skeleton, ShowsAChildForASpanAndHidesItWhenReplaced) {
    Stage stage;
    Object* fist = Object::Create("fist", stage.skeleton->GetObject());
    auto* box = fist->AddComponent<BoxCollider>();
    fist->SetActive(false);
    stage.skeleton->SetAnimation(1, "strike", false); // .5 s; the fist from .42 to .65 of it
    stage.Run(0.2);
    EXPECT_FALSE(fist->IsActive());
    stage.Run(0.1);
    EXPECT_TRUE(fist->IsActive());
    EXPECT_GT(fist->Position().x, 0.2f); // in front of the body
    EXPECT_NEAR(box->m_Size.x, 22 * kShapeUnit, 0.01f);
    stage.Run(0.1);
    EXPECT_FALSE(fist->IsActive());

    stage.skeleton->SetAnimation(1, "strike", false);
    stage.Run(0.3);
    stage.skeleton->SetAnimation(1, "idle", true);
    stage.Run(0.05);
    EXPECT_FALSE(fist->IsActive());
}

TEST(Skeleton, HandsHoldTheWeaponAndItPointsAtItsTargetOnBothSides) {
    Stage stage;
    Skeleton& s = *stage.skeleton;
    s.GetObject()->SetPosition({3, 1});
    for (const char* weapon : {"rifle", "minigun", "bow"})
        for (const float facing : {1.0f, -1.0f})
            for (const char* animation : {"idle", "run", "crouch"}) {
                SCOPED_TRACE(std::string(weapon) + " " + animation + (facing < 0 ? " to the left" : ""));
                const Vec2 target{3 + 5 * facing, 2};
                s.SetAttachment("weapon", weapon);
                s.SetFacing(facing);
                s.SetAnimation(0, animation, true);
                s.AimAt(target);
                stage.Run(0.3);
                const Vec2 muzzle = s.BonePosition("fire_point"), ahead = s.BonePosition("gun_direct");
                const Vec2 barrel = (ahead - muzzle).Normalized(), way = (target - muzzle).Normalized();
                EXPECT_NEAR(Vec2::Dot(barrel, way), 1, 1e-4);
                const Vec2 gun = s.BonePosition("gun"), hand = s.BonePosition("hand1");
                EXPECT_LT(Vec2::Distance(gun, hand), 0.4f);
                EXPECT_GT((hand - s.Position()).x * facing, 0);
            }
}

TEST(Skeleton, AClearedTrackKeepsThePoseUntilTheSetupPose) {
    Stage stage;
    Skeleton& s = *stage.skeleton;
    const float upright = s.BonePosition("head").y;
    s.SetAnimation(0, "die", false);
    stage.Run(1);
    const Vec2 lying = s.BonePosition("head");
    EXPECT_LT(lying.y, upright / 2);
    s.ClearTracks();
    stage.Run(1);
    EXPECT_LT(Vec2::Distance(s.BonePosition("head"), lying), 0.01f);
    s.SetToSetupPose();
    EXPECT_NEAR(s.BonePosition("head").y, upright, 0.01f);
}

TEST(Skeleton, ABoneStaysWhereCodePutsIt) {
    Stage stage;
    stage.skeleton->SetFacing(-1);
    stage.skeleton->SetAnimation(0, "idle", true);
    stage.skeleton->SetBonePosition("chest", {2, 3});
    stage.Run(0.2);
    EXPECT_LT(Vec2::Distance(stage.skeleton->BonePosition("chest"), {2, 3}), 1e-4f);
}

TEST(Skeleton, OnACanvasItStandsInItsElement) {
    Stage stage;
    auto* element = stage.skeleton->GetObject()->AddComponent<UIRect>();
    element->m_SizeDelta = {300, 200};
    element->SetAnchored({500, 300});
    EXPECT_EQ(stage.skeleton->BonePosition("root"), (Vec2{500, 200}));
    EXPECT_NEAR(stage.skeleton->Height(), 175, 25);
}

TEST(Skeleton, ASkinDressesTheSameFigureAndKeepsItMoving) {
    auto& library = figures::FigureLibrary::Get();
    if (!library.FindFigure("Rediro/test")) library.Add("test", "figure Rediro/test Rediro\n size all 2");
    Stage stage;
    const float height = stage.skeleton->Height();
    stage.skeleton->SetAnimation(0, "strike", false);
    stage.skeleton->Update(0.1f);
    stage.skeleton->SetSkin("test");
    EXPECT_NEAR(stage.skeleton->Height(), height * 2, 0.01f);
    EXPECT_THAT(stage.Run(0.5), ElementsAre("hit", "end strike"));
    stage.skeleton->SetSkin("default");
    EXPECT_NEAR(stage.skeleton->Height(), height, 0.01f);
}

}
