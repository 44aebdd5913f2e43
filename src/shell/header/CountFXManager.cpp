/*
 * Turns reward cards into bursts of flying icons. ShowFXCountRewards matches each card against
 * kCounted and starts one Burst per match; the routine then picks template and target and spawns
 * the icons from a pool. OnStart prepares those pools from the same table, so a new currency needs
 * a row there as well as a case in TemplateOf.
 */
#include "shell/header/CountFXManager.h"

#include "engine/pool/Pool.h"
#include "framework/objects/SimpleLog.h"
#include "framework/scenes/RectUtils.h"
#include "heroes/run/GamePrefabManager.h"
#include "shell/cards/ItemReward.h"

REFLECT_COMPONENT(CountFXManager, Component,
                  FIELDS(m_PrefGold, m_PrefEXP, m_PrefRuby, m_PrefStamina, m_PrefBattlePassToken, m_AvaTransform),
                  METHODS())

namespace {

using CountType = CountFXManager::CountType;

constexpr float kBurstAfter = 0.05f, kBetweenIcons = 0.01f;
constexpr int kMostIcons = 30;
constexpr std::pair<RewardType, CountType> kCounted[] = {
    {RewardType::gold, CountType::Gold},
    {RewardType::exp, CountType::EXP},
    {RewardType::ruby, CountType::Ruby},
    {RewardType::stamina, CountType::Stamina},
    {RewardType::bp_token, CountType::BattlePassToken},
};

// 499 gives 10 icons, 500 gives 20 and 2000 gives 30, which is also the number OnStart passes on
// for each pool.
int IconsFor(int amount) {
    if (amount < 500) return 10;
    return amount < 2000 ? 20 : kMostIcons;
}

}

CountFXManager* CountFXManager::getInstance() {
    return SingletonObject::getInstance("Prefabs/UI/Common/CountFXManager", "CountFXManager");
}

void CountFXManager::OnStart() {
    for (const auto& [reward, type] : kCounted)
        if (const auto& icon = TemplateOf(type)) GamePrefabManager::CreateRecyleBin(icon->GetObject(), kMostIcons);
}

bool CountFXManager::ShowFXCountRewards(const Object& parent) {
    return ShowFXCountRewards(parent.GetComponentsInChildren<ItemReward>());
}

bool CountFXManager::ShowFXCountRewards(const std::vector<ItemReward*>& rewards) {
    SimpleLog::Log("ListReward items", rewards.size());
    bool hasStarted = false;
    for (const ItemReward* reward : rewards)
        for (const auto& [rewardType, type] : kCounted) {
            if (reward->data.type != rewardType) continue;
            // Two cards of one currency give two bursts, each from its own card.
            getInstance()->StartCountFX(UIRect::Of(*reward->GetObject()), type, reward->data.count);
            hasStarted = true;
        }
    // True means that a burst was started; Burst can still end without icons when it finds no
    // template or target.
    return hasStarted;
}

void CountFXManager::SetTargetTransform(UIRect* target, CountType type) { lisRectTransform[type] = target; }

void CountFXManager::StartCountFX(const UIRect& start, CountType type, int amount) {
    // The place is taken now, as a value, because the routine uses it after a wait, when the card
    // may be gone.
    const Vec2 from = MyUtils::GetLocalPosFromRectTransform(start);
    SimpleLog::Log("PosStart:", from.x, from.y);
    StartRoutine(Burst(from, type, amount));
}

Routine CountFXManager::Burst(Vec2 from, CountType type, int amount) {
    co_await RealSeconds(kBurstAfter);
    const Ref<CoinMoveFX> icon = TemplateOf(type);
    const UIRect* target = TargetOf(type);
    if (!icon || !target) co_return;
    const Vec2 to = MyUtils::GetLocalPosFromRectTransform(*target);
    // The delays grow by 0.01 per icon, so the last of 30 sets out about 0.29 after the first.
    for (int i = 0; i < IconsFor(amount); i++)
        Pool::Spawn(icon, from, icon->GetObject()->Parent())->Fly(from, to, static_cast<float>(i) * kBetweenIcons);
}

const Ref<CoinMoveFX>& CountFXManager::TemplateOf(CountType type) const {
    switch (type) {
        case CountType::EXP:
            return m_PrefEXP;
        case CountType::Gold:
            return m_PrefGold;
        case CountType::Stamina:
            return m_PrefStamina;
        case CountType::BattlePassToken:
            return m_PrefBattlePassToken;
        default:
            return m_PrefRuby;
    }
}

// A hidden counter isn't laid out, so its place means nothing.
const UIRect* CountFXManager::TargetOf(CountType type) {
    // The index adds an empty entry for a type never registered, which then falls back to
    // m_AvaTransform like a hidden counter.
    const Ref<UIRect>& counter = lisRectTransform[type];
    return counter && counter->IsLive() ? counter.Get() : m_AvaTransform.Get();
}
