/*
 * Hands the slow look-up of names to an ActionThread, so that the error and its later stack share
 * only a number.
 */
#include "base/LateStacks.h"

#include <memory>

#include "base/ActionThread.h"
#include "base/Log.h"
#include "base/Stack.h"

namespace {

// Of the main thread.
constinit std::unique_ptr<ActionThread> namer;
constinit int lastNumber = 0;

}  // namespace

LateStacks::LateStacks() { namer = std::make_unique<ActionThread>(); }

LateStacks::~LateStacks() { namer.reset(); }

std::optional<std::string> LateStacks::Defer(const Stack& stack) {
    // The thread is checked first, so other threads never read `namer`, which has no lock.
    if (!OnMainThread() || !namer) return std::nullopt;
    const std::string name = "stack " + std::to_string(++lastNumber);
    namer->Add([name, stack] { Log::Write({"The calls of " + name, stack.Text(), LogLevel::Error}); });
    return "  at " + name + ", which follows\n";
}
