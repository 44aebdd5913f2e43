#include "bosses/EveryBoss.h"
#include "bosses/kit/BossIntro.h"
#include "bosses/mantys/BossMantys.h"
#include "enemies/camera/GameCameraController.h"
#include "enemies/effects/FXBoomSeri.h"
#include "engine/core/Notifications.h"
#include "engine/figures/Skeleton.h"
#include "engine/ui/text/Label.h"
#include "framework/objects/Notices.h"

JOIN_EVERY_BOSS(Mantys, {.place = {6, 0.05f}, .events = {"whet", "blades", "chitter", "wings"}})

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
    std::map<int, int> skills;
    BossSkill last;
    float lostByCharge = 0, lostByStorm = 0;
    for (int step = 0; step < 6000; step++) {
        const float before = Lost();
        Run(0.02);
        (boss->m_CurSkill == BossMantys::Skill::Charge ? lostByCharge : lostByStorm) += Lost() - before;
        if (boss->m_CurSkill != last) skills[(last = boss->m_CurSkill).number]++;
        if (boss->HasAppeared()) EXPECT_LT(std::abs(boss->Position().x - boss->m_Arena.m_FirstPos.x), 10.5f);
    }
    EXPECT_GE(skills[BossSkill(BossMantys::Skill::BladeStorm).number], 8);
    EXPECT_GE(skills[BossSkill(BossMantys::Skill::Charge).number], 8);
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
    EXPECT_NEAR(Lost(), SkillDamage(boss, "BladeStorm") * 0.5f, 0.1f);
    ASSERT_TRUE(Until([&] { return boss->m_CurSkill == BossMantys::Skill::Charge; }));
    const float before = Lost();
    int dashes = 0;
    while (Until([&] { return boss->IsDashing(); }, 2)) {
        ASSERT_TRUE(Until([&] { return !boss->IsDashing(); }));
        EXPECT_NEAR(std::abs(boss->Position().x), edge, 0.4f);
        EXPECT_LE(std::abs(boss->Position().x), edge);
        if (++dashes == 3) EXPECT_NEAR(Lost() - before, 3 * SkillDamage(boss, "Charge"), 0.1f);
    }
    EXPECT_EQ(dashes, 3);
}

TEST_F(Mantys, KeepsHerRhythm) {
    const struct {
        const char* animation;
        double seconds;
    } round[] = {{"BladeStorm_start", 0.6}, {"BladeStorm_loop", 4.5},
                 {"BladeStorm_stop", 0.7},  {"idle", 0.5},
                 {"Charge_start", 0.6},     {"Charge_loop", 0.35},
                 {"Charge_stop", 0.2},      {"Charge_start", 0.6},
                 {"Charge_loop", 1.1},      {"Charge_stop", 0.2},
                 {"Charge_start", 0.6},     {"Charge_loop", 1.1},
                 {"Charge_stop", 0.2},      {"idle", 0.5}};
    std::vector<std::pair<Text, double>> begun;
    boss->m_SkeletonAnim->OnStartAnimation(scene, [&](const TrackEntry& entry) {
        if (boss->HasAppeared()) begun.emplace_back(entry.animation, Time::Now());
    });
    Run(14.5);
    ASSERT_EQ(begun.size(), std::size(round) + 1);
    for (std::size_t i = 0; i < std::size(round); i++) {
        EXPECT_EQ(begun[i].first, round[i].animation) << i;
        EXPECT_NEAR(begun[i + 1].second - begun[i].second, round[i].seconds, 0.02) << i;
    }
}

TEST_F(Mantys, KilledInADashStopsAndGoesUpInASeriesOfExplosions) {
    ASSERT_TRUE(Until([&] { return boss->IsDashing(); }, 15));
    Hit(boss, 1e9f);
    const float lost = Lost(), x = boss->Position().x;
    const FXBoomSeri& series = *boss->GetComponentInChildren<FXBoomSeri>();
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
    ASSERT_TRUE(Until([&] { return boss->HasAppeared(); }));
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
    ASSERT_TRUE(Until([&] { return boss->HasAppeared(); }));
    boss->ForceDie();
    EXPECT_EQ(scene->kills, 1);
}

}
