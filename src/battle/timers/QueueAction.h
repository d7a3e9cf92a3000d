#pragma once

#include <deque>
#include <memory>
#include <tuple>
#include <vector>

#include "engine/loop/Time.h"
#include "engine/object/Callback.h"

/// The calls of one callback that are still to be made.
class QueueCallBackData {
public:
    virtual ~QueueCallBackData() = default;

    /// Makes one call, and more while `duration` lasts. True when none is left.
    virtual bool Execute() = 0;

    /// Grows in the order of creation.
    const int id = NextId();
    /// Real seconds.
    float duration = 0;

private:
    static int NextId();
};

struct QueueCallBackDataComparer {
    static int Compare(const QueueCallBackData& x, const QueueCallBackData& y) { return x.id - y.id; }
};

/// Spreads work over frames. The calls of one callback form a batch, which gets a budget of time in each frame.
class QueueAction {
public:
    /// The id of the batch. The latest `duration` holds for all its calls.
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

    /// Gives each batch its turn, the oldest first, until one is finished.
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
                if (watch.Seconds() >= duration) break;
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

    static std::vector<std::shared_ptr<QueueCallBackData>>& Batches();
};
