/*
 * Checks once a frame whether a login step has taken too long, and explains the wait on the
 * loading screen before giving up.
 */
#include "app/stages/Patience.h"

#include <utility>

#include "app/loading/LogoLoading.h"

namespace {

constexpr double kSecondsBeforeExplaining = 1.5;
constexpr double kTimeoutSeconds = 10;

}  // namespace

bool Patience::RunsOut() {
    if (!label_.empty() && waited_.Seconds() > kSecondsBeforeExplaining) {
        // `std::exchange` empties the label, so this update happens only once and keeps the
        // current progress.
        LogoLoading::UpdateLoading(LogoLoading::Progress(), std::exchange(label_, {}));
    }
    return waited_.Seconds() > kTimeoutSeconds;
}
