/*
 * Converts the platform that `Device` reports to its enum number, on each call.
 */
#include "app/utilities/ApplicationUtil.h"

#include "engine/device/Device.h"

int ApplicationUtil::GetOSType() { return static_cast<int>(Device::RunningPlatform()); }
