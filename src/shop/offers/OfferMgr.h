#pragma once
#include <functional>

#include "data/records/PlayerAccount.h"
#include "data/records/ShopConfig.h"

// Which offers a player sees, and when one opens by itself. A timed or event offer advertises a pack of the shop; only
// the one for linking the social network is ever granted.
namespace OfferMgr {

inline bool IsTimed(const DBOffer& offer) { return offer.type == "offer"; }
inline bool IsSocial(const DBOffer& offer) { return offer.type == "facebook"; }

// The first yes starts the time of a timed offer, whoever asks.
bool CanShowOffer(const DBOffer& offer, int playerLevel, const DBPlayer* player, const DBGameData& gameData);
bool CanShowEventOffer(const DBOffer& offer, int playerLevel, const DBGameData& gameData);
Rows<DBOffer> getListActiveOffers(); // those of the home, three at most
Rows<DBOffer> getListEventOffers();
int GetOfferRemainTime(const DBOffer& offer); // whole minutes

void OpenOffer(const Row<DBOffer>& offer);
// Both tell whether a dialog opened. Its closing posts OnCloseOffer.
bool TriggerOffer(const Text& trigger);
bool TriggerEventOffer(int purchaseCount); // in the event's store

void GetOffer(const Row<DBOffer>& offer, std::function<void()> onGranted = nullptr);
void CheckNewVersionMessage(); // once for each version of the tables, if it has one

}
