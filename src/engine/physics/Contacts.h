#pragma once
#include <vector>

#include "engine/physics/Collider.h"

// Two colliders that touch.
struct Contact {
    Contact(Collider& one, Collider& other);

    std::uint64_t key; // the serials of both, so a reused collider makes a new contact
    Collider *first, *second;
    float when = 0;     // the fraction of the step at which they met
    float distance = 0; // between their middles
    bool firstKnows = false, secondKnows = false;
};

// Who touches whom. Tells the start and the end of each contact once to both sides; those who are told may switch off
// or destroy anything.
class Contacts {
public:
    void Change(std::vector<Contact> found); // to what touches now
    void End(const Collider& collider);      // it was switched off
    bool Has(const Collider& a, const Collider& b) const;
    template <class F>
    void EachOf(const Collider& collider, F&& f) const {
        for (const Contact& c : m_All)
            if (c.first == &collider || c.second == &collider) f(*(c.first == &collider ? c.second : c.first));
    }

private:
    void Start(Contact contact);
    void End(std::uint64_t key);
    Contact* Find(std::uint64_t key);

    std::vector<Contact> m_All; // by key
};
