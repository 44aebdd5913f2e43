#include "shell/home/PopupRoom.h"

#include "backend/api/WhenDone.h"
#include "backend/operations/RoomOperations.h"
#include "data/facade/Account.h"
#include "economy/rooms/RoomRules.h"
#include "engine/figures/Skeleton.h"
#include "engine/values/EnumName.h"
#include "framework/objects/SimpleLog.h"
#include "framework/text/DurationTexts.h"
#include "framework/text/LanguageUtils.h"
#include "services/ads/AdUtils.h"
#include "shell/header/UIHeader.h"
#include "shell/widgets/FillBar.h"
#include "shell/widgets/PriceLabel.h"

REFLECT_COMPONENT(PanelRoomUpgrade, Component,
                  FIELDS(txtRoomNameNormal, txtRoomNameUpgrading, txtDesc, txtRuby, txtGold, txtAds, txtUpgrade,
                         titleNormal, titleUpgrading, fillBar, btnComplete, btnRuby, btnWatchAds, btnUpgrade, roomAnim,
                         roomId),
                  METHODS(OnClickUpgrade, OnclickRuby, OnclickAds, OnClickComplete))
REFLECT_COMPONENT(PopupRoom, PopupBase, FIELDS(m_PanelRoomUpgrade), METHODS())

void PopupRoom::Show(int roomId, std::function<void(const DBPlayerRoom&)> onChanged) {
    Show();
    m_PanelRoomUpgrade->OnRoomChanged = std::move(onChanged);
    m_PanelRoomUpgrade->SetRoom(roomId);
}

void PanelRoomUpgrade::SetRoom(int id) {
    roomId = id;
    const auto config = DBHelper::GetRoomConfigById(roomId);
    if (!config) return;
    const auto room = DBHelper::GetPlayerRoom(roomId);
    const bool isLocked = RoomRules::IsLocked(*room, *config);
    const Text level = " " + LanguageUtils::Caption("level") + " " + std::to_string(room->level);
    const Text title = LanguageUtils::Caption(config->room_name) + (isLocked ? Text("") : level);
    txtRoomNameNormal->SetText(title);
    txtRoomNameUpgrading->SetText(title);
    titleNormal->SetActive(!room->is_upgrading && !isLocked);
    titleUpgrading->SetActive(room->is_upgrading || isLocked);
    txtDesc->SetText(LanguageUtils::GetLocalizeShort(config->desc));
    roomAnim->SetFigure("room_" + config->room_name + " room_inventory");
    roomAnim->PlayLoop("loop");
    btnUpgrade->SetActive((isLocked || config->can_upgrade) &&
                          RoomRules::CanUpgrade(*room, *config, DBHelper::GetGameData()->level));
    txtUpgrade->SetText(LanguageUtils::Caption(isLocked ? "unlock" : "upgrade"));
    PriceLabel::Show(*txtGold, Price::Gold(RoomRules::GetGoldUpgrade(*room, *config)));
    ShowBuild();
}

void PanelRoomUpgrade::OnUpdate() {
    if (roomId > 0 && Time::RealNow() >= m_NextLook) ShowBuild();
}

void PanelRoomUpgrade::ShowBuild() {
    m_NextLook = Time::RealNow() + 1;
    const auto config = DBHelper::GetRoomConfigById(roomId);
    if (!config) return;
    const auto room = DBHelper::GetPlayerRoom(roomId);
    const TimedJob build = RoomRules::GetBuild(*room, *config);
    const bool isRunning = room->is_upgrading && !build.IsDone();
    fillBar->SetActive(room->is_upgrading);
    btnRuby->SetActive(isRunning);
    btnWatchAds->SetActive(isRunning && config->watch_ads);
    btnComplete->SetActive(room->is_upgrading && !isRunning);
    fillBar->SetValue(
        float(build.passed), float(build.minutes),
        MyUtils::FormatTimeDayOrHour(ToInt(build.passed)) + "/" + MyUtils::FormatTimeDayOrHour(build.minutes));
    txtAds->SetText("-" + MyUtils::FormatTimeMinutes(build.adCut));
    PriceLabel::Show(*txtRuby, Price::Ruby(build.ruby));
}

void PanelRoomUpgrade::OnClickUpgrade() {
    APIHelper::UpgradeRoom(roomId, WhenDone(this, &PanelRoomUpgrade::OnAnswer).Behind("Loading"));
}

void PanelRoomUpgrade::OnclickAds() {
    AdUtils::AfterVideo(this, "upgrade_room", [this] { Finish("ads"); },
                        {{"room_id", Text(EnumName(static_cast<HomeRoom>(roomId)))}});
}

void PanelRoomUpgrade::Finish(const Text& openType) {
    APIHelper::CompleteUpgradeRoom(roomId, openType, WhenDone(this, &PanelRoomUpgrade::OnAnswer).Behind("Loading"));
}

void PanelRoomUpgrade::OnAnswer(const UpgradeRoomResponse& answer) {
    SimpleLog::Log("Upgrade room OK");
    SetRoom(roomId);
    UIHeader::getInstance()->UpdateUI();
    if (OnRoomChanged) OnRoomChanged(*answer.data.player_room);
}
