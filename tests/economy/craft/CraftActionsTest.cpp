/*
 * Runs crafting from the start of a job to its collection, and also covers swapping the result,
 * taking items apart and buying material. The fixture adds recipes that differ from a common
 * default in one or two fields; Own arranges a player who can start a job, and Running one whose
 * job began some minutes ago. Most cases go through Check, which begins each with a new player but
 * keeps the tables, and leaves the outcome in place for further checks. Starting makes a hero busy
 * and collecting frees him, so busy_status is followed along with the costs.
 */
#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "data/facade/Rooms.h"
#include "economy/Economy.h"
#include "economy/craft/CraftUtils.h"
#include "economy/items/NewItems.h"

namespace {

constexpr int kFormula = 1, kSpecial = 2, kNoVideos = 3, kInstant = 4;
// Slot numbers. The tables hold nothing for the boots' slot, which is what makes a recipe fail for
// want of an item.
constexpr int kWeapon = 0, kHelmet = 1, kGloves = 2, kBoots = 6;

// A workshop of level 1, and one weapon, helmet and pair of gloves in the tables, all of them common.
class CraftActions : public Economy {
protected:
    CraftActions() {
        DBRoomConfig workshop;
        workshop.roomId = 4;
        workshop.level_init = 1;
        Add(workshop);
        // A type other than "special" is priced by the formulas, so "anything" behaves like the
        // default "func".
        AddRecipe<DBComposeGearConfig>(kFormula, [](auto& recipe) { recipe.type = "anything"; });
        AddRecipe<DBComposeGearConfig>(kSpecial, [](auto& recipe) { recipe.type = "special", recipe.output_type = 1; });
        AddRecipe<DBComposeGearConfig>(kNoVideos, [](auto& recipe) { recipe.watch_ads = false; });
        AddRecipe<DBComposeGearConfig>(kInstant, [](auto& recipe) { recipe.time_func = "0"; });
        AddRecipe<DBComposeMaterialConfig>(kFormula, [](auto& recipe) { recipe.output_num = 350; });
        DBWeaponConfig weapon;
        weapon.weaponId = 7;
        weapon.hero_class = 0;
        weapon.rate = 1;
        Add(weapon);
        for (const int slot : {kHelmet, kGloves}) {
            DBGearConfig gear;
            gear.gearId = 10 + slot;
            gear.hero_class = 0;
            gear.slot = slot;
            Add(gear);
        }
        Configure("min_ads_time", "30");
        // Made items get level 3, as the test of the swap expects: the upper value 4 isn't
        // reached.
        Configure("craft_level_min_func", "3");
        Configure("craft_level_max_func", "4");
    }
    // Gives a recipe fixed numbers as well as formulas, with values far enough apart to show which
    // set was used. Gold is 120 when fixed and 200 by formula, time 5 minutes against 120, rubies
    // 3 against 40. The change runs last so that it can override any of these.
    template <class Recipe>
    void AddRecipe(int id, auto change) {
        Recipe recipe;
        recipe.compose_id = id;
        recipe.type = "func";
        recipe.watch_ads = true;
        recipe.input_num = 20;
        recipe.time = 5, recipe.input_gold = 120, recipe.ruby = 3;
        recipe.time_func = "120*room_level", recipe.gold_func = "200+room_level/2";
        recipe.ruby_func = "40", recipe.time_ads_func = "5";
        change(recipe);
        Add(recipe);
    }

    // Hands back a function for a case to run later. busy defaults to 0, a hero free to take a
    // job.
    static std::function<void()> Own(int gold, int material, int ruby = 0, int busy = 0) {
        return [=] {
            Save()->gold = gold, Save()->material->m = material, Save()->ruby = ruby;
            const auto hero = NewItems::Hero(1);
            hero->uid = "bob";
            hero->busy_status = busy;
            DBHelper::SavePlayerHero(hero);
        };
    }
    template <class Job = DBPlayerComposeGear>
    std::function<void()> Running(int recipe, double minutesAgo, bool isCollected = false) {
        return [=, this] {
            // Thirty rubies are less than the full formula price of 40 but more than the special
            // price of 3, so the cases can tell the two apart.
            Own(0, 0, 30, /*busy*/ 1)();
            Job job;
            job.uid = "job", job.hero_uid = "bob", job.compose_ref_id = recipe, job.is_finished = isCollected;
            job.time_start = Time::UtcNow().AddMinutes(-minutesAgo);
            // Material jobs have no gear_slot, and the requires test lets one template serve both
            // kinds of job.
            if constexpr (requires { job.gear_slot; }) job.gear_slot = kHelmet;
            Add(job);
        };
    }
    static Text OwnWeapon(int level) {
        const auto weapon = NewItems::Weapon(7, level);
        DBHelper::AddNewItem(weapon);
        return weapon->uid;
    }
    static int Busy() { return DBHelper::GetDBPlayerHeroById("bob")->busy_status; }
};

}

TEST_F(CraftActions, StartAJobForGoldAndMaterial) {
    const auto gear = [&](int recipe, int slot, const char* hero = "bob") {
        return [=, this] { return Code(APIHelper::ComposeGear, recipe, hero, 0, slot); };
    };
    const auto material = [&] { return Code(APIHelper::ComposeMaterial, kFormula, "bob"); };
    const char *started = "update_game_data update_hero_id craft_update_gear", *all = "level 1, gold 500, material 400";
    // By formula the gold is 200 + 1/2, of which 200 is charged: 500 becomes 300. The helmet takes
    // 60 material, so 59 is one too few. With 199 gold and no material both are lacking, and the
    // gold is reported. A busy hero gets code 0, yet nothing is paid and no task is queued.
    const Case cases[] = {
        {"by formulas", Own(500, 400), gear(kFormula, kHelmet), 0, "level 1, gold 300, material 340", started},
        {"a special weapon", Own(500, 400), gear(kSpecial, kWeapon), 0, "level 1, gold 380, material 42", started},
        {"material", Own(500, 400), material, 0, "level 1, gold 300, material 380",
         "update_game_data update_hero_id craft_update_material"},
        {"gold lacks first", Own(199, 0), gear(kFormula, kHelmet), 601, "level 1, gold 199", ""},
        {"material lacks", Own(200, 59), gear(kFormula, kHelmet), 602, "level 1, gold 200, material 59", ""},
        {"a busy hero", Own(500, 400, 0, 2), gear(kFormula, kHelmet), 0, all, ""},
        {"an unknown hero", Own(500, 400), gear(kFormula, kHelmet, "nobody"), ErrorCode::HERO_NOT_FOUND, all, ""},
        {"an unknown recipe", Own(500, 400), gear(9, kHelmet), 600, all, ""},
        {"nothing to make", Own(500, 400), gear(kFormula, kBoots), 600, all, ""},
    };
    for (const Case& c : cases) Check(c);
}

TEST_F(CraftActions, CollectAJobInTimeForRubiesOrByVideos) {
    const auto open = [&](const char* type) { return [=, this] { return Code(APIHelper::OpenGear, "job", type); }; };
    const auto openMaterial = [&](const char* type) {
        return [=, this] { return Code(APIHelper::OpenMaterial, "job", type); };
    };
    using Material = DBPlayerComposeMaterial;
    const char *made = "update_gear update_game_data craft_update_gear update_hero_id", *all = "level 1, ruby 30";
    const struct {
        Case c;
        int items, busy;
    } cases[] = {
        {{"on the minute", Running(kFormula, 120), open("normal"), 0, all, made}, 1, 0},
        {{"a minute early", Running(kFormula, 119), open("normal"), 604, all, ""}, 0, 1},
        {{"rubies for the rest", Running(kFormula, 90), open("ruby"), 0, "level 1, ruby 20", made}, 1, 0},
        {{"too few rubies", Running(kFormula, 0), open("ruby"), 607, all, ""}, 0, 1},
        {{"overdue earns none", Running(kFormula, 500), open("ruby"), 0, all, made}, 1, 0},
        {{"no time at all", Running(kInstant, 0), open("ruby"), 0, all, made}, 1, 0},
        {{"special, of a rarity that the tables lack", Running(kSpecial, 4), open("ruby"), 0, "level 1, ruby 27", made},
         1,
         0},
        {{"a video shortens", Running(kFormula, 89), open("ads"), 0, all, "update_game_data craft_update_gear"}, 0, 1},
        {{"a video finishes", Running(kFormula, 90), open("ads"), 0, all, made}, 1, 0},
        {{"a special video", Running(kSpecial, 0), open("ads"), 0, all, made}, 1, 0},
        {{"no videos", Running(kNoVideos, 0), open("ads"), 605, all, ""}, 0, 1},
        {{"an unknown way", Running(kFormula, 120), open("wish"), 608, all, ""}, 0, 1},
        {{"collected before", Running(kFormula, 120, true), open("normal"), 603, all, ""}, 0, 1},
        {{"material", Running<Material>(kFormula, 120), openMaterial("normal"), 0, "level 1, ruby 30, material 350",
          "update_game_data craft_update_material update_hero_id"},
         0,
         0},
        {{"material's full price", Running<Material>(kFormula, 119), openMaterial("ruby"), 607, all, ""}, 0, 1},
        {{"material, shortened", Running<Material>(kFormula, 0), openMaterial("ads"), 0, all,
          "update_game_data craft_update_material"},
         0,
         1},
        {{"material, collected before", Running<Material>(kFormula, 120, true), openMaterial("normal"), 603, all, ""},
         0,
         1},
    };
    for (const auto& [c, items, busy] : cases) {
        // Check leaves its outcome behind, so the items and the hero can be examined next. A
        // refusal must leave the hero busy, and so must a video that only shortens the job.
        Check(c);
        EXPECT_EQ(DBHelper::GetPlayerGears().Count(), items) << c.what;
        EXPECT_EQ(Busy(), busy) << c.what;
    }
}

TEST_F(CraftActions, VideosAddUpAndAChangeReplacesTheItemOnce) {
    Running(kFormula, 0)();
    // Three videos take off 90 of the 120 minutes, so the job isn't ready yet.
    for (int video = 0; video < 3; video++) Code(APIHelper::OpenGear, "job", "ads");
    EXPECT_FALSE(CraftUtils::HavePendingComplete());
    const auto job = DBHelper::GetPlayerComposeGearByUid("job");
    // Moving the start back stands in for waiting out the last 30 minutes.
    job->time_start = job->time_start.AddMinutes(-30);
    DBHelper::AddNewItem(job);
    EXPECT_TRUE(CraftUtils::HavePendingComplete());
    ASSERT_EQ(Code(APIHelper::OpenGear, "job", "normal"), 0);
    EXPECT_FALSE(CraftUtils::HavePendingComplete());

    // Bars slot 1, the helmets, for levels 1 to 3. With the player at level 1 the swap can then
    // yield only gloves, which makes the outcome certain.
    Configure("chest_gear_1_exclude", "1,3");
    const Response::ComposeGearResult first{.gear = DBHelper::GetPlayerGears()[0]};
    EXPECT_EQ(Code(APIHelper::ChangeItem, job, first), 0);
    // The job allows a single swap, so repeating the same call is refused with the code for a job
    // already collected.
    EXPECT_EQ(Code(APIHelper::ChangeItem, job, first), 603);
    EXPECT_TRUE(Tasks().ends_with("update_gear decompose_item")) << Tasks();
    DBHelper::ForgetEverything();
    // One item, not two: the swap removes the old one when it adds the new.
    ASSERT_EQ(DBHelper::GetPlayerGears().Count(), 1);
    EXPECT_EQ(DBHelper::GetPlayerGears()[0]->gear_ref_id, 10 + kGloves);
    EXPECT_EQ(DBHelper::GetPlayerGears()[0]->level, 3);
}

TEST_F(CraftActions, MaterialComesFromItemsRubiesAndVideos) {
    Configure("material_rarity_rate", "0.5|6");
    const auto takeApart = [&] {
        const Text ten = OwnWeapon(10), six = OwnWeapon(6), worn = OwnWeapon(1);
        DBHeroEquipment equipment;
        equipment.hero_uid = "bob", equipment.weapon_uid = worn;
        Add(equipment);
        // The uid given twice counts once, and the worn and the unknown ones are passed over. The
        // single weapon left is therefore the worn one.
        const int code = Code(APIHelper::Decompose, List<Text>{ten, ten, six, worn, "unknown"}, List<Text>{ten});
        EXPECT_EQ(DBHelper::GetPlayerWeapons().Count(), 1);
        return code;
    };
    const auto buy = [&] { return Code(APIHelper::BuyMaterialRubyPopup, 10, 250); };
    // A null arrangement leaves the player as Check made him, without rubies or material. Buying
    // takes 10 rubies from 12 and adds 250 material to 5; with 9 rubies nothing changes.
    const Case cases[] = {
        {"each is floored by itself", nullptr, takeApart, 0, "level 1, material 130",
         "update_game_data decompose_item"},
        {"rubies", Own(0, 5, 12), buy, 0, "level 1, ruby 2, material 255", "update_game_data"},
        {"too few rubies", Own(0, 0, 9), buy, ErrorCode::RUBY_NOT_ENOUGH, "level 1, ruby 9", ""},
        {"a video", nullptr, [&] { return Code(APIHelper::BuyMaterialAdPopup, 80); }, 0, "level 1, material 80",
         "update_game_data"},
    };
    for (const Case& c : cases) Check(c);
}
