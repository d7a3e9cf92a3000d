#pragma once

#include <unordered_set>
#include <vector>

/// A list with a fast test for membership. Items with the same hash count as equal.
template <class T, class Hash = std::hash<T>>
class ArrayDictionary {
public:
    int Count() const { return static_cast<int>(list_.size()); }
    const std::vector<T>& GetList() const { return list_; }
    std::vector<T> ToArray() const { return list_; }
    bool ContainsKey(const T& item) const { return hashes_.contains(Hash()(item)); }

    /// Does nothing if `item` is null or already in the list.
    void Add(T item) {
        if constexpr (requires { item == nullptr; }) {
            if (item == nullptr) return;
        }
        if (hashes_.insert(Hash()(item)).second) list_.push_back(std::move(item));
    }
    void Remove(const T& item) {
        const size_t hash = Hash()(item);
        if (hashes_.erase(hash) > 0) std::erase_if(list_, [&](const T& held) { return Hash()(held) == hash; });
    }
    void RemoveAt(int index) {
        if (index >= 0 && index < Count()) Remove(list_[index]);
    }
    void Clear() { *this = {}; }

private:
    std::vector<T> list_;
    std::unordered_set<size_t> hashes_;
};
