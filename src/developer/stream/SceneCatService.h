#pragma once

#include <memory>
#include <span>
#include <string>

#include "base/Bytes.h"
#include "engine/graphics/assets/RenderTexture.h"
#include "engine/scene/Component.h"

class ScreenViewers;

/// Streams the screen over TCP to a viewer such as `scripts/watch_screen`. Each picture is a JPEG after a header with
/// its length. Without a viewer, no pictures are taken. The next picture is taken only after the previous one was sent,
/// so a slow viewer gets fewer pictures but no old ones.
class SceneCatService final : public Component {
public:
    static constexpr int port = 8010;
    /// The size of the header in bytes.
    static constexpr size_t SEND_RECEIVE_COUNT = 15;

    static void Describe(Fields& fields);

    /// Starts listening at `Net::DeveloperListenAddress`, until the component is destroyed or the application exits.
    /// Does nothing if it is already listening. If listening fails, for example because the port is in use, logs an
    /// error. The next call then tries again.
    void initAndWaitForWebCamTexture();

    /// Returns the first IPv4 address of this machine, or an empty text. Blocks while it looks up the host name.
    static std::string GetLocalIP();

    /// The first four bytes of a header are the length, little-endian. The others are zero.
    static void byteLengthToFrameByteArray(int32_t length, std::span<uint8_t> header);
    static int32_t frameByteArrayToByteLength(ByteView header);

    /// Intentionally empty.
    void LOG(std::string_view /*message*/) {}

    Ref<RenderTexture> RTT;  ///< Not used.
    /// The maximum number of pictures per second of game time.
    int FrameRate = 15;
    /// The quality of the JPEGs, in 1..100.
    int Quality = 100;
    bool enableLog = false;  ///< Not used.
    /// The result of `GetLocalIP`, set shortly after the component has started to listen.
    std::string IP;

private:
    void WhenApplicationQuits() override { Stop(); }
    void WhenDestroyed() override { Stop(); }

    void Stop();
    Task LookUpLocalIP();
    Task AcceptViewers();
    Task SendPictures();

    std::shared_ptr<ScreenViewers> viewers_;
};
