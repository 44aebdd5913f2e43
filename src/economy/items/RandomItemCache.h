#pragma once
#include "data/records/Rewards.h"

enum class CacheStatus { NotHas, Cached, NotCached };

// Rewards may hold items that are drawn: of a rarity, or any. What a screen shows before is what the player gets, so
// each is drawn once, ahead, and kept by its key until the next draw, or until the tables have it no more.
class RandomItemCache {
public:
    RandomItemCache(); // as the last one was saved
    static RandomItemCache* getInstance();

    void UpdateMaxLevel(); // before drawing
    void RandomOffer(const OfferData& offer);
    CacheStatus IsExist(const OfferData& offer) const; // was it drawn? its first drawn item tells

    // What to show or to give; an item that was never drawn is another one each time. An id of 0: there is none to
    // draw.
    int GetItemId(const WeaponItem& item);
    int GetItemId(const GearItem& item);
    int GetItemLevel(const WeaponItem& item) const;
    int GetItemLevel(const GearItem& item) const;

private:
    void SaveJson() const;
    template <class Item>
    void Draw(const List<Item>& items);
    template <class Item>
    int IdOf(const Item& item);
    template <class Item>
    int LevelOf(const Item& item) const;

    Map<Text, int> randomCacheId = Map<Text, int>::Empty(); // ids by key, levels by key + "_level"
    int max_level = 0;
};
