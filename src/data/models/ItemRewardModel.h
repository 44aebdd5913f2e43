#pragma once
#include "data/models/Shared.h"
#include "data/records/Rewards.h"

// What earns a star of a mission; reward rows name it.
enum class InGameQuest : std::int32_t {
    None,
    complete,
    HP,
    time,
    item,
    nofall,
    destroy,
    class_assault,
    class_tanker,
    class_hitman,
    class_sniper,
    noshoot
};

// A star of a mission, with what it gives.
struct ItemRewardModel {
    int m_RewardId = 0;
    int m_MissionId = 0;
    Text m_RequirementType;
    float m_RequirementValue = 0;
    Text m_RequirementDesc;
    std::optional<OfferData> reward_normal;
    std::optional<OfferData> reward_hard;

    Shared<ItemRewardModel> Clone() const { return std::make_shared<ItemRewardModel>(*this); }
    InGameQuest GetQuest() const;
};
