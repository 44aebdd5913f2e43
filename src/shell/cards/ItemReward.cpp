/*
 * Draws one reward entry with whichever of its parts suits the type: a plain picture with a count,
 * an animated chest, or a slot for weapons and gear. UpdateUI reads `data` and switches those
 * parts on or off, so the same card can be filled again with another type. Weapons and gear go on
 * to ShowItem, which can also start a glow matching the rarity. The star is separate: UpdateUI
 * doesn't touch it, ShowStar does.
 */
#include "shell/cards/ItemReward.h"

#include "data/facade/Heroes.h"
#include "data/facade/Ranks.h"
#include "engine/values/Case.h"
#include "engine/values/EnumName.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/text/Rarities.h"
#include "framework/text/TextUtils.h"
#include "shell/cards/BasicSlotItem.h"
#include "shell/rewards/ChestAnimation.h"
#include "shell/startup/LogoAnim.h"

REFLECT_COMPONENT(ItemReward, Component,
                  FIELDS(imageReward, imgQuality, icon_shard, txtCount, chestAnim, slotItem, skelGraphic, icon_star),
                  METHODS())

namespace {

// The stamina_type for which the card shows ∞ in place of the count.
constexpr int kUnlimitedStamina = 2;

// Types whose picture depends on nothing but the type. Those that need an id or a name are handled
// in PictureOf.
constexpr std::pair<RewardType, const char*> kIcons[] = {
    {RewardType::gold, "Images/UI/icon_gold"},
    {RewardType::exp, "Images/UI/icon_exp"},
    {RewardType::ruby, "Images/UI/icon_ruby"},
    {RewardType::material, "Images/UI/icon_material"},
    {RewardType::revive, "Images/UI/revive_token"},
    {RewardType::stamina, "Images/UI/icon_stamina"},
    {RewardType::trophy, "Images/Arena/trophy"},
    {RewardType::arena_token, "Images/Arena/arena_token"},
    {RewardType::arena_ticket, "Images/Arena/arena_ticket"},
    {RewardType::shop_token, "Images/Shop/shop_token"},
    {RewardType::bp_token, "Images/BattlePass/ic_bp_token"},
    {RewardType::skill_point, "Images/UI/ico_skillpoint"},
};

PictureRef PictureOf(const ItemRewardData& reward) {
    for (const auto& [type, path] : kIcons)
        if (type == reward.type) return GameUtils::LoadImageAt(path);
    if (reward.type == RewardType::badge) return GameUtils::LoadBadgeSprite(reward.itemId);
    if (reward.type == RewardType::token) return GameUtils::LoadTokenSprite(reward.tokenName);
    if (reward.type == RewardType::medal)
        if (const auto medal = DBHelper::GetMedalConfig(reward.itemId))
            return GameUtils::LoadMedalSprite(medal->name_code);
    if (reward.type == RewardType::shard)
        if (const auto hero = DBHelper::GetHeroFromConfig(DBHelper::GetHeroConfigById(reward.itemId)))
            return GameUtils::LoadHeroAva(*hero);
    // Weapons, gear and chests end here, as other parts of the card draw them. So do medals and
    // shards whose id has no config.
    return nullptr;
}

Text RarityOfHero(int heroId) {
    return GameUtils::GetAccentOfQuality(static_cast<ItemRarity>(DBHelper::GetHeroRarity(heroId)));
}

}

void ItemReward::UpdateUI(bool showAnim) {
    const bool isItem = data.type == RewardType::weapon || data.type == RewardType::gear;
    const bool isChest = data.type == RewardType::chest, isShard = data.type == RewardType::shard;
    const bool isUnlimited = data.type == RewardType::stamina && data.stamina_type == kUnlimitedStamina;
    // Items, chests and medals go without a number.
    txtCount->SetActive(!isItem && !isChest && data.type != RewardType::medal);
    txtCount->SetText(isUnlimited ? Text("∞") : AbbrevationUtils::AbbreviateNumber(static_cast<float>(data.count)));
    imageReward->SetPicture(PictureOf(data));
    imgQuality->SetActive(!isItem);
    // Only shards take the accent of their hero's rarity, and itemId is a hero's id for them.
    imgQuality->m_Accent = isShard ? RarityOfHero(data.itemId) : Text("");
    icon_shard->SetActive(isShard);
    chestAnim->SetActive(isChest);
    slotItem->SetActive(isItem);
    // The glow is put out before ShowItem, which may light it again. In the other order it would
    // never be seen, and without this line a card used again could keep an old one.
    skelGraphic->SetActive(false);
    if (isChest) chestAnim->ShowAnim(ToLower(data.chestType));
    if (isItem) ShowItem(showAnim);
}

void ItemReward::ShowItem(bool showAnim) {
    // The slot is told the kind by the enum's own name, so renaming RewardType::weapon or gear
    // changes what it receives.
    slotItem->SetConfigItem(Text(EnumName(data.type)), data.itemId);
    slotItem->ShowLevel(data.level);
    // The rarity is asked of the slot, so the item has to be set first.
    if (showAnim) ShowAnim(GetAnim(slotItem->Rarity()));
}

void ItemReward::ShowAnim(const Text& animation) {
    skelGraphic->SetActive(true);
    skelGraphic->SetAnimation(0, animation, true);
}

Text ItemReward::GetAnim(ItemRarity rarity) {
    if (rarity == ItemRarity::Epic) return "item_purple";
    // Each rarity other than Epic and Legendary gets the blue glow.
    return rarity == ItemRarity::Legendary ? "item_yellow" : "item_blue";
}

void ItemReward::ShowStar(bool isEarned) {
    icon_star->SetActive(true);
    icon_star->SetRepeatAnim(isEarned ? "star_ok_idle" : "star_fail_idle");
}
