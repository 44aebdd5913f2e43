#include "arena/leaderboard/LeaderBoardCells.h"

#include "arena/PlayerLooks.h"
#include "data/facade/Heroes.h"
#include "engine/values/Number.h"
#include "framework/objects/ObjectUtils.h"
#include "hero_screens/room/HeroStatsItem.h"
#include "shell/cards/BasicSlotItem.h"
#include "shell/cards/ItemHero.h"
#include "shell/header/Avatar.h"
#include "shell/widgets/AnimWidgets.h"

REFLECT_COMPONENT(LeaderBoardPlayer, Component, FIELDS(txtIndex, txtName, txtScore, avatar, scoreIcon),
                  METHODS(OnClick))
REFLECT_COMPONENT(LeaderBoardGridAdapter, RecyclingList, FIELDS(), METHODS())
REFLECT_COMPONENT(LDHeroItem, Component, FIELDS(itemHero, txtPower, slotItem, scoreItem), METHODS())
REFLECT_COMPONENT(LeaderBoardDetail, Component,
                  FIELDS(m_PrefabLDHeroItem, m_PrefabHeroStatsItem, avatar, txtName, txtRank, txtRecord, heroDataHolder,
                         heroDataHolderStat, scoreIcon),
                  METHODS())

static constexpr char kPowerIcon[] = "ic_stat_pow";
static constexpr char kPowerIconPath[] = "Images/stats_icons/ic_stat_pow";

static void ShowRecord(Label& record, ImageAnim& icon, const DBLeaderBoard& row, LeaderBoardType type) {
    record.SetText(LeaderBoardUtils::FormatNumber(LeaderBoardUtils::GetRecord(row, type)));
    if (type == LeaderBoardType::TotalGold) return icon.ShowAnim("gold");
    icon.LoadImages(kPowerIcon, kPowerIconPath);
}

void LeaderBoardPlayer::SetPlayer(const Row<DBLeaderBoard>& row, LeaderBoardType type) {
    _leaderBoard = row;
    _type = type;
    PlayerLooks::ShowRank(*txtIndex, row->rank);
    PlayerLooks::ShowName(*txtName, row->username);
    PlayerLooks::ShowAvatar(*avatar, row->avatar);
    ShowRecord(*txtScore, *scoreIcon, *row, type);
}

void LeaderBoardPlayer::OnClick() {
    if (OnClickLeaderBoard) OnClickLeaderBoard(_leaderBoard, _type);
}

void LeaderBoardGridAdapter::SetItems(const Rows<DBLeaderBoard>& rows, LeaderBoardType type,
                                      const OnLeaderBoardRow& onClick) {
    RecyclingList::SetItems(rows.Count(), [=](Object& cell, int index) {
        auto* player = cell.GetComponent<LeaderBoardPlayer>();
        player->SetPlayer(rows[index], type);
        player->OnClickLeaderBoard = onClick;
    });
    ScrollToItem(0);
}

void LDHeroItem::SetHero(const PlayerHeroItem& hero) {
    const auto config = DBHelper::getHeroConfig(hero.hero_ref_id);
    if (!config) return SetActive(false);
    itemHero->SetBasicHero(config, hero.level, hero.evolve);
    scoreItem->SetActive(hero.power > 0);
    txtPower->SetText(Grouped(hero.power));
    if (const auto weapon = hero.weapon ? LeaderBoardUtils::GetWeaponModelFromHeroWeapon(*hero.weapon) : nullptr)
        return slotItem->SetWeapon(weapon);
    slotItem->LoadDefaultWeapon(static_cast<HeroClass>(config->hero_class));
}

void LeaderBoardDetail::SetLeaderBoard(const DBLeaderBoard& row, LeaderBoardType type) {
    PlayerLooks::ShowAvatar(*avatar, row.avatar);
    PlayerLooks::ShowName(*txtName, row.username);
    PlayerLooks::ShowRank(*txtRank, row.rank);
    ShowRecord(*txtRecord, *scoreIcon, row, type);

    MyUtils::RemoveAllChildrenObject(*heroDataHolder);
    if (!row.hero_list.empty())
        MyUtils::AddCell(m_PrefabLDHeroItem, *heroDataHolder)
            ->SetHero(*std::ranges::max_element(row.hero_list, {}, &PlayerHeroItem::power));

    MyUtils::RemoveAllChildrenObject(*heroDataHolderStat);
    if (type == LeaderBoardType::BestHero)
        AddStat(kPowerIcon, "total_power", Grouped(row.total_power));
    else
        AddStat("gold", "coin_collected", Grouped(static_cast<double>(row.total_gold)));
    AddStat(kPowerIcon, "best_hero", Grouped(row.best_hero));
    AddStat(kPowerIcon, "level", std::to_string(row.level));
}

void LeaderBoardDetail::AddStat(const Text& icon, const Text& key, const Text& value) {
    MyUtils::AddCell(m_PrefabHeroStatsItem, *heroDataHolderStat)->SetRawValue(icon, kPowerIconPath, key, value);
}
