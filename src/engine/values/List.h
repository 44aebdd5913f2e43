/*
 * A counted pointer to a shared vector. Copies point at the same block, so a change through one
 * shows in the others, and the last holder deletes it. The block is made on demand by Items(),
 * through which adding goes, while reading leaves a null list null. Only the count is atomic;
 * threads that share the items must lock them themselves.
 */
#pragma once
#include <atomic>
#include <cstddef>
#include <initializer_list>
#include <stdexcept>
#include <utility>
#include <vector>

// A shared, nullable list: copies share the items, as rows and models expect; null loops like empty.
// Clone() gives items of one's own.
template <class T>
class List {
public:
    using value_type = T;

    List() = default;
    List(std::nullptr_t) {}
    List(std::initializer_list<T> items) { Items() = items; }
    // Even an empty vector gives a list that isn't null.
    explicit List(std::vector<T> items) { Items() = std::move(items); }
    List(const List& o) : m_Items(o.m_Items) {
        if (m_Items) m_Items->users.fetch_add(1, std::memory_order_relaxed);
    }
    List(List&& o) noexcept : m_Items(std::exchange(o.m_Items, nullptr)) {}
    // Taken by value: the parameter carries the old items away and releases them.
    List& operator=(List o) noexcept {
        std::swap(m_Items, o.m_Items);
        return *this;
    }
    ~List() {
        // The ordering makes the other holders' writes visible before the last one deletes.
        if (m_Items && m_Items->users.fetch_sub(1, std::memory_order_acq_rel) == 1) delete m_Items;
    }

    static List Empty() {
        List l;
        l.Items();
        return l;
    }
    // Null stays null. Items that are lists themselves still share theirs.
    List Clone() const {
        List l;
        if (m_Items) l.Items() = m_Items->all;
        return l;
    }

    bool IsNull() const { return !m_Items; }
    bool SharesWith(const List& o) const { return m_Items == o.m_Items; }
    // Pointers into the list go stale when the vector grows.
    T* begin() const { return m_Items ? m_Items->all.data() : nullptr; }
    T* end() const { return begin() + size(); }
    std::size_t size() const { return m_Items ? m_Items->all.size() : 0; }
    int Count() const { return static_cast<int>(size()); }
    bool empty() const { return size() == 0; }
    T& operator[](std::size_t i) const {
        if (!m_Items) throw std::out_of_range("an item of a null list");
        return m_Items->all.at(i);
    }
    // On an empty list the index wraps to the largest value, so the access throws.
    T& back() const { return (*this)[size() - 1]; }

    // The vector itself; a null list becomes an empty one.
    std::vector<T>& Items() {
        // Copies taken while the list was null stay null, as there was no block to share.
        if (!m_Items) m_Items = new Shared;
        return m_Items->all;
    }
    T& Add(T item = T()) { return Items().emplace_back(std::move(item)); }
    void push_back(T item) { Items().push_back(std::move(item)); }
    void clear() {
        if (m_Items) m_Items->all.clear();
    }

    friend bool operator==(const List& l, std::nullptr_t) { return !l.m_Items; }

private:
    struct Shared {
        std::vector<T> all;
        std::atomic<int> users{1};
    };
    Shared* m_Items = nullptr;
};
