/*
 * Checks how the loaders in GameUtils turn codes, numbers and classes into pictures and templates,
 * and which way they take when the obvious file is missing or wrong. Picture tests use a local
 * server and look at the requests it gets. Template tests put small files into the resources
 * through Mounted, whose component names have to be registered beforehand, by ClassNamed where no
 * such class exists. Two tests open the built database to check the real tables, and the last one
 * follows GamePrefabManager from loading to clearing.
 */
#include <gtest/gtest.h>

#include "data/OpenDatabase.h"
#include "data/facade/Items.h"
#include "data/models/ActModel.h"
#include "data/models/EnemyKinds.h"
#include "data/models/HeroModel.h"
#include "data/models/ZombieModel.h"
#include "data/records/MissionConfig.h"
#include "data/records/ShopConfig.h"
#include "engine/resources/Preferences.h"
#include "engine/resources/Resources.h"
#include "engine/templates/Fields.h"
#include "engine/ui/UI.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/assets/AssetServer.h"
#include "framework/assets/FileUtils.h"
#include "framework/assets/TemplateLoaders.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "heroes/run/GamePrefabManager.h"
#include "support/Await.h"
#include "support/HttpServer.h"
#include "support/LoggedErrors.h"
#include "weapons/bullets/BulletController.h"

namespace {

TEST(PictureLoaders, AskTheServerOnlyForWhatMayComeFromIt) {
    OpenDatabase database;
    HttpServer server;
    server.OnAny([](const auto&) { return HttpServer::Answer{.body = Pixels{1, 1, {0xffffffff}}.ToPng()}; });
    AssetServer::Endpoint = server.Url();
    DBShopItem item;
    item.img_code = "box";
    item.icon_code = "Coins_3";
    DBOffer offer;
    offer.icon_code = offer.bg_code = "x";
    using Load = std::function<void(Object*)>;
    // An empty `request` means that the server must not be asked. That holds for pictures that do
    // not come from it and for the strike name with "../", which is refused.
    const struct {
        Load load;
        const char* request;
    } cases[] = {
        {[&](Object* o) { GameUtils::LoadShopItemThumb(o, item); }, "/images/shop/Coins_3.png"},
        {[&](Object* o) { GameUtils::LoadShopItemBg(o, item); }, ""},
        {[&](Object* o) { GameUtils::LoadOfferIcon(o, offer); }, ""},
        {[&](Object* o) { GameUtils::LoadOfferBg(o, offer); }, "/images/Offer/x.png"},
        {[](Object* o) { GameUtils::LoadChallengeMissionImage(o, 3, 7); },
         "/images/Challenge2/challenge_mission_3_7.png"},
        {[](Object* o) { GameUtils::LoadIconSpecial(o, "Egg"); }, "/images/Event/event_store_icon_Egg_small.png"},
        {[](Object* o) { GameUtils::LoadToken(o, "Egg"); }, "/images/Token/token_Egg.png"},
        {[](Object* o) { GameUtils::LoadWeaponImage(o, HeroClass::Merc, "Gun_0.1"); },
         "/images/Weapons/Merc/Gun_0.1.png"},
        {[&](Object* o) { GameUtils::LoadOfferImage(o, offer); }, ""},
        {[](Object* o) { GameUtils::LoadSurvivalImage(o, "Pit"); }, "/images/Survival/Pit.png"},
        {[](Object* o) { GameUtils::LoadChallengePackImage(o, 93); }, "/images/Challenge2/challenge_pack_93.png"},
        {[](Object* o) { GameUtils::LoadEventImage(o, "Egg"); }, "/images/Event/bg_event_Egg.png"},
        {[](Object* o) { GameUtils::LoadHomeNoticeIcon(o, "Sale"); }, "/images/home_notice/Sale.png"},
        {[](Object* o) { GameUtils::LoadStrikeImage(o, "../Token/token_Egg"); }, ""},
    };
    for (const auto& c : cases) {
        // The server keeps counting across the cases, so each one compares with its own start.
        const std::size_t before = server.Requests().size();
        Object* target = Object::Create("target");
        target->AddComponent<Image>();
        c.load(target);
        // A picture alone is not enough, as it might be a built-in one: the request must have been
        // made too. Where none is expected, the wait of 0.1 is there to see that none comes.
        const bool isShown = Await(
            World::Get(),
            [&] { return target->GetComponent<Image>()->GetPicture() && server.Requests().size() > before; },
            *c.request ? 10 : 0.1);
        EXPECT_EQ(isShown, *c.request != 0) << c.request;
        EXPECT_EQ(server.Requests().size() - before, *c.request != 0);
        if (*c.request) {
            EXPECT_EQ(server.Requests().back().path, c.request);
        }
    }
    AssetServer::Endpoint = "";
}

TEST(PictureLoaders, ARefusedNameEndsWhatTheCellWasWaitingFor) {
    World world;
    HttpServer server;
    server.OnAny([](const auto&) { return HttpServer::Answer{.body = Pixels{1, 1, {0xffffffff}}.ToPng()}; });
    AssetServer::Endpoint = server.Url();
    const Image* image = Object::Create("cell")->AddComponent<Image>();
    GameUtils::LoadStrikeImage(image->GetObject(), "Earlier");
    // The refused name sends no request, but it must still cancel the first one's claim on the
    // cell.
    GameUtils::LoadStrikeImage(image->GetObject(), "../later");
    // Waits until the earlier picture is in the cache. Before that, an empty cell would prove
    // nothing.
    EXPECT_TRUE(
        Await(world, [] { return MyUtils::LoadImageCache(AssetServer::ImageUrl("Strike/Earlier")) != nullptr; }));
    EXPECT_FALSE(image->GetPicture());
    AssetServer::Endpoint = "";
}

TEST(PictureLoaders, FindPicturesByWhatTheyShow) {
    World world;
    const std::string png = Pixels{1, 1, {0xffffffff}}.ToPng();
    ActModel act;
    // Each number has to appear in the file name: 93 in thumb_act_93, 94 in challenge_pack_94. The
    // lock is the same for all packs.
    act.m_Number = 93;
    DBChallengePack pack;
    pack.packId = 94;
    Resources::Mount("Images/Missions", {{"thumb_act_93.png", png}});
    Resources::Mount("Images/Challenge", {{"challenge_pack_94.png", png}, {"challenge_lock.png", png}});
    EXPECT_TRUE(GameUtils::LoadActSprite(act));
    EXPECT_TRUE(GameUtils::LoadChallengeSprite(pack));
    EXPECT_TRUE(GameUtils::LoadLockChallengeSprite(pack));
    EXPECT_FALSE(GameUtils::LoadHeroBusyIcon(0));
    for (const char* folder : {"Images/Missions", "Images/Challenge"}) Resources::Unmount(folder);
}

TEST(PictureLoaders, TheLoadingMarkGoesAlsoWhenNothingCame) {
    World world;
    Object* target = Object::Create("target");
    target->AddComponent<Image>();
    // The loader finds the mark as a child of the target by this name.
    const Object* mark = Object::Create("icon_loading", target);
    GameUtils::LoadGearImage(target, HeroClass::Merc, "Belt_1", GearType::Belt);
    EXPECT_FALSE(mark->IsActive());
}

// Builds the part of a template line that declares each field of a component empty: fields a and b
// give " empty=a|b", and no fields give nothing. The component must be registered, because the
// result of Find is used without a check.
std::string AllEmpty(const std::string& component) {
    std::string names;
    for (const auto& item : TemplateFields::Of(*reflect::Register::Find(component)))
        names += (names.empty() ? " empty=" : "|") + std::string(item.Name());
    return names;
}

// What a test puts into assets/ while it runs: templates by path, each an object of that name with one component.
struct Mounted {
    // Kept for the destructor, which unmounts the same folder, so the files last as long as the
    // object does.
    std::string folder;
    Mounted(std::string where, const std::map<std::string, std::string>& componentByPath) : folder(std::move(where)) {
        std::map<std::string, std::string, std::less<>> files;
        for (const auto& [path, component] : componentByPath)
            files[path + ".ui"] =
                "object " + path.substr(path.rfind('/') + 1) + "\n  + " + component + AllEmpty(component);
        Resources::Mount(folder, files);
    }
    ~Mounted() { Resources::Unmount(folder); }
};

TEST(TemplateLoaders, AWeaponFiresItsOwnThenItsKindsThenTheRepeaters) {
    World world;
    // The file for "Wrong" lies in the right place but carries no BulletController, so it must be
    // passed over like a missing one.
    const Mounted files("Prefabs/GamePlay/Weapon/GunEffect", {{"Tanker/Own/bullet_Own", "BulletController"},
                                                              {"Tanker/Wrong/bullet_Wrong", "AudioSource"},
                                                              {"circle/big/bullet_circle_big", "BulletController"}});
    // "Own" finds its own file. "Wrong" and the name with "../" fall back to the kind and size,
    // circle and big. Nothing is mounted for double_gun, so "Plain" ends at the repeater.
    const struct {
        const char* code;
        BulletType type;
        const char* found;
    } cases[] = {{"Own", BulletType::circle, "bullet_Own"},
                 {"Wrong", BulletType::circle, "bullet_circle_big"},
                 {"../Own/bullet", BulletType::circle, "bullet_circle_big"},
                 {"Plain", BulletType::double_gun, "bullet_repeater_big"}};
    const Mounted last("Prefabs/GamePlay/Weapon/GunEffect/repeater/big", {{"bullet_repeater_big", "BulletController"}});
    for (const auto& c : cases) {
        WeaponModel weapon;
        weapon.m_HeroClass = HeroClass::Tanker;
        weapon.m_NameCode = c.code;
        weapon.m_BulletType = c.type;
        weapon.m_BulletSize = BulletSize::big;
        const Object* bullet = GameUtils::LoadPrefabBullet(weapon);
        ASSERT_TRUE(bullet) << c.code;
        EXPECT_EQ(bullet->Name(), c.found) << c.code;
    }
}

TEST(TemplateLoaders, EveryWeaponOfTheTablesHasSomethingToFire) {
    // Opens the database that was built with the resources, as an empty one has no weapons.
    OpenDatabase database(Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME);
    const auto weapons = DBHelper::GetAllConfigWeaponModels();
    // Without this an empty table would pass, as the loop would check nothing.
    ASSERT_FALSE(weapons.empty());
    for (const auto& weapon : weapons)
        EXPECT_TRUE(GameUtils::LoadPrefabBullet(*weapon) && GameUtils::LoadPrefabCritBullet(*weapon) &&
                    GameUtils::LoadPrefabBulletFireEffect(*weapon) &&
                    GameUtils::LoadPrefabBulletImpactEffect(*weapon) && GameUtils::LoadPrefabBulletDamEffect(*weapon))
            << weapon->m_NameCode;
}

TEST(TemplateLoaders, ADevicesOwnVariantOfAStoryMapComesFirst) {
    World world;
    const Mounted files("LevelDesign/Level/StoryMode/Act_1_Test_7", {{"Story_1_2", "MissionStoryModeController"}});
    // Both are loaded before the segment is set, to compare with afterwards.
    const Object *usual = GameUtils::LoadMapStory(1, 2), *first = GameUtils::LoadMapStory(1, 1);
    GamePlayerPrefs::SetInt(GamePlayerPrefs::PREF_USER_MAP_SEGMENT, 7);
    // Segment 7 leads to the folder Act_1_Test_7. It holds map 2 only, so map 1 stays the usual
    // one.
    EXPECT_EQ(GameUtils::LoadMapStory(1, 2), Resources::LoadTemplate(files.folder + "/Story_1_2"));
    EXPECT_NE(GameUtils::LoadMapStory(1, 2), usual);
    EXPECT_EQ(GameUtils::LoadMapStory(1, 1), first);
    // The preference would otherwise send later tests to the variant as well.
    Preferences::Delete(GamePlayerPrefs::PREF_USER_MAP_SEGMENT);
}

template <int which>
class Unbuilt : public Component {
    COMPONENT(Unbuilt)
};
// Stands in for a class of that name until there is one.
template <int which>
const char* ClassNamed(const char* name) {
    using T = Unbuilt<which>;
    // The static registers once and lasts until the program ends, so later tests find the name.
    // Each number must keep to one name: a second name under the same number would meet a static
    // that is already made and stay unregistered.
    if (!reflect::Register::Find(name))
        static const reflect::Register standIn(reflect::recordOf<T>, {.name = name,
                                                                      .size = sizeof(T),
                                                                      .base = &reflect::recordOf<Component>,
                                                                      .makeComponent = &reflect::MakeComponentOf<T>});
    return name;
}

TEST(TemplateLoaders, EachModeHasItsOwnWayOutOfAMissingMap) {
    World world;
    // Registered before anything is mounted, because Mounted looks up the fields of each component
    // while it writes the templates.
    const char *survival = ClassNamed<1>("MissionSurvivalModeController"), *arena = ClassNamed<2>("MapArenaController");
    const Mounted pack("LevelDesign/Level/ChallengeMode/Act_90",
                       {{"Challenge_90_4", ClassNamed<3>("MissionChallengeModeController")}});
    const Mounted waves("LevelDesign/Level/SurvivalMode", {{"Survival_901", survival}});
    const Mounted arenas("LevelDesign/Level/Arena", {{"Arena_902", arena}});
    // Map 1 is missing, so another map of pack 90 is taken. Pack 91 has none at all and gets
    // nothing.
    EXPECT_EQ(GameUtils::LoadMapChallenge(90, 1)->Name(), "Challenge_90_4");
    EXPECT_FALSE(GameUtils::LoadMapChallenge(91, 4)) << "never one of another pack";
    EXPECT_EQ(GameUtils::LoadMapSurvival(901)->Name(), "Survival_901");
    EXPECT_EQ(GameUtils::LoadMapArena(902)->Name(), "Arena_902");
    // A missing arena always leads to the first one, not to just any that is there, such as 902.
    EXPECT_EQ(GameUtils::LoadMapArena(903), Resources::LoadTemplate("LevelDesign/Level/Arena/Arena_1"));
}

TEST(TemplateLoaders, PosesLieWithTheirFighters) {
    World world;
    const Mounted hero("Prefabs/GamePlay/Characters/Heroes/Merc/Odo", {{"AnimOdo", ClassNamed<4>("HeroAnimHolder")}});
    const Mounted enemies("LevelDesign/CharacterPose", {{"boss/Garm", "Skeleton"}, {"Zombies/Bat", "Skeleton"}});
    EXPECT_TRUE(GameUtils::LoadHeroPose(HeroClass::Merc, "Odo"));
    // The boss decides if there is one. The enemy class counts only when the boss is None.
    EXPECT_EQ(GameUtils::LoadPrefabZombiePose(EnemyClass::Bat, BossClass::Garm)->Name(), "Garm");
    EXPECT_EQ(GameUtils::LoadPrefabZombiePose(EnemyClass::Bat, BossClass::None)->Name(), "Bat");
}

TEST(TemplateLoaders, AStrikeWithoutAMapOfItsOwnTakesAnyOther) {
    // Has to come before the files below, whose templates name this class.
    const char* const controller = ClassNamed<0>("MissionStrikeModeController");
    World world;
    const Mounted files("LevelDesign/Level/StrikeMode",
                        {{"Strike_901", controller}, {"Strike_902", controller}, {"Strike_903", "AudioSource"}});
    EXPECT_EQ(GameUtils::LoadMapStrike(902)->Name(), "Strike_902");
    // 903 exists but has the wrong component, and 999 does not exist. Both get some other strike
    // map, and which one is left open.
    EXPECT_TRUE(GameUtils::LoadMapStrike(903));
    EXPECT_TRUE(GameUtils::LoadMapStrike(999));
    EXPECT_FALSE(GameUtils::LoadMapStory(999, 1)); // the story has no stand-ins
}

TEST(TemplateLoaders, AChangeOfBaseStatsStaysWithTheCaller) {
    OpenDatabase database(Resources::BuiltFolder() + "/" + DBService::DB_FILE_NAME);
    // The change is made to the object just returned. The next call must give the values of the
    // table again, so a caller can never alter the base for others.
    GameUtils::LoadHeroBaseConfig("Hank")->m_Level = 99;
    GameUtils::LoadZombieBaseConfig("Runner")->m_Class = EnemyClass::Bat;
    EXPECT_NE(GameUtils::LoadHeroBaseConfig("Hank")->m_Level, 99);
    EXPECT_EQ(GameUtils::LoadZombieBaseConfig("Runner")->m_Class, EnemyClass::Runner);
}

TEST(GamePrefabManager, PreparesAFightAndForgetsIt) {
    // Announces the error that asking for the enemy None will log further down.
    ExpectError("there is no enemy None");
    OpenDatabase database;
    GamePrefabManager* manager = GamePrefabManager::getInstance();
    // Mounted before the loading calls, so that LoadAllPrefabs can find the bomb.
    const Mounted files("Prefabs/GamePlay/Characters", {{"Zombies/ZombieBullet/Z_TransDeathBomb", "Body"}});
    manager->LoadPrefabs();
    EXPECT_TRUE(manager->m_PrefSleepFX);
    const auto* boss = manager->GetPrefabEnemy(EnemyClass::Runner, BossClass::Mantys);
    ASSERT_TRUE(boss);
    // Finding by name gives the very template that the call by class has returned, not a second
    // one.
    EXPECT_EQ(manager->FindPrefabEnemy("Mantys"), boss);
    manager->LoadAllPrefabs();
    EXPECT_EQ(manager->GetZTransDeadBomb()->Name(), "Z_TransDeathBomb");

    // A missing one is told and never taken for one that is there.
    EXPECT_FALSE(manager->GetPrefabEnemy(EnemyClass::None, BossClass::None));
    // The failed request above must not leave an entry under this name either.
    EXPECT_FALSE(manager->FindPrefabEnemy("None"));
    manager->ClearAllPrefabs();
    // Finding only looks among what is held and loads nothing by itself, so after clearing even a
    // known name gives nothing.
    EXPECT_FALSE(manager->FindPrefabEnemy("Mantys"));
}

} // namespace
