#pragma once

#include <coroutine>
#include <exception>
#include <optional>
#include <utility>

#include "engine/tasks/Wait.h"

/// A coroutine that can run for several frames. It can `co_await` a `Wait`, a shared operation, the handle of a running
/// task, or another `Task`. An awaited `Task` runs as a part of the task that awaits it. The `co_await` expression
/// returns the result of the awaited `Task` or throws its exception.
///
/// Calling the coroutine does not run it: start it with `Component::StartTask`, `Scheduler::Start` or `co_await`. Pass
/// arguments by value, because a reference may dangle while the task waits. The captures of a lambda may dangle, too,
/// so a capturing lambda must not be a coroutine. Do not use closures or braced aggregates as temporaries in a
/// `co_await` expression, because g++ 12 destroys them twice; declare a variable first.
class [[nodiscard]] Task {
public:
    class Promise;
    struct promise_type;

    Task() = default;
    Task(Task&& other) noexcept : promise_(std::exchange(other.promise_, nullptr)) {}
    Task& operator=(Task other) noexcept {
        std::swap(promise_, other.promise_);
        return *this;
    }
    ~Task();

    /// Runs until the next wait and returns true, or until the end and returns false. Rethrows the coroutine's
    /// exceptions.
    bool Step();
    /// The wait at which the last step stopped.
    const Wait& CurrentWait() const;

protected:
    explicit Task(Promise& promise) : promise_(&promise) {}

    Promise* promise_ = nullptr;
};

/// A started task. `IsDone` returns true after the task has finished, failed or been stopped.
using TaskHandle = std::shared_ptr<Operation>;

template <class T>
class TaskOf;

/// A coroutine that awaits another coroutine stores it as `inner_` and suspends. `Step` resumes the innermost coroutine
/// in a loop, so the stack does not grow.
class Task::Promise {
public:
    std::suspend_always initial_suspend() { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void unhandled_exception() { exception_ = std::current_exception(); }

    std::suspend_always await_transform(Wait wait) {
        wait_ = std::move(wait);
        return {};
    }

    template <std::derived_from<Task> Inner>
    struct InnerAwaiter : std::suspend_always {
        explicit InnerAwaiter(Inner task) : task(std::move(task)) {}
        auto await_resume() {
            if (task.promise_ && task.promise_->exception_) std::rethrow_exception(task.promise_->exception_);
            if constexpr (!std::same_as<Inner, Task>) return task.TakeResult();
        }
        bool await_ready() const { return !task.promise_; }

        Inner task;
    };

    template <std::derived_from<Task> Inner>
    InnerAwaiter<Inner> await_transform(Inner task) {
        inner_ = task.promise_;
        return InnerAwaiter<Inner>(std::move(task));
    }

protected:
    std::coroutine_handle<> routine_;

private:
    friend class Task;

    Promise* inner_ = nullptr;
    Wait wait_;
    std::exception_ptr exception_;
};

struct Task::promise_type : Promise {
    Task get_return_object() {
        routine_ = std::coroutine_handle<promise_type>::from_promise(*this);
        return Task(*this);
    }
    void return_void() {}
};

/// A task that returns a value with `co_return`.
template <class T>
class [[nodiscard]] TaskOf : public Task {
public:
    struct promise_type : Promise {
        TaskOf get_return_object() {
            routine_ = std::coroutine_handle<promise_type>::from_promise(*this);
            return TaskOf(*this);
        }
        void return_value(T value) { result.emplace(std::move(value)); }

        std::optional<T> result;
    };

    /// Requires that the coroutine has returned a value.
    T TakeResult() { return std::move(static_cast<promise_type*>(promise_)->result.value()); }

private:
    explicit TaskOf(Promise& promise) : Task(promise) {}
};
