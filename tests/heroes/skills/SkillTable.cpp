/*
 * Builds a test hero from the skills of a real one and measures what a single use of a skill does.
 * All() reads the configured heroes, Starter() copies one hero's class and skills onto the field's
 * own model with round numbers, and PlayAs() puts the result into play. The two parameterised
 * tests then use a row's button on a zombie, or on an arena rival with a mate close by, while
 * Watch() runs the world and looks for the row's marks. Damage is compared as lost health divided
 * by kDPS.
 */
#include "heroes/skills/SkillTable.h"

#include "data/OpenDatabase.h"
#include "data/facade/Heroes.h"
#include "data/state/GameDataManager.h"
#include "engine/figures/Skeleton.h"
#include "heroes/body/HeroAim.h"
#include "heroes/body/HeroHitboxController.h"
#include "heroes/hud/AimTargetController.h"

// A function-local static, so the heroes are read at the first call and shared by all later ones.
// The lambda's database object lives just as long as the reading; the models are copied into the
// vector.
const std::vector<HeroModel>& StarterHeroes::All() {
    static const std::vector<HeroModel> all = [] {
        const OpenDatabase database{Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME};
        std::vector<HeroModel> read;
        for (const auto& row : DBHelper::GetListHeroConfigs()) read.push_back(*DBHelper::GetHeroFromConfig(row));
        return read;
    }();
    return all;
}

HeroModel SkillField::Starter(const Text& name) {
    const auto jet = GameUtils::CreateVizaduzOvuModel(); // it has no row, and brings its own skills
    const auto found = std::ranges::find(All(), name, &HeroModel::m_NameCode);
    // Both sources have to fail before the name is refused, since the next line dereferences
    // whichever one matched.
    if (found == All().end() && name != jet->m_NameCode) throw std::invalid_argument("there is no hero " + name);
    const HeroModel* starter = found == All().end() ? jet.get() : &*found;
    HeroModel model = Model();
    model.m_NameCode = name;
    model.m_HeroClass = starter->m_HeroClass;
    model.m_ListSkill = List<SkillRef>::Empty();
    for (const SkillRef& original : starter->m_ListSkill) {
        const SkillRef skill = original->Clone();
        // Without a map of its own, the ratios written below would land in the hero kept by All()
        // and leak into later tests.
        skill->m_SkillData = Map<Text, float>::Empty(); // a clone shares its map
        for (const auto& [key, number] : original->m_SkillData) skill->m_SkillData[key] = number;
        model.m_ListSkill.Add(skill);
        // Passive skills are in the list by now and keep their own cooldown and numbers.
        if (skill->IsPassive()) continue;
        skill->m_CoolDown = skill->m_CoolDownPvPMin = skill->m_CoolDownPvPMax = kCooldown;
        skill->m_SkillData["dmg"] = kSkillRatio;
        skill->m_SkillData["dmg_pvp"] = kArenaRatio;
    }
    return model;
}

HeroController& SkillField::PlayAs(const Text& name) {
    Play(Starter(name));
    for (Skeleton* figure : hero->GetObject()->GetComponentsInChildren<Skeleton>(/*withInactive*/ true))
        figure->OnStartAnimation(hero, [figure](const TrackEntry& entry) {
            EXPECT_TRUE(figure->HasAnimation(entry.animation)) << figure->m_Figure << " lacks " << entry.animation;
        });
    return *hero;
}

void SkillField::UseAsABot(int button) {
    Button(button).DoPrepareSkill();
    Button(button).DoActiveSkill();
}

void SkillField::WaitForSkills() {
    constexpr int kLongest = 30; // seconds
    // Runs a second at a time and gives up after kLongest, so an endless skill fails the test
    // instead of hanging it.
    for (int waited = 0; waited < kLongest && hero->m_Skills.IsAnyRunning(); waited++) world.Run(1);
    EXPECT_FALSE(hero->m_Skills.IsAnyRunning()) << "a skill never ends";
}

// ---- what each skill does

constexpr float kTough = 50000; // health that no skill uses up

void SkillEffect::Watch(const CharacterBase& foe, const CharacterBase* mate) {
    constexpr int kSteps = 600; // the longest burn is over by then
    const SkillRow& row = GetParam();
    bool isFoeMarked = false, isMateMarked = false, isShown = false;
    // Looks after every step, because a mark may be gone again by the end. The flags only turn
    // from false to true, so one sighting is enough.
    for (int step = 0; step < kSteps; step++) {
        world.Run(Time::kFixedDelta, Time::kFixedDelta);
        isFoeMarked |= row.marks && row.marks(foe);
        isMateMarked |= row.marks && mate && row.marks(*mate);
        isShown |= row.shows && row.shows(*hero);
    }
    EXPECT_TRUE(!row.marks || isFoeMarked);
    EXPECT_FALSE(isMateMarked);
    EXPECT_TRUE(!row.shows || isShown);
}

TEST_P(SkillEffect, OnAnEnemy) {
    const SkillRow& row = GetParam();
    // A row that left these at their defaults would pass without proving anything.
    ASSERT_TRUE(row.onEnemy > 0 || row.marks || row.shows) << "the row expects nothing";
    PlayAs(row.hero);
    const ZombieController* enemy = Enemy({row.foeAt, 0.8f}, kTough);
    world.Run(0.3);
    // If it were true already, Watch() could not tell that the skill had brought it about.
    ASSERT_FALSE(row.shows && row.shows(*hero));
    Use(row.button);
    Watch(*enemy, nullptr);
    EXPECT_NEAR((kTough - enemy->m_ZombieDataCurrent->m_HP) / kDPS, row.onEnemy, row.tolerance);
}

TEST_P(SkillEffect, OnARivalAndNotOnAMate) {
    const SkillRow& row = GetParam();
    GameDataManager::getInstance()->m_GameMode = GameMode::Arena;
    PlayAs(row.hero).SetAIPvP(NewBot());
    hero->CalcSkillDataPvP();
    // The mate stands 0.2 nearer than the rival, so he is close to whatever hits the rival, and
    // the zero at the end shows that he was spared.
    const HeroController* mate = Fighter(PlayTeam::Team_A, row.foeAt - 0.2f);
    HeroController* rival = Fighter(PlayTeam::Team_B, row.foeAt);
    rival->m_HeroDataCurrent->m_HP = rival->m_HeroData->m_HP = kTough;
    hero->Aim().AimAt(rival->m_HitBox->GetObject()); // as its bot would
    hero->Aim().DoStartAim();
    UseAsABot(row.button);
    EXPECT_EQ(Button(row.button).m_CurCharge, Button(row.button).m_SkillData->m_Charge - 1);
    Watch(*rival, mate);
    // With onRival at 2, for example, the rival has to lose twice kDPS, and the bot's own count
    // has to agree.
    EXPECT_NEAR((kTough - rival->m_HeroDataCurrent->m_HP) / kDPS, row.onRival, row.tolerance);
    EXPECT_NEAR(hero->m_AIPvP->m_TotalDamPvP / kDPS, row.onRival, row.tolerance) << "its bot counts it";
    EXPECT_EQ(Taken(mate), 0);
}
