#pragma once

#include <cstdint>
#include <optional>

#include "battle/timers/ReuseList.h"
#include "engine/object/Callback.h"

/// A callback of `Tick` that runs at intervals.
struct CallBackData {
    void Execute() const { fun(); }

    /// Increases with each added callback.
    int id = 0;
    Callback<> fun;
    /// Seconds between two calls. If 0, the callback runs in every frame.
    float interval = 0;
    /// The number of calls, or 0 for no limit.
    uint32_t repeat = 0;
    bool ignoreTimeScale = true;
    double lastTime = 0;
    uint32_t curRepeat = 0;
};

struct CallBackDataComparer {
    static int Compare(const CallBackData& x, const CallBackData& y) { return x.id - y.id; }
};

class TickItem : public ReuseItem {
public:
    void OnInit() override;
    /// Calls `Do` at most once per pass. An item that was taken from the pool in this pass first runs in the next pass.
    void CheckDo();
    virtual void Do() {}

private:
    /// The pass in which `Do` was last called, or in which the item was taken from the pool.
    int64_t tickDoFlag_ = -1;
};

class TickActionItem final : public TickItem {
public:
    void OnRecycle() override;
    void Do() override { fun(); }

    Callback<> fun;
};

class TickCallBackItem final : public TickItem {
public:
    void OnRecycle() override;
    void Do() override;

    std::optional<CallBackData> data;
};

template <std::derived_from<TickItem> T>
class TickItemList : public ReuseList<T> {
public:
    /// Runs the used items. If a callback has moved the current item in the list, starts again at the first item.
    /// `CheckDo` then skips the items that have already run.
    void Do() {
        for (int index = 0; index < this->Count(); ++index) {
            const std::shared_ptr<T> item = (*this)[index];
            if (!item->IsFree) item->CheckDo();
            if (index >= this->Count() || (*this)[index] != item) index = -1;
        }
    }
};
