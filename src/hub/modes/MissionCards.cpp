/*
 * Draws the cards of the two rotating modes and the one that sells another mission.
 * SetStrikeMission or SetSurvivalMission names the object and calls Fill, which stores the id;
 * SetSelected later compares that id with the chosen one, and a click reports it. Each mode
 * decides in Tint which parts change colour with the choice.
 */
#include "hub/modes/MissionCards.h"

#include "data/rules/HeroPower.h"
#include "engine/ui/widgets/Theme.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/text/LanguageUtils.h"
#include "shell/widgets/PriceLabel.h"

REFLECT_COMPONENT(ItemRotatingMission, AbstractItemUI,
                  FIELDS(txtName, heroClass, img_icon, img_selected, selected_color), METHODS(OnClick))
REFLECT_COMPONENT(ItemStrikeMission, ItemRotatingMission, FIELDS(threatLevel), METHODS())
REFLECT_COMPONENT(ItemSurvivalMission, ItemRotatingMission, FIELDS(), METHODS())
REFLECT_COMPONENT(ItemMissionLock, AbstractItemUI, FIELDS(txtRuby), METHODS(OnClick))
REFLECT_COMPONENT(ItemMissionEmpty, AbstractItemUI, FIELDS(), METHODS())

void ItemRotatingMission::Fill(const Text& mode, int missionId, int requireClass) {
    m_MissionId = missionId;
    txtName->SetText(LanguageUtils::Caption(mode + "_" + std::to_string(missionId) + "_name"));
    // The check comes before the cast: a value that fails it is shown as open to all classes.
    if (HeroUtils::CheckIsUnlockClass(requireClass))
        heroClass->UpdateClass(static_cast<HeroClass>(requireClass), selected_color);
    else
        heroClass->SetAllClass(LanguageUtils::Caption("all"));
}

void ItemRotatingMission::SetSelected(int missionId) {
    const bool isChosen = missionId == m_MissionId;
    img_selected->SetActive(isChosen);
    // After a change of choice the card chosen before needs this call too, since here it loses its
    // mark and returns to selected_color.
    Tint(isChosen ? Theme::ColorOf("white") : selected_color);
}

void ItemStrikeMission::SetStrikeMission(const DBStrikeMission& mission) {
    GetObject()->SetName("ItemStrikeMission" + std::to_string(mission.missionId));
    Fill("strike", mission.missionId, mission.require_class);
    GameUtils::LoadStrikeImage(img_icon.Get(), mission.icon_code);
    // A mission without data shows a threat of 0.
    threatLevel->ChangeStar(mission.data ? mission.data->threat : 0);
}

void ItemSurvivalMission::SetSurvivalMission(const DBSurvivalMission& mission) {
    GetObject()->SetName("ItemSurvivalMission" + std::to_string(mission.missionId));
    Fill("survival", mission.missionId, mission.require_class);
    GameUtils::LoadSurvivalImage(img_icon.Get(), mission.icon_code);
}

// The class's icon and text take the colour here, while a strike card tints its name.
void ItemSurvivalMission::Tint(Color color) {
    heroClass->imgClass->SetColor(color);
    heroClass->txtClass->SetColor(color);
}

void ItemMissionLock::SetData(const Price& price) { PriceLabel::Show(*txtRuby, price); }
