/*
 * Runs jobs on detached threads that share one queue. `Run` queues a bare job, while `Start` wraps
 * it in an operation that receives the end of the work and the message of an exception. The mutex
 * guards the queue and both thread counters.
 */
#include "engine/tasks/Workers.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "base/Guard.h"
#include "base/Immortal.h"

namespace {

/// More threads than most devices have cores, because jobs also wait for files and servers.
constexpr size_t kMostThreads = 16;

class Pool {
public:
    void Add(std::function<void()> job) {
        const std::lock_guard lock(mutex_);
        jobs_.push_back(std::move(job));
        // Adds a thread only if the queued jobs outnumber the idle threads. With two jobs queued
        // and one idle thread, another thread starts, unless the limit is reached.
        if (jobs_.size() > idleThreads_ && threads_ < kMostThreads) {
            std::thread(&Pool::Work, this).detach();
            ++threads_;
        }
        jobWaits_.notify_one();
    }

private:
    [[noreturn]] void Work() {
        for (;;) Guard(Take());
    }

    std::function<void()> Take() {
        std::unique_lock lock(mutex_);
        ++idleThreads_;
        jobWaits_.wait(lock, [this] { return !jobs_.empty(); });
        --idleThreads_;
        auto job = std::move(jobs_.front());
        jobs_.pop_front();
        return job;
    }

    std::mutex mutex_;
    std::condition_variable jobWaits_;
    std::deque<std::function<void()>> jobs_;
    size_t threads_ = 0;
    size_t idleThreads_ = 0;
};
Immortal<Pool> gWorkerPool;

class JobOperation final : public Operation {
public:
    void Work(const std::function<void()>& job) {
        std::string error;
        try {
            job();
        } catch (...) {
            error = CurrentExceptionMessage();
        }
        EndWork(std::move(error));
    }
};

}  // namespace

void Workers::Run(std::function<void()> job) { gWorkerPool->Add(std::move(job)); }

std::shared_ptr<Operation> Workers::Start(std::function<void()> job) {
    const auto operation = std::make_shared<JobOperation>();
    // The lambda shares ownership of the operation, so it outlives the job even if the caller
    // drops the returned pointer.
    Run([operation, job = std::move(job)] { operation->Work(job); });
    return operation;
}
