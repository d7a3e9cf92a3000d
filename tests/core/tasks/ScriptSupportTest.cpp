/*
 * Checks when callbacks run, by letting each append a word to one string, so that the text shows
 * their order.
 */
#include "core/tasks/ScriptSupport.h"

#include "tests/support/EngineTest.h"

namespace {

using Qelt::ScriptSupport;
using ScriptSupportTest = EngineTest;

Task NoteAfterHalfASecond(std::string* order) {
    co_await Wait::Seconds(0.5f);
    *order += "routine ";
}

TEST_F(ScriptSupportTest, CallsBackAfterTheWait) {
    std::string order;
    ScriptSupport::YieldAndCallback(Wait::Seconds(1), [&] { order += "second"; });
    ScriptSupport::YieldAndCallback(NoteAfterHalfASecond(&order), [&] { order += "after "; });
    // An empty wait lasts one frame, and a null callback is accepted without an error.
    ScriptSupport::YieldAndCallback({}, [&] { order += "frame "; });
    ScriptSupport::YieldAndCallback({}, nullptr);
    EXPECT_EQ(order, "");
    RunFrame();
    EXPECT_EQ(order, "frame ");
    // This passes both the half second and the full one.
    RunSeconds(1.1);
    EXPECT_EQ(order, "frame routine after second");
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

}  // namespace
