#include "engine/physics/Contacts.h"

#include "engine/core/Hooks.h"
#include "engine/physics/Body.h"

static std::uint64_t KeyOf(std::uint32_t a, std::uint32_t b) {
    return static_cast<std::uint64_t>(std::min(a, b)) << 32 | std::max(a, b);
}
static bool ByKey(const Contact& a, const Contact& b) { return a.key < b.key; }
static bool IsNearer(const Contact& a, const Contact& b) {
    return std::tie(a.when, a.distance, a.key) < std::tie(b.when, b.distance, b.key);
}

Contact::Contact(Collider& one, Collider& other)
    : key(KeyOf(one.m_Serial, other.m_Serial)), first(&one), second(&other) {
    if (one.m_Serial > other.m_Serial) std::swap(first, second);
}

Contact* Contacts::Find(std::uint64_t key) {
    const auto found =
        std::lower_bound(m_All.begin(), m_All.end(), key, [](const Contact& c, std::uint64_t k) { return c.key < k; });
    return found != m_All.end() && found->key == key ? &*found : nullptr;
}
bool Contacts::Has(const Collider& a, const Collider& b) const {
    return const_cast<Contacts*>(this)->Find(KeyOf(a.m_Serial, b.m_Serial));
}

void Contacts::Change(std::vector<Contact> found) {
    std::sort(found.begin(), found.end(), ByKey);
    found.erase(std::unique(found.begin(), found.end(), [](auto& a, auto& b) { return a.key == b.key; }), found.end());
    std::vector<Contact> ended, started;
    std::set_difference(m_All.begin(), m_All.end(), found.begin(), found.end(), std::back_inserter(ended), ByKey);
    std::set_difference(found.begin(), found.end(), m_All.begin(), m_All.end(), std::back_inserter(started), ByKey);
    std::sort(started.begin(), started.end(), IsNearer);
    for (const Contact& contact : ended) End(contact.key);
    for (const Contact& contact : started) Start(contact);
}

static void Tell(Object& object, Collider& other, void (*hook)(Component&, Collider&)) {
    if (object.IsDying()) return;
    for (Component* component : object.GetComponents<Component>())
        if (component->IsEnabled()) World::Guard(*component, "contact", [&] { hook(*component, other); });
}
static void TellSide(Collider& side, Collider& other, void (*hook)(Component&, Collider&)) {
    Object* own = side.GetObject();
    const Body* body = side.GetBody();
    Tell(*own, other, hook);
    if (body && body->GetObject() != own) Tell(*body->GetObject(), other, hook);
}

static bool IsReused(const Contact& c) { return Contact(*c.first, *c.second).key != c.key; }

// Whoever is told first may take itself away, as a bullet does: the other side still hears of it.
void Contacts::Start(Contact contact) {
    const auto isThere = [](const Collider& c) { return c.m_Place >= 0 && !c.GetObject()->IsDying(); };
    if (!isThere(*contact.first) || !isThere(*contact.second) || IsReused(contact)) return;
    contact.firstKnows = true;
    m_All.insert(std::upper_bound(m_All.begin(), m_All.end(), contact, ByKey), contact);
    TellSide(*contact.first, *contact.second, Hooks::TriggerEnter);
    if (!isThere(*contact.second) || IsReused(contact)) return;
    Contact* still = Find(contact.key);
    if (still) still->secondKnows = true;
    TellSide(*contact.second, *contact.first, Hooks::TriggerEnter);
    if (!still) TellSide(*contact.second, *contact.first, Hooks::TriggerExit);
}

void Contacts::End(std::uint64_t key) {
    const Contact* found = Find(key);
    if (!found) return;
    const Contact contact = *found;
    m_All.erase(m_All.begin() + (found - m_All.data()));
    if (contact.firstKnows) TellSide(*contact.first, *contact.second, Hooks::TriggerExit);
    if (contact.secondKnows) TellSide(*contact.second, *contact.first, Hooks::TriggerExit);
}

void Contacts::End(const Collider& collider) {
    std::vector<std::uint64_t> keys;
    for (const Contact& c : m_All)
        if (c.first == &collider || c.second == &collider) keys.push_back(c.key);
    for (std::uint64_t key : keys) End(key);
}
