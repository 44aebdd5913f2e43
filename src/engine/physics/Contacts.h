#pragma once
#include <vector>

#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"

// Two colliders that touch, and the bodies to which they belonged when they met.
struct Contact {
    struct Side {
        Collider* collider;
        Ref<Body> body;
    };
    Contact(Side one, Side other);

    std::uint64_t key; // the serials of both, so a reused collider makes a new contact
    Side first, second;
    float when = 0;     // the fraction of the step at which they met
    float distance = 0; // between their middles
    enum { Untold, BeingTold, Told } state = Untold;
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
            if (c.first.collider == &collider)
                f(*c.second.collider);
            else if (c.second.collider == &collider)
                f(*c.first.collider);
    }

private:
    static bool IsThere(const Contact& contact, const Contact::Side& side);
    void TellStart(const Contact& contact);
    void TellEnd(const Contact& contact);
    Contact* Find(std::uint64_t key);

    std::vector<Contact> m_All; // by key
};
