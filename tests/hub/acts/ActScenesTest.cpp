/*
 * Checks the act list, the world map and two of the items that screens are made of. Scenes are
 * loaded by name and a button is pressed, after which the scene's name, the stored choice or the
 * texts on screen tell where it led. The row and the portrait are made from their prefabs alone,
 * without a scene of their own. The player's save comes from the base fixture, and a test that
 * depends on the level sets it before the scene is loaded.
 */
#include "data/facade/Heroes.h"
#include "data/facade/Missions.h"
#include "data/state/GameDataManager.h"
#include "engine/resources/Preferences.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/text/Rarities.h"
#include "hero_screens/HeroRoom.h"
#include "hub/acts/ItemAct.h"
#include "hub/acts/SceneAct.h"
#include "shell/cards/ItemHeroAva.h"

namespace {

class ActScenes : public HeroRoom {
protected:
    static void Visit(const char* scene) {
        SceneConfig::LoadScene(scene);
        World::Get().Run(1);
    }
    // A press that leads nowhere returns the name of the scene it was made in, which is how the
    // tests show that nothing happened.
    static Text SceneAfterPressing(std::string_view button) {
        Finger::Click(button);
        World::Get().Run(1);
        return Text(World::Get().SceneName());
    }
    // The path and T have to belong together, since the template and the component are
    // dereferenced at once.
    template <class T>
    static T& Make(const char* path) {
        return *Object::Instantiate(*Resources::LoadTemplate(path))->GetComponent<T>();
    }
};

TEST_F(ActScenes, AChosenActIsStoredButTheHubOffersWhatComesNext) {
    Visit("SceneAct");
    EXPECT_TRUE(Finger::IsShown("Dry Canyon"));
    Finger::Click("BtnAct3");
    // The choice goes to two places, the stored preference and the live game data, and both have
    // to agree.
    EXPECT_EQ(Preferences::GetInt("cur_act"), 3);
    EXPECT_EQ(GameDataManager::getInstance()->m_CurAct->m_Number, 3);
    World::Get().Run(2);
    // Nothing has been won yet, so the hub offers 1.1 although act 3 was chosen.
    EXPECT_EQ(Finger::TextOf("txtMissionId"), "MISSION 1.1");
}

TEST_F(ActScenes, AnActWithoutARowDoesNothing) {
    Database::Get().Run("delete from DBActConfig where actId = 6");
    // Drops what DBHelper has read so far, so that the scene sees the table without act 6.
    DBHelper::ForgetEverything();
    Visit("SceneAct");
    EXPECT_FALSE(Finger::IsShown("BtnAct6"));
    EXPECT_EQ(SceneAfterPressing("btnAct"), "SceneAct");
}

struct Way {
    const char *scene, *button, *next;
    // GoogleTest finds this friend by argument-dependent lookup and names a failed case by its
    // scene and button.
    friend void PrintTo(const Way& way, std::ostream* out) { *out << way.scene << " " << way.button; }
};
class ActScenesButton : public ActScenes, public testing::WithParamInterface<Way> {};

TEST_P(ActScenesButton, LeadsOn) {
    // Level 8 is the first at which the challenges open, and two of the ways lead there.
    save->level = 8;
    Visit(GetParam().scene);
    EXPECT_EQ(SceneAfterPressing(GetParam().button), GetParam().next);
}
INSTANTIATE_TEST_SUITE_P(, ActScenesButton,
                         testing::Values(Way{"SceneAct", "btnChallenge", "SceneChallenge"},
                                         Way{"SceneAct", "m_BtnBack", "Home"},
                                         Way{"SceneWorldMap", "spotCampaign", "SceneMission"},
                                         Way{"SceneWorldMap", "spotChallenge", "SceneChallenge"},
                                         Way{"SceneWorldMap", "m_BtnBack", "Home"}));

TEST_F(ActScenes, TheMapSaysWhatIsLockedAndWhatIsToCome) {
    // One level short of 8, the highest at which the lock must still show.
    save->level = 7;
    Visit("SceneWorldMap");
    EXPECT_TRUE(Finger::IsShown("icon_lock_challenge"));
    EXPECT_EQ(SceneAfterPressing("spotUnknown"), "SceneWorldMap");
    EXPECT_EQ(Finger::TextOf("Toast"), "Coming Soon");
    EXPECT_EQ(SceneAfterPressing("spotChallenge"), "SceneWorldMap");
    EXPECT_TRUE(Finger::IsShown("Require level 8 to unlock Challenge"));
}

TEST_F(ActScenes, ARowShowsItsActAndTellsItsNumber) {
    auto& row = Make<ItemActList>("Prefabs/UI/Missions/ItemActList");
    // Starts at 0, so the 2 expected below can only have come from the handler.
    int chosen = 0;
    row.OnSelectAct = [&](int act) { chosen = act; };
    row.SetAct(DBHelper::GetActModelByNum(2));
    EXPECT_EQ(Finger::TextOf(*row.txtName->GetObject()), "ACT 2");
    EXPECT_EQ(row.imgAct->GetPicture(), Picture::Load("Images/Missions/thumb_act_2"));
    row.GetComponent<Button>()->Click();
    EXPECT_EQ(chosen, 2);
    // Act 2 lights the mark of this row and act 3 has to put it out again, so both directions are
    // covered.
    for (const int selected : {2, 3}) {
        row.UpdateSelected(selected);
        EXPECT_EQ(row.imgSelected->IsActive(), selected == 2);
    }
}

TEST_F(ActScenes, APortraitShowsTheHeroThatItWasGivenBeforeItsStart) {
    auto& portrait = Make<ItemHeroAva>("Prefabs/UI/Items/ItemHeroAva");
    // Set before the world runs for the first time, so the portrait has to pick the model up in
    // its own start.
    portrait.m_HeroModel = DBHelper::GetHeroByNameCode("Dracula");
    World::Get().Run(0.1);
    EXPECT_EQ(portrait.m_HeroAva->GetPicture(), GameUtils::LoadHeroAva(*portrait.m_HeroModel));
    EXPECT_EQ(portrait.m_AvaBg->m_Color, GameUtils::GetColorOfQuality(ItemRarity::Epic));
}

}
