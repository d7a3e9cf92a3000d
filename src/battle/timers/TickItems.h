#pragma once

#include <cstdint>
#include <optional>

#include "battle/timers/ReuseList.h"
#include "engine/object/Callback.h"

/// A callback of `Tick` that runs at intervals.
struct CallBackData {
    void Execute() const { fun(); }

    /// Grows in the order of creation.
    int id = 0;
    Callback<> fun;
    /// 0 runs it in every pass.
    float interval = 0;
    /// How often; 0 for ever.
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
    /// Runs `Do` once in a pass, but not in the pass in which the item was taken.
    void CheckDo();
    virtual void Do() {}

private:
    /// The pass in which the item was taken, or has last run.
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
    /// One pass over the items in use. Where a callback has moved them, it begins again with those that have not run.
    void Do() {
        for (int index = 0; index < this->Count(); ++index) {
            const std::shared_ptr<T> item = (*this)[index];
            if (!item->IsFree) item->CheckDo();
            if (index >= this->Count() || (*this)[index] != item) index = -1;
        }
    }
};
