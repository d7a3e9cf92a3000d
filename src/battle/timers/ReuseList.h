#pragma once

#include <algorithm>
#include <memory>
#include <vector>

class ReuseItem {
public:
    virtual ~ReuseItem() = default;

    /// Called when the item is taken for use.
    virtual void OnInit() { IsFree = false; }
    virtual void OnRecycle() { IsFree = true; }

    bool IsFree = true;
};

/// A pool that keeps used and free items in one list. The list doubles when no item is free, and halves when three
/// quarters are free, but keeps at least four items.
template <std::derived_from<ReuseItem> T>
class ReuseList {
public:
    using Item = std::shared_ptr<T>;

    /// Counts free and used items.
    int Count() const { return static_cast<int>(list_.size()); }
    Item& operator[](int index) { return list_.at(index); }

    Item GetFreeItem() {
        if (!GetExistFreeItem()) Expand();
        const Item item = GetExistFreeItem();
        item->OnInit();
        --freeCount_;
        return item;
    }
    /// Returns the first free item without taking it, or null.
    Item GetExistFreeItem() const {
        const auto found = std::ranges::find_if(list_, [](const Item& item) { return item->IsFree; });
        return found == list_.end() ? nullptr : *found;
    }

    /// Does nothing if the item is free or not in this list.
    void Recycle(T* item) {
        if (std::ranges::find(list_, item, &Item::get) == list_.end() || item->IsFree) return;
        item->OnRecycle();
        ++freeCount_;
        CheckDecreaseFreeItem();
    }
    void RecycleAt(int index) { Recycle(list_.at(index).get()); }

    void Expand() {
        const int added = list_.empty() ? kLeastCount : Count();
        for (int count = 0; count < added; ++count) list_.push_back(std::make_shared<T>());
        freeCount_ += added;
    }
    void CheckDecreaseFreeItem() {
        if (freeCount_ * 4 < Count() * 3 || Count() <= kLeastCount) return;
        const int remaining = Count() - Count() / 2;
        for (int index = Count() - 1; index >= 0 && Count() > remaining; --index) {
            if (!list_[index]->IsFree) continue;
            list_.erase(list_.begin() + index);
            --freeCount_;
        }
    }

private:
    static constexpr int kLeastCount = 4;

    std::vector<Item> list_;
    int freeCount_ = 0;
};
