#include "bosses/EveryBoss.h"

#include <gmock/gmock.h>

#include "bosses/kit/BossIntro.h"
#include "data/state/GameDataManager.h"
#include "enemies/body/ZombieDamBox.h"
#include "engine/draw/Camera.h"
#include "engine/figures/Skeleton.h"
#include "engine/values/EnumName.h"
#include "framework/sound/SoundManager.h"
#include "framework/text/LanguageUtils.h"
#include "heroes/body/HeroLegs.h"
#include "support/TakePicture.h"

using testing::IsEmpty;

namespace {
constexpr double kStep = 0.1, kBanner = 2, kLongestSkill = 30, kShotsAreOver = 12; // seconds

// Beams, aim lines, markers, flames and whatever else would go on for ever.
std::set<const Renderer*> WhatKeepsShowing() {
    std::set<const Renderer*> found;
    for (Renderer* shown : Object::FindAllOfType<Renderer>()) {
        if (!shown->IsLive() || !shown->m_IsVisible || shown->GetComponentInParent<HeroController>()) continue;
        auto* figure = dynamic_cast<Skeleton*>(shown);
        const auto* particles = dynamic_cast<Particles*>(shown);
        const bool loops = figure && figure->Current(0) && figure->Current(0)->isLooping;
        if (loops || (particles && particles->IsPlaying()) || dynamic_cast<LineRenderer*>(shown)) found.insert(shown);
    }
    return found;
}

// Around each box that would hurt the hero now.
std::vector<Object*> OutlineBlows() {
    std::vector<Object*> outlines;
    for (const ZombieDamBox* box : Object::FindAllOfType<ZombieDamBox>()) {
        if (!box->m_Collider->IsLive()) continue;
        const Rect area = box->m_Collider->Bounds();
        auto* line = outlines.emplace_back(Object::Create("outline"))->AddComponent<LineRenderer>();
        line->SetPoints({{area.x, area.y},
                         {area.Right(), area.y},
                         {area.Right(), area.Top()},
                         {area.x, area.Top()},
                         {area.x, area.y}});
        line->m_Color = Color::Hex(0xff3030);
        line->m_Width = 0.05f;
        line->m_SortingOrder = 1000;
    }
    return outlines;
}

void HoldEverybody(bool on) {
    for (CharacterBase* each : Object::FindAllOfType<CharacterBase>()) on ? each->DoPause() : each->DoResume();
}
}

GTEST_ALLOW_UNINSTANTIATED_PARAMETERIZED_TEST(EveryBoss); // a build may leave the bosses' files out

void EveryBoss::SetUp() {
    hero->Legs().SetRespawnPos(hero->Position(), /*isForced*/ true);
    if (GetParam().stage) GetParam().stage();
}

void EveryBoss::TearDown() {
    EXPECT_THAT(m_MissingAnimations, IsEmpty());
    EXPECT_EQ(Log::ErrorCount(), m_Errors);
}

void EveryBoss::Enter() {
    boss = Spawn(EnemyClass::None, GetParam().boss, GetParam().place);
    kit = dynamic_cast<BossKit*>(boss);
    if (!kit) throw std::logic_error("its class isn't a Boss");
    WatchFigures();
    boss->SetTarget(nullptr);
    if (!Until([&] { return boss->HasAppeared(); }, 15)) throw std::logic_error("it doesn't appear");
    hero->m_ZombieTargetAttack->CAN_ATTACK = false;
    Fight(kBanner);
    hero->m_ZombieTargetAttack->CAN_ATTACK = true;
    boss->SetTarget(hero->m_ZombieTargetAttack);
    boss->OnBossIntroFinish();
}

void EveryBoss::WatchFigures() {
    for (Skeleton* figure : boss->GetObject()->GetComponentsInChildren<Skeleton>(/*withInactive*/ true)) {
        figure->OnEvent(boss, [this](const TrackEntry&, const Text& event) { events.insert(event); });
        figure->OnStartAnimation(boss, [this, figure](const TrackEntry& entry) {
            if (!figure->HasAnimation(entry.animation))
                m_MissingAnimations.insert(figure->m_Figure + ": " + entry.animation);
        });
    }
}

void EveryBoss::Fight(double seconds) {
    for (double passed = 0; passed < seconds; passed += kStep) {
        Run(kStep);
        if (kit->m_SkillsStarted > 0) skills.insert(kit->m_OldSkill.number);
    }
}

void EveryBoss::ExpectToGoOn() {
    if (kit->SkillCount() == 0) return;
    const int started = kit->m_SkillsStarted;
    for (double passed = 0; passed < kLongestSkill && kit->m_SkillsStarted == started; passed += kStep) Fight(kStep);
    EXPECT_GT(kit->m_SkillsStarted, started) << "it stalls in skill " << kit->m_OldSkill.number;
}

TEST_P(EveryBoss, HasAFigureWithAllThatItNeeds) {
    Enter();
    EXPECT_EQ(boss->m_ZombieDataCurrent->GetEnemyClass(), EnumName(GetParam().boss)) << "its template says which it is";
    const Skeleton& figure = *boss->m_SkeletonAnim;
    for (const char* animation : {"hitted", "die_boss"})
        EXPECT_TRUE(figure.HasAnimation(animation)) << figure.m_Figure << " lacks the animation " << animation;
    EXPECT_EQ(figure.HasAnimation("appear_boss"), GetParam().hasEntrance) << "animation appear_boss, or .hasEntrance";
    for (const std::string& bone : GetParam().bones)
        EXPECT_TRUE(figure.HasBone(bone)) << figure.m_Figure << " lacks the bone " << bone;
}

TEST_P(EveryBoss, CanBeIntroducedWithPortraitVoiceAndDescription) {
    Enter();
    BossIntro& intro = *BossIntro::getInstance();
    intro.ShowIntroBoss(*boss->m_ZombieData, [] {});
    Run(0.1);
    const Text name = boss->m_ZombieData->GetEnemyClass();
    EXPECT_TRUE(intro.m_BossAnimParent->GetComponentInChildren<Skeleton>())
        << "its portrait is assets/Prefabs/UI/InGame/ItemBossIntro/intro_" << name << ".ui";
    EXPECT_TRUE(intro.m_AudioIntro) << "its voice is assets/Audio/Character/Boss/BossIntro/" << name << ".sound";
    EXPECT_TRUE(LanguageUtils::CheckExist(boss->m_ZombieData->m_Desc))
        << "its row in assets/tables/enemies.txt has the desc '" << boss->m_ZombieData->m_Desc
        << "', which needs a text in assets/tables/texts/";
}

TEST_P(EveryBoss, FightsForTwoMinutesWithAllItsSkills) {
    for (const auto difficulty : {MissionDifficulty::Normal, MissionDifficulty::Hard}) {
        SCOPED_TRACE(EnumName(difficulty));
        GameDataManager::getInstance()->m_Difficulty = difficulty;
        hero->m_HeroDataCurrent->m_HP = kHeroHealth;
        skills.clear();
        Enter();
        for (const int phase : {1, 2}) {
            // Some can't be hit all the time.
            const auto isWounded = [&] {
                return boss->GetHPRatio() < 0.5f || Hit(boss, boss->m_ZombieData->m_HP * 0.6f);
            };
            if (phase == 2) Until(isWounded, kLongestSkill);
            EXPECT_EQ(kit->m_CurPhase, phase);
            for (const double end = Time::Now() + 60; Time::Now() < end; Fight(kStep)) ExpectToGoOn();
        }
        EXPECT_EQ(std::ssize(skills), kit->SkillCount());
        if (GetParam().hurtsWhoStandsThere)
            EXPECT_GT(Lost(), 0)
                << "no attack reaches a hero who stands still; `show fist` in its figure switches the box on";
        for (ZombieController* enemy : Object::FindAllOfType<ZombieController>()) enemy->ForceDie();
    }
    EXPECT_THAT(events, testing::IsSupersetOf(GetParam().events));
}

TEST_P(EveryBoss, GoesOnAfterAPauseAFallOrARevive) {
    const auto pause = [&] {
        InGameManager::PauseGame();
        HoldEverybody(true);
        const Vec2 place = boss->Position();
        const int started = kit->m_SkillsStarted;
        Run(3);
        EXPECT_EQ(boss->Position(), place);
        EXPECT_EQ(kit->m_SkillsStarted, started);
        InGameManager::GoOn();
        HoldEverybody(false);
    };
    const auto fall = [&] { // everybody stands still for a moment, but time runs
        hero->DoRespawn(0.5f, /*isForced*/ false);
        Run(0.6);
        HoldEverybody(true);
        const int started = kit->m_SkillsStarted;
        Run(0.5);
        EXPECT_EQ(kit->m_SkillsStarted, started);
        HoldEverybody(false);
    };
    const auto die = [&] {
        hero->DoDie();
        Run(1.5);
        pause();
        hero->m_HeroDataCurrent->m_HP = kHeroHealth;
        hero->DoRespawn(0, /*isForced*/ true);
    };
    Enter();
    for (const auto& mishap : std::array<std::function<void()>, 3>{pause, fall, die}) {
        for (int i = 0; i < 25; i++) {
            Fight(0.3 + 0.1 * i);
            mishap();
        }
        ExpectToGoOn();
        ExpectToGoOn();
        EXPECT_NEAR(boss->Position().y, GetParam().place.y, 20) << "it has left its arena";
    }
}

TEST_P(EveryBoss, LeavesNothingBehindWheneverItIsKilled) {
    const auto& loops = SoundManager::getInstance()->loopAudioSources;
    for (int i = 0; i < 16; i++) {
        const double moment = 2.3 * i;
        SCOPED_TRACE("killed after " + std::to_string(moment) + " s");
        const auto shown = WhatKeepsShowing();
        const std::size_t sounds = loops.size();
        hero->m_HeroDataCurrent->m_HP = kHeroHealth;
        Enter();
        Fight(moment);
        for (ZombieController* enemy : Object::FindAllOfType<ZombieController>()) enemy->ForceDie();
        ASSERT_TRUE(boss->IsDead());
        const int started = kit->m_SkillsStarted;
        Run(kShotsAreOver);

        for (const Renderer* left : WhatKeepsShowing())
            EXPECT_TRUE(shown.contains(left)) << left->GetObject()->Name() << " still shows";
        for (const ZombieDamBox* box : Object::FindAllOfType<ZombieDamBox>())
            EXPECT_FALSE(box->m_Collider->IsLive()) << box->GetObject()->Name() << " still hurts";
        EXPECT_LE(loops.size(), sounds);
        EXPECT_EQ(kit->m_SkillsStarted, started);
        const float lost = Lost();
        Run(3);
        EXPECT_EQ(Lost(), lost);
        Object::Destroy(boss->GetObject());
        Run(kStep);
    }
}

// For people: PICTURES=/tmp build/tests --gtest_filter='Mantys/*Pictures*'.
TEST_P(EveryBoss, ShowsItsSkillsInPictures) {
    if (!std::getenv("PICTURES")) GTEST_SKIP() << "set PICTURES to a folder";
    Screen::SetHeadlessSize({640, 360});
    auto* camera = Object::Create("Camera")->AddComponent<Camera>();
    camera->m_OrthographicSize = 6;
    camera->SetPosition({GetParam().place.x / 2, 5});
    const auto film = [&](const std::string& name, int pictures) {
        for (int i = 0; i < pictures; i++) {
            const std::vector<Object*> outlines = OutlineBlows();
            TakePicture("boss_" + std::string(EnumName(GetParam().boss)) + "_" + name + "_" + std::to_string(100 + i));
            for (Object* outline : outlines) Object::Destroy(outline);
        }
    };
    Enter();
    for (ZombieDamBox* box : boss->GetObject()->GetComponentsInChildren<ZombieDamBox>(/*withInactive*/ true))
        box->m_AutoDisable = false; // shown for all its time, also where it hits
    for (std::set<int> filmed; std::ssize(filmed) < kit->SkillCount() && Time::Now() < 300;) {
        const int started = kit->m_SkillsStarted;
        Until([&] { return kit->m_SkillsStarted > started; }, kLongestSkill);
        const int skill = kit->m_OldSkill.number;
        if (filmed.insert(skill).second) film("skill" + std::to_string(skill), 40);
    }
    boss->ForceDie();
    film("death", 20);
}
