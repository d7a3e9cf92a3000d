#include "developer/stream/SceneCatService.h"

#include <algorithm>
#include <array>
#include <cstring>
#include <system_error>

#include "base/ByteReader.h"
#include "base/Format.h"
#include "base/Log.h"
#include "developer/stream/ScreenViewers.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/assets/PictureFile.h"
#include "engine/tasks/Task.h"
#include "engine/tasks/Workers.h"
#include "net/socket/DeveloperListenAddress.h"

REGISTER_TYPE(SceneCatService);

namespace {

Bytes StreamFrame(const Picture& screen, int quality) {
    Bytes frame = PictureFile::EncodeJpeg(screen, std::clamp(quality, 1, 100));
    std::array<uint8_t, SceneCatService::SEND_RECEIVE_COUNT> header;
    SceneCatService::byteLengthToFrameByteArray(static_cast<int32_t>(frame.size()), header);
    frame.insert(frame.begin(), header.begin(), header.end());
    return frame;
}

/// Takes the picture on the main thread, then encodes and sends it on a worker thread.
std::shared_ptr<Operation> SendScreen(Net::SocketPtr viewer, int quality) {
    return Workers::Start(
        [viewer, quality, screen = Graphics::ReadScreen()] { viewer->Send(StreamFrame(screen, quality)); });
}

}  // namespace

void SceneCatService::Describe(Fields& fields) {
    fields.Field("RTT", &SceneCatService::RTT);
    fields.Field("FrameRate", &SceneCatService::FrameRate);
    fields.Field("Quality", &SceneCatService::Quality);
    fields.Field("enableLog", &SceneCatService::enableLog);
    fields.Field("IP", &SceneCatService::IP);
    fields.Operation("initAndWaitForWebCamTexture", &SceneCatService::initAndWaitForWebCamTexture);
}

void SceneCatService::initAndWaitForWebCamTexture() {
    if (viewers_) return;
    const Net::IPEndPoint endPoint(Net::DeveloperListenAddress(), port);
    try {
        viewers_ = std::make_shared<ScreenViewers>(endPoint);
    } catch (const std::system_error& failure) {
        return Log::Error(Format("The screen cannot be streamed on {0}: {1}", endPoint, failure.code().message()));
    }
    Log::Info(Format("Streaming the screen on {0}", endPoint));
    StartTask(LookUpLocalIP());
    StartTask(AcceptViewers());
    StartTask(SendPictures());
}

std::string SceneCatService::GetLocalIP() try {
    const auto addresses = Net::IPAddress::OfThisMachine();
    const auto first = std::ranges::find(addresses, Net::AddressFamily::IPv4, &Net::IPAddress::family);
    return first == addresses.end() ? "" : first->ToString();
} catch (const std::exception&) {
    return {};
}

void SceneCatService::byteLengthToFrameByteArray(int32_t length, std::span<uint8_t> header) {
    if (header.size() < sizeof length) throw std::length_error("The header is too short for a length");
    std::ranges::fill(header, 0);
    std::memcpy(header.data(), &length, sizeof length);
}

int32_t SceneCatService::frameByteArrayToByteLength(ByteView header) { return ByteReader(header).Read<int32_t>(); }

void SceneCatService::Stop() {
    StopAllTasks();
    viewers_.reset();
}

Task SceneCatService::LookUpLocalIP() {
    const auto found = std::make_shared<std::string>();
    const auto lookUp = Workers::Start([found] { *found = GetLocalIP(); });
    co_await lookUp;
    IP = *found;
}

Task SceneCatService::AcceptViewers() {
    for (;;) {
        viewers_->Update();
        co_await Wait::NextFrame();
    }
}

Task SceneCatService::SendPictures() {
    for (;;) {
        while (!viewers_->ReadyViewer()) co_await Wait::NextFrame();
        co_await Wait::EndOfFrame();
        const Net::SocketPtr viewer = viewers_->ReadyViewer();
        if (!viewer) continue;
        const auto sending = SendScreen(viewer, Quality);
        co_await Wait::Seconds(1.0f / std::max(FrameRate, 1));
        while (!sending->IsDone()) co_await Wait::NextFrame();
    }
}
