/*
 * Fills the parts of a player's row from stored data. Each function also covers the missing value,
 * so callers can pass a rank, name, picture or team without testing it first.
 */
#include "arena/PlayerLooks.h"

#include "data/facade/Heroes.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/text/LanguageUtils.h"
#include "shell/cards/ItemHero.h"
#include "shell/header/Avatar.h"

namespace PlayerLooks {

void ShowRank(Label& label, int rank) {
    constexpr const char* kMedals[] = {"#ffcf4a", "#b9d4f0", "#e8935a"};
    if (rank <= 0) return label.SetText("--");
    const std::string number = std::to_string(rank);
    // Ranks 1 to 3 use medals 0 to 2; rank 4 and below stay plain. The signed size compares
    // cleanly with an int.
    if (rank > std::ssize(kMedals)) return label.SetText(number);
    label.SetText("<color=" + std::string(kMedals[rank - 1]) + ">" + number + "</color>");
}

void ShowName(Label& label, const Text& name) {
    // A typed name is escaped, so that markup in it shows as text and doesn't style the label.
    label.SetText(name.empty() ? LanguageUtils::GetLocalizeShort("Guest") : Label::Escape(name));
}

void ShowAvatar(Avatar& avatar, const Text& url) {
    // The default comes first, so a reused row doesn't keep the last player's picture.
    avatar.LoadDefault();
    if (!url.empty()) avatar.LoadAvatar(url);
}

void ShowTeam(Object& holder, const Ref<ItemHero>& card, const std::optional<DBArenaHeroData>& team) {
    MyUtils::RemoveAllChildrenObject(holder);
    if (!team) return;
    // Heroes whose id has no configuration get no cell.
    for (const DBArenaHero& hero : team->hero_list)
        if (const auto config = DBHelper::GetHeroConfigById(hero.heroId))
            MyUtils::AddCell(card, holder)->SetBasicHero(config, hero.level, hero.evolve);
}

int PowerOf(const DBPlayerArena& arena) { return arena.heros ? arena.heros->total_power : 0; }

}
