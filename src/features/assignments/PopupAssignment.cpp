/*
 * Lets the player pick heroes for a job and hands them to the caller's callback once each slot is
 * filled and their power suffices. The state is selectedHeros, in order of selection; which hero
 * sits in which slot is worked out anew from it by GetHeroInSlot. After a change of the selection,
 * UpdateSelectedHeros must run, as it redraws the marks and slots and sets isEnoughPower, on which
 * StartAssignment relies.
 */
#include "features/assignments/PopupAssignment.h"

#include "data/facade/DailyFeatures.h"
#include "data/facade/Heroes.h"
#include "data/rules/HeroPower.h"
#include "engine/core/UnlessGone.h"
#include "engine/values/EnumName.h"
#include "framework/dialogs/Toast.h"
#include "framework/objects/ObjectUtils.h"
#include "framework/text/LanguageUtils.h"
#include "shell/dialogs/PopupHeroBusy.h"

REFLECT_COMPONENT(PopupAssignment, PopupBase, FIELDS(gridListHeros, assignmentItem, m_PrefabHeroItem), METHODS())

using AssignmentUtils::kAnyClass;
using LanguageUtils::GetLocalizeShort;

static void Explain(const Text& why) { Toast::getInstance()->showToast(why, /*seconds*/ 1); }
static int ClassOf(const Shared<HeroModel>& hero) { return static_cast<int>(hero->m_HeroClass); }

void PopupAssignment::Show(const Row<DBAssignment>& job, Start onStart) {
    Show();
    m_Job = job;
    StartAction = std::move(onStart);
    selectedHeros.clear();
    ListRequireClass = AssignmentUtils::GetSlotClasses(*job);
    maxPower = HeroUtils::FindBestHero().first;
    assignmentItem->SetAssignment(job, DBHelper::GetPlayerAssignmentById(job->assignmentId));
    assignmentItem->SetStartButtonName("btnPopupStartAssignment");
    assignmentItem->StartAction = [this](const auto&) { StartAssignment(); };
    // A click on a filled slot removes its hero. An unfilled slot carries an empty uid, which
    // matches no hero that has one.
    assignmentItem->ClickHeroHolderAction = [this](const HeroHolderData& slot) { Deselect(slot.dataId); };
    // Must come before UpdateSelectedHeros, which marks the cells collected here.
    ListHeroes();
    UpdateSelectedHeros();
}

void PopupAssignment::ListHeroes() {
    MyUtils::RemoveAllChildrenObject(*gridListHeros);
    listHeroItems.clear();
    for (const auto& hero : DBHelper::GetListUnlockedHero()) {
        ItemCraftHeroItem* cell = MyUtils::AddCell(m_PrefabHeroItem, *gridListHeros);
        cell->SetHero(hero);
        cell->GetObject()->SetName("itemHero" + Text(EnumName(hero->m_HeroClass)));
        cell->SetBusy(hero->m_BusyStatus);
        cell->OnClickHeroItem = [this](const Shared<HeroModel>& clicked) { OnClickHero(clicked); };
        listHeroItems.emplace_back(cell);
    }
}

// Works on its own copy of the selection, because each seated hero is erased from it and so can't
// take two slots. For the slots {any, class 2} and the heroes A of class 2 and B of class 1, the
// first pass seats A in the second slot and the next gives B the first: {B, A}. In slot order, A
// would have taken the open slot and left B without one.
std::vector<Text> PopupAssignment::GetHeroInSlot(Heroes selected, const std::vector<int>& slotClasses) {
    std::vector<Text> uids(slotClasses.size(), "");
    const auto seat = [&](std::size_t slot, Heroes::iterator hero) {
        if (hero == selected.end()) return;
        uids[slot] = (*hero)->m_PlayerHeroUId;
        selected.erase(hero);
    };
    for (std::size_t slot = 0; slot < uids.size(); slot++)
        if (slotClasses[slot] != kAnyClass) seat(slot, std::ranges::find(selected, slotClasses[slot], ClassOf));
    for (std::size_t slot = 0; slot < uids.size(); slot++)
        if (slotClasses[slot] == kAnyClass) seat(slot, selected.begin());
    return uids;
}

// The class of the first unfilled slot. A full team gives kAnyClass too, so callers must check for
// that beforehand.
int PopupAssignment::GetFirstRequireClass() const {
    const auto uids = GetHeroInSlot(selectedHeros, ListRequireClass);
    for (std::size_t slot = 0; slot < uids.size(); slot++)
        if (uids[slot].empty()) return ListRequireClass[slot];
    return kAnyClass;
}

void PopupAssignment::UpdateSelectedHeros() {
    for (const auto& cell : listHeroItems)
        cell->SetSelected(std::ranges::count(selectedHeros, cell->itemHero->m_HeroData) > 0);

    std::vector<HeroHolderData> holders;
    for (const Text& uid : GetHeroInSlot(selectedHeros, ListRequireClass))
        holders.push_back({.type = uid.empty() ? HeroHolderType::Class : HeroHolderType::Hero,
                           .dataId = uid,
                           .classId = ListRequireClass[holders.size()]});
    assignmentItem->ShowListHeros(holders);

    float currentPower = 0;
    for (const auto& hero : selectedHeros) currentPower += HeroUtils::CalcCurrentPower(*hero);
    const int required = AssignmentUtils::GetPowerRequire(*m_Job, maxPower);
    isEnoughPower = currentPower >= float(required);
    assignmentItem->ShowPowerRequire(currentPower, required);
}

// The result tells OnClickHero whether the click was a removal.
bool PopupAssignment::Deselect(const Text& uid) {
    if (std::erase_if(selectedHeros, [&](const auto& hero) { return hero->m_PlayerHeroUId == uid; }) == 0) return false;
    UpdateSelectedHeros();
    return true;
}

void PopupAssignment::OnClickHero(const Shared<HeroModel>& hero) {
    // Comes before the other checks, so that a chosen hero can be taken out even when the team is
    // full.
    if (Deselect(hero->m_PlayerHeroUId)) return;
    if (hero->m_BusyStatus > 0)
        return PopupHeroBusy::getInstance()->Show(PopupHeroBusy::kOnAssignment, hero->m_BusyStatus,
                                                  UnlessGone(this, &PopupAssignment::RemovePopup));
    if (selectedHeros.size() >= ListRequireClass.size()) return;
    // Classes are asked for in slot order: with the slots {2, 3} and nobody chosen, a hero of
    // class 3 is turned away until one of class 2 is in.
    const int wanted = GetFirstRequireClass();
    if (wanted != kAnyClass && wanted != ClassOf(hero))
        return Explain(GetLocalizeShort("Require Class") + " " + Text(EnumName(static_cast<HeroClass>(wanted))));
    selectedHeros.push_back(hero);
    UpdateSelectedHeros();
}

void PopupAssignment::StartAssignment() {
    if (selectedHeros.size() < ListRequireClass.size()) return Explain(GetLocalizeShort("Select more hero"));
    // Equal power is enough, as isEnoughPower is set with >=.
    if (!isEnoughPower) return Explain(GetLocalizeShort("Not enough power"));
    if (StartAction) StartAction(m_Job, selectedHeros);
    RemovePopup();
}
