/*
 * Stores the pairs in a List and finds a key by walking them from the front, so a lookup costs
 * more as the map grows.
 */
#pragma once
#include "engine/values/List.h"

template <class K, class V>
struct MapItem {
    K key{};
    V value{};
};

// A map that keeps the order of insertion, shared and nullable like List.
template <class K, class V>
class Map : public List<MapItem<K, V>> {
public:
    using Base = List<MapItem<K, V>>;
    Map() = default;
    Map(std::nullptr_t) {}
    // Doubled keys are kept; Find() then answers with the first, and Remove() takes out all of
    // them.
    Map(std::initializer_list<MapItem<K, V>> items) : Base(items) {}
    Map(Base items) : Base(std::move(items)) {}

    static Map Empty() { return Map(Base::Empty()); }
    Map Clone() const { return Map(Base::Clone()); }

    // The pointer holds only until pairs are added or removed.
    V* Find(const K& key) const {
        for (auto& item : *this)
            if (item.key == key) return &item.value;
        return nullptr;
    }
    bool Has(const K& key) const { return Find(key) != nullptr; }
    V Get(const K& key, V otherwise = V()) const {
        V* v = Find(key);
        return v ? *v : std::move(otherwise);
    }
    // A missing key is added with a default value, which also makes a null map a real one.
    V& operator[](const K& key) {
        if (V* v = Find(key)) return *v;
        return this->Add({key, V()}).value;
    }
    bool Remove(const K& key) {
        // Checked first, since Items() would turn a null map into an empty one.
        return !this->IsNull() && std::erase_if(this->Items(), [&](auto& item) { return item.key == key; }) > 0;
    }
};
