#pragma once

#include <deque>
#include <memory>
#include <tuple>
#include <vector>

#include "engine/loop/Time.h"
#include "engine/object/Callback.h"

/// A batch: the pending calls of one callback.
class QueueCallBackData {
public:
    virtual ~QueueCallBackData() = default;

    /// Makes calls until `duration` has passed, but at least one call. Returns true if the batch can be removed: no
    /// calls are left, or the owner of the callback was destroyed.
    virtual bool Execute() = 0;

    const int id = NextId();
    /// The time budget per frame, in real seconds.
    float duration = 0;

private:
    static int NextId();
};

struct QueueCallBackDataComparer {
    static int Compare(const QueueCallBackData& x, const QueueCallBackData& y) { return x.id - y.id; }
};

/// Spreads work over several frames. All calls of one callback form a batch, which has a time budget per frame.
class QueueAction {
public:
    /// Adds a call and returns the id of the callback's batch. `duration` replaces the time budget of the batch.
    template <class... Arguments>
    static int AddCallback(Callback<Arguments...> fun, std::tuple<std::decay_t<Arguments>...> arguments,
                           float duration) {
        Batch<Arguments...>* batch = Find(fun);
        if (!batch) {
            const auto added = std::make_shared<Batch<Arguments...>>();
            added->fun = std::move(fun);
            Batches().push_back(added);
            batch = added.get();
        }
        batch->calls.push_back(std::move(arguments));
        batch->duration = duration;
        return batch->id;
    }

    template <class... Arguments>
    static void RemoveCallback(const Callback<Arguments...>& fun) {
        if (const auto* const batch = Find(fun)) RemoveCallback(batch->id);
    }
    static void RemoveCallback(int id);
    static void Clear() { Batches().clear(); }

    /// Executes each batch, the oldest first, but stops after a batch that has finished.
    static void Update();

private:
    template <class... Arguments>
    struct Batch final : QueueCallBackData {
        bool Execute() override {
            const Stopwatch watch;
            while (fun && !calls.empty()) {
                auto call = std::move(calls.front());
                calls.pop_front();
                std::apply(fun, std::move(call));
                // The call may have removed this batch.
                if (!IsPending(*this) || watch.Seconds() >= duration) break;
            }
            return !fun || calls.empty();
        }

        Callback<Arguments...> fun;
        std::deque<std::tuple<std::decay_t<Arguments>...>> calls;
    };

    template <class... Arguments>
    static Batch<Arguments...>* Find(const Callback<Arguments...>& fun) {
        for (const auto& queued : Batches()) {
            auto* const batch = dynamic_cast<Batch<Arguments...>*>(queued.get());
            if (batch && batch->fun == fun) return batch;
        }
        return nullptr;
    }

    static bool IsPending(const QueueCallBackData& batch);
    static std::vector<std::shared_ptr<QueueCallBackData>>& Batches();
};
