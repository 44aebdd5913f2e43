/*
 * Shows a boss on a panel, timed by a routine and by the figure's own animations. ShowIntroBoss
 * fills the panel, plays "start" and queues a looping "idle"; IShow then plays the boss's sound
 * and, when the time is over, "end". The completion of "end" hands the caller's callback to the
 * "FIGHT!" banner and hides the panel.
 */
#include "bosses/kit/BossIntro.h"

#include "bosses/kit/BossBanners.h"
#include "engine/figures/Skeleton.h"
#include "engine/resources/Resources.h"
#include "engine/ui/text/Label.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/sound/SoundConfig.h"
#include "framework/sound/SoundManager.h"
#include "framework/text/LanguageUtils.h"

REFLECT_COMPONENT(BossIntro, Component, FIELDS(m_AnimIntro, m_LbBossName, m_LbBossIntro, m_BossAnimParent, m_TimeShow),
                  METHODS())

namespace {
constexpr char kFolder[] = "Prefabs/UI/InGame/";
constexpr float kSaysItsName = 0.2f; // seconds
}

BossIntro* BossIntro::getInstance() {
    return SingletonObject::getInstance(std::string(kFolder) + "UIBossIntro", "UIBossIntro");
}

void BossIntro::OnCreate() {
    SingletonObject::OnCreate();
    m_AnimIntro->OnComplete(this, [this](const TrackEntry& entry) {
        if (entry.animation == "end") OnFinish();
    });
}

void BossIntro::ShowIntroBoss(const ZombieModel& boss, std::function<void()> onFinish) {
    m_OnIntroFinish = std::move(onFinish);
    SetActive(true);
    // The portrait, texts and clip of the last boss stay loaded, so one of the same class needs no
    // new load.
    if (!m_BossData || m_BossData->m_BossClass != boss.m_BossClass) SetDataBoss(boss);
    m_AnimIntro->ClearTracks();
    m_AnimIntro->SetToSetupPose();
    m_AnimIntro->PlayOnce("start").mixSeconds = 0;
    m_AnimIntro->AddAnimation(0, "idle", true).mixSeconds = 0;
    SoundConfig::PlaySoundBossIntroAppear();
    // A routine left from an earlier call would play "end" in the middle of this showing.
    StopAllRoutines();
    StartRoutine(IShow());
}

Routine BossIntro::IShow() {
    co_await RealSeconds(kSaysItsName);
    SoundManager::getInstance()->PlaySound(m_AudioIntro);
    // The first wait counts towards the whole: with m_TimeShow at 3 this one takes 2.8 seconds, so
    // "end" starts 3 seconds after the panel appeared.
    co_await RealSeconds(m_TimeShow - kSaysItsName);
    m_AnimIntro->PlayOnce("end").mixSeconds = 0;
}

void BossIntro::SetDataBoss(const ZombieModel& boss) {
    m_BossData = boss.Clone();
    const Text name = LanguageUtils::GetLocalizeString(boss.m_Name, ""); // most have one for all languages
    m_LbBossName->SetText(name.empty() ? boss.m_Name : name);
    m_LbBossIntro->SetText(LanguageUtils::GetLocalizeShort(boss.m_Desc));
    LoadBossAnim();
}

void BossIntro::LoadBossAnim() {
    // Each boss adds its portrait as a child, so the former one has to go first.
    m_BossAnimParent->EachChild([](Object& old) { Object::Destroy(&old); });
    if (!m_BossData || !m_BossData->IsBoss()) return;
    const Text name = m_BossData->GetEnemyClass();
    if (const Object* portrait = Resources::LoadTemplate(std::string(kFolder) + "ItemBossIntro/intro_" + name))
        Object::Instantiate(*portrait, m_BossAnimParent.Get());
    m_AudioIntro = GameUtils::LoadAudio(name, "Audio/Character/Boss/BossIntro/" + name);
}

void BossIntro::OnFinish() {
    UIFight::getInstance()->Show(std::exchange(m_OnIntroFinish, nullptr));
    SetActive(false);
}
