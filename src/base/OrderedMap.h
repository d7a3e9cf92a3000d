/*
 * Keeps the entries in a linked list and, for each key, an iterator to its entry in a hash index.
 * Look-ups go through the index and iteration through the list, so a key must be in both or in
 * neither. The key is stored twice.
 */
#pragma once

#include <list>
#include <unordered_map>
#include <utility>

/// A map that iterates in insertion order. Pointers to an entry stay valid until the entry is removed.
template <class Key, class Value, class Hash = std::hash<Key>>
class OrderedMap {
public:
    using Entry = std::pair<const Key, Value>;

    OrderedMap() = default;
    OrderedMap(OrderedMap&&) = default;
    // Copying the index would leave its iterators pointing into the other map's list, so the
    // entries are added again in order.
    OrderedMap(const OrderedMap& other) {
        for (const auto& [key, value] : other) Add(key, value);
    }
    // Takes the map by value, so the copy or move is done before anything changes. List iterators
    // stay valid through a swap and still match the swapped index.
    OrderedMap& operator=(OrderedMap other) {
        entries_.swap(other.entries_);
        index_.swap(other.index_);
        return *this;
    }

    /// Returns false and changes nothing if the key exists.
    bool Add(const Key& key, Value value) {
        if (Contains(key)) return false;
        index_.emplace(key, entries_.emplace(entries_.end(), key, std::move(value)));
        return true;
    }

    bool Remove(const Key& key) {
        const auto found = index_.find(key);
        if (found == index_.end()) return false;
        // The iterator is copied out first, because erasing from the index destroys `found`.
        const auto entry = found->second;
        index_.erase(found);
        entries_.erase(entry);
        return true;
    }

    void Clear() {
        index_.clear();
        entries_.clear();
    }

    Value& operator[](const Key& key) {
        // Reading a missing key this way inserts a default value at the end. Use `Find` to look
        // without inserting.
        if (!Contains(key)) Add(key, Value{});
        return *Find(key);
    }

    Value* Find(const Key& key) { return const_cast<Value*>(std::as_const(*this).Find(key)); }
    const Value* Find(const Key& key) const {
        const auto found = index_.find(key);
        return found == index_.end() ? nullptr : &found->second->second;
    }

    bool Contains(const Key& key) const { return index_.contains(key); }
    size_t Size() const { return entries_.size(); }
    bool IsEmpty() const { return entries_.empty(); }

    auto begin() { return entries_.begin(); }
    auto end() { return entries_.end(); }
    auto begin() const { return entries_.begin(); }
    auto end() const { return entries_.end(); }

private:
    std::list<Entry> entries_;
    std::unordered_map<Key, typename std::list<Entry>::iterator, Hash> index_;
};
