/*
 * Declares the cells that the battle pass lists are built from. The owner sets the callbacks and
 * fills a cell with SetBP or SetTask; the cell keeps the row and hands it back on a click. A new
 * filling replaces the kept row, so one cell can serve different rows in turn.
 */
#pragma once
#include "data/records/FeatureConfig.h"
#include "data/records/PlayerFeatures.h"
#include "engine/ui/UI.h"

class FillBar;
class ItemReward;

// A count of the battle pass's tokens.
class BPToken : public Component {
    COMPONENT(BPToken)
public:
    void SetToken(int count) { txtCount->SetText(std::to_string(count)); }

private:
    Ref<Label> txtCount;
};

// Names the two tracks, before the first tier.
class BPHeader : public Component {
    COMPONENT(BPHeader)
};

// A tier: its two rewards, and the way to the next one.
class BPRewardItem : public Component {
    COMPONENT(BPRewardItem)
public:
    // Passed as nextToken for the last tier; ShowWayOn takes any value of 0 or below as no next
    // tier.
    static constexpr int kNoNextTier = -1;

    Ref<Object> itemNormal, claim_premium, btnPass;
    // This and onByPass must be set before a click arrives, since calling an empty std::function
    // throws.
    std::function<void(const Row<DBBattlePassReward>& tier, BPRewardType track, const Text& frame)> onClaim;
    std::function<void(int index, int nextToken, const DBBattlePassReward& tier)> onByPass;

    void SetBP(const Row<DBBattlePassReward>& tier, int index, int nextToken);

private:
    bool ShowTrack(BPRewardType track, Object& slot, ItemReward& reward, Object& claimed) const; // can it be claimed?
    void ShowWayOn();
    void ClickNormal();
    void ClickPremium();
    void ClickByPass() { onByPass(m_Index, m_NextToken, *m_Tier); }

    Ref<Object> itemPremium, claim_normal, iconBP, m_NextTier;
    Ref<ItemReward> itemRewardNormal, itemRewardPremium;
    Ref<FillBar> fillBar;
    Ref<Label> txtToken, txtPassPrice;
    Row<DBBattlePassReward> m_Tier;
    int m_Index = 0, m_NextToken = kNoNextTier;
    // Written by SetBP; until then both are false and the two claim clicks do nothing.
    bool canClaimNormal = false, canClaimPremium = false;
    Text m_Frame;
};

// A task with its progress, its worth in tokens and a claim button. ClickClaim checks nothing
// itself and relies on SetTask to disable the button.
class BPTaskItem : public Component {
    COMPONENT(BPTaskItem)
public:
    Ref<Object> icon_claimed;
    Ref<Button> btnClaim;
    std::function<void(const Row<DBBattlePassTask>&)> onClaim;

    void SetTask(const Row<DBBattlePassTask>& task);

private:
    void ClickClaim() { onClaim(m_Task); }

    Ref<Label> txtDesc;
    Ref<Image> m_ImgAction;
    Ref<FillBar> fillBar;
    Ref<BPToken> bpToken;
    Row<DBBattlePassTask> m_Task;
};
