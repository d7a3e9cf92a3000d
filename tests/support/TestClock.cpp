#include "tests/support/TestClock.h"

#include "base/Immortal.h"

TestClock& TestClock::Install() {
    Time::SetClock(Immortal<TestClock>());
    return Immortal<TestClock>();
}
