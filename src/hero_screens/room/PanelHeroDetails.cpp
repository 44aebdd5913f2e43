#include "hero_screens/room/PanelHeroDetails.h"

#include "data/facade/Rooms.h"
#include "economy/heroes/HeroCosts.h"
#include "engine/values/Case.h"
#include "engine/values/Number.h"
#include "framework/text/FillText.h"
#include "framework/text/LanguageUtils.h"
#include "framework/text/Rarities.h"
#include "shell/dialogs/InfoPopups.h"

REFLECT_COMPONENT(PanelHeroDetails, Component,
                  FIELDS(txtRarity, txtLevel, txtHeroName, totalPower, txtHp, txtDmg, heroClass, heroStar, shardInfo),
                  METHODS(ShowLevelUpDetail))

static Text Whole(float value) { return std::to_string(ToInt(std::floor(value))); }

void PanelHeroDetails::SetHero(const HeroModel& stats) {
    const int rarity = static_cast<int>(stats.m_Rarity);
    const Color color = GameUtils::GetColorOfHeroRarity(rarity, stats.m_Level);
    txtRarity->SetText(LanguageUtils::Caption(ToLower(GameUtils::GetHeroRarityText(rarity, stats.m_Level))));
    txtRarity->SetColor(color);
    txtLevel->SetText("<size=11>Lv.</size>" + std::to_string(stats.m_Level) + "/" +
                      std::to_string(HeroUtils::GetMaxLevel()));
    txtHeroName->SetText(ToUpper(stats.m_Name));
    heroClass->UpdateClass(stats.m_HeroClass, color);
    heroStar->SetActive(stats.m_IsUnlock);
    heroStar->ChangeStar(stats.m_Evolve);
    totalPower->SetText(Whole(stats.m_TotalPower));
    txtHp->SetText(Whole(stats.m_HP));
    txtDmg->SetText(Whole(stats.m_Dmg));
    shardInfo->SetHero(stats);
}

void PanelHeroDetails::ShowLevelUpDetail() {
    constexpr int kLevelsOfRoom = 5;
    const int room = DBHelper::GetRoomLevel(HomeRoom::Equipment);
    Text text = LanguageUtils::GetLocalizeString("level_up_room_gym_" + std::to_string(room), "");
    if (text.empty()) {
        const int limit = room * kLevelsOfRoom;
        text = MyUtils::FillText(
            LanguageUtils::GetLocalizeShort("hero_level_dialog"),
            {std::to_string(limit), std::to_string(room + 1), std::to_string(limit + kLevelsOfRoom - 1)});
    }
    PopupLevelInfo::getInstance()->Show(LanguageUtils::Caption("hero_level_title"), text);
}
