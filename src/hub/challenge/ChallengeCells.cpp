/*
 * Fills the cards for challenge missions and packs, and passes their taps on. Each setter keeps
 * the row it was given, and OnClick later hands it to the callback, if one is set. A pack's row is
 * dereferenced there, so SetChallengePack must run before a tap can arrive.
 */
#include "hub/challenge/ChallengeCells.h"

#include "economy/missions/ChallengeUtils.h"
#include "framework/assets/AssetLoaders.h"
#include "framework/text/LanguageUtils.h"
#include "shop/reveal/OfferRewards.h"

REFLECT_COMPONENT(ChallengeMissionItem, AbstractItemUI,
                  FIELDS(txtName, img, listItemReward, lockLayer, tickComplete, listClaimed), METHODS(OnClick))
REFLECT_COMPONENT(ChallengeArrow, AbstractItemUI, FIELDS(img), METHODS())
REFLECT_COMPONENT(ChallengePackItem, AbstractItemUI, FIELDS(img, txtName, imgLock), METHODS(OnClick))

void ChallengeUtils::ShowRewards(const List<Ref<ItemReward>>& cells, const List<OfferData>& bundles, int stars) {
    // Stops at the shorter list; cells without a bundle are left as they were.
    for (std::size_t i = 0; i < std::min(cells.size(), bundles.size()); i++) {
        OfferMgr::ShowOneItem(bundles[i], cells[i].Get());
        // Cell 0 stands for the first star: with 2 stars, cells 0 and 1 are marked and cell 2 is
        // not.
        cells[i]->ShowStar(stars > static_cast<int>(i));
    }
}

void ChallengeMissionItem::SetChallengeMission(const Row<DBChallengeMission>& mission, bool isPlayable) {
    _challengeMission = mission;
    txtName->SetText(LanguageUtils::GetLocalizeShort(mission->name));
    GameUtils::LoadChallengeMissionImage(img->GetObject(), mission->pack_ref_id, mission->number);
    const int stars = ChallengeUtils::StarsOf(*mission);
    ChallengeUtils::ShowRewards(listItemReward, mission->rewards, stars);
    int star = 0;
    for (const auto& mark : listClaimed) mark->SetActive(star++ < stars);
    tickComplete->SetActive(stars >= ChallengeUtils::kMostStars);
    // Only affects the display: OnClick does not look at isPlayable.
    lockLayer->SetActive(!isPlayable);
}

void ChallengeMissionItem::OnClick() {
    if (OnClickChallengeMission) OnClickChallengeMission(_challengeMission);
}

void ChallengePackItem::SetChallengePack(const Row<DBChallengePack>& pack) {
    _challengePack = pack;
    txtName->SetText(LanguageUtils::GetLocalizeShort(pack->name));
    // A locked pack shows the lock in place of its name.
    txtName->SetActive(!pack->is_lock);
    imgLock->SetActive(pack->is_lock);
    if (pack->is_lock)
        img->SetPicture(GameUtils::LoadLockChallengeSprite(*pack));
    else
        GameUtils::LoadChallengePackImage(img->GetObject(), pack->packId);
}

void ChallengePackItem::OnClick() {
    if (OnClickChallengePack) OnClickChallengePack(*_challengePack);
}
