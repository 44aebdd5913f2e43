#pragma once
#include "engine/draw/Picture.h"
#include "engine/sound/Sound.h"

struct ActModel;
struct DBChallengeMission;
struct DBChallengePack;
struct DBOffer;
struct DBShopItem;
struct GearModel;
struct HeroModel;
struct HeroSkill;
struct WeaponModel;
class Object;
enum class GearType : std::int32_t;
enum class HeroClass : std::int32_t;
enum class MissionDifficulty : int;

// Pictures and sounds by the names of what they show: in a download first when those are in use, then in assets/. A
// missing one is none.
namespace GameUtils {

PictureRef LoadImage(const Text& fileName, const Text& path);
PictureRef LoadImageAt(const Text& path); // named like its file
ClipRef LoadAudio(const Text& fileName, const Text& path);

// ---- pictures that come with the game
PictureRef LoadHeroClassSprite(HeroClass heroClass);
inline PictureRef LoadHeroClassIcon(HeroClass heroClass) { return LoadHeroClassSprite(heroClass); }
PictureRef LoadHeroBusyIcon(int busyStatus); // 1: crafting, 2: on an assignment
PictureRef LoadActSprite(const ActModel& act);
PictureRef LoadIconMission(MissionDifficulty mode, bool isUnlock);
PictureRef LoadLockChallengeSprite(const DBChallengePack& pack);
PictureRef LoadChallengeSprite(const DBChallengePack& pack);
PictureRef LoadChallengeMisisonSprite(const DBChallengeMission& mission);
PictureRef LoadStar(bool isActive);
PictureRef LoadWeaponSprite(const WeaponModel& weapon); // else its class's default
PictureRef LoadWeaponSprite(HeroClass heroClass, const Text& nameCode);
PictureRef LoadDefaultWeaponImage(HeroClass heroClass);
PictureRef LoadGearSprite(const GearModel& gear); // else its slot's default
PictureRef LoadGearSprite(HeroClass heroClass, const Text& nameCode, GearType slot);
PictureRef LoadDefaultGearSprite(GearType gearType);
PictureRef LoadBadgeSprite(int hero_class);
PictureRef LoadMedalSprite(const Text& nameCode);
PictureRef LoadTokenSprite(const Text& tokenName);
PictureRef LoadHeroAva(const HeroModel& heroModel); // else the portrait of its figure
Text FigureOf(const HeroModel& heroModel);          // for a Skeleton; its class's where it has none
PictureRef LoadSkillSprite(const HeroSkill& skillData);
PictureRef LoadPassiveSkillSprite(const HeroModel& heroModel);

// ---- pictures that follow the live configuration. They are put on the target's image; what isn't here comes from the
// asset server, unless the comment says otherwise.
using ImageCallback = std::function<void(bool isShown)>;
void LoadImageOrUrl(Object* target, const Text& imageName, const Text& spriteLink, const Text& url,
                    const PictureRef& defaultSprite, const ImageCallback& callback, bool localPath);

void LoadShopItemBg(Object* target, const DBShopItem& item); // only those that come with the game
void LoadShopItemThumb(Object* target, const DBShopItem& item);
void LoadOfferIcon(Object* target, const DBOffer& offer);  // likewise
void LoadOfferImage(Object* target, const DBOffer& offer); // likewise
void LoadOfferBg(Object* target, const DBOffer& offer);
void LoadGearImage(Object* target, HeroClass heroClass, const Text& nameCode, GearType slot); // with a loading mark
void LoadWeaponImage(Object* target, HeroClass heroClass, const Text& nameCode);
void LoadSurvivalImage(Object* target, const Text& name);
void LoadStrikeImage(Object* target, const Text& name);
void LoadChallengePackImage(Object* target, int pack);
void LoadChallengeMissionImage(Object* target, int pack, int num);
void LoadEventImage(Object* target, const Text& name_code);
void LoadEventShopImage(Object* target, const Text& name_code);
void LoadIconSpecial(Object* target, const Text& name_code);
void LoadHomeNoticeIcon(Object* target, const Text& imgName);
void LoadToken(Object* target, const Text& token_name);
void LoadWeaponDemoImage(Object* target, const Text& name_code, const ImageCallback& callback = nullptr);
void LoadCharacterImage(Object* target, const Text& name_code);

}
