/*
 * Names the members of the account and save records, declares the tables of DBPlayer and
 * DBGameData, and holds the few methods that need outside services. The smaller structs, from
 * badges to chest times, are nested in the save row and have no table. The name that
 * UpdateComputed() leaves in the player record is the one IsTester() later looks up.
 */
#include "data/records/PlayerAccount.h"

#include "data/facade/Account.h"
#include "framework/objects/SimpleLog.h"
#include "framework/text/PlayerNames.h"
#include "services/remote/AccountKeys.h"
#include "services/social/MyFacebookUtil.h"

REFLECT(DBPlayer, id, username, game_id, email, fbid, avatar, device_id, session_token, config_set_name, os_type,
        country_code, hack, last_config, first_config)
REFLECT(HeroBadge, m)
REFLECT(DBBadge, badge_assault, badge_sniper, badge_tanker, badge_hitman, badge_merc)
REFLECT(BPSeason, time_frame, token, purchase)
REFLECT(DBUserProperty, ad_watched, gold_spent, ruby_spent, chest_opened, login_day_count, purchase_count,
        ad_watched_step, mail_rewards, badges, skillpoint, hero_skill, user_segment, bp_time_frame, bp_token,
        bp_purchase, bp_left, used_up, told, choices)
REFLECT(DBStamina, type, value, start_time)
REFLECT(MaterialData, m)
REFLECT(ChestTimeData, reset_time, last_free_open, free_open)
REFLECT(ChestTimeWoodData, reset_time, last_free_open, free_open, ads_open, last_ads_open)
REFLECT(ChestPremiumData, reset_time, ads_open, last_ads_open)
REFLECT(ChestTime, chest_wood, chest_iron, chest_gold, chest_premium, chest_shard)
REFLECT(ShopTime, last_free_open)
REFLECT(DBGameData, id, gold, ruby, exp, level, medal, name_change_count, compose_slot, last_mission_id, playerId,
        revive, total_power, best_hero, total_gold, daily_reset_time, shop_token, data, stamina, material, chest_time,
        shop_time, tokens)

TABLE(DBPlayer)
TABLE(DBGameData, .isAutoincrement = true, .neverNull = {"material"})

void DBPlayer::UpdateComputed() {
    // Overwrites any avatar that was loaded, so a change of fbid shows only after this has run
    // again.
    avatar = MyFacebookUtil::GetFacebookAvatarURL(fbid, 128);
    // The full name is not kept: from here on the record holds the shortened one.
    username = PlayerNames::Shorten(username);
}

// Returns a reference into this object, so writing through it changes the stored badge.
HeroBadge& DBBadge::BadgeOfClass(HeroClass class_hero) {
    switch (class_hero) {
        case HeroClass::Tanker:
            return badge_tanker;
        case HeroClass::Hitman:
            return badge_hitman;
        case HeroClass::Sniper:
            return badge_sniper;
        case HeroClass::Merc:
            return badge_merc;
        // Takes Assault and also None, Ship and any unknown number that the int overload casts, so
        // there is a badge to refer to in each case: 10000 gives badge_assault.
        default:
            return badge_assault;
    }
}

bool DBGameData::IsTester() const {
    // Comes first, so that cheat mode needs neither a player nor the remote list.
    if (Constants::CHEAT_MODE) return true;
    const auto player = DBHelper::GetPlayer();
    // The null test must stay on the left, as the right side reads through the pointer.
    if (!player || player->username.empty()) return false;
    const Text testers = GetRemoteConfigString(MyFirebase::LIST_TESTER);
    SimpleLog::Log("Tester: username ", player->username, " - list ", testers);
    const auto names = Pieces(testers, ',');
    // The whole name has to match, case included; a part of a listed name is not enough.
    return std::ranges::find(names, std::string(player->username)) != names.end();
}
