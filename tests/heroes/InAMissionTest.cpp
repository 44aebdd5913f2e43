/*
 * Plays a whole mission with each hero and checks that it is won and that both skill buttons were
 * used. Send prepares the saved player before the mission is entered, and MissionPlayer then plays
 * in short stretches until the game ends.
 */
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/facade/Rows.h"
#include "economy/heroes/HeroActions.h"
#include "economy/items/NewItems.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "heroes/controls/BtnSkill.h"
#include "heroes/controls/HeroControlEventHandler.h"
#include "ingame/Story.h"
#include "support/MissionPlayer.h"

namespace {

// Each hero, with the weapon of its class that fires a bullet of its own, among real enemies.
class HeroInAMission : public Story, public testing::WithParamInterface<int> {
protected:
    // The weapon names are indexed by hero_class, so their order matters. Everything is saved
    // before LoadHeroData reads it. A failed ASSERT leaves only this function, and the test goes
    // on.
    static void Send(int heroId) {
        constexpr const char* kWeapons[] = {"Homecoming", "Fireflies", "StormNeedle", "LiveWire", "BadPenny"};
        const auto hero = DBHelper::GetListPlayerHeros()[0];
        hero->hero_ref_id = heroId;
        DBHelper::SavePlayerHero(hero);
        const char* name = kWeapons[DBHelper::GetHeroConfigById(heroId)->hero_class];
        const auto weapon = NewItems::Weapon(DBHelper::GetWeaponConfigByNameCode(name)->m_WeaponConfigId, 1);
        DBHelper::AddNewItem(weapon);
        ASSERT_TRUE(OfflineLogic::EquipWeapon(hero->uid, weapon->uid).success);
        GamePlayerPrefs::SaveCurHeroID(hero->uid);
        GameDataManager::getInstance()->LoadHeroData();
    }
};

TEST_P(HeroInAMission, WinsItWithBothSkills) {
    Send(GetParam());
    DBHelper::GetGameData()->level = 4; // no beginner, who would be healed
    Enter(3);
    WalkIn();
    const HeroController& hero = *scene->m_Hero;
    ASSERT_EQ(hero.m_HeroData->m_HeroConfigId, GetParam());
    std::set<const BtnSkill*> used;
    // A set counts each button once, however often it is pressed.
    for (const Ref<BtnSkill>& button : hero.m_HeroControlEventHandler->m_BtnSkills)
        button->OnActiveSkill.Add(scene, [&used, button] { used.insert(button.Get()); });
    MissionPlayer player(*scene, GetParam() % 2 ? MissionPlayer::Fingers : MissionPlayer::Keys);
    // The limit makes a mission that never ends fail instead of hanging.
    for (int stretch = 0; stretch < 100 && !scene->IS_ENDED_GAME; stretch++) {
        player.Play(2);
        if (Finger::IsShown("m_BtnRevive")) Finger::Click("m_BtnRevive"); // a new player owns one
    }
    EXPECT_EQ(scene->m_EndGameType, InGameBase::EndGameType::MissionComplete) << hero.m_HeroData->m_NameCode;
    EXPECT_EQ(used.size(), 2u);
}
// The end of Range is excluded, so the heroes are 1 to 15.
INSTANTIATE_TEST_SUITE_P(, HeroInAMission, testing::Range(1, 16));

}
