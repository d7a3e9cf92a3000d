/*
 * Spreads indexes over threads through a shared counter, so that a thread that finishes early
 * takes the next index.
 */
#include "packer/ParallelFor.h"

#include <future>

namespace Packer {

void ParallelFor(size_t count, const std::function<void(size_t)>& work) {
    std::atomic<size_t> next = 0;
    const auto runRemaining = [&] {
        for (size_t index; (index = next++) < count;) work(index);
    };
    std::vector<std::future<void>> others;
    // Starts at 1 because the calling thread works too: 3 items on 8 cores start 2 others.
    for (size_t threads = 1; threads < std::min<size_t>(count, std::thread::hardware_concurrency()); ++threads) {
        others.push_back(std::async(std::launch::async, runRemaining));
    }
    runRemaining();
    for (std::future<void>& other : others) other.get();
}

}  // namespace Packer
