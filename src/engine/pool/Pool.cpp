/*
 * Keeps switched-off copies of template objects and hands them out again instead of making new
 * ones. Spawn takes one from the bin with the template's name, filling the bin first if needed;
 * Return switches it off and puts it back. A PoolMember on each copy remembers its bin and whether
 * it waits there, which is how Return tells pooled objects from others.
 */
#include "engine/pool/Pool.h"

namespace {

// Tells where a pooled object belongs.
class PoolMember : public Component {
    COMPONENT(PoolMember)
public:
    std::string bin; // empty on a copy of a pooled object
    bool isInBin = false;
    void Return() { Pool::Return(GetObject()); }
};
REFLECT_COMPONENT(PoolMember, Component, FIELDS(), METHODS(Return))

struct Bins {
    std::unordered_map<std::string, std::vector<Ref<Object>>> all;
    Ref<Object> home; // inactive, so that what waits there sleeps

    Object* Home() {
        if (home && !home->IsDying()) return home.Get();
        home = Object::Create("pool");
        home->SetActive(false);
        return home.Get();
    }
    std::vector<Ref<Object>>& Of(const std::string& name) {
        auto& bin = all[name];
        std::erase_if(bin, [](const Ref<Object>& o) { return !o || o->IsDying(); });
        return bin;
    }
};
Bins& AllBins() { return World::Get().Module<Bins>(); }

PoolMember* MemberOf(const Object* object) {
    PoolMember* member = object ? object->GetComponent<PoolMember>() : nullptr;
    return member && !member->bin.empty() ? member : nullptr;
}

void AddOne(const Object& original) {
    Object* made = Object::Instantiate(original, AllBins().Home());
    // Its own switch is off too, so leaving the inactive home in Spawn doesn't wake it before it
    // has been placed.
    made->SetActive(false);
    auto* member = made->AddComponent<PoolMember>();
    member->bin = original.Name();
    member->isInBin = true;
    AllBins().all[member->bin].push_back(made);
}

}

namespace Pool {

void Prepare(const Object& original, int count) {
    const auto has = static_cast<int>(AllBins().Of(original.Name()).size());
    for (int i = has; i < count; i++) AddOne(original);
}

Object* Spawn(const Object& original, Vec2 position, Object* parent) {
    // Drops dead entries and makes sure that one is left, so back() below has something to return.
    Prepare(original, 1);
    auto& bin = AllBins().all[original.Name()];
    Object* object = bin.back().Get();
    bin.pop_back();
    MemberOf(object)->isInBin = false;
    object->SetParent(parent, /*keepWorldPlace*/ false);
    object->SetLocalScale(original.LocalScale());
    object->SetLocalRotation(original.LocalRotation());
    object->SetPosition(position);
    object->SetActive(true);
    return object;
}

void Return(Object* object) {
    if (!object || object->IsDying()) return;
    PoolMember* member = MemberOf(object);
    if (!member) return Object::Destroy(object);
    // A second return stops here; otherwise the object would be in the bin twice and go to two
    // users.
    if (std::exchange(member->isInBin, true)) return;
    // A delayed return that is still pending must not take the object from its next user.
    member->CancelCalls();
    object->SetActive(false);
    object->SetParent(AllBins().Home(), /*keepWorldPlace*/ false);
    AllBins().all[member->bin].push_back(object);
}

void Return(Object* object, float afterSeconds) {
    if (PoolMember* member = MemberOf(object))
        member->CallLater(&PoolMember::Return, afterSeconds);
    else if (object)
        Object::Destroy(object, afterSeconds);
}

bool IsInBin(const Object* object) {
    const PoolMember* member = MemberOf(object);
    return member && member->isInBin;
}

// Objects that are out at the moment stay alive, and a later Return puts them into a new bin of
// the same name.
void Clear() {
    for (auto& [name, bin] : AllBins().all)
        for (auto& object : bin) Object::Destroy(object.Get());
    AllBins().all.clear();
}

}
