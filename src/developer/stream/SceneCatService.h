#pragma once

#include <memory>
#include <span>
#include <string>

#include "base/Bytes.h"
#include "engine/graphics/assets/RenderTexture.h"
#include "engine/scene/Component.h"

class ScreenViewers;

/// Streams the screen to a viewer such as `scripts/watch_screen`: over TCP, each picture a JPEG behind a header that
/// holds its length. Nothing listens before the start operation, and nothing is captured while nobody watches. The
/// next picture is taken only when the last one has left, so a slow viewer gets fewer pictures, not older ones.
class SceneCatService final : public Component {
public:
    static constexpr int port = 8010;
    /// The size of a picture's header.
    static constexpr size_t SEND_RECEIVE_COUNT = 15;

    static void Describe(Fields& fields);

    /// The start operation: listens at `Net::DeveloperListenAddress` until the quit or this component's end. Does
    /// nothing while it listens. A port that is in use is logged, and it may be tried again.
    void initAndWaitForWebCamTexture();

    /// The first IPv4 address of the machine's name, else empty. Asks the resolver.
    static std::string GetLocalIP();

    /// A header holds the length in its first four bytes, little-endian, and zeros in the rest.
    static void byteLengthToFrameByteArray(int32_t length, std::span<uint8_t> header);
    static int32_t frameByteArrayToByteLength(ByteView header);

    /// Writes nothing.
    void LOG(std::string_view /*message*/) {}

    Ref<RenderTexture> RTT;  ///< Not used.
    /// At most so many pictures in a second of game time.
    int FrameRate = 15;
    /// The quality of the JPEGs, from 1 to 100.
    int Quality = 100;
    bool enableLog = false;  ///< Not used.
    /// The result of `GetLocalIP`, from soon after the start.
    std::string IP;

private:
    void WhenApplicationQuits() override { Stop(); }
    void WhenDestroyed() override { Stop(); }

    void Stop();
    Task LookUpLocalIP();
    Task AdmitViewers();
    Task SendPictures();

    std::shared_ptr<ScreenViewers> viewers_;
};
