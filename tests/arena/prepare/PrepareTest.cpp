#include "arena/ArenaPlayer.h"
#include "arena/league/SceneArena.h"
#include "arena/prepare/SceneArenaPrepare.h"
#include "data/state/ArenaManager.h"
#include "framework/dialogs/Toast.h"
#include "heroes/body/HeroController.h"
#include "shell/cards/ItemHero.h"

namespace {

using testing::ElementsAre;

struct ArenaPreparation : ArenaPlayer {
    ArenaPreparation() {
        SceneArenaPrepare::Open(ArenaUtils::GetListEnemy()[0]);
        World::Get().Run(4);
        scene = Object::FindOfType<SceneArenaPrepare>();
    }
    void Pick(const Text& name) const {
        for (const Ref<ItemHero>& card : scene->myHeroList)
            if (card->m_HeroData->m_NameCode == name) Finger::Click(*card->GetObject());
        World::Get().Run(0.2);
    }
    std::vector<Text> Standing() const { // those on the gallery first, each row from the middle outwards
        auto heroes = scene->m_HeroParentA->GetComponentsInChildren<HeroController>();
        std::ranges::sort(heroes, std::greater(), [](const HeroController* hero) {
            return std::pair(std::round(hero->Position().y), hero->Position().x);
        });
        std::vector<Text> names;
        for (const HeroController* hero : heroes) names.push_back(hero->m_HeroData->m_NameCode);
        return names;
    }

    Ref<SceneArenaPrepare> scene;
};

TEST_F(ArenaPreparation, PicksFillTheFirstFreeSlotAndOnlyTheStartCostsATicket) {
    Mine()->heros->arena_win = 2;
    EXPECT_EQ(scene->m_HeroParentB->GetComponentsInChildren<HeroController>().size(), 3u);
    Pick("Rocket");
    EXPECT_EQ(Toast::getInstance()->txt->GetText(), "Hero is locked");
    World::Get().Run(3);
    for (const char* name : {"Mia", "Hank", "Mia", "Jenny"}) Pick(name);
    EXPECT_THAT(Standing(), ElementsAre("Jenny", "Hank"));
    EXPECT_FALSE(Finger::IsShown("btnStart"));
    Press("slot2");
    Pick("Mia");
    Pick("Hank");
    EXPECT_THAT(Standing(), ElementsAre("Jenny", "Mia", "Hank"));
    EXPECT_EQ(Mine()->ticket, 3);

    Press("btnStart");
    EXPECT_EQ(Mine()->ticket, 2);
    EXPECT_EQ(Mine()->heros->hero_list[0].heroId, kJenny);
    EXPECT_EQ(Mine()->heros->arena_win, 2);
    EXPECT_EQ(ArenaManager::Existing()->m_TeamA[2]->m_NameCode, "Hank");
}

TEST_F(ArenaPreparation, TheSuggestionTakesTheStrongestAndTheWayBackIsFree) {
    Grow(9, 3);
    Pick("Mia");
    Press("btnSuggest");
    EXPECT_THAT(Standing(), ElementsAre("Hank", "Jenny", "Mia"));
    Press("m_BtnBack");
    World::Get().Run(2);
    EXPECT_TRUE(Object::FindOfType<SceneArena>());
    EXPECT_EQ(Mine()->ticket, 3);
}

}
