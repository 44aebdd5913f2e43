/*
 * Keeps missions of each mode within valid numbers and builds their log ids. The mode constructors
 * set type and number and then call their own Normalize, which also repairs a missing act. Cloning
 * a mode's mission runs the same Normalize again, so it must be repeatable.
 */
#include "data/models/MissionModel.h"

#include "data/rules/ActSize.h"
#include "engine/values/EnumName.h"

namespace {

// Joins the numbers with "_": a challenge with act id 2 and number 5 gives "2_5_4". Enums go in as
// their numbers, so reordering MissionType would change the ids.
template <class... Parts>
Text Id(Parts... parts) {
    std::string id;
    for (int part : {static_cast<int>(parts)...}) id += (id.empty() ? "" : "_") + std::to_string(part);
    return id;
}

// Takes the pointer by reference so that a new act lands in the mission. Clones share the act, so
// a repair shows in them too.
void NormalizeAct(Shared<ActModel>& act) {
    if (!act) act = std::make_shared<ActModel>(1, "", "");
    act->Normalize();
}

}

ActModel::ActModel(int number, Text name, Text desc)
    : m_Number(number), m_Name(std::move(name)), m_Desc(std::move(desc)) {
    Normalize();
}
void ActModel::Normalize() {
    // Runs before the name is made: number 0 without a name becomes "Act 1".
    m_Number = std::max(m_Number, 1);
    if (m_Name == "") m_Name = "Act " + std::to_string(m_Number);
}

InGameQuest ItemRewardModel::GetQuest() const {
    // An unknown requirement counts as None.
    return EnumOf<InGameQuest>(m_RequirementType).value_or(InGameQuest::None);
}

// The modes' overrides replace this rule rather than add to it.
void MissionModel::Normalize() {
    if (m_PowerRequire <= 0) m_PowerRequire = 100;
}
Text MissionModel::GetMissionLogId() const { return Id(m_ActId, m_Number); }
Shared<MissionModel> MissionModel::CloneAny() const { return std::make_shared<MissionModel>(*this); }

MissionStoryModeModel::MissionStoryModeModel(int actNumber, int levelNumber)
    : m_Act(std::make_shared<ActModel>(actNumber, "", "")) {
    m_MissionType = MissionType::StoryMode;
    m_Number = levelNumber;
    Normalize();
}
void MissionStoryModeModel::Normalize() {
    NormalizeAct(m_Act);
    // The act's size bounds the number; challenges have no such limit.
    m_Number = std::clamp(m_Number, 1, kMissionsOfAnAct);
}
int MissionStoryModeModel::GetPowerRequire() const {
    return m_Difficulty == MissionDifficulty::Hard ? m_PowerRequireHard : m_PowerRequire;
}
int MissionStoryModeModel::GetDropGold() const {
    return m_Difficulty == MissionDifficulty::Hard ? m_DropGoldHard : m_DropGold;
}
// Uses m_ActId, which the constructor doesn't set from the act number.
Text MissionStoryModeModel::GetMissionLogId() const { return Id(m_ActId, m_Number, m_MissionType, m_Difficulty); }

MissionChallengeModeModel::MissionChallengeModeModel(int packNumber, int levelNumber)
    : m_Act(std::make_shared<ActModel>(packNumber, "", "")) {
    m_MissionType = MissionType::Challenge;
    m_Number = levelNumber;
    Normalize();
}
void MissionChallengeModeModel::Normalize() { NormalizeAct(m_Act); }
Text MissionChallengeModeModel::GetMissionLogId() const { return Id(m_ActId, m_Number, m_MissionType); }

void LevelledMission::Normalize() {
    m_Number = std::max(m_Number, 1);
    m_Level = std::max(m_Level, 1);
}
Text LevelledMission::GetMissionLogId() const { return Id(m_MissionId, m_MissionType); }

MissionStrikeModeModel::MissionStrikeModeModel() {
    m_MissionType = MissionType::Strike;
    Normalize();
}
MissionSurvivalModeModel::MissionSurvivalModeModel() {
    m_MissionType = MissionType::Survival;
    Normalize();
}
