/*
 * Plays sounds through SoundConfig and SoundManager and compares the clips that are then audible
 * in the world. Music and effects have separate switches, and the tests cover how these act on
 * sounds already playing as well as on new ones. Time has to be run on between sounds, since a
 * clip that has not ended still counts as playing.
 */
#include <gtest/gtest.h>

#include "data/models/WeaponModel.h"
#include "engine/figures/Skeleton.h"
#include "engine/resources/Preferences.h"
#include "engine/ui/pointer/Finger.h"
#include "framework/dialogs/MyPopup.h"
#include "framework/dialogs/PopupMessage.h"
#include "framework/dialogs/PopupUpdate.h"
#include "framework/scenes/SceneConfig.h"
#include "framework/sound/AnimationSounds.h"
#include "framework/sound/FlameSound.h"
#include "framework/sound/SoundConfig.h"
#include "framework/sound/SoundManager.h"

namespace {

class GameSounds : public testing::Test {
protected:
    GameSounds() {
        // Both switches are set on here because a test may have left them off. The body runs after
        // the members below are initialised, so world and manager exist by then.
        SwitchMusic(true);
        SoundManager::SetSoundOn(true);
    }
    // Setting the flag and applying it are two calls; UpdateSoundMusicSetup brings the sources in
    // line with the flag.
    static void SwitchMusic(bool on) {
        SoundManager::SetMusicOn(on);
        SoundManager::UpdateSoundMusicSetup();
    }
    // Gives one entry for each playing source, so a clip that sounds twice is listed twice.
    // Comparing with a list of one therefore also proves that nothing else is heard.
    std::vector<ClipRef> Playing() const {
        std::vector<ClipRef> clips;
        for (const AudioSource* source : Object::FindAllOfType<AudioSource>())
            if (source->IsPlaying()) clips.push_back(source->GetClip());
        return clips;
    }
    using Clips = std::vector<ClipRef>;

    // Stands first because members are initialised in order, and the two getInstance() calls
    // should find a world.
    World world;
    SoundManager* manager = SoundManager::getInstance();
    SoundConfig* config = SoundConfig::getInstance();
};

TEST_F(GameSounds, EveryNameHasItsClip) {
    const int errors = Log::ErrorCount();
    config->CheckReloadSounds();
    EXPECT_EQ(Log::ErrorCount(), errors);
}

TEST_F(GameSounds, OneMusicAtATimeFollowsItsSwitch) {
    SwitchMusic(false);
    SoundConfig::PlayMusicHome();
    EXPECT_EQ(Playing(), Clips());
    SwitchMusic(true);
    // Asked for again, as the first request was made while music was off.
    SoundConfig::PlayMusicHome();
    EXPECT_EQ(Playing(), Clips{config->sfx_bgm_home});
    SoundConfig::PlayMusicInGame();
    EXPECT_EQ(Playing(), Clips{config->sfx_bgm_ingame});
}

TEST_F(GameSounds, TheSwitchOfEffectsLetsALoopPlayOn) {
    AudioSource* fire = manager->PlaySound(config->sfx_flame_loop, /*isLoop*/ true);
    fire->m_IsLooping = false; // so it shows whether it began anew
    world.Run(0.9 * config->sfx_flame_loop->Length());
    SoundManager::SetSoundOn(false);
    SoundManager::UpdateSoundMusicSetup();
    // 0.9 and 0.2 make 1.1 lengths: a source that played on has ended by now, while one begun anew
    // would be only 0.2 in and still playing.
    world.Run(0.2 * config->sfx_flame_loop->Length());
    EXPECT_FALSE(fire->IsPlaying());
}

TEST_F(GameSounds, TheRoarOfFlamesEndsWithTheLastOfThem) {
    FlameSound first, second;
    first.Start();
    second.Start();
    first.Stop();
    // Both flames share one looping source, which must survive the first Stop.
    EXPECT_EQ(manager->loopAudioSources.size(), 1);
    second.Stop();
    EXPECT_EQ(manager->loopAudioSources.size(), 0);
}

TEST_F(GameSounds, EffectsFollowTheirsAndTheirSourcesAreReused) {
    SoundManager::SetSoundOn(false);
    SoundConfig::PlaySoundClick();
    EXPECT_EQ(Playing(), Clips());
    SoundManager::SetSoundOn(true);
    world.Frame(0.01);
    SoundConfig::PlaySoundClick();
    const AudioSource* source = Object::FindOfType<AudioSource>();
    // The click has to end during a pause as well, or its source would not be free for the next
    // sound.
    Time::SetScale(0);
    world.Run(config->sfx_click->Length() + 0.1);
    SoundConfig::PlaySoundMissionFail();
    // The same source is found again, so the second sound took over the one that had fallen
    // silent.
    EXPECT_EQ(source, Object::FindOfType<AudioSource>());
    EXPECT_EQ(Playing(), Clips{config->sfx_mission_fail});
}

TEST_F(GameSounds, AWeaponSoundsByItsClassAndPoseButOneIsItsOwn) {
    // The last row has the class and pose of the first but another clip, so its code decides
    // before they do. The Merc row shows that the pose's number need not be the clip's: Pose_2
    // gives sfx_auto_small_1.
    const struct {
        const char* code;
        HeroClass heroClass;
        WeaponPoseType pose;
        ClipRef clip;
    } cases[] = {
        {"Gun", HeroClass::Tanker, WeaponPoseType::Pose_1, config->sfx_auto_big_1},
        {"Gun", HeroClass::Hitman, WeaponPoseType::Pose_2, config->sfx_wp_hitman_2},
        {"Gun", HeroClass::Merc, WeaponPoseType::Pose_2, config->sfx_auto_small_1},
        {"Weapon_0.4.2", HeroClass::Tanker, WeaponPoseType::Pose_1, config->sfx_wp_sniper},
    };
    for (const auto& c : cases) {
        WeaponModel weapon;
        weapon.m_NameCode = c.code;
        weapon.m_HeroClass = c.heroClass;
        weapon.m_PoseType = c.pose;
        SoundConfig::PlaySoundWeapon(weapon);
        EXPECT_EQ(Playing(), Clips{c.clip}) << &c - cases;
        // Lets the shot fade out, or the next pass would find two clips.
        world.Run(c.clip->Length() + 0.1);
    }
}

TEST_F(GameSounds, ThoseOfSkillsAndBossesSoundOnceAndEnd) {
    using S = SoundConfig;
    for (const auto play : {S::PlaySoundClaimReward, S::PlaySoundCheckPointSurvival, S::PlaySoundEnemyBoomWarning,
                            S::PlaySoundEvilMechMachineGun, S::PlaySoundSkillDash, S::PlaySoundSkillTrickKnife,
                            S::PlaySoundSkillMeltStart, S::PlaySoundSkillMeltEnd, S::PlaySoundSkillMegaBullet,
                            S::PlaySoundSkillShieldStart, S::PlaySoundSkillShieldEnd, S::PlaySoundSkillSmashingSolo,
                            S::PlaySoundSkillEnterSandman, S::PlaySoundSkillKirinFist, S::PlaySoundBossFootStep}) {
        play();
        const Clips heard = Playing();
        // Stops the test here because heard[0] is read next. It also catches a sound of the pass
        // before that did not end, since the list would then hold two.
        ASSERT_EQ(heard.size(), 1u);
        EXPECT_GT(heard[0]->Length(), 0);
        world.Run(heard[0]->Length() + 0.1);
    }
}

TEST_F(GameSounds, OneMayBeAskedForAFrameAhead) {
    manager->PlaySoundCoroutine(config->sfx_open_chest, /*isLoop*/ false, 1);
    // With a delay of 1 nothing may sound within the call itself; the clip starts while the world
    // runs.
    EXPECT_EQ(Playing(), Clips());
    world.Run(0.05);
    EXPECT_EQ(Playing(), Clips{config->sfx_open_chest});
}

TEST_F(GameSounds, AFigureHasAVoice) {
    Skeleton* figure = Object::Create("boss")->AddComponent<Skeleton>();
    figure->SetFigure("Mantys");
    // Only the folder is given here. The rest of the clip's path, "Audio/" in front and "chitter"
    // behind, has to come from the component and the animation played.
    figure->GetObject()->AddComponent<AnimationSounds>()->m_Folder = "Character/boss/mantys";
    figure->PlayOnce("Charge_start");
    world.Run(0.2);
    EXPECT_EQ(Playing(), Clips{Clip::Load("Audio/Character/boss/mantys/chitter")});
}

TEST_F(GameSounds, ButtonsClick) {
    const struct {
        const char* what;
        std::function<void()> show;
        const char* button;
    } cases[] = {
        {"a message", [] { PopupMessage::Show("Hear this.", "", "OK"); }, "OK"},
        {"a dialog that the click destroys",
         [] { PopupUpdate::Show("And this.", "", "GO", [] { PopupUpdate::getInstance()->RemovePopup(); }); }, "GO"},
        {"a handler that clicks, too", [] { MyPopup::getInstance()->ShowPopupMsg("", "Once.", nullptr); },
         "m_BtnCenter"},
    };
    for (const auto& c : cases) {
        c.show();
        world.Run(0.5);
        Finger::Click(c.button);
        // Exactly one click must be heard, even if the handler asks for the sound again or
        // destroys the button that was pressed.
        EXPECT_EQ(Playing(), Clips{config->sfx_click}) << c.what;
    }
}

TEST_F(GameSounds, ASceneTakesItsLoopsWithItButNotTheMusic) {
    SoundConfig::PlayMusicInGame();
    manager->PlaySound(config->sfx_flame_loop, true);
    SceneConfig::LoadScene("TestDialog", false);
    world.Run(0.1);
    EXPECT_EQ(Playing(), Clips{config->sfx_bgm_ingame});
    // A source must come back here: the loop that went with the old scene may not stand in the way
    // of a new one.
    EXPECT_TRUE(manager->PlaySound(config->sfx_flame_loop, true)); // the next fire burns aloud
}

// Does without the fixture, whose constructor switches sounds on and fetches the manager. Here the
// preference has to be stored before the manager is first used.
TEST(SoundManager, KnowsTheSwitchesBeforeItsFirstSound) {
    World world;
    Preferences::SetInt("setting_SOUND", 0);
    SoundConfig::PlaySoundClick();
    EXPECT_FALSE(Object::FindOfType<AudioSource>());
    Preferences::Delete("setting_SOUND");
}

} // namespace
