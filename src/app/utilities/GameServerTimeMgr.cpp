/*
 * Computes a clock from the device's UTC time and two static corrections.
 */
#include "app/utilities/GameServerTimeMgr.h"

#include "core/toolbox/CommonTime.h"

REGISTER_TYPE(GameServerTimeMgr);

int64_t GameServerTimeMgr::LocalTime() { return Qelt::Common::GetUtcTimestamp(); }

int64_t GameServerTimeMgr::Time() {
    // The delay may have a fraction, which the outer cast cuts off.
    return static_cast<int64_t>(static_cast<double>(LocalTime() + timeDiff_) + delay_);
}
