/*
 * Checks what can be heard after calls to SoundConfig and SoundManager: music, effects, button
 * clicks and loops across a change of scene. The fixture starts with both switches on, and Playing
 * gathers the clips of the sources that are sounding, so comparing it with an exact list also
 * catches a sound too many. The last test does without the fixture, because that would touch the
 * switches first.
 */
#include <gtest/gtest.h>

#include "engine/resources/Preferences.h"
#include "engine/ui/Finger.h"
#include "framework/MyPopup.h"
#include "framework/PopupMessage.h"
#include "framework/PopupUpdate.h"
#include "framework/SceneConfig.h"
#include "framework/SoundConfig.h"
#include "framework/SoundManager.h"

namespace {

class GameSounds : public testing::Test {
protected:
    GameSounds() {
        SwitchMusic(true);
        SoundManager::SetSoundOn(true);
    }
    // The switch alone is not enough here: the update that follows applies it to the manager's
    // setup.
    static void SwitchMusic(bool on) {
        SoundManager::SetMusicOn(on);
        SoundManager::UpdateSoundMusicSetup();
    }
    std::vector<ClipRef> Playing() const {
        std::vector<ClipRef> clips;
        for (const AudioSource* source : Object::FindAllOfType<AudioSource>())
            if (source->IsPlaying()) clips.push_back(source->GetClip());
        return clips;
    }
    using Clips = std::vector<ClipRef>;

    // Declared first, so that it exists before the two instances are fetched and goes after the
    // other members.
    World world;
    SoundManager* manager = SoundManager::getInstance();
    SoundConfig* config = SoundConfig::getInstance();
};

TEST_F(GameSounds, EveryNameHasItsClip) {
    // A name without a clip shows as a logged error, so the count must not move.
    const int errors = Log::ErrorCount();
    config->CheckReloadSounds();
    EXPECT_EQ(Log::ErrorCount(), errors);
}

TEST_F(GameSounds, OneMusicAtATimeFollowsItsSwitch) {
    SwitchMusic(false);
    SoundConfig::PlayMusicHome();
    EXPECT_EQ(Playing(), Clips());
    SwitchMusic(true);
    SoundConfig::PlayMusicHome();
    EXPECT_EQ(Playing(), Clips{config->sfx_bgm_home});
    SoundConfig::PlayMusicInGame();
    // One entry only: the home music has to stop when this one starts.
    EXPECT_EQ(Playing(), Clips{config->sfx_bgm_ingame});
}

TEST_F(GameSounds, EffectsFollowTheirsAndTheirSourcesAreReused) {
    SoundManager::SetSoundOn(false);
    SoundConfig::PlaySoundClick();
    EXPECT_EQ(Playing(), Clips());
    SoundManager::SetSoundOn(true);
    world.Frame(0.01);
    SoundConfig::PlaySoundClick();
    const AudioSource* source = Object::FindOfType<AudioSource>();
    // With game time standing still, the end of the click has to be noticed all the same, or its
    // source would not be free for the next effect.
    Time::SetScale(0);
    world.Run(config->sfx_click->Length() + 0.1);
    SoundConfig::PlaySoundMissionFail();
    EXPECT_EQ(source, Object::FindOfType<AudioSource>());
    EXPECT_EQ(Playing(), Clips{config->sfx_mission_fail});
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
        // Exactly one click per press, even if the handler plays one too or removes the dialog
        // that holds the button.
        EXPECT_EQ(Playing(), Clips{config->sfx_click}) << c.what;
    }
}

TEST_F(GameSounds, ASceneTakesItsLoopsWithItButNotTheMusic) {
    SoundConfig::PlayMusicInGame();
    // The second argument makes it a loop, which would otherwise sound on in the next scene.
    manager->PlaySound(config->sfx_flame_loop, true);
    SceneConfig::LoadScene("SceneEvent", false);
    world.Run(0.1);
    EXPECT_EQ(Playing(), Clips{config->sfx_bgm_ingame});
    EXPECT_TRUE(manager->PlaySound(config->sfx_flame_loop, true)); // the next fire burns aloud
}

TEST(SoundManager, KnowsTheSwitchesBeforeItsFirstSound) {
    World world;
    // Written before the first call into the manager, which has to read it before it plays. No
    // source may even be created.
    Preferences::SetInt("setting_SOUND", 0);
    SoundConfig::PlaySoundClick();
    EXPECT_FALSE(Object::FindOfType<AudioSource>());
    Preferences::Delete("setting_SOUND");
}

} // namespace
