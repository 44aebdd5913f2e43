#include "arena/market/ArenaShopItem.h"

#include "data/facade/Heroes.h"
#include "data/facade/Items.h"
#include "economy/arena/ArenaShopUtils.h"
#include "framework/text/LanguageUtils.h"
#include "shell/cards/ItemReward.h"
#include "shell/widgets/PriceLabel.h"
#include "shop/reveal/OfferRewards.h"

REFLECT_COMPONENT(ArenaShopItem, Component, FIELDS(itemReward, txtName, txtPrice, imgPriceUnit, bgBuy, bgNotBuy),
                  METHODS(ClickBuy))

static Text NameOf(const OfferData& goods) {
    using LanguageUtils::GetLocalizeShort;
    if (!goods.weapons.empty()) return GetLocalizeShort(DBHelper::GetWeaponConfig(goods.weapons[0].weapon_id)->m_Name);
    if (!goods.gears.empty()) return GetLocalizeShort(DBHelper::GetGearConfig(goods.gears[0].gear_id)->m_Name);
    return DBHelper::GetHeroConfigById(goods.shards[0].id_shard)->hero_name;
}

void ArenaShopItem::SetItem(const Row<DBArenaShopGenerateItem>& item) {
    _arenaShop = item;
    const auto goods = ArenaShopUtils::GetArenaShopItemReward(*item);
    itemReward->SetActive(goods.has_value());
    OfferMgr::ShowOneItem(goods, itemReward.Get());
    txtName->SetText(goods ? NameOf(*goods) : Text(""));
    PriceLabel::Show(*txtPrice, *imgPriceUnit, ArenaShopUtils::PriceOf(*item));
    bgBuy->SetActive(item->status <= 0);
    bgNotBuy->SetActive(item->status > 0);
}

void ArenaShopItem::ClickBuy() {
    if (ClickBuyAction) ClickBuyAction(_arenaShop);
}
