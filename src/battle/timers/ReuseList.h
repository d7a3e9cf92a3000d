#pragma once

#include <algorithm>
#include <memory>
#include <vector>

class ReuseItem {
public:
    virtual ~ReuseItem() = default;

    /// The item is taken for use.
    virtual void OnInit() { IsFree = false; }
    virtual void OnRecycle() { IsFree = true; }

    bool IsFree = true;
};

/// Items that are marked free or in use, but never leave the list for that. It doubles when none is free, and halves
/// when three quarters are.
template <std::derived_from<ReuseItem> T>
class ReuseList {
public:
    using Item = std::shared_ptr<T>;

    /// Free or not.
    int Count() const { return static_cast<int>(list_.size()); }
    Item& operator[](int index) { return list_.at(index); }

    Item GetFreeItem() {
        if (!GetExistFreeItem()) Expand();
        const Item item = GetExistFreeItem();
        item->OnInit();
        --freeCount_;
        return item;
    }
    /// The first free one, which stays free; or null.
    Item GetExistFreeItem() const {
        const auto found = std::ranges::find_if(list_, [](const Item& item) { return item->IsFree; });
        return found == list_.end() ? nullptr : *found;
    }

    /// Ignores an item that is free, or not of this list.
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
    /// Drops free items from the end.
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
