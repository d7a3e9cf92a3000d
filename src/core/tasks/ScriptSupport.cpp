/*
 * Runs a callback once a wait or a task is over: `YieldAndCallback` starts `CoBody` as an unnamed
 * coroutine, which waits through `BeginWaiting`.
 */
#include "core/tasks/ScriptSupport.h"

#include "core/tasks/CoroutineMgr.h"

namespace Qelt {
namespace {

Wait BeginWaiting(ScriptSupport::Yieldable awaited) {
    // The task becomes a coroutine of its own, and its handle converts to a `Wait`.
    if (Task* routine = std::get_if<Task>(&awaited)) return CoroutineMgr::StartCoroutine(std::move(*routine));
    return std::get<Wait>(std::move(awaited));
}

}  // namespace

void ScriptSupport::YieldAndCallback(Yieldable to_yield, Callback<> callback) {
    CoroutineMgr::StartCoroutine(CoBody(std::move(to_yield), std::move(callback)));
}

Task ScriptSupport::CoBody(Yieldable to_yield, Callback<> callback) {
    const Wait wait = BeginWaiting(std::move(to_yield));
    co_await wait;
    callback();
}

}  // namespace Qelt
