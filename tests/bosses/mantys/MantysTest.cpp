#include "bosses/kit/BossIntro.h"
#include "bosses/mantys/BossMantys.h"
#include "enemies/Arena.h"
#include "enemies/camera/GameCameraController.h"
#include "enemies/effects/FXBoomSeri.h"
#include "engine/core/Notifications.h"
#include "engine/figures/Skeleton.h"
#include "engine/ui/text/Label.h"
#include "framework/objects/Notices.h"

namespace {

struct Listener : Component {
    COMPONENT(Listener)
public:
    int kills = 0;
    void OnEnable() override { Notifications::Observe(this, NotificationKey::OnBulletKillEnemy); }
    void OnBulletKillEnemy(const Notification& notice) { kills += bool(notice.Data<EnemyKill>().enemy); }
};
REFLECT_COMPONENT(Listener, Component, FIELDS(), METHODS(OnBulletKillEnemy))

class Mantys : public Arena {
protected:
    BossMantys* boss = static_cast<BossMantys*>(Spawn(EnemyClass::None, BossClass::Mantys, {6, 0.05f}));
    Listener* scene = Object::Create("scene")->AddComponent<Listener>();
};

TEST_F(Mantys, FightsForTwoMinutesAndDies) {
    const int errors = Log::ErrorCount();
    std::map<BossMantys::Skill, int> skills;
    auto last = BossMantys::Skill::None;
    float lostByCharge = 0, lostByStorm = 0;
    for (int step = 0; step < 6000; step++) {
        const float before = Lost();
        Run(0.02);
        (boss->m_CurSkill == BossMantys::Skill::Charge ? lostByCharge : lostByStorm) += Lost() - before;
        if (boss->m_CurSkill != last) skills[last = boss->m_CurSkill]++;
        if (boss->IS_APPEAR_FINISH) EXPECT_LT(std::abs(boss->Position().x - boss->m_Arena.m_FirstPos.x), 10.5f);
    }
    EXPECT_GE(skills[BossMantys::Skill::BladeStorm], 8);
    EXPECT_GE(skills[BossMantys::Skill::Charge], 8);
    EXPECT_GT(lostByCharge, 0);
    EXPECT_GT(lostByStorm, 0);
    EXPECT_TRUE(Hit(boss, 1e9f));
    Run(5);
    EXPECT_TRUE(boss->IsDead());
    EXPECT_EQ(scene->kills, 1);
    EXPECT_EQ(Log::ErrorCount(), errors);
}

TEST_F(Mantys, WhirlsWithHalfASecondsDamageAndDashesThriceWithinTheView) {
    auto* camera = Object::Instantiate(*Resources::LoadTemplate("Prefabs/GamePlay/GameCamera"))
                       ->GetComponent<GameCameraController>();
    const float edge = (camera->m_CamProps->m_CameraWidth - 3) / 2;
    ASSERT_TRUE(Until([&] { return Lost() > 0; }));
    EXPECT_NEAR(Lost(), 62 * 0.8f * 0.5f, 0.1f);
    ASSERT_TRUE(Until([&] { return boss->m_CurSkill == BossMantys::Skill::Charge; }));
    const float before = Lost();
    int dashes = 0;
    while (Until([&] { return boss->m_IsCharging; }, 2)) {
        ASSERT_TRUE(Until([&] { return !boss->m_IsCharging; }));
        EXPECT_NEAR(std::abs(boss->Position().x), edge, 0.4f);
        EXPECT_LE(std::abs(boss->Position().x), edge);
        if (++dashes == 3) EXPECT_NEAR(Lost() - before, 3 * 62 * 1.5f, 0.1f);
    }
    EXPECT_EQ(dashes, 3);
}

TEST_F(Mantys, DoesPlainDamageWithAllSkillsWhenItsRowLacksOne) {
    EXPECT_EQ(BossKit::SkillDamages(*boss->m_ZombieData, {"Charge", "Unknown"}), std::vector<float>(2, 62));
}

TEST_F(Mantys, KilledInADashStopsAndGoesUpInASeriesOfExplosions) {
    ASSERT_TRUE(Until([&] { return boss->m_IsCharging; }, 15));
    Hit(boss, 1e9f);
    const float lost = Lost(), x = boss->Position().x;
    const FXBoomSeri& series = *boss->m_FXBoomSeri;
    const auto shown = [&] {
        return std::count_if(series.m_ListBoomFX.begin(), series.m_ListBoomFX.end(),
                             [](const auto& each) { return each->IsLive(); });
    };
    Run(0.3);
    EXPECT_TRUE(shown() == 1 || shown() == 2) << shown();
    Run(1.1);
    EXPECT_EQ(shown(), 4);
    EXPECT_FALSE(series.m_LastBoomFX->IsLive());
    Run(10);
    EXPECT_TRUE(series.m_LastBoomFX->IsLive());
    EXPECT_EQ(Lost(), lost);
    EXPECT_EQ(boss->Position().x, x);
}

TEST_F(Mantys, GoesOnAfterTheHeroDiedAtAnyMoment) {
    ASSERT_TRUE(Until([&] { return boss->IS_APPEAR_FINISH; }));
    for (int i = 0; i < 30; i++) {
        Run(0.37);
        boss->OnHeroDie();
    }
    auto skill = boss->m_CurSkill;
    EXPECT_TRUE(Until([&] { return boss->m_CurSkill != skill; }));
}

TEST_F(Mantys, IsIntroducedBeforeTheFight) {
    bool canFight = false;
    BossIntro::getInstance()->ShowIntroBoss(*boss->m_ZombieData, [&] { canFight = true; });
    Run(2.5);
    EXPECT_EQ(BossIntro::getInstance()->m_LbBossName->GetText(), "Mantys");
    EXPECT_FALSE(canFight);
    EXPECT_TRUE(Until([&] { return canFight; }));
    EXPECT_FALSE(BossIntro::getInstance()->GetObject()->IsActive());
}

TEST_F(Mantys, IsMissedWhateverKilledIt) {
    ASSERT_TRUE(Until([&] { return boss->IS_APPEAR_FINISH; }));
    boss->ForceDie();
    EXPECT_EQ(scene->kills, 1);
}

TEST(BossSkills, AreAllDrawnButNoneTwiceInARow) {
    Random::Seed(1);
    std::set<int> drawn;
    for (int last = 0, i = 0; i < 100; i++) {
        const int skill = BossKit::DrawSkill(3, last);
        EXPECT_NE(skill, last);
        drawn.insert(last = skill);
    }
    EXPECT_EQ(drawn, (std::set{1, 2, 3}));
    EXPECT_EQ(BossKit::DrawSkill(1, 1), 1) << "there is no other";
}

TEST_F(Mantys, WouldReachASecondPhaseAtHalfItsHealth) {
    ASSERT_TRUE(Until([&] { return boss->IS_APPEAR_FINISH; }));
    const float quarter = boss->m_ZombieData->m_HP / 4;
    for (const bool isSecond : {false, true}) {
        Hit(boss, quarter);
        EXPECT_EQ(BossKit::IsInSecondPhase(*boss), isSecond);
    }
}

}
