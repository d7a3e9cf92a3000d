#pragma once

#include <memory>
#include <span>
#include <string>

#include "base/Bytes.h"
#include "engine/graphics/assets/RenderTexture.h"
#include "engine/scene/Component.h"

class ScreenViewers;

/// Streams the screen over TCP to a viewer such as `scripts/watch_screen`. Each picture is a JPEG after a header with
/// its length. Without a viewer, no pictures are taken. The next picture is taken only after the previous picture was
/// sent, so a slow viewer gets fewer pictures.
class SceneCatService final : public Component {
public:
    static constexpr int port = 8010;
    /// The size of the header in bytes.
    static constexpr size_t SEND_RECEIVE_COUNT = 15;

    static void Describe(Fields& fields);

    /// Listens at `Net::DeveloperListenAddress` until the component is destroyed or the application exits. Does nothing
    /// if the component is already listening. If the port cannot be opened, logs an error, and the next call tries
    /// again.
    void initAndWaitForWebCamTexture();

    /// Returns the first IPv4 address of this machine, or an empty text if none is found. Blocks until the host name is
    /// resolved.
    static std::string GetLocalIP();

    /// The first four bytes of a header are the picture's length, little-endian. The other bytes are zero.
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
