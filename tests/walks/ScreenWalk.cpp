/*
 * Runs the game screen by screen, in five window sizes and two languages, and checks and pictures
 * what it shows. The constructor sets window, language, random seed and a stocked save, so walks
 * start alike. Steps then end in Look, which lets time pass, collects the inspector's complaints,
 * limits overdraw and takes a picture; Open, Visit and Glance add a click, a scene load or a close
 * around it. TearDown compares the screens seen with those promised.
 */
#include "walks/ScreenWalk.h"

#include "engine/draw/Screen.h"
#include "engine/draw/Stage.h"
#include "engine/ui/UI.h"
#include "framework/dialogs/SingletonPopup.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/LanguageUtils.h"
#include "support/TakePicture.h"

constexpr float kMostOverdraw = 3.6f; // times the screen; the flashes of a fight come and go by some hundredths

// A dialog lies above the screen, or something that stands there like one.
static bool IsBelowDialog(const std::string& lookedAt) {
    const auto isVeil = [](const Image* image) {
        // The slack of 1 lets a veil of 1279 count as covering a canvas 1280 wide.
        return image->m_Style == "veil" && UIRect::Of(*image->GetObject()).Size().x >= Screen::Canvas().x - 1;
    };
    return Object::FindOfType<PopupBase>() || std::ranges::any_of(Object::FindAllOfType<Image>(), isVeil) ||
           lookedAt == "MyPopup" || lookedAt == "BossIntro";
}

static Vec2 WindowOf(const std::string& device) {
    static const std::map<float, float> kHeights{{1024, 768}, {1136, 640}, {1280, 720}, {1440, 900}, {1600, 720}};
    // stof stops at the underscore, so "1280_vn" gives 1280 and a window of 1280 by 720. A width
    // added to Devices needs an entry in the map too.
    const auto window = kHeights.find(std::stof(device));
    return {window->first, window->second};
}

std::vector<std::string> ScreenWalk::Devices() {
    return {"1024_en", "1024_vn", "1136_en", "1136_vn", "1280_en",
            "1280_vn", "1440_en", "1440_vn", "1600_en", "1600_vn"};
}

std::set<std::string, std::less<>>& ScreenWalk::Promised() {
    // Created on the first call, so it is ready even for initialisers of globals in other files.
    static std::set<std::string, std::less<>> screens;
    return screens;
}
ScreenWalk::Screens ScreenWalk::Promise(Screens screens) {
    Promised().insert(screens.begin(), screens.end());
    return screens;
}

ScreenWalk::ScreenWalk(std::string topic, Screens promised)
    : m_Topic(std::move(topic)), m_Promised(std::move(promised)) {
    Screen::SetHeadlessSize(WindowOf(GetParam()));
    // Keeps what follows the underscore: "vn" from "1440_vn".
    GamePlayerPrefs::SaveLocalize(GetParam().substr(GetParam().find('_') + 1));
    // A fixed seed repeats the same random draws in each run.
    Random::Seed(1);
    save->gold = 987654;
    save->ruby = 12345;
    save->stamina = DBStamina{DBStamina::kRegenerates, 100, Time::UtcNow()};
    DBHelper::SaveGameData(save);
    Grow(9, 3);
    OwnShards(kHank, 160);
    Wear(*hank, GearType::Weapon, OwnWeapon(kIronChoir, 9));
    OwnWeapon(kFieldHand);
    m_SpareWeapon = OwnWeapon(kSunBreaker, 9);
    // Varies the five worn pieces: rarities run from 0 to 4 and the last argument through 1, 3, 5,
    // 7 and 9.
    for (int i = 1; i <= 5; i++)
        Wear(*hank, GearType(i), OwnGear(Gear(HeroClass::Assault, GearType(i), ItemRarity(i - 1)), 2 * i - 1));
    m_SpareGear = OwnGear(Gear(HeroClass::Merc, GearType::Armor, ItemRarity::Legendary), 9);
}

void ScreenWalk::TearDown() {
    // A walk may show more screens than it promised, but not fewer.
    EXPECT_THAT(m_Inspector.Seen(), testing::IsSupersetOf(m_Promised))
        << "the walk names a screen that it doesn't show";
}

void ScreenWalk::Wait(double seconds) { World::Get().Run(seconds); }
void ScreenWalk::PressWords(const char* english) { Press(LanguageUtils::GetLocalizeString(english, english)); }

void ScreenWalk::Look(const std::string& screen, double after) {
    Wait(after);
    // A complaint doesn't end the walk, so the picture below is still taken.
    EXPECT_THAT(m_Inspector.Complaints(screen), testing::IsEmpty()) << "step " << m_Steps << ": " << screen;
    // Dialogs repaint what lies below them, so the limit holds for bare screens.
    if (!IsBelowDialog(screen))
        EXPECT_LE(Stage::Get().Overdraw(), kMostOverdraw) << screen << " paints too many pixels, step " << m_Steps;
    // The counter rises here, after the checks, so a failure and its picture carry the same step
    // number, as in "1280_en-Home-4-Toast".
    TakePicture(GetParam() + "-" + m_Topic + "-" + std::to_string(m_Steps++) + "-" + screen);
}
void ScreenWalk::Open(std::string_view button, const std::string& screen) {
    Finger::Click(button);
    Look(screen);
}
void ScreenWalk::Visit(const char* scene, const std::string& screen, double after) {
    SceneConfig::LoadScene(scene, /*showLoading*/ false);
    Look(screen, after);
}
void ScreenWalk::Glance(const std::string& dialog, double after) {
    Look(dialog, after);
    const Object* shown = Inspector::Find(dialog);
    auto* popup = shown ? shown->GetComponent<PopupBase>() : nullptr;
    // A failure leaves Glance alone; the walk goes on with its next step.
    ASSERT_TRUE(popup) << dialog << " is no open dialog";
    popup->RemovePopup();
    // Lets the removal take effect before the next step.
    Wait(0.1);
}
