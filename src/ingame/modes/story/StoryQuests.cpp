// What a story mission asks for, and the coins that it drops.
#include "enemies/body/ZombieController.h"
#include "engine/core/Notifications.h"
#include "engine/pool/Pool.h"
#include "framework/sound/SoundConfig.h"
#include "heroes/body/HeroController.h"
#include "heroes/body/HeroGun.h"
#include "heroes/body/HeroHealth.h"
#include "heroes/run/InGameManager.h"
#include "ingame/modes/story/SceneStoryMode.h"
#include "ingame/pickups/CoinDrop.h"
#include "weapons/damage/ShootableObjectController.h"

namespace {
constexpr int kUsualGold = 500, kCoinsPerEnemy = 3;
constexpr float kMostOfIt = 1.5f; // of a mission's gold; then nothing drops any more
constexpr float kMagnetOfFlight = 2500;
constexpr Vec2 kAboveSource{0, 0.5f};
constexpr float kBurstSpeed = 1.5f, kBossScatter = 2;
constexpr float kDropsFor = 0.1f, kBossDropsFor = 0.2f; // seconds
}

// ---- quests

void SceneStoryMode::InitQuestInGameCounter() {
    m_ShootCount = m_FallCount = 0;
    const auto& quests = m_Mission->m_ListReward;
    for (std::size_t i = 0; i < quests.size(); i++) {
        if (i < m_ListStarUI.size()) m_ListStarUI[i]->SetQuestData(quests[i]);
        const InGameQuest quest = quests[i].GetQuest();
        m_CountQuest_HP |= quest == InGameQuest::HP;
        m_CountQuest_Time |= quest == InGameQuest::time;
        m_CountQuest_NoFall |= quest == InGameQuest::nofall;
        m_CountQuest_NoShoot |= quest == InGameQuest::noshoot;
        if (quest == InGameQuest::time) m_MaxTimePlay = static_cast<int>(quests[i].m_RequirementValue);
    }
    if (m_CountQuest_NoShoot) {
        m_Hero->Gun().m_OnShoot.Add(this, &SceneStoryMode::OnHeroShoot);
        m_Hero->Gun().m_OnAimShoot.Add(this, &SceneStoryMode::OnHeroShoot);
    }
    if (m_CountQuest_HP)
        m_Hero->Health().m_OnHitted.Add(this, [this](const DamModel&) { UpdateStarsState(InGameQuest::HP); });
    UpdateStarsState(InGameQuest::None);
}

void SceneStoryMode::OnHeroShoot() {
    if (IS_ENDED_GAME) return;
    m_ShootCount++;
    UpdateStarsState(InGameQuest::noshoot);
}

void SceneStoryMode::UpdateStarsState(InGameQuest upTo) {
    for (const auto& star : m_ListStarUI) {
        if (!star->m_QuestData) continue;
        star->SetQuestState(CheckQuestState(*star->m_QuestData));
        if (star->m_QuestData->GetQuest() == upTo) return;
    }
}

SceneStoryMode::QuestState SceneStoryMode::CheckQuestState(const ItemRewardModel& quest) const {
    // Whoever falls with the last enemy has still completed the mission.
    if (m_Hero->IsDead() && m_EndGameType != EndGameType::MissionComplete) return QuestState::Fail;
    const QuestState once = IS_ENDED_GAME ? QuestState::Finish : QuestState::Able;
    const auto unless = [&](bool hasFailed, QuestState otherwise) { return hasFailed ? QuestState::Fail : otherwise; };
    const auto isNotOf = [&](HeroClass heroClass) { return m_Hero->m_HeroData->m_HeroClass != heroClass; };
    switch (quest.GetQuest()) {
        case InGameQuest::complete:
            return CheckQuestState_MissionComplete();
        case InGameQuest::HP:
            return unless(m_Hero->m_HeroDataCurrent->m_HP < m_Hero->m_HeroData->m_HP * quest.m_RequirementValue, once);
        case InGameQuest::time:
            return unless(m_Timer > static_cast<float>(m_MaxTimePlay), once);
        case InGameQuest::nofall:
            return unless(m_FallCount > 0, CheckQuestState_MissionComplete());
        case InGameQuest::noshoot:
            return unless(m_ShootCount > 0, CheckQuestState_MissionComplete());
        case InGameQuest::class_assault:
            return unless(isNotOf(HeroClass::Assault), CheckQuestState_MissionComplete());
        case InGameQuest::class_tanker:
            return unless(isNotOf(HeroClass::Tanker), CheckQuestState_MissionComplete());
        case InGameQuest::class_hitman:
            return unless(isNotOf(HeroClass::Hitman), CheckQuestState_MissionComplete());
        case InGameQuest::class_sniper:
            return unless(isNotOf(HeroClass::Sniper), CheckQuestState_MissionComplete());
        default:
            return QuestState::Able; // such a quest is never met
    }
}

SceneStoryMode::QuestState SceneStoryMode::CheckQuestState_MissionComplete() const {
    if (!IS_ENDED_GAME) return QuestState::Able;
    return m_EndGameType == EndGameType::MissionComplete ? QuestState::Finish : QuestState::Fail;
}

// ---- coins

void SceneStoryMode::SetupCoins() {
    const int gold = m_Mission->GetDropGold();
    InGameManager::getInstance()->m_MaxCoinCanCollect = static_cast<float>(gold);
    if (m_TotalEnemies > 0)
        m_GoldPerEnemy = static_cast<float>((gold ? gold : kUsualGold) / (kCoinsPerEnemy * m_TotalEnemies));
    m_GoldPerEnemy = std::max(m_GoldPerEnemy, CoinDrop::kLeast);
}

void SceneStoryMode::OnShootableObjBreak(const Notification& notification) {
    const auto broken = notification.Data<Ref<ShootableObjectController>>();
    if (!broken) return;
    DropCoins({.root = broken->GetObject(), .offset = kAboveSource, .scaleSpeed = kBurstSpeed}, Random::Range(3, 8),
              kDropsFor);
}

void SceneStoryMode::OnZombieDie(ZombieController& enemy) { DropCoinsOf(enemy); }

void SceneStoryMode::DropCoinsOf(ZombieController& enemy) {
    Object* body = enemy.m_HitBox ? enemy.m_HitBox.Get() : enemy.GetObject();
    if (!enemy.IsBoss()) return DropCoins({.root = body, .offset = kAboveSource}, Random::Range(0, 3), kDropsFor);

    const int count = Random::Range(25, 40);
    const float left = static_cast<float>(m_Mission->GetDropGold()) - InGameManager::getInstance()->m_CoinCollected;
    if (!MayDropCoins()) return;
    m_GoldPerEnemy = (left > 0 ? left : CoinDrop::kLeast) / static_cast<float>(count);
    if (enemy.Spawned().m_PlayType == PlayType::JetRace) m_Hero->m_SqrRangeMagnetCoin = kMagnetOfFlight;
    const Vec2 aside = Vec2::FromAngle(Random::Range(0.0f, 360.0f)) * std::sqrt(Random::Value()) * kBossScatter;
    DropCoins({.root = body, .offset = aside + Vec2{0, 1}, .scaleSpeed = kBurstSpeed, .hasSound = true}, count,
              kBossDropsFor);
}

bool SceneStoryMode::MayDropCoins() const {
    return InGameManager::getInstance()->m_CoinCollected < kMostOfIt * static_cast<float>(m_Mission->GetDropGold());
}

void SceneStoryMode::DropCoins(const CoinSource& source, int count, float seconds) {
    if (!MayDropCoins()) return;
    for (int i = 0; i < count; i++)
        StartRoutine(ISpawnCoin(source, seconds / static_cast<float>(count) * static_cast<float>(i)));
}

Routine SceneStoryMode::ISpawnCoin(CoinSource source, float delay) {
    co_await Seconds(delay);
    if (!source.root || !m_PrefabCoinDrop) co_return;
    const Vec2 place = source.root->Position() + source.offset;
    Pool::Spawn(m_PrefabCoinDrop, place)->DropCoin(place, m_GoldPerEnemy, source.scaleSpeed);
    if (source.hasSound) SoundConfig::PlaySoundCoinCollect();
}
