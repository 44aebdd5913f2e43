#pragma once
#include <cstdint>
#include <stdexcept>
#include <typeinfo>
#include <utility>
#include <vector>

class Tracked;

// Every tracked object owns a slot; destroying the object ages the slot, and all references to it read as empty.
class Slots {
public:
    struct Slot {
        Tracked* object = nullptr;
        std::uint32_t generation = 0;
        std::uint32_t nextFree = 0;
    };
    static std::uint32_t Take(Tracked* object);
    static void Age(std::uint32_t slot);
    static void Give(std::uint32_t slot);
    static const Slot& At(std::uint32_t slot) { return s_All[slot]; }

private:
    static std::vector<Slot> s_All; // slot 0 is never valid
    static std::uint32_t s_FirstFree;
};

class Tracked {
public:
    Tracked() : m_Slot(Slots::Take(this)), m_Generation(Slots::At(m_Slot).generation) {}
    Tracked(const Tracked&) = delete;
    Tracked& operator=(const Tracked&) = delete;
    virtual ~Tracked() {
        DropRefs();
        Slots::Give(m_Slot);
    }
    void DropRefs() {
        if (Slots::At(m_Slot).generation == m_Generation) Slots::Age(m_Slot);
    }

private:
    template <class T>
    friend class Ref;
    std::uint32_t m_Slot, m_Generation;
};

struct EmptyRef : std::logic_error {
    using std::logic_error::logic_error;
};
[[noreturn]] void ThrowEmptyRef(const std::type_info& type);

// A reference that may outlive its object: it reads as empty then, and using it throws.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) {
        if (!object) return;
        m_Slot = object->m_Slot;
        m_Generation = object->m_Generation;
    }
    template <class U>
    requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& o) : m_Slot(o.m_Slot), m_Generation(o.m_Generation) {}

    T* Get() const noexcept {
        const Slots::Slot& slot = Slots::At(m_Slot);
        return slot.generation == m_Generation ? static_cast<T*>(slot.object) : nullptr;
    }
    T* operator->() const {
        T* object = Get();
        if (!object) [[unlikely]]
            ThrowEmptyRef(typeid(T));
        return object;
    }
    T& operator*() const { return *operator->(); }
    explicit operator bool() const noexcept { return Get(); }
    bool operator==(const Ref& o) const noexcept { return Get() == o.Get(); } // two empty ones are equal
    bool operator==(const T* o) const noexcept { return Get() == o; }

    // For code that handles references of every type alike.
    Tracked* GetTracked() const noexcept { return Get(); }
    void SetTracked(Tracked* object) { *this = Ref(dynamic_cast<T*>(object)); }

private:
    template <class U>
    friend class Ref;
    std::uint32_t m_Slot = 0, m_Generation = 0;
};
