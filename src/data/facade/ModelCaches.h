#pragma once
#include "data/models/HeroModel.h"

// Models of owned things by uid, in the order of their rows. They are made together, for a part would look like all.
template <class Owned, class Model>
class ModelsByUid {
public:
    using ReadAll = Rows<Owned> (*)();
    using Build = Shared<Model> (*)(const Row<Owned>&);
    ModelsByUid(ReadAll readAll, Build build) : m_ReadAll(readAll), m_Build(build) {}

    bool IsEmpty() const { return m_All.empty(); }
    Shared<Model> Find(const Text& uid) const { return m_All.Get(uid); }
    List<Shared<Model>> All() { // a new list of the models themselves
        if (IsEmpty()) Fill();
        auto models = List<Shared<Model>>::Empty();
        for (const auto& owned : m_All) models.Add(owned.value);
        return models;
    }
    void Fill() {
        auto all = Map<Text, Shared<Model>>::Empty();
        for (const auto& row : m_ReadAll())
            if (auto model = m_Build(row)) all[row->uid] = std::move(model);
        m_All = all;
    }
    void Set(const Row<Owned>& row) {
        if (IsEmpty()) return Fill();
        const auto model = m_Build(row);
        if (!model) return void(m_All.Remove(row->uid));
        m_All[row->uid] = model;
    }
    void Remove(const List<Text>& uids) {
        for (const Text& uid : uids) m_All.Remove(uid);
    }
    void Clear() { m_All = nullptr; }

private:
    ReadAll m_ReadAll;
    Build m_Build;
    Map<Text, Shared<Model>> m_All;
};

namespace DBHelper {
extern ModelsByUid<DBPlayerHero, HeroModel> cache_ListHeroes;
extern ModelsByUid<DBPlayerWeapon, WeaponModel> cache_ListWeapons;
extern ModelsByUid<DBPlayerGear, GearModel> cache_ListGears;
extern List<Shared<HeroModel>> m_listConfigHeros; // every configured hero, as if not owned
}

// Every save of rows tells it here; rows of other types have no models.
namespace ModelCaches {
template <class T>
auto* Of() {
    if constexpr (std::is_same_v<T, DBPlayerHero>)
        return &DBHelper::cache_ListHeroes;
    else if constexpr (std::is_same_v<T, DBPlayerWeapon>)
        return &DBHelper::cache_ListWeapons;
    else if constexpr (std::is_same_v<T, DBPlayerGear>)
        return &DBHelper::cache_ListGears;
    else
        return static_cast<std::nullptr_t*>(nullptr);
}
template <class T>
constexpr bool kHas = !std::is_same_v<decltype(Of<T>()), std::nullptr_t*>;

template <class T>
void RowSaved([[maybe_unused]] const Row<T>& row) {
    if constexpr (kHas<T>) Of<T>()->Set(row);
}
template <class T>
void TableReplaced() {
    if constexpr (kHas<T>) Of<T>()->Fill();
}
void Clear();
}
