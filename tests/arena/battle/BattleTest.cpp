#include "arena/battle/Battle.h"

#include <gmock/gmock.h>

#include <iostream>

#include "arena/battle/ItemHeroArena.h"
#include "arena/battle/MapArenaController.h"
#include "data/facade/Missions.h"
#include "data/models/SkillCodes.h"
#include "data/state/GameDataManager.h"
#include "economy/arena/ArenaUtils.h"
#include "economy/arena/BotUtils.h"
#include "economy/arena/EnemyUtils.h"
#include "economy/missions/CampaignEconomy.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/ui/pointer/Finger.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroHitboxController.h"
#include "heroes/body/HeroLegs.h"
#include "heroes/controls/BtnSkill.h"
#include "heroes/controls/CountDownProgress.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "heroes/skills/SkillKit.h"
#include "ingame/mission/InGameBase.h"
#include "shell/cards/ItemReward.h"
#include "shop/reveal/PopupChestOpen.h"
#include "weapons/damage/DamModel.h"
#include "weapons/explosives/RocketLauncherController.h"

namespace {

using namespace Battle;
using testing::ElementsAre;

class ArenaBattle : public CampaignEconomy {
protected:
    static void Run(double seconds) { World::Get().Run(seconds); }
    static SceneArenaMode& Begin(const std::vector<Text>& mine, const std::vector<Text>& theirs) {
        SceneArenaMode& scene = Open(TeamOf(mine), TeamOf(theirs));
        for (int step = 0; !scene.IS_FIGHTING && step < 500; ++step) World::Get().Frame(Time::kFixedDelta);
        return scene;
    }
    static int Settled() { return ArenaUtils::MyArena()->heros->arena_win + ArenaUtils::MyArena()->heros->arena_lose; }

    // Hank against a rival who stands where he is put.
    void Duel(Vec2 mine, Vec2 his) {
        SceneArenaMode& scene = Begin({"Hank"}, {"Bob"});
        hero = scene.m_ListHeroTeamA[0]->m_Hero;
        rival = scene.m_ListHeroTeamB[0]->m_Hero;
        for (const auto& [one, place] : {std::pair{hero, mine}, {rival, his}}) {
            one->m_AIPvP->ENABLE_AI = false;
            one->Gun().DoEndShootImmediate();
            one->Legs().DoIdle(/*isForced*/ true);
            one->SetPosition(place);
        }
        Run(0.5);
        hero->m_AIPvP->EnableAI(true);
    }
    BtnSkill& Skill(std::size_t button) const { return *hero->m_HeroControlEventHandler->m_BtnSkills[button]; }

    Ref<HeroController> hero, rival;
};

TEST_F(ArenaBattle, ABotGoesWhereItCanShoot) {
    const struct {
        const char* what;
        Vec2 from, rival;
        std::function<bool(Vec2)> isThere;
    } cases[] = {
        {"runs into the range of its skills", {-8, 0}, {8, 0}, [](Vec2 at) { return at.x >= -2 && at.x < 0; }},
        {"stands within it", {-3, 0}, {3, 0}, [](Vec2 at) { return std::abs(at.x + 3) < 0.1f; }},
        {"backs off", {2, 0}, {3, 0}, [](Vec2 at) { return at.x < 1.5f; }},
        {"jumps", {3, 0}, {8.5f, 2.6f}, [](Vec2 at) { return at.y > 2; }},
        {"drops", {-8, 2.6f}, {-2, 0}, [](Vec2 at) { return at.y < 0.5f; }},
    };
    for (const auto& c : cases) {
        Duel(c.from, c.rival);
        Run(3);
        EXPECT_TRUE(c.isThere(hero->Position())) << c.what << ": " << hero->Position().x << " " << hero->Position().y;
        EXPECT_GT(hero->m_AIPvP->m_TotalDamPvP, 0) << c.what;
    }
}

TEST_F(ArenaBattle, ABotLeavesTheDeadWhomASkillMadeItAimAt) {
    const SceneArenaMode& scene = Begin({"Riza"}, {"Bob", "Mia"});
    Run(1);
    HeroController& riza = *scene.m_ListHeroTeamA[0]->m_Hero;
    riza.Aim().AimAt(scene.m_ListHeroTeamB[1]->m_Hero->m_HitBox->GetObject());
    Kill(scene.m_ListHeroTeamB[1]);
    Run(1);
    EXPECT_EQ(riza.Aim().CurAimTarget(), scene.m_ListHeroTeamB[0]->m_Hero->m_HitBox->GetObject());
}

TEST_F(ArenaBattle, SkillsBeginEmptyComeSoonerWithHitsAndFollowEachOther) {
    Duel({-3, 0}, {3, 0});
    const CountDownProgress& timer = *Skill(0).m_Progress;
    const float full = hero->m_HeroData->m_HP, left = timer.currentTimeCount;
    EXPECT_FALSE(Skill(0).CanActive());
    EXPECT_NEAR(left, timer.m_TimeCount - 0.5f, 0.1f);
    hero->DoHitted({.m_Dam = full / 10, .m_InstanceID = 9001});
    EXPECT_NEAR(left - timer.currentTimeCount, timer.m_TimeCount / 10, 0.001f);

    std::vector<double> usedAt;
    for (const std::size_t button : {0, 1})
        Skill(button).OnActiveSkill.Add(hero.Get(), [&] { usedAt.push_back(Time::Now()); });
    hero->DoHitted({.m_Dam = full * 0.89f, .m_InstanceID = 9002});
    Run(3);
    ASSERT_EQ(usedAt.size(), 2u);
    EXPECT_GE(usedAt[1] - usedAt[0], 0.3);
}

TEST_F(ArenaBattle, NoFingerReachesASkill) {
    Duel({-3, 0}, {3, 0});
    hero->m_AIPvP->ENABLE_AI = false;
    Run(17);
    ASSERT_TRUE(Skill(0).CanActive());
    Finger::Tap(UIRect::Of(*Skill(0).GetObject()).CanvasCenter());
    Run(0.5);
    EXPECT_TRUE(Skill(0).CanActive());
}

TEST_F(ArenaBattle, TheWholeMapIsSeenInEveryWindow) {
    const SceneArenaMode& scene = Begin({"Hank"}, {"Bob"});
    for (const Vec2 window : {Vec2{1136, 640}, {2100, 640}, {900, 900}}) {
        Screen::SetHeadlessSize(window);
        Run(0.1);
        for (const auto& places : {scene.m_Map->m_ListPosTeamA, scene.m_Map->m_ListPosTeamB})
            for (const Ref<Object>& place : places)
                for (const float above : {0.0f, 6.0f})
                    EXPECT_TRUE(Camera::Main()->View().Contains(place->Position() + Vec2{0, above})) << window.x;
    }
}

TEST_F(ArenaBattle, WhenTheLastTwoDieTogetherThePlayerWinsOnce) {
    SceneArenaMode& scene = Begin({"Hank"}, {"Bob"});
    Run(2.5);
    Kill(scene.m_ListHeroTeamA[0]);
    Kill(scene.m_ListHeroTeamB[0]);
    const ArenaResult result = ToTheEnd().value();
    EXPECT_TRUE(result.isWin);
    EXPECT_EQ(result.time, 2);
    Run(5);
    EXPECT_EQ(Settled(), 1);
}

TEST_F(ArenaBattle, AMissingHeroKeepsHisSlotAndAMissingTeamLoses) {
    const Team mine = TeamOf({"Mia", "Hank"}), nobody = TeamOf({"Bob"});
    mine[0]->m_NameCode = nobody[0]->m_NameCode = "Unknown";
    const SceneArenaMode& scene = Open(mine, TeamOf({"Bob"}));
    const float own = mine[1]->m_HP;
    Run(6);
    EXPECT_EQ(scene.m_ListItemHeroA[1]->m_Hero, scene.m_ListHeroTeamA[1]->m_Hero);
    EXPECT_FLOAT_EQ(scene.m_ListHeroTeamA[1]->m_Hero->m_HeroData->m_HP,
                    ArenaManager::getInstance()->m_ScaleHP * mine[1]->CalcStats()->m_HP);
    EXPECT_EQ(mine[1]->m_HP, own) << "the scale is the fight's alone";
    EXPECT_THAT(ToTheEnd().value().damA, ElementsAre(0, testing::Gt(0), 0));

    Open(TeamOf({"Hank"}), nobody);
    EXPECT_TRUE(ToTheEnd().value().isWin);
}

TEST_F(ArenaBattle, ADefeatShowsSignsAndTheirMvpAndRevealsOnlyTokens) {
    SceneArenaMode& scene = Begin({"Hank"}, {"Bob", "Mia", "Jenny"});
    Kill(scene.m_ListHeroTeamA[0]);
    Run(0.5);
    scene.m_ListHeroTeamA[0]->m_TotalDamPvP = 900;
    scene.m_ListHeroTeamB[1]->m_TotalDamPvP = scene.m_ListHeroTeamB[2]->m_TotalDamPvP = 500;
    ToTheEnd();
    Run(2.5);
    std::vector<bool> marks;
    for (const auto* card : PopupArenaVictory::Existing()->GetObject()->GetComponentsInChildren<ArenaHeroInfo>())
        marks.push_back(card->bg_mvp->IsActive());
    EXPECT_THAT(marks, ElementsAre(false, false, true, false));
    EXPECT_EQ(Finger::TextOf("txtScoreA"), "-8");
    EXPECT_EQ(Finger::TextOf("txtScoreB"), "+16");
    Finger::Click("btnContinue");
    Run(4);
    const auto cells = Object::FindOfType<PopupChestOpen>()->GetObject()->GetComponentsInChildren<ItemReward>();
    ASSERT_EQ(cells.size(), 1u);
    EXPECT_EQ(Finger::TextOf(*cells[0]->GetObject()), "4");
}

TEST_F(ArenaBattle, RarezuvovidaFightsOnAfterHisFirstDeathButNotAfterTheEnd) {
    SceneArenaMode* scene = &Begin({"Rarezuvovida"}, {"Bob"});
    Kill(scene->m_ListHeroTeamA[0]);
    Run(8);
    EXPECT_TRUE(scene->IS_FIGHTING);
    EXPECT_GT(scene->m_ListHeroTeamA[0]->m_TotalDamPvP, 0);
    EXPECT_FALSE(scene->m_ListItemHeroA[0]->m_SprDie->IsActive());
    EXPECT_TRUE(scene->m_ListItemHeroA[0]->m_HeroEventHandler->IsLive());

    scene = &Begin({"Rarezuvovida", "Hank"}, {"Bob"});
    Kill(scene->m_ListHeroTeamA[0]);
    Kill(scene->m_ListHeroTeamB[0]);
    Run(0.2);
    const Vec2 hank = scene->m_ListHeroTeamA[1]->Position();
    Run(4);
    EXPECT_TRUE(scene->m_ListHeroTeamA[0]->m_Hero->IsDead());
    EXPECT_NEAR(scene->m_ListHeroTeamA[1]->Position().x, hank.x, 0.01f);
    EXPECT_EQ(ToTheEnd().value().aliveHeros, 1);
}

TEST_F(ArenaBattle, EveryHeroFightsToAnEndAndUsesBothSkills) {
    std::vector<Text> names;
    for (const auto& config : DBHelper::GetListHeroConfigs()) names.push_back(config->hero_name_code);
    std::set<HeroSkill::NameCode> used;
    for (std::size_t fight = 0; fight < names.size(); fight++) {
        Random::Seed(static_cast<unsigned>(fight));
        const auto name = [&](std::size_t further) { return names[(fight + further) % names.size()]; };
        SCOPED_TRACE(name(0));
        SceneArenaMode& scene = Open(TeamOf({name(0), name(1), name(3)}), TeamOf({name(7), name(9), name(12)}));
        for (BtnSkill* button : Object::FindAllOfType<BtnSkill>())
            button->OnActiveSkill.Add(&scene, [&used, button] { used.insert(button->m_SkillData->m_NameCode); });
        ASSERT_TRUE(ToTheEnd());
        Run(3);
        EXPECT_EQ(Settled(), static_cast<int>(fight) + 1);
    }
    for (const Text& name : names)
        for (const std::size_t button : {0, 1})
            EXPECT_TRUE(used.contains(DBHelper::GetHeroByNameCode(name)->m_ListSkill[button]->m_NameCode))
                << name << " " << button;
}

TEST_F(ArenaBattle, NoMissionAfterItUsesTheNumbersOfTheArena) {
    DBHelper::GetGameData()->level = 12;
    for (const char* mode : {"StoryMode", "StrikeMode", "SurvivalMode", "ChallengeMode"}) {
        SCOPED_TRACE(mode);
        Begin({"Hank"}, {"Bob"});
        GameDataManager& play = *GameDataManager::getInstance();
        play.LoadHeroData();
        play.SetCurMission(*DBHelper::GetMissionModelByActAndNum(1, 4)); // those before teach something
        Resources::LoadScene(mode);
        Run(6);
        const HeroController& hank = *Object::FindOfType<InGameBase>()->m_Hero;
        BtnSkill& button = *SkillKit::ButtonOf(hank, HeroSkill::NameCode::RocketLauncher);
        button.DoPrepareSkill();
        Run(1);
        button.DoActiveSkill();
        const RocketLauncherController* rocket = nullptr;
        for (int step = 0; !rocket && step < 100; step++) {
            Run(Time::kFixedDelta);
            rocket = Object::FindOfType<RocketLauncherController>();
        }
        ASSERT_TRUE(rocket);
        EXPECT_FLOAT_EQ(rocket->m_Dam, hank.GetDPS() * button.m_SkillData->m_SkillData.Get("dmg"));
    }
}

// Against the opponents that he is offered.
struct Record {
    int wins = 0;
    std::vector<int> seconds; // from the shortest fight to the longest
};

class ArenaFights : public ArenaBattle {
protected:
    void WinUntil(auto isEnough) {
        for (; !isEnough(); m_Won++) {
            Win(*DBHelper::GetMissionConfigById(m_Won + 1), "normal");
            Spend();
        }
        for (const auto& config : DBHelper::GetListHeroConfigs()) OfflineLogic::UnlockHero(config->heroId);
        for (const auto& owned : DBHelper::GetListPlayerHeros()) WearTheBest(owned->uid);
    }
    static Team ThreeStrongest() {
        std::vector<Shared<HeroModel>> all;
        for (const auto& owned : DBHelper::GetListUnlockedHero()) all.push_back(owned->CalcStats());
        std::ranges::sort(all, std::greater(), &HeroModel::m_TotalPower);
        return {all.at(0), all.at(1), all.at(2)};
    }
    static Record Fight(int fights, const std::function<Row<DBTopArena>()>& draw) {
        const Team mine = ThreeStrongest();
        Record record;
        for (int fight = 0; fight < fights; fight++) {
            Random::Seed(static_cast<unsigned>(fight));
            const auto rival = draw();
            Team theirs = Team::Empty();
            for (const DBArenaHero& member : rival->arena->heros->hero_list)
                theirs.Add(ArenaUtils::GetArenaHero(member, rival->arena->bot));
            Open(mine, theirs);
            const auto result = ToTheEnd();
            if (!result) throw std::runtime_error("fight " + std::to_string(fight) + " doesn't end");
            record.wins += result->isWin;
            record.seconds.push_back(result->time);
        }
        std::ranges::sort(record.seconds);
        std::cout << record.wins << " wins of " << fights << "; " << record.seconds.front() << " to "
                  << record.seconds.back() << " s\n";
        return record;
    }

    int m_Won = 0; // missions
};

// He has spent his gold on Hank; the others come as they were unlocked, with the best items that are left.
TEST_F(ArenaFights, ANewcomerWinsAboutHalfOfHisFightsAgainstBots) {
    constexpr int kArenaLevel = 9, kFights = 100;
    WinUntil([] { return DBHelper::GetGameData()->level >= kArenaLevel; });
    const Record record = Fight(kFights, [] { return BotUtils::CreateFakeEnemy(BotUtils::ENEMY_BOARD); });
    EXPECT_THAT(record.wins, testing::AllOf(testing::Ge(30), testing::Le(70)));
    EXPECT_GE(record.seconds[kFights / 10], 20);
    EXPECT_LE(record.seconds[kFights * 9 / 10], 90);
}

// His team may suit those whom he meets at one time, and not at another.
TEST_F(ArenaFights, EvenRivalsWinAboutHalfOfTheFightsOfACampaign) {
    constexpr int kFights = 12;
    int wins = 0;
    for (const int act : {1, 2, 4, 6}) {
        WinUntil([&] { return m_Won == act * 6; });
        ArenaUtils::MyArena()->power = ToInt(ArenaUtils::GetMyBestPower());
        wins += Fight(kFights, [] { return EnemyUtils::RandomNewEnemy()[0]; }).wins;
    }
    EXPECT_THAT(wins, testing::AllOf(testing::Ge(16), testing::Le(32))) << "of " << 4 * kFights;
}

}
