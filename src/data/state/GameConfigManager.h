#pragma once
#include "framework/objects/SingletonObject.h"

// The tuning values of fights and features. The configuration overrides them once LoadInitValues has run.
class GameConfigManager : public SingletonObject<GameConfigManager> {
    COMPONENT(GameConfigManager)
public:
    bool CF_BLOOD_GREEN = true;
    float CF_SECOND_JUMP_HEIGH_RATIO = 0.75f;
    float CF_JUMP_HEIGHT = 4;
    float CF_JUMP_WIDTH = 3.5f;
    bool CF_CALC_JUMP_BY_TIME = true; // not by gravity
    float CF_SCALE_BULLET_SPEED_ENEMY = 1;
    float CF_SCALE_BULLET_SPEED_HERO = 1;

    // Shares that are added while the hero's power is below what the mission asks for.
    float CF_FAKE_DAM_ENEMY = 0.25f;
    float CF_FAKE_HP_ENEMY = 0.5f;
    float CF_FAKE_DAM_ENEMY_PER_THOUSAND = 0.5f; // for each thousand of missing power
    float CF_FAKE_HP_ENEMY_PER_THOUSAND = 0.1f;
    float CF_FAKE_HP_HERO = -0.25f;
    float CF_FAKE_SPEED_ENEMY_HARDMODE = 0.05f; // in hard missions

    float CF_BASE_SCALE_HP_ENEMY_SURVIVAL = 1;
    float CF_BASE_SCALE_DMG_ENEMY_SURVIVAL = 1;
    float CF_BASE_SCALE_HP_ENEMY_STRIKE = 1;
    float CF_BASE_SCALE_DMG_ENEMY_STRIKE = 1;

    float CF_SAVE_ME_HP_RATIO = 1; // health after a revive
    int CF_SAVE_ME_STORYMODE_MAX = 1;
    int CF_SAVE_ME_SURVIVAL_MAX = 1;
    float CF_SAVE_ME_SURVIVAL_MIN_WAVE = 6;
    int CF_SAVE_ME_CHALLENGE_MAX = 1;
    float CF_SAVE_ME_CHALLENGE_MIN_LENGTH = 0.33f; // of the way
    int CF_SAVE_ME_STRIKE_MAX = 1;
    float CF_SAVE_ME_STRIKE_MIN_KILL = 0.9f; // of the enemies

    float CF_CHALLENGE_BASE_DPS = 150; // the hero's damage a second that leaves enemies as they are
    bool CF_CALC_STATS_BY_DPS = true;  // scale enemies by it, not by the modes' formulas

    bool EQUIP_REQUIRE_LEVEL = false; // items may not exceed the hero's level
    bool CF_ENABLE_HERO_BADGE = true; // hero level-ups cost badges
    float CF_CONVERT_HERO_BADGE_TO_GOLD = 500;
    bool CF_AUTO_SHOT = true;

    void LoadInitValues();
    static void SetupFPS(); // as the player chose
    static void SetTargetFPS(int fps);

protected:
    void OnApplicationFocus(bool hasFocus) override; // ads are loaded while somebody looks
};
