/*
 * Fills the tuning values from the configuration, and looks after the frame rate and the ads
 * around a pause. Tables pair each configuration key with a member, and LoadInitValues walks them,
 * handing in the present value as the fallback. Code that reads the members before that call gets
 * the header's defaults.
 */
#include "data/state/GameConfigManager.h"

#include "data/facade/Config.h"
#include "engine/draw/Screen.h"
#include "engine/values/Number.h"
#include "framework/objects/CallFuncDelay.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "services/ads/AdMediationMgr.h"
#include "services/ads/AdUtils.h"
#include "services/remote/ItemKeys.h"

REFLECT_COMPONENT(GameConfigManager, Component, FIELDS(), METHODS())

namespace {

using Values = GameConfigManager;
// A member pointer lets one loop per type fill the fields; a new setting needs just a row in the
// table of its type.
template <class T>
struct Setting {
    const char* key;
    T Values::*value;
};

constexpr Setting<float> kNumbers[] = {
    {"cf_second_jump_heigh_ratio", &Values::CF_SECOND_JUMP_HEIGH_RATIO},
    {"cf_jump_height", &Values::CF_JUMP_HEIGHT},
    {"cf_jump_width", &Values::CF_JUMP_WIDTH},
    {"scale_bullet_speed_enemy", &Values::CF_SCALE_BULLET_SPEED_ENEMY},
    {"scale_bullet_speed_hero", &Values::CF_SCALE_BULLET_SPEED_HERO},
    {"cf_fake_dam_enemy", &Values::CF_FAKE_DAM_ENEMY},
    {"cf_fake_hp_enemy", &Values::CF_FAKE_HP_ENEMY},
    {"cf_fake_dam_enemy_perthousand", &Values::CF_FAKE_DAM_ENEMY_PER_THOUSAND},
    {"cf_fake_hp_enemy_perthousand", &Values::CF_FAKE_HP_ENEMY_PER_THOUSAND},
    {"cf_fake_hp_hero", &Values::CF_FAKE_HP_HERO},
    {"cf_fake_speed_enemy_hardmode", &Values::CF_FAKE_SPEED_ENEMY_HARDMODE},
    {"cf_base_scale_hp_enemy_survival", &Values::CF_BASE_SCALE_HP_ENEMY_SURVIVAL},
    {"cf_base_scale_dmg_enemy_survival", &Values::CF_BASE_SCALE_DMG_ENEMY_SURVIVAL},
    {"cf_base_scale_hp_enemy_strike", &Values::CF_BASE_SCALE_HP_ENEMY_STRIKE},
    {"cf_base_scale_dmg_enemy_strike", &Values::CF_BASE_SCALE_DMG_ENEMY_STRIKE},
    {"cf_save_me_hp_ratio", &Values::CF_SAVE_ME_HP_RATIO},
    {"cf_save_me_survival_min_wave", &Values::CF_SAVE_ME_SURVIVAL_MIN_WAVE},
    {"cf_save_me_challenge_min_length", &Values::CF_SAVE_ME_CHALLENGE_MIN_LENGTH},
    {"cf_save_me_strike_min_kill", &Values::CF_SAVE_ME_STRIKE_MIN_KILL},
    {"cf_challenge_base_dps", &Values::CF_CHALLENGE_BASE_DPS},
};
// These are read as floats and then converted to whole numbers.
constexpr Setting<int> kCounts[] = {
    {"cf_save_me_story_max", &Values::CF_SAVE_ME_STORYMODE_MAX},
    {"cf_save_me_survival_max", &Values::CF_SAVE_ME_SURVIVAL_MAX},
    {"cf_save_me_challenge_max", &Values::CF_SAVE_ME_CHALLENGE_MAX},
    {"cf_save_me_strike_max", &Values::CF_SAVE_ME_STRIKE_MAX},
};
constexpr Setting<bool> kSwitches[] = {
    {"cf_blood_green", &Values::CF_BLOOD_GREEN},
    {"cf_calc_stats_by_dps", &Values::CF_CALC_STATS_BY_DPS},
};
// A bullet scale below this is discarded, not raised to it.
constexpr float kSlowestBullets = 0.8f;

}

// What the configuration lacks keeps its value.
void GameConfigManager::LoadInitValues() {
    // Since the current value is the fallback, a repeated load keeps what an earlier one set if
    // the key is now absent.
    for (const auto& [key, value] : kNumbers) this->*value = DBHelper::GetConfigFloat(key, this->*value);
    for (const auto& [key, value] : kCounts)
        this->*value = ToInt(DBHelper::GetConfigFloat(key, static_cast<float>(this->*value)));
    // A switch goes in as 1 or 0 and is on for anything above 0.
    for (const auto& [key, value] : kSwitches) this->*value = DBHelper::GetConfigFloat(key, this->*value) > 0;
    CF_CALC_JUMP_BY_TIME = DBHelper::GetConfigInt("cf_calc_jump_by_time", CF_CALC_JUMP_BY_TIME) > 0;
    // A configured 0.5 becomes 1, while 0.8 stays as it is. This must follow the loop over
    // kNumbers, which sets both speeds.
    for (float* speed : {&CF_SCALE_BULLET_SPEED_ENEMY, &CF_SCALE_BULLET_SPEED_HERO})
        if (*speed < kSlowestBullets) *speed = 1;
    // Comes from the remote configuration, unlike the settings above.
    EQUIP_REQUIRE_LEVEL = GetRemoteConfigInt(MyFirebase::EQUIP_REQUIRE_LEVEL, EQUIP_REQUIRE_LEVEL) > 0;
}

void GameConfigManager::SetupFPS() { Screen::SetFrameRate(GamePlayerPrefs::GetConfigFPS()); }
// Applies the rate at once and stores it, so that SetupFPS finds it later.
void GameConfigManager::SetTargetFPS(int fps) {
    Screen::SetFrameRate(fps);
    GamePlayerPrefs::SetConfigFPS(fps);
}

void GameConfigManager::OnApplicationFocus(bool hasFocus) {
    // Losing the focus only logs the pause; the rest is for the return.
    if (!hasFocus) return AdUtils::LogPauseTime();
    AdMediationMgr::CheckReloadRewardVideo();
    AdMediationMgr::CheckReloadInterstitial();
    constexpr float kBeforeAd = 0.25f;
    // Reloads are requested first and the ad for the return follows after a short delay, counted
    // in real time.
    CallFuncDelay::CallFunc(kBeforeAd, /*isRealTime*/ true, AdUtils::ShowInterResume);
}
