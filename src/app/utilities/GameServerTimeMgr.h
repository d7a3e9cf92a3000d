#pragma once

#include <cstdint>

#include "engine/scene/Component.h"

/// A clock in milliseconds: the device's UTC time plus the values of `SetTimeDiff` and `SetTimeDelay`. For the server's
/// time, use `GameTime`.
class GameServerTimeMgr final : public Component {
public:
    static int64_t LocalTime();
    static int64_t Time();
    static int64_t GetGameTimeMS() { return Time(); }
    static double Delay() { return delay_; }

    static void SetTimeDiff(int64_t diff) { timeDiff_ = diff; }
    static void SetTimeDelay(double delay) { delay_ = delay; }

private:
    static inline int64_t timeDiff_ = 0;
    static inline double delay_ = 0;
};
