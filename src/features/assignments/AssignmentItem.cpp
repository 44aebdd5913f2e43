/*
 * Draws the cells of jobs and passes their clicks to whoever owns the cell; nothing here starts or
 * completes a job itself. SetAssignment fills the common card, hides the buttons and then shows
 * either the free or the running state. A running job redraws its time once a second from
 * OnUpdate, and the same step decides which buttons it offers. Owners set the action callbacks,
 * and a click without one does nothing.
 */
#include "features/assignments/AssignmentItem.h"

#include "data/facade/Account.h"
#include "engine/ui/widgets/Theme.h"
#include "engine/values/Number.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/text/DurationTexts.h"
#include "framework/text/LanguageUtils.h"
#include "shell/widgets/PriceLabel.h"
#include "shop/reveal/OfferRewards.h"

REFLECT_COMPONENT(AssignmentCard, Component, FIELDS(assignmentIcon, txtName), METHODS())
REFLECT_COMPONENT(AssignmentAdItem, AssignmentCard, FIELDS(rewardHolder), METHODS(WatchAdClick))
REFLECT_COMPONENT(AssignmentItem, AssignmentCard,
                  FIELDS(listRewards, listHeros, powerHolder, txtCurrentPower, txtPowerRequire, txtRuby, txtAdTime,
                         btnStart, btnRuby, btnAds, btnReceive, m_PrefabHeroHolder, fillBar),
                  METHODS(ClickBtnStart, ClickBtnRuby, ClickBtnAds, ClickBtnReceive, ClickItem))

using namespace AssignmentUtils;
using MyUtils::FormatTimeMinutes;

void AssignmentCard::ShowJob(const Row<DBAssignment>& job, Object& rewards) {
    m_Job = job;
    txtName->SetText(LanguageUtils::Caption("assignment_" + std::to_string(job->assignmentId) + "_name"));
    assignmentIcon->SetPicture(GameUtils::LoadImageAt("Images/Assignment/" + job->icon_name));
    OfferMgr::Show(GetRewards(*job, DBHelper::GetGameData()->level), rewards);
}

void AssignmentAdItem::WatchAdClick() {
    if (actionWatchAd) actionWatchAd(m_Job);
}

// ---- what a job for heroes shows

void AssignmentItem::SetAssignment(const Row<DBAssignment>& job, const Row<DBPlayerAssignment>& row) {
    m_Row = row;
    ShowJob(job, *listRewards);
    const std::pair<Ref<Button>, std::string> buttons[] = {
        {btnStart, "Start"}, {btnRuby, "Ruby"}, {btnAds, "Ads"}, {btnReceive, "Receive"}};
    for (const auto& [button, name] : buttons) {
        button->GetObject()->SetName("btn" + name + "Assignment" + std::to_string(job->assignmentId)); // for tutorials
        // ShowFree and UpdateTime turn on just the buttons of their state, so all four start
        // hidden. A row that is neither running nor free keeps them so.
        button->SetActive(false);
    }
    if (isRunning(*row)) ShowRunning();
    if (isFree(*row)) ShowFree();
}

void AssignmentItem::ShowFree() {
    std::vector<HeroHolderData> slots;
    for (const int classId : GetSlotClasses(*m_Job))
        slots.push_back({.type = HeroHolderType::Class, .classId = classId});
    ShowListHeros(slots);
    fillBar->SetValue(0, 1, FormatTimeMinutes(m_Job->time_wait));
    btnStart->SetActive(true);
}

void AssignmentItem::ShowRunning() {
    std::vector<HeroHolderData> heroes;
    for (const auto& uid : Pieces(m_Row->hero_uids, '|'))
        heroes.push_back({.type = HeroHolderType::Hero, .dataId = uid});
    ShowListHeros(heroes);
    txtAdTime->SetText("-" + std::to_string(GetAdsReduceTime()) + "m");
    UpdateTime();
}

void AssignmentItem::OnUpdate() {
    // m_Row is empty until SetAssignment, while updates may come before it.
    if (m_Row && isRunning(*m_Row) && Time::RealNow() >= nextUpdate) UpdateTime();
}

void AssignmentItem::UpdateTime() {
    nextUpdate = Time::RealNow() + 1;
    const int elapsed = GetRunningTime(*m_Job, *m_Row), required = m_Job->time_wait;
    fillBar->SetValue(float(elapsed), float(required), FormatTimeMinutes(elapsed) + "/" + FormatTimeMinutes(required));
    // Speeding up and receiving exclude each other: with a time_wait of 60, an elapsed 59 shows
    // ruby and ads, and 60 shows receive alone.
    btnRuby->SetActive(elapsed < required);
    btnAds->SetActive(elapsed < required);
    btnReceive->SetActive(elapsed >= required);
    PriceLabel::Show(*txtRuby, Price::Ruby(GetRubyComplete(*m_Job, *m_Row)));
}

void AssignmentItem::ShowPowerRequire(float current, int required) {
    // A team without heroes has power 0 and still counts as a team, so a required 100 reads "0"
    // and "/100". Only a negative value such as kNoTeam hides the first part and the slash,
    // leaving "100".
    const bool hasTeam = current >= 0;
    powerHolder->SetActive(true);
    txtCurrentPower->SetActive(hasTeam);
    txtCurrentPower->SetText(std::to_string(ToInt(current)));
    txtCurrentPower->SetColor(Theme::ColorOf(current >= float(required) ? "lime" : "bad"));
    txtPowerRequire->SetText((hasTeam ? "/" : "") + std::to_string(required));
}

void AssignmentItem::ShowListHeros(const std::vector<HeroHolderData>& holders) {
    MyUtils::RemoveAllChildrenObject(*listHeros);
    for (const HeroHolderData& data : holders) {
        ItemHeroHolder& holder = *MyUtils::AddCell(m_PrefabHeroHolder, *listHeros);
        holder.ShowHeroData(data);
        // ClickHeroHolderAction is looked up at the click, not now. Owners set it after
        // SetAssignment has already built these cells, and it works for them all the same.
        holder.ClickHeroHolder = [this](const HeroHolderData& clicked) {
            if (ClickHeroHolderAction) ClickHeroHolderAction(clicked);
        };
    }
}

// ---- its buttons

void AssignmentItem::SetClickHolderToSelf() {
    ClickHeroHolderAction = [this](const HeroHolderData&) { ClickItem(); };
}
void AssignmentItem::ClickItem() {
    // In a running job a click on a hero does nothing; in a free one it equals the start button.
    if (isFree(*m_Row)) ClickBtnStart();
}
void AssignmentItem::ClickBtnStart() {
    if (StartAction) StartAction(m_Job);
}
void AssignmentItem::Complete(const Text& finishType) {
    // The item passes on how the player wants to finish, as "ruby", "ads" or "normal"; the owner
    // must carry out what each of them needs, such as the video.
    if (CompleteAction) CompleteAction(m_Job, finishType);
}
