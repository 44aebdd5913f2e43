/*
 * Loads the game's shared sound clips and decides which of them is played for music, weapons,
 * heroes and enemies. A table ties each clip field to its place below Audio, and CheckReloadSounds
 * fills the fields from it when the object is created. The static methods choose a field and
 * mostly pass it to Once, which reads the clip from the singleton and hands it to SoundManager.
 * Music goes through PlayMusic instead, which remembers the current clip so that the same piece is
 * not started again.
 */
#include "framework/sound/SoundConfig.h"

#include "data/models/EnemyKinds.h"
#include "data/models/WeaponModel.h"
#include "data/models/ZombieModel.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/sound/SoundManager.h"

REFLECT_COMPONENT(SoundConfig, Component, FIELDS(), METHODS(CheckReloadSounds))

namespace {
// A pointer to member names the field to fill, so one loop can load them all.
struct NamedClip {
    ClipRef SoundConfig::*clip;
    const char* folder; // below Audio/
    const char* name;
};
// The folder must end in a slash, because the path is plainly joined: "music/" and "ingame" give
// Audio/music/ingame. A clip without a row here is not loaded by CheckReloadSounds. Two fields may
// name the same sound, as sfx_level_up_account and sfx_unlock_new_hero do.
constexpr NamedClip kClips[] = {
    {&SoundConfig::sfx_bgm_ingame, "music/", "ingame"},
    {&SoundConfig::sfx_bgm_home, "music/", "home"},
    {&SoundConfig::sfx_mission_complete, "UI/", "result_win"},
    {&SoundConfig::sfx_star_fx, "UI/", "result_star"},
    {&SoundConfig::sfx_mission_fail, "UI/", "result_lose"},
    {&SoundConfig::sfx_level_up_account, "UI/", "unlock_hero"},
    {&SoundConfig::sfx_power_up, "UI/", "UI_power_up"},
    {&SoundConfig::sfx_claim_reward, "UI/", "quest_claim"},
    {&SoundConfig::sfx_unlock_new_hero, "UI/", "unlock_hero"},
    {&SoundConfig::sfx_open_chest, "UI/", "open_chest"},
    {&SoundConfig::sfx_click, "UI/", "click"},
    {&SoundConfig::sfx_build_done, "UI/", "build_done"},
    {&SoundConfig::sfx_btn_buy, "UI/", "btn_buy"},
    {&SoundConfig::sfx_check_point, "UI/", "check_point"},
    {&SoundConfig::sfx_warning_boss, "UI/", "ui_boss_appear"},
    {&SoundConfig::sfx_reload, "Character/Hero/", "reload"},
    {&SoundConfig::sfx_hit_hero, "Character/Hero/", "hit_hero"},
    {&SoundConfig::sfx_hit_hero_female, "Character/Hero/", "hit_hero_female"},
    {&SoundConfig::sfx_coin_collect, "Character/Hero/", "coin_collect"},
    {&SoundConfig::sfx_auto_big_1, "weapon/gun/", "gun_auto_big1"},
    {&SoundConfig::sfx_auto_big_2, "weapon/gun/", "gun_auto_big2"},
    {&SoundConfig::sfx_auto_small_1, "weapon/gun/", "gun_auto_small1"},
    {&SoundConfig::sfx_auto_small_2, "weapon/gun/", "gun_auto_small2"},
    {&SoundConfig::sfx_wp_hitman_1, "weapon/gun/", "hitman_1"},
    {&SoundConfig::sfx_wp_hitman_2, "weapon/gun/", "hitman_2"},
    {&SoundConfig::sfx_wp_sniper, "weapon/gun/", "sniper"},
    {&SoundConfig::sfx_evilmech_machine_gun, "weapon/gun/", "tanker"},
    {&SoundConfig::sfx_bullet_hit_ground, "weapon/", "effect_bullet_hit_ground"},
    {&SoundConfig::sfx_exp, "weapon/", "effect_explode"},
    {&SoundConfig::sfx_flame_start, "weapon/", "flamethrower_start"},
    {&SoundConfig::sfx_flame_loop, "weapon/", "flamethrower_loop"},
    {&SoundConfig::sfx_flame_end, "weapon/", "flamethrower_end"},
    {&SoundConfig::sfx_wood_break, "Character/enemy/", "wood_keg_break"},
    {&SoundConfig::sfx_enemy_ticky_attack, "Character/enemy/", "ticky"},
    {&SoundConfig::sfx_enemy_melee_attack_1, "Character/enemy/", "zombie_melee_attack_1"},
    {&SoundConfig::sfx_enemy_melee_attack_2, "Character/enemy/", "zombie_melee_attack_2"},
    {&SoundConfig::sfx_enemy_shot_small, "Character/enemy/", "zombie_small_shot"},
    {&SoundConfig::sfx_enemy_die_normal, "Character/enemy/", "zombie_die_normal"},
    {&SoundConfig::sfx_enemy_die_liquid, "Character/enemy/", "zombie_die_liquid"},
    {&SoundConfig::sfx_enemy_die_boom, "Character/enemy/", "zombie_die_boom"},
    {&SoundConfig::sfx_smash_storm_1, "Character/enemy/", "smash_storm_1"},
    {&SoundConfig::sfx_smash_storm_2, "Character/enemy/", "smash_storm_2"},
    {&SoundConfig::sfx_skill_mega_bullet, "Character/Hero/skill/", "mega_bullet"},
    {&SoundConfig::sfx_skill_blink, "Character/Hero/skill/", "blink"},
    {&SoundConfig::sfx_skill_slash, "Character/Hero/skill/", "slash"},
    {&SoundConfig::sfx_skill_dash, "Character/Hero/skill/", "dash"},
    {&SoundConfig::sfx_skill_kirin, "Character/Hero/skill/", "kirin"},
    {&SoundConfig::sfx_skill_melt_start, "Character/Hero/skill/", "melt_start"},
    {&SoundConfig::sfx_skill_melt_end, "Character/Hero/skill/", "melt_end"},
    {&SoundConfig::sfx_skill_rocket_fly, "Character/Hero/skill/", "rocket_fly"},
    {&SoundConfig::sfx_skill_rocket_expl, "Character/Hero/skill/", "rocket_expl"},
    {&SoundConfig::sfx_skill_shield_end, "Character/Hero/skill/", "shield_end"},
    {&SoundConfig::sfx_skill_shield_start, "Character/Hero/skill/", "shield_start"},
    {&SoundConfig::sfx_skill_SmashingSolo, "Character/Hero/skill/", "skill_SmashingSolo"},
    {&SoundConfig::sfx_skill_EnterSandman, "Character/Hero/skill/", "skill_EnterSandman"},
};
}

void SoundConfig::OnCreate() {
    SingletonObject::OnCreate();
    CheckReloadSounds();
}

// Can be called again at any time: clips already present are kept, and only empty fields are tried
// anew. A sound that fails to load is logged and its field stays empty, while the loop goes on
// with the rest.
void SoundConfig::CheckReloadSounds() {
    for (const NamedClip& named : kClips) {
        ClipRef& clip = this->*named.clip;
        const Text path = std::string("Audio/") + named.folder + named.name;
        if (!clip) clip = GameUtils::LoadAudio(named.name, path);
        if (!clip) Log::Error("there is no sound " + path);
    }
}

// Plays a clip a single time, without a loop. It takes the field rather than the clip, so that
// callers need not fetch the singleton themselves.
void SoundConfig::Once(ClipRef SoundConfig::*clip, float volume) {
    SoundManager::getInstance()->PlaySound(getInstance()->*clip, false, volume);
}

void SoundConfig::PlaySoundClick() {
    // The exchange stores the present frame and returns that of the click before. Of two clicks in
    // frame 120, the first finds an older number and sounds; the second finds 120 and stays
    // silent.
    if (std::exchange(getInstance()->m_FrameOfClick, Time::Frame()) != Time::Frame()) Once(&SoundConfig::sfx_click);
}

// ---- music

void SoundConfig::StopAllMusic() {
    SoundManager* manager = SoundManager::getInstance();
    SoundConfig* config = getInstance();
    manager->MuteLoopSound();
    // Without this, PlayMusic would take the stopped piece for one still playing and refuse to
    // start it again.
    config->currentMusic = nullptr;
    manager->StopSoundLoop(config->sfx_bgm_home);
    manager->StopSoundLoop(config->sfx_bgm_ingame);
}

void SoundConfig::PlayMusic(const ClipRef& music, float volume) {
    // Asking for the piece that is already playing lets it run on without a restart; a different
    // volume is then ignored, too. An empty currentMusic never counts as playing.
    if (currentMusic && currentMusic == music) return;
    StopAllMusic();
    // Must follow StopAllMusic, which clears currentMusic.
    currentMusic = music;
    SoundManager::getInstance()->PlaySound(music, true, volume);
}
void SoundConfig::PlayMusicHome() { getInstance()->PlayMusic(getInstance()->sfx_bgm_home, 1); }
// Half the volume of the home music.
void SoundConfig::PlayMusicInGame() { getInstance()->PlayMusic(getInstance()->sfx_bgm_ingame, 0.5f); }

// ---- fights

void SoundConfig::PlaySoundHitHero(bool isFemale) {
    if (isFemale)
        Once(&SoundConfig::sfx_hit_hero_female, 0.5f);
    else
        Once(&SoundConfig::sfx_hit_hero, 0.7f);
}

void SoundConfig::PlaySoundEnemyMeleeAttack(int type) {
    // Type 1 takes the first clip and any other number the second.
    Once(type == 1 ? &SoundConfig::sfx_enemy_melee_attack_1 : &SoundConfig::sfx_enemy_melee_attack_2);
}
void SoundConfig::PlaySoundEnemyShot(int type) {
    // Other types make no sound here.
    if (type == 1) Once(&SoundConfig::sfx_enemy_shot_small);
}
void SoundConfig::PlaySoundBossFootStep() {
    // An even draw plays the second step and an odd one the first, so the steps vary at random
    // instead of alternating.
    Once(Random::Range(1, 10) % 2 == 0 ? &SoundConfig::sfx_smash_storm_2 : &SoundConfig::sfx_smash_storm_1);
}

void SoundConfig::PlaySoundEnemyDie(const ZombieModel& zombie) {
    // Asked before the class, so a boss sounds like an explosion whatever its class is.
    if (zombie.IsBoss()) return PlaySoundEnemyBoom();
    switch (zombie.m_Class) {
        case EnemyClass::Shielder:
        case EnemyClass::Turret:
        case EnemyClass::Dragonfly:
        case EnemyClass::TransDeath:
            return Once(&SoundConfig::sfx_enemy_die_boom);
        case EnemyClass::Poggy:
        case EnemyClass::Ticky:
        case EnemyClass::Bat:
            return Once(&SoundConfig::sfx_enemy_die_liquid);
        // A class not named above gets the normal death, so a new kind of enemy is never without a
        // case.
        default:
            return Once(&SoundConfig::sfx_enemy_die_normal);
    }
}

void SoundConfig::PlaySoundEnemyAttack(const ZombieModel& zombie) {
    // Ticky is tested first and keeps its own sound even when its attack is melee. Others are
    // heard only for melee, always with the first melee clip; the remaining attack types are
    // silent here.
    if (zombie.m_Class == EnemyClass::Ticky)
        Once(&SoundConfig::sfx_enemy_ticky_attack);
    else if (zombie.m_AttackType == AttackType::Melee)
        PlaySoundEnemyMeleeAttack(1);
}

// Chooses by name code first, then by hero class, and within most classes by pose. A Hitman weapon
// in Pose_1 gives sfx_wp_hitman_1, and in any other pose sfx_wp_hitman_2. The result is empty if
// that clip could not be loaded.
ClipRef SoundConfig::GetSoundWeapon(const WeaponModel& weaponData) {
    const SoundConfig& clips = *getInstance();
    const bool isFirstPose = weaponData.m_PoseType == WeaponPoseType::Pose_1;
    // This one weapon sounds like a sniper's whatever its class, so the test has to stand before
    // the switch.
    if (weaponData.m_NameCode == "Weapon_0.4.2") return clips.sfx_wp_sniper;
    switch (weaponData.m_HeroClass) {
        case HeroClass::Tanker:
            return isFirstPose ? clips.sfx_auto_big_1 : clips.sfx_auto_big_2;
        case HeroClass::Hitman:
            return isFirstPose ? clips.sfx_wp_hitman_1 : clips.sfx_wp_hitman_2;
        case HeroClass::Sniper:
            // The pose makes no difference for this class.
            return clips.sfx_wp_sniper;
        case HeroClass::Assault:
            return isFirstPose ? clips.sfx_auto_small_1 : clips.sfx_auto_small_2;
        default:
            // Classes without a case share the first small clip, again without regard to the pose.
            return clips.sfx_auto_small_1;
    }
}
void SoundConfig::PlaySoundWeapon(const WeaponModel& weaponData) {
    SoundManager::getInstance()->PlaySound(GetSoundWeapon(weaponData));
}
