/*
 * Keeps the list of touching pairs and turns its changes into enter and exit calls. Change matches
 * the new list against the old by key, puts it in place, then tells the ends before the starts.
 * Hooks may come back through End and alter the list meanwhile, so telling works on copies and
 * looks the contact up again by key. The state of a contact decides who owes its listeners the
 * exit.
 */
#include "engine/physics/Contacts.h"

#include "engine/core/Hooks.h"
#include "engine/physics/Body.h"

static std::uint64_t KeyOf(std::uint32_t a, std::uint32_t b) {
    // The smaller serial goes into the upper half, so serials 7 and 3 give the same key in either
    // order.
    return static_cast<std::uint64_t>(std::min(a, b)) << 32 | std::max(a, b);
}
static bool ByKey(const Contact& a, const Contact& b) { return a.key < b.key; }
static bool IsNearer(const Contact& a, const Contact& b) {
    // The key breaks ties, so equal times and distances still give a fixed order.
    return std::tie(a.when, a.distance, a.key) < std::tie(b.when, b.distance, b.key);
}

Contact::Contact(Side one, Side other)
    : key(KeyOf(one.collider->m_Serial, other.collider->m_Serial)), first(one), second(other) {
    // The sides must follow the key: IsThere reads the first side's serial from the upper half.
    if (one.collider->m_Serial > other.collider->m_Serial) std::swap(first, second);
}

Contact* Contacts::Find(std::uint64_t key) {
    const auto found =
        std::lower_bound(m_All.begin(), m_All.end(), key, [](const Contact& c, std::uint64_t k) { return c.key < k; });
    return found != m_All.end() && found->key == key ? &*found : nullptr;
}
bool Contacts::Has(const Collider& a, const Collider& b) const {
    return const_cast<Contacts*>(this)->Find(KeyOf(a.m_Serial, b.m_Serial));
}

// The new ones are all in place before anybody is told: who asks then sees them.
void Contacts::Change(std::vector<Contact> found) {
    std::sort(found.begin(), found.end(), ByKey);
    // A pair can be found more than once, since one collider may have several fixtures.
    found.erase(std::unique(found.begin(), found.end(), [](auto& a, auto& b) { return a.key == b.key; }), found.end());
    std::vector<Contact> ended, started;
    auto old = m_All.cbegin();
    // Both lists are sorted by key, so one pass matches them: old 2, 5 and found 5, 9 end 2, keep
    // 5 and start 9.
    for (Contact& contact : found) {
        while (old != m_All.end() && old->key < contact.key) ended.push_back(*old++);
        // A continuing contact takes over the old entry with its state and bodies; a fresh one
        // would count as untold and lose its exit.
        if (old != m_All.end() && old->key == contact.key)
            contact = *old++;
        else
            started.push_back(contact);
    }
    ended.insert(ended.end(), old, m_All.cend());
    m_All = std::move(found);
    std::sort(started.begin(), started.end(), IsNearer);
    for (const Contact& contact : ended) TellEnd(contact);
    for (const Contact& contact : started) TellStart(contact);
}

// The components on a collider's object and on its body's object.
static std::vector<Component*> ListenersOf(const Contact::Side& side) {
    Object* own = side.collider->GetObject();
    std::vector<Component*> listeners = own->GetComponents<Component>();
    const Body* body = side.body.Get();
    // With the body on the collider's own object, its components would otherwise be told twice.
    if (!body || body->GetObject() == own) return listeners;
    for (Component* component : body->GetObject()->GetComponents<Component>()) listeners.push_back(component);
    return listeners;
}
static void Tell(Component& listener, Collider& other, void (*hook)(Component&, Collider&)) {
    if (!listener.IsEnabled() || listener.GetObject()->IsDying()) return;
    World::Guard(listener, "contact", [&] { hook(listener, other); });
}

// Still switched on since the contact was found.
bool Contacts::IsThere(const Contact& contact, const Contact::Side& side) {
    const Collider& collider = *side.collider;
    // Switching off and on gives a new serial, so a collider that came back no longer matches this
    // contact.
    const auto serial = static_cast<std::uint32_t>(&side == &contact.first ? contact.key >> 32 : contact.key);
    return collider.m_Place >= 0 && collider.m_Serial == serial && !collider.GetObject()->IsDying();
}

// Who is told first may take itself away, as a bullet does: the other side still hears of it, and then of the end.
void Contacts::TellStart(const Contact& contact) {
    const auto &first = contact.first, &second = contact.second;
    Contact* own = Find(contact.key);
    // A hook called for an earlier contact may have ended this one.
    if (!own || !IsThere(contact, first) || !IsThere(contact, second)) return;
    // If a hook ends the contact from here on, TellEnd stays silent and the exits are sent below.
    own->state = Contact::BeingTold;
    std::vector<std::pair<Component*, Collider*>> told;
    const auto tell = [&](const Contact::Side& side, Collider& other) {
        for (Component* listener : ListenersOf(side)) {
            // Each hook may switch this side off, after which its remaining listeners hear
            // nothing.
            if (!IsThere(contact, side)) return;
            told.emplace_back(listener, &other);
            Tell(*listener, other, Hooks::TriggerEnter);
        }
    };
    tell(first, *second.collider);
    tell(second, *first.collider);
    // The hooks may have changed m_All, so the earlier pointer can no longer be used.
    own = Find(contact.key);
    if (own && IsThere(contact, first) && IsThere(contact, second)) {
        own->state = Contact::Told;
        return;
    }
    std::erase_if(m_All, [&](const Contact& c) { return c.key == contact.key; });
    // Exits go just to those who were already given the enter.
    for (auto [listener, other] : told) Tell(*listener, *other, Hooks::TriggerExit);
}

void Contacts::TellEnd(const Contact& contact) {
    if (contact.state != Contact::Told) return; // untold, or TellStart will see to it
    const auto &first = contact.first, &second = contact.second;
    for (Component* listener : ListenersOf(first)) Tell(*listener, *second.collider, Hooks::TriggerExit);
    for (Component* listener : ListenersOf(second)) Tell(*listener, *first.collider, Hooks::TriggerExit);
}

void Contacts::End(const Collider& collider) {
    std::vector<Contact> ended;
    // The contacts leave the list before anyone is told, so a hook that asks no longer finds them.
    std::erase_if(m_All, [&](const Contact& c) {
        if (c.first.collider != &collider && c.second.collider != &collider) return false;
        ended.push_back(c);
        return true;
    });
    for (const Contact& contact : ended) TellEnd(contact);
}
