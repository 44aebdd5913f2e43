#include "shell/home/PopupHomeNotice.h"

#include "data/facade/Account.h"
#include "data/facade/Rows.h"
#include "engine/app/WebPage.h"
#include "engine/core/Notifications.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/objects/Notices.h"
#include "framework/objects/SimpleLog.h"
#include "framework/settings/GamePlayerPrefs.h"
#include "framework/text/LanguageUtils.h"
#include "services/analytics/HMGameLog.h"
#include "services/remote/UserSegmentUtils.h"
#include "shell/home/ActionUtils.h"

REFLECT_COMPONENT(PopupHomeNotice, PopupBase, FIELDS(title, desc, txtBtnAction, txtNote, imgIcon, bg),
                  METHODS(ClickAction, ClickHidePopup))

static std::string ClickedKey(const DBHomeNotice& notice) {
    return std::string(GamePlayerPrefs::PREF_HOME_NOTICE_CLICK) + "_" + std::to_string(notice.notice_id);
}

// Whatever stands between the numbers of the list.
static bool IsNamed(int level, std::string list) {
    std::ranges::replace_if(
        list, [](unsigned char c) { return !std::isdigit(c); }, ',');
    return std::ranges::count(Pieces(list, ','), std::to_string(level)) > 0;
}

bool PopupHomeNotice::CanShowNotice(const DBHomeNotice& notice, const DBGameData& save) {
    if (!notice.data) return false;
    const HomeNoticeData& rules = *notice.data;
    if (save.level < rules.level_min || save.level > rules.level_max) return false;
    if (rules.check && GamePlayerPrefs::GetInt(ClickedKey(notice)) != 0) return false;
    if (!ActionUtils::IsForThisPlatform(rules.platform)) return false;
    return rules.segment == "all" || rules.segment == UserSegmentUtils::GetUserSegment(&save);
}

Rows<DBHomeNotice> PopupHomeNotice::getListActiveNotice() {
    const auto save = DBHelper::GetGameData();
    return DBHelper::GetListWhere<DBHomeNotice>([&](const DBHomeNotice& notice) {
        SimpleLog::Log("Check notice", notice.notice_id);
        return save && CanShowNotice(notice, *save);
    });
}

bool PopupHomeNotice::Trigger(const Text& trigger) {
    const auto active = getListActiveNotice();
    SimpleLog::Log(trigger, active.Count());
    for (const auto& notice : active) {
        if (IsNamed(DBHelper::GetGameData()->level, notice->exclude_level)) continue;
        int& times = showedPopup["show_popup_notice_" + std::to_string(notice->notice_id)];
        if (notice->data->show_time > 0 && times >= notice->data->show_time) continue;
        if (notice->action_type == "go_to" && !ActionUtils::CanGoTo(notice->action)) continue;
        times++;
        getInstance()->Show(notice);
        return true;
    }
    return false;
}

void PopupHomeNotice::Show(const Row<DBHomeNotice>& notice) {
    _currentNotice = notice;
    const HomeNoticeData look = notice->data.value_or(HomeNoticeData());
    title->SetText(notice->getTitle());
    desc->SetText(notice->getDesc());
    txtBtnAction->SetText(LanguageUtils::Caption(look.action_name));
    txtNote->SetText(look.note);
    txtNote->SetActive(!look.note.empty());
    bg->SetActive(look.custom_bg == 0);
    Show();
    GameUtils::LoadHomeNoticeIcon(imgIcon.Get(), look.img);
    HMGameLog::ShowHomeNotice(notice->notice_id);
}

void PopupHomeNotice::ClickAction() {
    if (!_currentNotice) return;
    const DBHomeNotice& notice = *_currentNotice;
    HMGameLog::ClickHomeNotice(notice.notice_id);
    GamePlayerPrefs::SetInt(ClickedKey(notice), 1);
    if (notice.action_type == "url") WebPage::Open(notice.action);
    if (notice.action_type != "go_to") return;
    SimpleLog::Log("Notice goto", notice.action);
    if (!ActionUtils::CanGoTo(notice.action)) return;
    ActionUtils::DoGoTo(notice.action);
    RemovePopup();
}

void PopupHomeNotice::ClickHidePopup() {
    Notifications::Post(GameEvent::EVENT_CLOSE_NOTICE, {}, this);
    RemovePopup();
}
