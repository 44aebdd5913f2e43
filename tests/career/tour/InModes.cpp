#include "career/tour/Shopping.h"
#include "data/facade/Heroes.h"
#include "data/facade/Missions.h"
#include "data/rules/HeroPower.h"
#include "data/rules/ModeRules.h"
#include "economy/missions/ChallengeUtils.h"
#include "economy/modes/Rotation.h"
#include "hub/challenge/ChallengeCells.h"
#include "hub/modes/MissionCards.h"
#include "shell/cards/ItemHero.h"

namespace {

constexpr int kMoreMissions = 10; // rubies, for the first

// As far as the mode has these buttons.
void GoOn(Career& player) {
    for (const char* button : {"btnPlay", "btnStart", "btnStart", "btnPlayAnyway"})
        if (!player.IsFighting()) player.TryPress(button);
}

template <class Card>
void StartTheFirst(Career& player, std::string_view section) {
    player.GoToTheHub(section);
    player.Press(*Object::FindAllOfType<Card>().at(0)->GetObject());
    GoOn(player);
}

// ---- the story

// The ticket that a new player has brings him back once, rubies the second time.
bool LoseAFight(Career& player) {
    constexpr int kSecondRevive = 20;
    if (!player.HasRubies(kSecondRevive)) return false;
    const int rubies = player.Save()->ruby;
    player.AnswerOnce("PopupRevive", "m_BtnRuby");
    const bool isWon =
        player.Fight([&] { player.Choose(*DBHelper::GetMissionConfigByActAndNum(1, 6), MissionDifficulty::Normal); },
                     Career::Manner::StandsStill);
    return !isWon && player.Save()->revive == 0 && player.Save()->ruby < rubies;
}

// ---- strikes and survivals

const ItemHero& WeakestHero() {
    auto cards = Object::FindAllOfType<ItemHero>();
    std::erase_if(cards, [](const ItemHero* card) { return !card->m_HeroData->m_IsUnlock; });
    return **std::ranges::min_element(cards, {},
                                      [](const auto* card) { return HeroUtils::CalcCurrentPower(*card->m_HeroData); });
}

bool WinAStrike(Career& player) {
    return player.Fight([&] { StartTheFirst<ItemStrikeMission>(player, "strike"); });
}
bool HoldOut(Career& player) {
    player.Fight([&] { StartTheFirst<ItemSurvivalMission>(player, "survival"); });
    return true; // a defeat pays, too
}

// One more is on offer when few are left.
bool AskForMoreStrikes(Career& player) {
    if (!player.HasRubies(kMoreMissions)) return false;
    for (player.GoToTheHub("strike"); !player.TryPress("btnUnlock"); player.GoToTheHub("strike")) WinAStrike(player);
    return true;
}

// In one go, for their period has only six hours. The last one costs rubies.
bool HoldOutSixTimes(Career& player) {
    constexpr int kStamina = 60;
    if (player.Save()->stamina->value < kStamina && !BuyStamina(player)) return false;
    for (player.GoToTheHub("survival"); !player.TryPress("chestBtn"); player.GoToTheHub("survival")) {
        const bool isOnOffer = !Object::FindAllOfType<ItemSurvivalMission>().empty();
        if (!isOnOffer && !(player.HasRubies(kMoreMissions) && player.TryPress("btnUnlock"))) return false;
        HoldOut(player);
    }
    return true;
}

// Among the three that the panel shows.
std::optional<int> StrikeForAnyClass() {
    auto strikes = StrikeUtils::kRotation.GetOpenMissions();
    strikes.resize(std::min<std::size_t>(strikes.size(), 3));
    const auto found = std::ranges::find(strikes, Rotation::kNoMission, &Rotation::Mission::require_class);
    return found == strikes.end() ? std::nullopt : std::optional(found->id);
}

// A player's first strike asks little, until his strongest hero has grown.
bool AsksMoreThanTheWeakestHas(int strike) {
    const int asked = StrikeUtils::GetPowerRequire(*DBHelper::GetStrikeMission(strike), /*hero_class*/ -1);
    return std::ranges::any_of(DBHelper::GetListUnlockedHero(), [asked](const auto& hero) {
        return HeroUtils::CalcCurrentPower(*hero) < static_cast<float>(asked);
    });
}

// For his weakest hero.
bool RentAWeapon(Career& player) {
    constexpr int kOfALevel = 5; // rubies
    player.GoToTheHub("strike");
    if (!player.HasRubies(kOfALevel * player.Save()->level)) return false;
    if (const auto open = StrikeForAnyClass(); !open || !AsksMoreThanTheWeakestHas(*open)) return false;
    bool isRented = false;
    player.Fight([&] {
        player.GoToTheHub("strike");
        const auto strike = StrikeForAnyClass();
        if (!strike) return StartTheFirst<ItemStrikeMission>(player, "strike"); // the night has brought others
        player.Press("ItemStrikeMission" + std::to_string(*strike));
        player.Press("btnStart");
        if (player.IsOpen("PopupStamina")) return;
        player.Press(*WeakestHero().GetObject());
        player.Press("btnStart");
        isRented = player.IsOpen("PopupPowerRequire") && player.TryPress("ruby");
    });
    return isRented;
}

// ---- challenges

// Three stars earn a chest.
bool RunAChallenge(Career& player) {
    if (ChallengeUtils::StarsOf(*ChallengeUtils::GetListMission(/*forceReload*/ false)[0]) < ChallengeUtils::kMostStars)
        player.Fight([&] { StartTheFirst<ChallengeMissionItem>(player, "challenge"); });
    player.GoToTheHub("challenge");
    return player.TryPress("btnClaim");
}

// The last task of a day can be had for rubies.
bool FinishTheFairsTasks(Career& player) {
    constexpr int kLastTask = 10;
    LookInto(player, "btnEvent");
    for (const char* button : {"btnAds", "btnClaim"})
        while (player.TryPress(button)) {
        }
    if (player.HasRubies(kLastTask) && player.TryPress("btnRuby")) return true;
    player.GoToTheHub("survival");
    if (!Object::FindAllOfType<ItemSurvivalMission>().empty()) HoldOut(player);
    RunAChallenge(player);
    return false;
}

}

const Stops kInModes{
    {"a strike", 8, WinAStrike},
    {"a survival", 8, HoldOut},
    {"a challenge", 8, RunAChallenge},
    {"one strike more", 10, AskForMoreStrikes},
    {"a rented weapon", 10, RentAWeapon},
    {"a defeat", 10, LoseAFight},
    {"the chest for six survivals", 12, HoldOutSixTimes},
    {"the fair's last task", 12, FinishTheFairsTasks},
};
