#pragma once
#include "engine/sound/Sound.h"
#include "heroes/body/HeroController.h"

class ChakramController;
class FlashBangController;

// Zozuzi blinds with a flash bang, then throws the chakram from her back, which hits the blind twice as hard.
class HeroZozuzi : public HeroController {
    COMPONENT(HeroZozuzi)
public:
    void LoadPrefabs() override;

protected:
    void OnCreate() override;

private:
    void LoadSkillData();
    void CarryChakram(RunningSkill& passive);
    void BeginThrow(RunningSkill& skill);

    void DoStartSkill_FlashBang(RunningSkill& skill);
    void SpawnFlashBang();

    void DoStartSkill_Chakram(RunningSkill& skill);
    void ThrowChakram(RunningSkill& skill);
    void OnChakramBack(ChakramController& chakram);

    SkillRef m_SkillFlashBang, m_SkillChakram;
    Ref<FlashBangController> m_PrefabFlashBang;
    float m_FlashBangDamRatio = 1;
    float m_BonusTimeFlashBang = 0; // a share of the blindness
    Ref<ChakramController> m_PrefabChakram;
    Ref<Object> m_ChakramRoot; // on her back
    float m_ChakramDamRatio = 1, m_BonusChakramDamRatio = 0;
    float m_ChakramSubRange = 6; // how far it jumps
    ClipRef m_SoundFlashBang, m_SoundChakram, m_SoundChakramEnd;
};
