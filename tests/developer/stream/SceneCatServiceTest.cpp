#include "developer/stream/SceneCatService.h"

#include <random>

#include "core/BuildConfig.h"
#include "engine/graphics/assets/PictureFile.h"
#include "engine/graphics/assets/Texture.h"
#include "engine/loop/Time.h"
#include "net/socket/SocketHandle.h"
#include "tests/support/DrawingTest.h"
#include "tests/support/OwnLoopback.h"
#include "tests/support/WaitUntil.h"

namespace {

class SceneCatServiceTest : public DrawingTest {
protected:
    static constexpr int kSide = 512;

    SceneCatServiceTest() : DrawingTest(kSide, kSide) {
        EXPECT_TRUE(BuildConfig::Set(Json::Members{{"developer_listen_address", OwnLoopback().ToString()}}));
    }

    static Net::SocketHandle Connect(const Net::IPAddress& address = OwnLoopback()) {
        Net::SocketHandle viewer(Net::AddressFamily::IPv4);
        viewer.Connect({address, SceneCatService::port}, kTestTimeout);
        return viewer;
    }

    /// Runs frames and advances the clock until the condition is true. Returns false on a time-out.
    [[nodiscard]] bool PlayUntil(const std::function<bool()>& condition) {
        return WaitUntil([&] {
            RunFrame();
            return condition();
        });
    }

    Bytes Read(Net::SocketHandle& viewer, size_t count) {
        Bytes bytes(count);
        std::span<uint8_t> rest = bytes;
        const bool whole = PlayUntil([&] {
            rest = rest.subspan(viewer.Receive(rest).value_or(0));
            return rest.empty();
        });
        if (!whole) throw std::runtime_error("The stream has stalled");
        return bytes;
    }

    Picture NextPicture(Net::SocketHandle& viewer) {
        const Bytes header = Read(viewer, 15);
        EXPECT_EQ(Bytes(header.begin() + 3, header.end()), Bytes(12));
        return *PictureFile::Decode(Read(viewer, header[0] | header[1] << 8 | header[2] << 16));
    }

    /// Shows noise: its pictures are so large that a few of them fill the system's buffers.
    void ShowNoise() {
        std::minstd_rand random;
        Picture noise(kSide, kSide);
        for (Color32& pixel : noise.Pixels()) pixel = random() % 2 ? kWhite : kBlack;
        const auto texture = Texture::Create("Noise", noise, TextureFilter::Linear);
        AddPatch({0, 0, 1, 1}, kWhite)->sprite =
            Sprite::Create("Noise", texture, {.area = {0, 0, kSide, kSide}, .pivot = {}, .pixelsPerUnit = 1});
    }

    /// Changes the screen and returns whether it is captured within a second.
    bool Captures() {
        const int painted = Graphics::GetStatistics().paintedFrames;
        Graphics::Invalidate();
        for (int frame = 0; frame < 60; ++frame) {
            RunFrame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return Graphics::GetStatistics().paintedFrames > painted;
    }

    Ref<SceneCatService> service = Build(R"({"name": "Stream"})")->AddComponent<SceneCatService>();
};

TEST_F(SceneCatServiceTest, ListensAfterTheStartAndCapturesOnlyWithAViewer) {
    EXPECT_THROW(Connect(), std::system_error);
    service->CallOperation("initAndWaitForWebCamTexture");
    service->initAndWaitForWebCamTexture();
    EXPECT_EQ(log.Count("Streaming the screen on " + OwnLoopback().ToString() + ":8010"), 1);
    EXPECT_FALSE(Captures());

    Net::IPAddress another = OwnLoopback();
    another.bytes[1] += 128;
    EXPECT_THROW(Connect(another), std::system_error);
    Net::SocketHandle viewer = Connect();
    EXPECT_TRUE(Captures());

    viewer.Close();
    ASSERT_TRUE(PlayUntil([&] { return log.Contains("disconnected"); }));
    EXPECT_FALSE(Captures());
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(SceneCatServiceTest, SendsTheWholeScreenAtMostAtItsFrameRate) {
    AddPatch({0, 0, kSide, kSide / 2}, kRed);
    service->FrameRate = 2;
    service->initAndWaitForWebCamTexture();
    Net::SocketHandle viewer = Connect();
    viewer.Send(AsBytes("nobody reads this"));

    const Picture picture = NextPicture(viewer);
    ASSERT_EQ(picture.Area(), (PixelRect{0, 0, kSide, kSide}));
    EXPECT_THAT(picture.At(10, 10), LooksLike(kBlack));
    EXPECT_THAT(picture.At(10, kSide - 10), LooksLike(kRed));
    for (int more = 0; more < 4; ++more) NextPicture(viewer);
    EXPECT_GE(Time::GameSeconds(), 2.0);
}

TEST_F(SceneCatServiceTest, ANewViewerReplacesOneThatStoppedReading) {
    ShowNoise();
    service->initAndWaitForWebCamTexture();
    Net::SocketHandle stalled = Connect();
    ASSERT_TRUE(PlayUntil([&] { return stalled.Available() > 0; }));
    ASSERT_TRUE(WaitUntil([&] { return !Captures(); }));

    Net::SocketHandle fresh = Connect();
    for (int count = 0; count < 2; ++count) EXPECT_EQ(NextPicture(fresh).Width(), kSide);
    EXPECT_TRUE(stalled.IsConnected());

    stalled.Close();
    EXPECT_EQ(NextPicture(fresh).Width(), kSide);
    DestroyNow(service);
    Bytes rest(1 << 20);
    EXPECT_TRUE(WaitUntil([&] { return fresh.Receive(rest) == 0u; }));
    EXPECT_THROW(Connect(), std::system_error);
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(SceneCatServiceTest, LogsThatThePortIsInUseAndCanBeStartedLater) {
    Net::SocketHandle squatter(Net::AddressFamily::IPv4);
    squatter.Listen({OwnLoopback(), SceneCatService::port}, 1);
    service->initAndWaitForWebCamTexture();
    EXPECT_THAT(log.Errors(), testing::ElementsAre(testing::EndsWith(":8010: Address already in use")));
    EXPECT_FALSE(log.Contains("Streaming the screen"));

    squatter.Close();
    service->initAndWaitForWebCamTexture();
    Net::SocketHandle viewer = Connect();
    EXPECT_EQ(NextPicture(viewer).Width(), kSide);
}

}  // namespace
