/*
 * Creates one clock at the first call and makes it the engine's. Later calls return the same clock
 * with the time that it has reached.
 */
#include "tests/support/TestClock.h"

#include "base/Immortal.h"

TestClock& TestClock::Install() {
    static Immortal<TestClock> clock;
    Time::SetClock(*clock);
    return *clock;
}
