/*
 * Checks what reaches the listeners of the log and with which level, text and stack. Each test
 * creates a LogRecorder first, causes messages, and then reads what was recorded. Functions that
 * throw on purpose serve as recognisable names in the stacks.
 */
#include <gmock/gmock.h>

#include <thread>

#include "base/Guard.h"
#include "core/log/D.h"
#include "tests/support/LogRecorder.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// Inlining would remove this function's own frame, and the tests look for its name in the stack.
[[gnu::noinline]] void DropTheBanana() { throw std::runtime_error("slipped"); }

TEST(Log, GuardLogsWhereTheExceptionWasThrown) {
    LogRecorder log;
    EXPECT_FALSE(Guard(DropTheBanana));
    const LogMessage message = log.Messages().at(0);
    EXPECT_EQ(message.level, LogLevel::Exception);
    EXPECT_EQ(message.text, "slipped");
    EXPECT_THAT(message.stack, HasSubstr("DropTheBanana"));
}

[[gnu::noinline]] void ReachForTheLastBanana() { Log::Info(std::vector<std::string>().at(3)); }

TEST(Log, ExceptionsOfTheStandardLibraryHaveTheirOwnStack) {
    LogRecorder log;
    Guard(DropTheBanana);
    Guard(ReachForTheLastBanana);
    // The first exception left a stack behind. The second, thrown inside the standard library by
    // at(), must not be logged with it.
    EXPECT_THAT(log.Messages().at(1).stack, AllOf(HasSubstr("ReachForTheLastBanana"), Not(HasSubstr("DropTheBanana"))));
}

TEST(Log, OtherListenersReceiveTheExceptionOfAListener) {
    LogRecorder log;
    Log::AddListener([](const LogMessage&) { DropTheBanana(); });
    Log::Info("hello");
    EXPECT_THAT(log.Errors(), ElementsAre("slipped"));
}

TEST(Log, ListenersAndFilterChooseMessages) {
    LogRecorder log;
    int receivedOnMainThread = 0;
    Log::AddListener([&](const LogMessage&) { ++receivedOnMainThread; }, Log::Source::MainThreadOnly);
    std::thread([] { Log::Info("from a worker"); }).join();
    Log::SetFilter(Log::Filter::ErrorsAndExceptions);
    Log::Warning("filtered");
    Log::Error("kept");
    // The worker's message came before the filter, so it counts along with "kept". The listener
    // for the main thread received only "kept".
    EXPECT_EQ(log.Messages().size(), 2u);
    EXPECT_EQ(receivedOnMainThread, 1);
}

TEST(Log, TheFacadeFormatsOnlyWithArguments) {
    LogRecorder log;
    // Without arguments the text is not a pattern, so its braces stay.
    Qelt::D::Warning("a {0}");
    Qelt::D::Warning("a {0}", "b");
    EXPECT_THROW(Qelt::D::Warning("a {1}", "b"), FormatError);
    EXPECT_THAT(log.Texts(LogLevel::Warning), ElementsAre("a {0}", "a b"));
}

}  // namespace
