#pragma once
#include <map>

#include "framework/objects/SingletonObject.h"
#include "shell/header/CoinMoveFX.h"

class ItemReward;

// Lets what a reward gave fly as a burst of icons to its counter. Whoever shows a counter registers it here.
class CountFXManager : public SingletonObject<CountFXManager> {
    COMPONENT(CountFXManager)
public:
    enum class CountType { EXP, Gold, Ruby, Stamina, BattlePassToken };

    Ref<UIRect> m_AvaTransform; // for what has no counter on this screen

    static CountFXManager* getInstance();
    // A burst for each currency among them; whether there was any.
    static bool ShowFXCountRewards(const Object& parent);
    static bool ShowFXCountRewards(const std::vector<ItemReward*>& rewards);

    void SetTargetTransform(UIRect* target, CountType type); // none clears it
    void StartCountFX(const UIRect& start, CountType type, int amount);

protected:
    void OnStart() override;

private:
    Routine Burst(Vec2 from, CountType type, int amount);
    const Ref<CoinMoveFX>& TemplateOf(CountType type) const;
    const UIRect* TargetOf(CountType type);

    Ref<CoinMoveFX> m_PrefGold, m_PrefEXP, m_PrefRuby, m_PrefStamina, m_PrefBattlePassToken;
    std::map<CountType, Ref<UIRect>> lisRectTransform;
};
