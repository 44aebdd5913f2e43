#include "hero_screens/craft/CraftEmptySlot.h"

#include "data/facade/Rooms.h"
#include "economy/craft/CraftUtils.h"
#include "engine/values/Case.h"
#include "framework/text/FillText.h"
#include "framework/text/LanguageUtils.h"
#include "shell/dialogs/InfoPopups.h"

REFLECT_COMPONENT(CraftEmptySlot, Component, FIELDS(btnRight, m_TxtLevelInfo), METHODS(OnClick, ShowHelpInfo))

using std::to_string;

void CraftEmptySlot::ShowBtnRight(bool isShown, int minLevel, int maxLevel) {
    btnRight->SetActive(isShown);
    const Text info =
        LanguageUtils::GetLocalizeString("craft_item_level_info", "You will be able to craft level {0} to {1} items");
    m_TxtLevelInfo->SetText(ToUpper(MyUtils::FillText(info, {to_string(minLevel), to_string(maxLevel)})));
}

void CraftEmptySlot::ShowHelpInfo() {
    constexpr int kItemLevelsPerRoomLevel = 5;
    const auto [lowest, highest] = CraftUtils::GetGearCrafLevel();
    const int next = DBHelper::GetRoomLevel(HomeRoom::Craft) + 1;
    const Text help = MyUtils::FillText(
        LanguageUtils::GetLocalizeShort("craft_level_dialog"),
        {to_string(lowest), to_string(highest), to_string(next), to_string(highest + kItemLevelsPerRoomLevel)});
    PopupLevelInfo::getInstance()->Show(LanguageUtils::Caption("craft_level_title"), help);
}
