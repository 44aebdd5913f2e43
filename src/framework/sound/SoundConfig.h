#pragma once
#include "engine/sound/Sound.h"
#include "framework/objects/SingletonObject.h"

struct ZombieModel;
struct WeaponModel;

// The game's sounds by name, and one call for each occasion.
class SoundConfig : public SingletonObject<SoundConfig> {
    COMPONENT(SoundConfig)
public:
    ClipRef sfx_bgm_ingame, sfx_bgm_home;
    ClipRef sfx_mission_complete, sfx_star_fx, sfx_mission_fail, sfx_level_up_account, sfx_power_up, sfx_claim_reward,
        sfx_unlock_new_hero, sfx_open_chest, sfx_click, sfx_build_done, sfx_btn_buy, sfx_check_point, sfx_warning_boss;
    ClipRef sfx_reload, sfx_hit_hero, sfx_hit_hero_female, sfx_coin_collect;
    ClipRef sfx_auto_big_1, sfx_auto_big_2, sfx_auto_small_1, sfx_auto_small_2, sfx_wp_hitman_1, sfx_wp_hitman_2,
        sfx_wp_sniper, sfx_evilmech_machine_gun;
    ClipRef sfx_bullet_hit_ground, sfx_exp, sfx_flame_start, sfx_flame_loop, sfx_flame_end;
    ClipRef sfx_wood_break, sfx_enemy_ticky_attack, sfx_enemy_melee_attack_1, sfx_enemy_melee_attack_2,
        sfx_enemy_shot_small, sfx_enemy_die_normal, sfx_enemy_die_liquid, sfx_enemy_die_boom, sfx_smash_storm_1,
        sfx_smash_storm_2;
    ClipRef sfx_skill_mega_bullet, sfx_skill_blink, sfx_skill_slash, sfx_skill_dash, sfx_skill_kirin,
        sfx_skill_melt_start, sfx_skill_melt_end, sfx_skill_rocket_fly, sfx_skill_rocket_expl, sfx_skill_shield_end,
        sfx_skill_shield_start, sfx_skill_SmashingSolo, sfx_skill_EnterSandman;
    ClipRef currentMusic;

    void CheckReloadSounds(); // loads the clips that are missing

    static void StopAllMusic();
    static void PlayMusicHome();
    static void PlayMusicInGame();

    static void PlaySoundClick(); // once a frame, though a button and its handler both ask
    static void PlaySoundMissionComplete() { Once(&SoundConfig::sfx_mission_complete); }
    static void PlaySoundMissionFail() { Once(&SoundConfig::sfx_mission_fail); }
    static void PlaySoundStarFX() { Once(&SoundConfig::sfx_star_fx); }
    static void PlaySoundOpenChest() { Once(&SoundConfig::sfx_open_chest); }
    static void PlaySoundClaimReward() { Once(&SoundConfig::sfx_claim_reward); }
    static void PlaySoundLevelUpAccount() { Once(&SoundConfig::sfx_level_up_account); }
    static void PlaySoundPowerUp() { Once(&SoundConfig::sfx_power_up); }
    static void BuildDone() { Once(&SoundConfig::sfx_build_done); }
    static void Buy() { Once(&SoundConfig::sfx_btn_buy); }
    static void PlaySoundUnlockNewHero() { Once(&SoundConfig::sfx_unlock_new_hero); }

    static void PlaySoundBossIntroAppear() { Once(&SoundConfig::sfx_open_chest); }
    static void PlaySoundCheckPointSurvival() { Once(&SoundConfig::sfx_check_point); }
    static void PlaySoundEnemyBoom() { Once(&SoundConfig::sfx_enemy_die_boom); }
    static void PlaySoundReloadBullet() { Once(&SoundConfig::sfx_reload); }
    static void PlaySoundEnemyBoomWarning() { Once(&SoundConfig::sfx_enemy_ticky_attack); }
    static void PlaySoundCoinCollect() { Once(&SoundConfig::sfx_coin_collect); }
    static void PlaySoundWoodBreak() { Once(&SoundConfig::sfx_wood_break); }
    static void PlaySoundRocketFly() { Once(&SoundConfig::sfx_skill_rocket_fly); }
    static void PlaySoundEvilMechMachineGun() { Once(&SoundConfig::sfx_evilmech_machine_gun); }
    static void PlaySoundRocketBoom() { Once(&SoundConfig::sfx_skill_rocket_expl); }

    static void PlaySoundSkillDash() { Once(&SoundConfig::sfx_skill_dash); }
    static void PlaySoundSkillTrickKnife() { Once(&SoundConfig::sfx_skill_dash); }
    static void PlaySoundSkillMeltStart() { Once(&SoundConfig::sfx_skill_melt_start); }
    static void PlaySoundSkillMeltEnd() { Once(&SoundConfig::sfx_skill_melt_end); }
    static void PlaySoundSkillMegaBullet() { Once(&SoundConfig::sfx_skill_mega_bullet); }
    static void PlaySoundSkillBlink() { Once(&SoundConfig::sfx_skill_blink); }
    static void PlaySoundSkillShieldStart() { Once(&SoundConfig::sfx_skill_shield_start); }
    static void PlaySoundSkillShieldEnd() { Once(&SoundConfig::sfx_skill_shield_end); }
    static void PlaySoundSkillSmashingSolo() { Once(&SoundConfig::sfx_skill_SmashingSolo); }
    static void PlaySoundSkillEnterSandman() { Once(&SoundConfig::sfx_skill_EnterSandman); }
    static void PlaySoundSkillSlash() { Once(&SoundConfig::sfx_skill_slash); }
    static void PlaySoundSkillKirinFist() { Once(&SoundConfig::sfx_skill_kirin); }

    static void PlaySoundHitHero(bool isFemale);
    static void PlaySoundEnemyDie(const ZombieModel& zombie);
    static void PlaySoundEnemyAttack(const ZombieModel& zombie);
    static void PlaySoundEnemyMeleeAttack(int type);
    static void PlaySoundEnemyShot(int type);
    static void PlaySoundBossFootStep();
    static ClipRef GetSoundWeapon(const WeaponModel& weaponData);
    static void PlaySoundWeapon(const WeaponModel& weaponData);

protected:
    void OnCreate() override;

private:
    static void Once(ClipRef SoundConfig::*clip, float volume = 1);
    void PlayMusic(const ClipRef& music, float volume);

    std::optional<std::uint64_t> m_FrameOfClick;
};
