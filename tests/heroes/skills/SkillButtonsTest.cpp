// Every skill by every device, and where it goes when the player aims.
#include "engine/ui/UI.h"
#include "engine/ui/layout/Canvas.h"
#include "engine/ui/pointer/Finger.h"
#include "engine/ui/widgets/Image.h"
#include "framework/assets/AssetLoaders.h"
#include "heroes/body/HeroGun.h"
#include "heroes/skills/SkillTable.h"

namespace {

constexpr float kTough = 1e6f;

class SkillButtons : public SkillField {
protected:
    using Device = void (SkillButtons::*)(int button, Vec2 aim);

    ~SkillButtons() override { Input::FeedPadConnected(false); }

    float DamageBy(Device device, const Text& name, int button, Vec2 foeAt, Vec2 aim = {}) {
        PlayAs(name);
        ZombieController *decoy = aim == Vec2() ? nullptr : Enemy({-foeAt.x / 2, foeAt.y}, kTough),
                         *enemy = Enemy(foeAt, kTough);
        world.Run(0.3);
        (this->*device)(button, aim);
        EXPECT_EQ(Button(button).m_CurCharge, Button(button).m_SkillData->m_Charge - 1);
        world.Run(6);
        WaitForSkills();
        const float taken = kTough - enemy->m_ZombieDataCurrent->m_HP;
        for (ZombieController* each : {decoy, enemy})
            if (each) Object::Destroy(each->GetObject());
        return taken;
    }

public:
    void Keys(int button, Vec2 aim) {
        Press(Key::Shift);
        controls->m_ToggleAutoAim->Set(aim == Vec2());
        Input::FeedMouse(Camera::Main()->WorldToScreen(hero->Position() + Vec2{0, 1} + aim * 7));
        world.Run(0.3);
        Use(button, 0.3);
        world.Run(0.1);
    }
    void Fingers(int button, Vec2) {
        Finger::Tap({600, 600});
        world.Run(0.3);
        const Vec2 place = UIRect::Of(*Button(button).GetObject()).CanvasCenter();
        Input::FeedTouch(0, place, true);
        world.Run(0.3);
        Input::FeedTouch(0, place, false);
        world.Run(0.1);
    }
    void Pad(int button, Vec2 aim) {
        constexpr int kLeftShoulder = 4, kRightStickX = 2;
        Input::FeedPadConnected(true);
        Input::FeedPadAxis(kRightStickX, aim.x);
        world.Run(0.3);
        Input::FeedPadButton(kLeftShoulder + button, true);
        world.Run(0.3);
        Input::FeedPadButton(kLeftShoulder + button, false);
        world.Run(0.3);
        Input::FeedPadAxis(kRightStickX, 0);
    }
};

TEST_F(SkillButtons, FingersAndThePadDoWhatKeysDo) {
    std::vector<Text> names{"VizaduzOvu"};
    for (const HeroModel& model : All()) names.push_back(model.m_NameCode);
    for (const Text& name : names)
        for (const int button : {0, 1}) {
            SCOPED_TRACE(testing::Message() << name << ", button " << button);
            const auto hurts = [&](Device device) { return DamageBy(device, name, button, {2.5f, 0.8f}) > 0; };
            const bool byKeys = hurts(&SkillButtons::Keys);
            EXPECT_EQ(hurts(&SkillButtons::Fingers), byKeys);
            EXPECT_EQ(hurts(&SkillButtons::Pad), byKeys);
        }
}

TEST_F(SkillButtons, AimedByHandASkillPassesOverTheNearestFoe) {
    const struct {
        const char* hero;
        int button;
        float foeAt;
    } cases[] = {{"Jenny", 1, -7},  {"Riza", 0, -7},   {"Ruzuzo", 0, -7},     {"Zozuzi", 0, -7},
                 {"Zozuzi", 1, -7}, {"Rediro", 1, -7}, {"JackLantern", 1, -7}};
    for (const auto& c : cases)
        for (const Device device : {&SkillButtons::Keys, &SkillButtons::Pad})
            EXPECT_GT(DamageBy(device, c.hero, c.button, {c.foeAt, 0.8f}, /*aim*/ {-1, 0}), 0)
                << c.hero << ", button " << c.button << (device == &SkillButtons::Pad ? ", pad" : ", mouse");
}

TEST_F(SkillButtons, ASkillThatTakesTheGunEndsTheBurstAndAHeldTriggerFiresAgain) {
    for (const char* name : {"Hank", "Zozuzi", "Ruzuzo"}) {
        PlayAs(name);
        controls->m_ToggleAutoAim->Set(false);
        const Vec2 mouse = Camera::Main()->WorldToScreen({7, 3});
        Input::FeedMouse(mouse, 0, true);
        world.Run(0.5);
        ASSERT_TRUE(hero->Gun().IsShooting());
        Use(0);
        const int bullets = hero->Gun().CountBulletShoot();
        world.Run(0.2);
        EXPECT_EQ(hero->Gun().CountBulletShoot(), bullets) << name;
        world.Run(1.5);
        EXPECT_GT(hero->Gun().CountBulletShoot(), bullets) << name;
        Input::FeedMouse(mouse, 0, false);
    }
}

TEST_F(SkillButtons, EverySkillHasAnIcon) {
    Object* sheet = Object::Create("sheet");
    sheet->AddComponent<Canvas>();
    int count = 0;
    const auto show = [&](const PictureRef& icon, const Text& owner) {
        EXPECT_TRUE(icon) << "assets/skills.txt lacks an icon of " << owner;
        auto* image = Object::Create("icon", sheet)->AddComponent<Image>();
        image->SetPicture(icon);
        UIRect& rect = UIRect::Of(*image->GetObject());
        rect.SetSize({88, 88});
        rect.SetAnchored({static_cast<float>(count % 12 * 92 - 506), static_cast<float>(220 - count / 12 * 110)});
        count++;
    };
    for (const HeroModel& model : All()) {
        for (const SkillRef& skill : model.m_ListSkill) show(GameUtils::LoadSkillSprite(*skill), model.m_NameCode);
        show(GameUtils::LoadPassiveSkillSprite(model), model.m_NameCode);
    }
    world.Run(0.1);
    TakePicture("skill_icons");
}

}
