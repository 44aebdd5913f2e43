/*
 * Binds a readable C++ name to the text that is sent for an event. The Event objects in
 * HMGameLog.h store pointers to these arrays and pass them to LogEvent, and other callers can hand
 * the same constants to the logging functions as event names. The C++ name can be changed freely
 * along with its uses, but the string is what reports see. Case matters, as several codes differ
 * in nothing else. Being inline constexpr, each array is one object for the whole program with
 * static lifetime, so keeping a bare pointer to it is sound.
 */
#pragma once

// What the analytics know each event by; reports rely on every code as it is.
namespace HMGameLogCode {
// missions and tutorials
inline constexpr char mission_start_[] = "M3";
// The mission codes are numbered "M3" to "M9" for start, completion, the reward steps, failure and
// quitting. The digit is part of a label, and nothing here computes one code from another, so a
// new step needs its own constant.
inline constexpr char complete_mission_[] = "M4";
inline constexpr char click_reward_mission_[] = "M5";
inline constexpr char loaded_reward_mission_[] = "M6";
inline constexpr char receive_reward_mission_[] = "M7";
inline constexpr char failed_mission_[] = "M8";
inline constexpr char quit_mission_[] = "M9";
inline constexpr char hero_die_[] = "Md";
inline constexpr char tutorial_start_[] = "t1";
inline constexpr char tutorial_complete_[] = "t4";
inline constexpr char tutorial_skip_[] = "t5";
// shop and offers
inline constexpr char shop_buy_item[] = "S2";
inline constexpr char shop_get_free_item[] = "S3";
inline constexpr char shop_purchase_item[] = "S4";
inline constexpr char show_offer[] = "O1";
inline constexpr char purchase_offer[] = "O2";
inline constexpr char offer_facebook[] = "Ofb";
// miscellaneous
inline constexpr char load_map_failed[] = "flm";
inline constexpr char click_login_facebook[] = "cfb";
inline constexpr char view_inventory_tab[] = "it";
inline constexpr char click_home_start[] = "ch";
inline constexpr char upgrade_room[] = "Ru";
inline constexpr char complete_upgrade_room[] = "Rc";
inline constexpr char event_shop_purchase[] = "Ep";
inline constexpr char show_error[] = "Pe";
// heroes
inline constexpr char level_up_hero[] = "Hl";
// "He" here and "HE" for auto_equip below differ only in case. Anything that compares codes
// without regard to case would merge the two events.
inline constexpr char upgrade_hero[] = "He";
inline constexpr char unlock_hero[] = "Hu";
inline constexpr char auto_equip[] = "HE";
// chests
inline constexpr char open_chest_ruby_one[] = "CO";
// Each way of opening a chest has its own code, and LogChestOpen expects one of these as its
// action argument, next to the chest type.
inline constexpr char open_chest_ruby_ten[] = "CT";
inline constexpr char open_chest_free[] = "Cf";
inline constexpr char open_chest_ad[] = "Ca";
inline constexpr char open_chest_premium[] = "Cp";
// rewarded ads
inline constexpr char ask_watch_reward[] = "Ak";
// "Ak1" and "Ak2" begin with the whole of "Ak", just as "Ad1" to "Ad4" begin with "Ad". Compare
// whole codes, since a prefix search for "Ak" would count the question and both answers together.
inline constexpr char ask_watch_reward_ok[] = "Ak1";
inline constexpr char ask_watch_reward_cancel[] = "Ak2";
inline constexpr char watch_ad_reward[] = "Ad";
inline constexpr char ad_button_click[] = "Ad1";
inline constexpr char ad_click[] = "Ad2";
inline constexpr char ad_fail[] = "Ad3";
inline constexpr char ad_got_reward[] = "AdA";
inline constexpr char ad_skip[] = "Ad4";
inline constexpr char ad_success[] = "AdB";
// buttons
inline constexpr char button_challenge[] = "b3";
// "B3" for button_start_survival and "b3" for button_challenge are different buttons. The same
// goes for "Bg" and "bg", and for "Bc" and "BC".
inline constexpr char button_start_campaign[] = "B1";
inline constexpr char button_start_challenge[] = "B2";
inline constexpr char button_start_survival[] = "B3";
inline constexpr char button_go_to_chest[] = "Bc";
inline constexpr char button_add_gold[] = "bg";
inline constexpr char button_add_gem[] = "br";
inline constexpr char button_get_better_gear[] = "Bg";
inline constexpr char button_crafting[] = "BC";
inline constexpr char button_logout[] = "BX";
inline constexpr char game_over_replay[] = "eR";
inline constexpr char game_over_get_better_gear[] = "eG";
inline constexpr char game_over_home[] = "eH";
inline constexpr char game_over_level_up[] = "eU";
inline constexpr char log_time[] = "lt";
// interstitials
inline constexpr char ad_interstitial_end_game[] = "Ai1";
// Interstitial codes come in pairs, with the failure one step after its partner: "Ai1" and "Ai2",
// "Aia" and "Aib", "s2c" and "s2d". The letters don't run on without gaps ("s2h" is followed by
// "s2k"), so look through the list before choosing a new one.
inline constexpr char ad_interstitial_end_game_fail[] = "Ai2";
inline constexpr char ad_interstitial_end_survival[] = "Aia";
inline constexpr char ad_interstitial_end_survival_fail[] = "Aib";
inline constexpr char ad_interstitial_end_strike[] = "s2c";
inline constexpr char ad_interstitial_end_strike_fail[] = "s2d";
inline constexpr char ad_interstitial_end_challenge[] = "s2e";
inline constexpr char ad_interstitial_end_challenge_fail[] = "s2f";
// Written out in full, unlike most codes here. That matters for "last_event", which names codes
// only where they fit: this one takes 23 characters, while five codes like "M3" take 10 before
// separators.
inline constexpr char ad_inter_resume_success[] = "ad_inter_resume_success";
inline constexpr char ad_inter_resume_fail[] = "ad_inter_resume_fail";
inline constexpr char ad_interstitial_end_arena[] = "s2g";
inline constexpr char ad_interstitial_end_arena_fail[] = "s2h";
inline constexpr char ad_interstitial_open_game[] = "s2k";
inline constexpr char ad_interstitial_open_game_fail[] = "s2l";
inline constexpr char ad_interstitial_quit_game[] = "s2m";
inline constexpr char ad_interstitial_quit_game_fail[] = "s2n";
inline constexpr char inter_open[] = "aio";
inline constexpr char inter_success[] = "ais";
inline constexpr char inter_fail[] = "aif";
// revive ("save me")
inline constexpr char save_me_ad_click[] = "As1";
// The revive codes start with a capital "As". The arena's start code is "as", so here too case
// keeps the groups apart.
inline constexpr char save_me_ad_success[] = "As2";
inline constexpr char save_me_ad_skip[] = "As3";
inline constexpr char save_me_ad_no_fill[] = "As4";
inline constexpr char save_me_ruby_click[] = "As5";
inline constexpr char save_me_revive[] = "As6";
inline constexpr char save_me_show_shop[] = "As7";
inline constexpr char show_save_me[] = "Asa";
inline constexpr char save_me_skip[] = "Asb";
// events feature
inline constexpr char event_go_to_task_[] = "EGT";
// The trailing underscore belongs to the C++ name only, and the text sent is plain "ERT".
inline constexpr char event_receive_task_[] = "ERT";
inline constexpr char event_buy_store_[] = "EBS";
inline constexpr char event_pass_ruby[] = "EPR";
inline constexpr char event_watch_ad[] = "EWA";
inline constexpr char event_reach_pos[] = "RP";
// start-up, terms and popups
inline constexpr char retry_ad[] = "Rd";
// Sent by ShowAdNetwork with the network's name as a parameter, so a new network needs no new
// code.
inline constexpr char show_ad_network[] = "Sa";
inline constexpr char hm_first_open[] = "FO";
inline constexpr char weapon_reward_show[] = "Wrs";
inline constexpr char weapon_reward_cancel[] = "Wrc";
inline constexpr char weapon_reward_ok[] = "Wro";
inline constexpr char link_fb_success[] = "Lfb";
inline constexpr char accept_term[] = "term";
// Extends "term" by one letter, so a search for codes starting with "term" finds acceptance and
// its failure alike.
inline constexpr char accept_term_fail[] = "termf";
inline constexpr char retry_term[] = "rtt";
inline constexpr char stamina_show[] = "sts";
inline constexpr char stamina_buy[] = "stb";
inline constexpr char mision_complete_anim_finish[] = "anf";
inline constexpr char load_config_success[] = "cfs";
inline constexpr char load_config_fail[] = "cff";
inline constexpr char show_home_notice[] = "shn";
inline constexpr char click_home_notice[] = "chn";
inline constexpr char view_email[] = "ve";
inline constexpr char click_email[] = "ce";
inline constexpr char show_ask_internet[] = "sai";
inline constexpr char click_offer[] = "cl0";
inline constexpr char click_shop[] = "cl1";
inline constexpr char click_event[] = "cl2";
inline constexpr char show_shop[] = "sh1";
// Despite its name this is the code LogShowShop sends, while LogShopTab sends "sh1" together with
// the tab. Swapping them to suit the names would break the reading of existing reports.
inline constexpr char show_shop_tab[] = "sh11";
inline constexpr char show_event[] = "sh2";
inline constexpr char show_event_tab[] = "sh21";
inline constexpr char start_mission_in_game[] = "sm";
inline constexpr char start_mission_load_map_finish[] = "lmf";
inline constexpr char challenge_star_reward[] = "csr";
inline constexpr char complete_assignment[] = "cas";
// leaderboard and arena
inline constexpr char leader_board_tab[] = "ldt";
inline constexpr char leader_board_item[] = "ldi";
inline constexpr char leader_board_button_click[] = "ldc";
inline constexpr char arena_buy_item[] = "abi";
inline constexpr char arena_purchase_item[] = "api";
// The start and finish of an arena fight have separate codes, in line with the two functions
// LogArenaStart and LogArenaFinish. The finish call also takes the result, the time and the number
// of heroes alive.
inline constexpr char arena_start[] = "as";
inline constexpr char arena_finish[] = "af";
inline constexpr char arena_buy_ticket[] = "abt";
inline constexpr char arena_reset_enemy[] = "are";
inline constexpr char arena_shop_click[] = "asc";
inline constexpr char arena_click_item[] = "aci";
inline constexpr char arena_reset_shop[] = "ars";
// currencies and bundles
inline constexpr char ads_banner_show[] = "abs";
inline constexpr char show_home_ads_ruby[] = "har";
inline constexpr char watch_home_ads_ruby[] = "whar";
inline constexpr char click_mission_free_chest[] = "mfc";
inline constexpr char show_buy_gold[] = "sbg";
inline constexpr char click_ads_buy_gold[] = "abg";
inline constexpr char click_ruby_buy_gold[] = "rbg";
inline constexpr char show_buy_ruby[] = "sbr";
inline constexpr char click_shop_ruby[] = "csr";
inline constexpr char show_buy_material[] = "sbm";
inline constexpr char click_ads_buy_material[] = "abm";
inline constexpr char click_ruby_buy_material[] = "rbm";
inline constexpr char start_check_bundle[] = "CBs";
inline constexpr char finish_check_bundle[] = "CBf";
inline constexpr char error_check_bundle[] = "CBe";
// The "2" sets this and the next code apart from "CBf" and "CBe" above. The start code "CBs" has
// no such second form.
inline constexpr char finish_check_bundle_2[] = "CBf2";
inline constexpr char error_check_bundle_2[] = "CBe2";
inline constexpr char retry_check_bundle[] = "CBr";
inline constexpr char msg_update_bundle[] = "CBm";
inline constexpr char msg_update_bundle_ok[] = "CBmo";
inline constexpr char assignment_show_ad_item[] = "asai";
// purchases, assets and features
inline constexpr char in_app_purchase[] = "iap";
// Here the constant and its text are the same word, so take care that a rename of the identifier
// doesn't carry over into the string.
inline constexpr char asset_change[] = "asset_change";
inline constexpr char receive_weekly_gift[] = "rwg";
inline constexpr char battle_pass_claim_task[] = "bpct";
inline constexpr char battle_pass_claim_reward[] = "bpcr";
inline constexpr char battle_pass_purchase[] = "bpp";
inline constexpr char battle_pass_open_popup_purchase[] = "bpop";
// The text "bp_pass" isn't the constant's name, so search for the string when looking up
// LogByPassBP in a report.
inline constexpr char bp_bypass[] = "bp_pass";
inline constexpr char rent_weapon[] = "rwp";
inline constexpr char upgrade_item[] = "upit";
inline constexpr char upgrade_skill[] = "upgrade_skill";
inline constexpr char receive_inter_reward[] = "inter_reward";
}
