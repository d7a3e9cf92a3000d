#pragma once

#include <coroutine>
#include <exception>
#include <optional>
#include <utility>

#include "engine/tasks/Wait.h"

/// A routine that takes more than one frame. It can `co_await` a `Wait`, a shared operation, the handle of a running
/// task, or another `Task`, which then runs as part of it and passes on its result or its exception.
///
/// Calling the function runs nothing: a component, the `Scheduler` or a `co_await` starts it. It takes its arguments by
/// value and is never a capturing lambda. g++ 12 destroys closures and braced aggregates twice when they are
/// temporaries of a `co_await` expression: give them a name first.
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

    /// Runs to the next wait and gives true, or to the end and gives false. What the routine throws comes out here.
    bool Step();
    /// What the last step stopped for.
    const Wait& CurrentWait() const;

protected:
    explicit Task(Promise& promise) : promise_(&promise) {}

    Promise* promise_ = nullptr;
};

/// A running task: done when it has ended, failed or been stopped.
using TaskHandle = std::shared_ptr<Operation>;

template <class T>
class TaskOf;

/// A routine that awaits another one only notes that and returns: `Step` resumes the innermost in a loop, so no routine
/// ever runs on another's stack.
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

/// A task whose `co_return` value goes to the task that awaits it.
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

    /// Only once the routine has returned.
    T TakeResult() { return std::move(static_cast<promise_type*>(promise_)->result.value()); }

private:
    explicit TaskOf(Promise& promise) : Task(promise) {}
};
