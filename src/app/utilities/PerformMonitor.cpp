/*
 * Counts frames in windows of about one second and publishes each finished count in `fps`, which
 * `GetFPS` combines with freshly measured memory figures.
 */
#include "app/utilities/PerformMonitor.h"

#include "base/Format.h"
#include "engine/device/ProcessMemory.h"
#include "engine/loop/Time.h"

REGISTER_TYPE(PerformMonitor);

std::string PerformMonitor::GetFPS() const {
    // The shift divides by 1,048,576 and drops the remainder.
    const auto mebibytes = [](size_t bytes) { return ToText(bytes >> 20, "000"); };
    const ProcessMemory memory = ProcessMemory::Measure();
    return Format("fps:{0} mus:{1}M mhs:{2}M uhs{3}M", fps, mebibytes(memory.heapUsed), mebibytes(memory.heapReserved),
                  mebibytes(memory.resident));
}

void PerformMonitor::EachFrame() {
    ++frameCount_;
    // A window ends with the first frame after its second is over, so a long frame stretches it.
    if (Time::RealSeconds() <= nextTime_) return;
    fps = frameCount_;
    BeginWindow();
}

void PerformMonitor::BeginWindow() {
    frameCount_ = 0;
    nextTime_ = Time::RealSeconds() + 1;
}
