/*
 * Turns one reward entry into a picture, an amount and, for weapons and gear, a slot card.
 * UpdateUI first switches the widgets that suit the kind of reward, then fills them in one of four
 * ways: the slot card, a hero's shard, a badge sprite or a tinted icon. The last three end in
 * helpers that set both picture and colour, so a card can be filled again with a different reward.
 */
#include "shell/ItemReward.h"

#include "data/facade/Heroes.h"
#include "engine/ui/Theme.h"
#include "engine/values/Case.h"
#include "engine/values/EnumName.h"
#include "framework/AssetLoaders.h"
#include "framework/TextUtils.h"
#include "shell/BasicSlotItem.h"

REFLECT_COMPONENT(ItemReward, Component, FIELDS(imageReward, imgQuality, txtCount, slotItem), METHODS())

namespace {

constexpr int kUnlimitedStamina = 2;

std::string_view IconOf(RewardType type) {
    switch (type) {
        case RewardType::gold:
            return "coin";
        case RewardType::exp:
            return "up";
        case RewardType::ruby:
            return "gem";
        case RewardType::chest:
            return "chest";
        case RewardType::medal:
            return "medal";
        case RewardType::material:
            return "gear";
        case RewardType::revive:
            return "heart";
        case RewardType::stamina:
            return "bolt";
        case RewardType::trophy:
            return "trophy";
        case RewardType::arena_ticket:
            return "ticket";
        case RewardType::skill_point:
            return "star";
        default:
            return "coin"; // tokens
    }
}

}

void ItemReward::UpdateUI() {
    const bool isItem = data.type == RewardType::weapon || data.type == RewardType::gear;
    // The type value counts only for stamina; other rewards that carry a 2 there still print their
    // count.
    const bool isUnlimited = data.type == RewardType::stamina && data.stamina_type == kUnlimitedStamina;
    const bool isOne = isItem || data.type == RewardType::chest || data.type == RewardType::medal;
    // Only ShowShard sets an accent, so it is cleared here first. Otherwise a card that showed a
    // shard before would keep that hero's rarity.
    imgQuality->m_Accent = "";
    imgQuality->SetActive(!isItem);
    slotItem->SetActive(isItem);
    txtCount->SetActive(!isOne);
    txtCount->SetText(isUnlimited ? Text("∞") : AbbrevationUtils::AbbreviateNumber(static_cast<float>(data.count)));
    if (isItem) {
        slotItem->SetConfigItem(Text(EnumName(data.type)), data.itemId);
        slotItem->ShowLevel(data.level);
    } else if (data.type == RewardType::shard) {
        ShowShard();
    } else if (data.type == RewardType::badge) {
        ShowPicture(GameUtils::LoadBadgeSprite(data.itemId));
    } else {
        ShowIcon(IconOf(data.type));
    }
}

void ItemReward::ShowShard() {
    const auto hero = DBHelper::GetHeroFromConfig(DBHelper::GetHeroConfigById(data.itemId));
    // A hero missing from the config gets the plain shard icon, and the accent stays empty because
    // this returns before it is set.
    if (!hero) return ShowIcon("shard");
    imgQuality->m_Accent = ToLower(Text(EnumName(static_cast<ItemRarity>(DBHelper::GetHeroRarity(data.itemId)))));
    ShowPicture(GameUtils::LoadHeroAva(*hero));
}

void ItemReward::ShowIcon(std::string_view icon) {
    imageReward->SetPicture("icon/" + std::string(icon));
    imageReward->SetColor(Theme::IconColor(icon));
}
void ItemReward::ShowPicture(const PictureRef& picture) {
    imageReward->SetPicture(picture);
    // Puts back the default colour, since ShowIcon may have left a tint on the same image.
    imageReward->SetColor(Color());
}
void ItemReward::SetTextColor(Color color) { txtCount->SetColor(color); }
