/*
 * Finds the pictures and sounds that the screens show, asking the downloaded bundles before the
 * game's own files. Pictures with a fixed place are returned to the caller, often with a default
 * or a logged error when there is none. Pictures that follow the live configuration are put
 * straight onto a target object: Show and ShowItem work out the names, and LoadImageOrUrl shows
 * what is at hand or starts a download. An object can be given a new picture while an older one is
 * still on its way, so each such load first drops the pending one.
 */
#include "framework/assets/AssetLoaders.h"

#include "data/facade/Config.h"
#include "data/models/ActModel.h"
#include "data/models/HeroModel.h"
#include "data/models/SkillCodes.h"
#include "data/records/MissionConfig.h"
#include "data/records/ShopConfig.h"
#include "engine/figures/Portrait.h"
#include "engine/figures/Skeleton.h"
#include "engine/values/Case.h"
#include "engine/values/EnumName.h"
#include "framework/assets/AssetBundleManager.h"
#include "framework/assets/AssetNames.h"
#include "framework/assets/AssetServer.h"
#include "framework/assets/RemoteImage.h"
#include "framework/assets/TemplateLoaders.h"
#include "framework/objects/SimpleLog.h"

namespace {

// The spelling of the enum value goes into folder and file names below, so renaming a HeroClass or
// GearType value changes the path that is looked for.
Text Name(auto value) { return Text(EnumName(value)); }

}

namespace GameUtils {

// The bundle knows a picture by its bare file name, the game's own files by the whole path, so
// both are needed. The path is tried when no manager is in use and also when the bundle has no
// such picture.
PictureRef LoadImage(const Text& fileName, const Text& path) {
    const AssetBundleManager* bundles = AssetBundleManager::InUse();
    const PictureRef picture = bundles ? bundles->LoadImageAsset(fileName) : nullptr;
    return picture ? picture : Picture::Load(path);
}
PictureRef LoadImageAt(const Text& path) {
    const std::string whole = path;
    // "Images/UI/star" gives "star". Without a slash rfind returns npos, and npos + 1 wraps round
    // to 0, so a bare name is kept whole.
    return LoadImage(whole.substr(whole.rfind('/') + 1), path);
}
ClipRef LoadAudio(const Text& fileName, const Text& path) {
    const AssetBundleManager* bundles = AssetBundleManager::InUse();
    const ClipRef clip = bundles ? bundles->LoadAudioAsset(fileName) : nullptr;
    return clip ? clip : Clip::Load(path);
}

// ---- pictures that come with the game

static PictureRef LoadFrom(const char* folder, const Text& name) {
    // The name is checked before it becomes part of a path. Null means either that it was refused
    // or that neither the bundle nor the game has the picture.
    return AssetNames::IsSafe(name) ? LoadImage(name, std::string("Images/") + folder + name) : nullptr;
}
// Returns null so that a caller can log and give up within one expression.
static PictureRef Missing(const char* what, const Text& path) {
    SimpleLog::LogError(std::string(what) + " missing - Path: " + path);
    return nullptr;
}

PictureRef LoadHeroClassSprite(HeroClass heroClass) {
    return LoadFrom("IconClass/", "ic_class_" + ToLower(Name(heroClass)));
}
PictureRef LoadHeroBusyIcon(int busyStatus) {
    return LoadFrom("Craft/", busyStatus == 1 ? "icon_hero_craft" : busyStatus == 2 ? "icon_hero_assign" : "");
}
PictureRef LoadActSprite(const ActModel& act) {
    return LoadFrom("Missions/", "thumb_act_" + std::to_string(act.m_Number));
}
PictureRef LoadIconMission(MissionDifficulty mode, bool isUnlock) {
    return LoadFrom("Missions/", std::string("icon_mission_") + NameOf(mode) + (isUnlock ? "_active" : "_inactive"));
}
PictureRef LoadLockChallengeSprite(const DBChallengePack&) { return LoadFrom("Challenge/", "challenge_lock"); }
PictureRef LoadChallengeSprite(const DBChallengePack& pack) {
    return LoadFrom("Challenge/", "challenge_pack_" + std::to_string(pack.packId));
}
PictureRef LoadChallengeMisisonSprite(const DBChallengeMission& mission) {
    return LoadFrom("Challenge/",
                    "challenge_mission_" + std::to_string(mission.pack_ref_id) + "_" + std::to_string(mission.number));
}
PictureRef LoadStar(bool isActive) { return LoadFrom("UI/", isActive ? "star_active" : "star_inactive"); }

static PictureRef WeaponAsHeld(const Text& nameCode) { return WeaponPortrait(nameCode, "Hank"); }

PictureRef LoadWeaponSprite(const WeaponModel& weapon) {
    return LoadWeaponSprite(weapon.m_HeroClass, weapon.m_NameCode);
}
// Tries the weapon's own icon, then a portrait of it as held, then the picture of its class. The
// error is logged only when the first two fail, so a weapon that merely lacks an icon stays out of
// the log.
PictureRef LoadWeaponSprite(HeroClass heroClass, const Text& nameCode) {
    const std::string folder = "Weapons/" + Name(heroClass) + "/";
    if (const PictureRef own = LoadFrom(folder.c_str(), nameCode)) return own;
    if (const PictureRef held = WeaponAsHeld(nameCode)) return held;
    Missing("Weapon", folder + nameCode);
    return LoadDefaultWeaponImage(heroClass);
}
PictureRef LoadDefaultWeaponImage(HeroClass heroClass) {
    // The class names both the folder and the file, as in Images/Weapons/Merc/Merc. Read straight
    // from the game's files; the bundle isn't asked.
    return Picture::Load("Images/Weapons/" + Name(heroClass) + "/" + Name(heroClass));
}

PictureRef LoadGearSprite(const GearModel& gear) {
    return LoadGearSprite(gear.m_HeroClass, gear.m_NameCode, gear.m_GearType);
}
// The default depends on the slot alone, not on the class. A missing icon isn't logged, only a
// missing default is.
PictureRef LoadGearSprite(HeroClass heroClass, const Text& nameCode, GearType slot) {
    const PictureRef own = LoadFrom(("Gears/" + Name(heroClass) + "/").c_str(), nameCode);
    return own ? own : LoadDefaultGearSprite(slot);
}
PictureRef LoadDefaultGearSprite(GearType gearType) {
    const PictureRef picture = LoadFrom("Gears/Default/", Name(gearType));
    return picture ? picture : Missing("Default Gear", Name(gearType));
}

PictureRef LoadBadgeSprite(int hero_class) {
    // The number is checked before the cast, and anything outside the range, such as -1, gets the
    // "random" badge. The bound is Merc, so a class added after it would also be "random" until
    // the bound moves.
    const bool isClass = hero_class >= 0 && hero_class <= static_cast<int>(HeroClass::Merc);
    const Text name = isClass ? ToLower(Name(static_cast<HeroClass>(hero_class))) : "random";
    const PictureRef badge = Picture::Load("Images/UI/ic_badge_" + name);
    return badge ? badge : Missing("Badge", name);
}
PictureRef LoadMedalSprite(const Text& nameCode) { return LoadFrom("Medals/", nameCode); }
PictureRef LoadTokenSprite(const Text& tokenName) { return LoadFrom("Event/", "token_" + ToLower(tokenName)); }

static PictureRef LoadOfHero(HeroClass heroClass, const Text& nameCode, const Text& imageName) {
    // The code becomes a folder in the path below, so a refused one ends the search before the
    // bundle or the game's files are asked.
    if (!AssetNames::IsSafe(nameCode)) return nullptr;
    const AssetBundleManager* bundles = AssetBundleManager::InUse();
    const PictureRef picture = bundles ? bundles->LoadHeroImage(nameCode, imageName) : nullptr;
    if (picture) return picture;
    // In the hero's bundle the image name is enough; the game's own copy lies below the class and
    // the code.
    return Picture::Load("Prefabs/GamePlay/Characters/Heroes/" + Name(heroClass) + "/" + nameCode + "/" + imageName);
}
// Reads the figure off the hero's prefab, looking at inactive children too, since the skeleton may
// be on one that is switched off. Without a prefab or skeleton it is made from the code: "Viper"
// gives "Viper Hank".
Text FigureOf(const HeroModel& heroModel) {
    const Object* hero = LoadPrefabHero(heroModel);
    const auto* skeleton = hero ? hero->GetComponentInChildren<Skeleton>(/*withInactive*/ true) : nullptr;
    if (skeleton) return skeleton->m_Figure;
    return heroModel.m_NameCode + " Hank";
}
PictureRef LoadHeroAva(const HeroModel& heroModel) {
    const Text name = "ic_hero_" + ToLower(heroModel.m_NameCode);
    const PictureRef own = LoadOfHero(heroModel.m_HeroClass, heroModel.m_NameCode, name);
    // The prefab is loaded for a portrait only when the hero has no icon of its own.
    return own ? own : Portrait(FigureOf(heroModel));
}
PictureRef LoadSkillSprite(const HeroSkill& skillData) {
    // The file carries the enum's exact spelling; it isn't lowered as the names of hero and
    // passive icons are.
    const Text skill = Name(skillData.m_NameCode);
    const PictureRef icon = LoadOfHero(skillData.m_Class, skillData.m_HeroNameCode, skill);
    return icon ? icon : Missing("Icon skill", skillData.m_HeroNameCode + "/" + skill);
}
PictureRef LoadPassiveSkillSprite(const HeroModel& heroModel) {
    const Text name = "icon_passive_" + ToLower(heroModel.m_NameCode);
    const PictureRef icon = LoadOfHero(heroModel.m_HeroClass, heroModel.m_NameCode, name);
    return icon ? icon : Missing("Icon passive", name);
}

// ---- pictures that follow the live configuration

void LoadImageOrUrl(Object* target, const Text& imageName, const Text& spriteLink, const Text& url,
                    const PictureRef& defaultSprite, const ImageCallback& callback, bool localPath) {
    // May be null; the search, the download and the callback go on without it.
    Image* image = target->GetComponent<Image>();
    const PictureRef picture = LoadImage(imageName, spriteLink);
    // Comes before the new picture is set, so that an older download for the same object isn't
    // left to replace it later.
    if (RemoteImage* pending = target->GetComponent<RemoteImage>()) pending->Forget();
    // A found picture goes before the default. With neither, the object keeps the picture that it
    // had.
    if (const PictureRef& shown = picture ? picture : defaultSprite; image && shown) image->SetPicture(shown);
    if (picture) {
        if (callback) callback(true);
    } else if (!localPath) {
        RemoteImage* remote = target->GetOrAddComponent<RemoteImage>();
        if (defaultSprite) remote->SetPlaceholder(defaultSprite);
        // The callback is handed over here, so it can run after this function has returned.
        remote->LoadImageFromURL(url, callback);
    }
}

namespace {

// Where the pictures of one kind lie, below Images/ and on the server. "*" stands for the code that the tables give,
// "~" for the same in lower case.
struct PictureKind {
    // "name" is asked of the images bundle, "path" is used below Images/, and "remote" is made
    // into a server address.
    const char *name, *path, *remote;
    // isLocalOnly rules out the download. isItsOwnDefault passes the game's own file at "path" as
    // the default picture.
    bool isLocalOnly = false, isItsOwnDefault = false;
};
// Lies in the same places as kShopThumb, but a background that isn't at hand is not fetched.
constexpr PictureKind kShopBackground{"*", "Shop/*", "shop/*", true};
constexpr PictureKind kShopThumb{"*", "Shop/*", "shop/*"};
constexpr PictureKind kOfferIcon{"ic_*", "Offer/Icon/ic_*", "Offer/Icon/ic_*", true, true};
constexpr PictureKind kOfferImage{"*", "Offer/*", "Offer/*", true, true};
constexpr PictureKind kOfferBackground{"*", "Offer/*", "Offer/*"};
constexpr PictureKind kSurvival{"*", "Survival/*", "Survival/*"};
constexpr PictureKind kStrike{"*", "Strike/*", "Strike/*"};
// The server's folder is Challenge2 while the local one is Challenge, here and for the missions.
constexpr PictureKind kChallengePack{"challenge_pack_*", "Challenge/challenge_pack_*", "Challenge2/challenge_pack_*"};
constexpr PictureKind kChallengeMission{"challenge_mission_*", "Challenge/challenge_mission_*",
                                        "Challenge2/challenge_mission_*"};
constexpr PictureKind kEvent{"bg_event_*", "Event/bg_event_*", "Event/bg_event_*"};
constexpr PictureKind kEventShop{"event_store_icon_*", "Event/event_store_icon_*", "Event/event_store_icon_*"};
// The code "Gold" is looked up as "gold" locally but fetched as Event/event_store_icon_Gold_small,
// so the case of the code matters only on the server's side.
constexpr PictureKind kSpecial{"~", "Event/~", "Event/event_store_icon_*_small"};
constexpr PictureKind kHomeNotice{"*", "Event/~", "home_notice/*"};
constexpr PictureKind kToken{"*", "Event/~", "Token/*"};
constexpr PictureKind kWeaponDemo{"demo_weapon_*", "Weapon_Demo/demo_weapon_*", "Weapon_Demo/demo_weapon_*"};
constexpr PictureKind kSpeaker{"*", "Tutorial/Character/*", "Character/*"};

// Every mark in the pattern is replaced, and the code put in isn't scanned again: "Event/~" with
// "Gold" gives "Event/gold".
Text Fill(std::string_view pattern, const Text& code) {
    std::string filled;
    for (const char c : pattern)
        filled += c == '*' ? std::string(code) : c == '~' ? std::string(ToLower(code)) : std::string(1, c);
    return filled;
}

void Show(Object* target, const PictureKind& kind, const Text& code, const ImageCallback& callback = nullptr) {
    // A refused code still goes through LoadImageOrUrl, so that a download pending for this object
    // is dropped all the same.
    if (!AssetNames::IsSafe(code)) return LoadImageOrUrl(target, "", "", "", nullptr, callback, kind.isLocalOnly);
    // For kEvent and the code "winter", the bundle is asked for bg_event_winter, then the game for
    // Images/Event/bg_event_winter, then the server for Event/bg_event_winter.
    const Text path = "Images/" + Fill(kind.path, code);
    LoadImageOrUrl(target, Fill(kind.name, code), path, AssetServer::ImageUrl(Fill(kind.remote, code)),
                   kind.isItsOwnDefault ? Picture::Load(path) : nullptr, callback, kind.isLocalOnly);
}

void ShowItem(Object* target, const char* folder, HeroClass heroClass, const Text& nameCode,
              const PictureRef& defaultSprite, const ImageCallback& callback) {
    // The folder depends on the class, which a fixed pattern can't express. One path serves both
    // sides: Weapons/Merc/axe on the server is Images/Weapons/Merc/axe in the game.
    const Text path = AssetNames::IsSafe(nameCode) ? Text(folder + Name(heroClass) + "/" + nameCode) : Text("");
    LoadImageOrUrl(target, nameCode, "Images/" + path, AssetServer::ImageUrl(path), defaultSprite, callback, false);
}

}

void LoadShopItemBg(Object* target, const DBShopItem& item) { Show(target, kShopBackground, item.img_code); }
void LoadShopItemThumb(Object* target, const DBShopItem& item) { Show(target, kShopThumb, item.icon_code); }
void LoadOfferIcon(Object* target, const DBOffer& offer) { Show(target, kOfferIcon, offer.icon_code); }
void LoadOfferImage(Object* target, const DBOffer& offer) { Show(target, kOfferImage, offer.icon_code); }
void LoadOfferBg(Object* target, const DBOffer& offer) { Show(target, kOfferBackground, offer.bg_code); }
void LoadSurvivalImage(Object* target, const Text& name) { Show(target, kSurvival, name); }
void LoadStrikeImage(Object* target, const Text& name) { Show(target, kStrike, name); }
void LoadChallengePackImage(Object* target, int pack) { Show(target, kChallengePack, std::to_string(pack)); }
void LoadChallengeMissionImage(Object* target, int pack, int num) {
    // Pack 2, mission 5 gives the code "2_5" and so the name challenge_mission_2_5, the same that
    // LoadChallengeMisisonSprite builds.
    Show(target, kChallengeMission, std::to_string(pack) + "_" + std::to_string(num));
}
void LoadEventImage(Object* target, const Text& name_code) { Show(target, kEvent, name_code); }
void LoadEventShopImage(Object* target, const Text& name_code) { Show(target, kEventShop, name_code); }
void LoadIconSpecial(Object* target, const Text& name_code) { Show(target, kSpecial, name_code); }
void LoadHomeNoticeIcon(Object* target, const Text& imgName) { Show(target, kHomeNotice, imgName); }
void LoadToken(Object* target, const Text& token_name) {
    // The configuration can name another picture for a token. The key is passed as the fallback
    // too, so "gold" without an entry shows token_gold.
    const Text key = "token_" + token_name;
    Show(target, kToken, DBHelper::GetConfigString(key, key));
}
void LoadWeaponDemoImage(Object* target, const Text& name_code, const ImageCallback& callback) {
    Show(target, kWeaponDemo, name_code, callback);
}
void LoadCharacterImage(Object* target, const Text& name_code) { Show(target, kSpeaker, name_code); }

static void HideLoading(const Ref<Object>& mark) {
    // A cell without such a child gives an empty mark.
    if (mark) mark->SetActive(false);
}

void LoadWeaponImage(Object* target, HeroClass heroClass, const Text& nameCode) {
    HideLoading(target->FindChild("icon_loading")); // of gear that was on its way into this cell
    // Worked out before the icon is looked for, because the default also serves as the placeholder
    // during a download.
    const PictureRef held = WeaponAsHeld(nameCode);
    ShowItem(target, "Weapons/", heroClass, nameCode, held ? held : LoadDefaultWeaponImage(heroClass), nullptr);
}
void LoadGearImage(Object* target, HeroClass heroClass, const Text& nameCode, GearType slot) {
    const Ref<Object> mark = target->FindChild("icon_loading");
    // Has to come before ShowItem: a picture that is at hand runs the callback at once, and a mark
    // switched on after that would stay on.
    if (mark) mark->SetActive(true);
    // The mark is captured by value, since the callback may run after this function has ended. It
    // ignores the result, so a load reported as failed hides the mark too.
    ShowItem(target, "Gears/", heroClass, nameCode, LoadDefaultGearSprite(slot), [mark](bool) { HideLoading(mark); });
}

}
