/*
 * Feeds voices to an OpenAL loopback device, whose time advances only when a test renders samples.
 * `Feed` refills a voice's buffers and returns false at its end, so the helpers alternate it with
 * short renderings. Calling `Listen` alone starves the voice, which is how the underrun tests
 * work. A replaced `alBufferData` can even render in the middle of `Feed`.
 */
#include "engine/audio/Voice.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/alext.h>
#include <dlfcn.h>
#include <gmock/gmock.h>

#include <functional>

#include "tests/support/ShippedSound.h"

namespace {

std::function<void()> gWhileDecoding;

}  // namespace

/// Replaces the library's function, so that a test can let the device play while a voice decodes.
extern "C" void alBufferData(ALuint buffer, ALenum format, const void* data, ALsizei size, ALsizei rate) {
    // `RTLD_NEXT` finds the library's own function behind this one; a plain call by name would
    // lead back here.
    static const auto original = reinterpret_cast<LPALBUFFERDATA>(dlsym(RTLD_NEXT, "alBufferData"));
    if (gWhileDecoding) gWhileDecoding();
    original(buffer, format, data, size, rate);
}

namespace {

/// A device that renders into memory, as fast as possible.
class VoiceTest : public testing::Test {
protected:
    static constexpr int kRate = 44100;
    static constexpr double kStepSeconds = 0.05;

    VoiceTest() {
        const ALCint format[] = {
            ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_FLOAT_SOFT, ALC_FREQUENCY, kRate, 0};
        context_ = alcCreateContext(device_, format);
        alcMakeContextCurrent(context_);
    }
    ~VoiceTest() override {
        alcMakeContextCurrent(nullptr);
        alcDestroyContext(context_);
        alcCloseDevice(device_);
    }

    static VorbisStream Sound(const std::string& name) { return std::move(*VorbisStream::Open(ShippedSound(name))); }

    /// Renders without calling `Feed`. Returns the highest sample.
    float Listen(double seconds) {
        // Stereo needs two samples per frame: a step of 0.05 seconds is 2205 frames and 4410
        // samples. The duration must cover at least one frame, since an empty range has no
        // maximum.
        std::vector<float> samples(2 * static_cast<int>(seconds * kRate));
        alcRenderSamplesSOFT(device_, samples.data(), samples.size() / 2);
        return std::ranges::max(samples);
    }

    float PeakOf(Voice& voice, double seconds) {
        float peak = 0;
        for (double time = 0; time < seconds && voice.Feed(); time += kStepSeconds) {
            peak = std::max(peak, Listen(kStepSeconds));
        }
        return peak;
    }

    double SecondsLeft(Voice& voice) {
        double seconds = 0;
        // The limit of 10 seconds ends the loop for a voice that never finishes. The result is a
        // multiple of the step, hence the tolerance of two steps in the tests.
        for (; seconds < 10 && voice.Feed(); seconds += kStepSeconds) Listen(kStepSeconds);
        return seconds;
    }

private:
    ALCdevice* device_ = alcLoopbackOpenDeviceSOFT(nullptr);
    ALCcontext* context_;
};

TEST_F(VoiceTest, PitchChangesTheDuration) {
    for (const float pitch : {0.5f, 1.f, 2.f}) {
        Voice voice(Sound("victory"), {.pitch = pitch});
        EXPECT_NEAR(SecondsLeft(voice), 2.8 / pitch, 2 * kStepSeconds);
    }
}

TEST_F(VoiceTest, GainScalesTheSamples) {
    Voice loud(Sound("click"), {});
    const float full = PeakOf(loud, 1);
    Voice soft(Sound("click"), {.gain = 0.25f});
    // Without this check, two silent voices would pass the comparison below.
    EXPECT_GT(full, 0.05f);
    EXPECT_NEAR(PeakOf(soft, 1), full / 4, 0.005f);
}

TEST_F(VoiceTest, ALoopContinuesUntilLoopingIsSwitchedOff) {
    Voice voice(Sound("click"), {.loops = true});
    PeakOf(voice, 3);
    EXPECT_GT(PeakOf(voice, 0.2), 0.05f);
    voice.Adjust({.loops = false});
    EXPECT_LT(SecondsLeft(voice), 1);
}

TEST_F(VoiceTest, APauseIsSilentAndKeepsThePosition) {
    Voice voice(Sound("victory"), {});
    // The time advances in steps of 0.05, so 0.99 gives 20 steps, a full second. A limit of 1
    // could give one more through rounding. Of the 2.8 seconds, 1.8 are left.
    PeakOf(voice, 0.99);
    voice.Adjust({.paused = true});
    // One step is left out of the check, as sound from before the pause may still fade there.
    Listen(kStepSeconds);
    EXPECT_EQ(PeakOf(voice, 5), 0);
    voice.Adjust({.paused = false});
    EXPECT_NEAR(SecondsLeft(voice), 1.8, 2 * kStepSeconds);
}

TEST_F(VoiceTest, ContinuesAfterABufferUnderrun) {
    Voice voice(Sound("victory"), {});
    voice.Feed();
    Listen(5);
    // The filled buffers ran dry long before the 5 seconds were over. The voice must go on with
    // the rest, about 2.8 - 0.74 = 2.06 seconds, and not skip the silent time.
    EXPECT_THAT(SecondsLeft(voice), testing::AllOf(testing::Gt(1.8), testing::Lt(2.3)));
}

TEST_F(VoiceTest, LosesNothingInABufferUnderrunWhileDecoding) {
    Voice voice(Sound("victory"), {});
    voice.Feed();
    Listen(0.7);
    // After 0.7 of 0.74 seconds the device is almost out of data, so this second of rendering
    // empties it before the new buffer arrives.
    gWhileDecoding = [this] { Listen(1); };
    voice.Feed();
    // Left in place, the hook would render extra seconds that `SecondsLeft` does not count, and
    // would keep a pointer to a finished test.
    gWhileDecoding = nullptr;
    constexpr double kFirstPart = 0.74;  // The duration of the buffers that the first call has filled.
    EXPECT_NEAR(SecondsLeft(voice), 2.8 - kFirstPart, 2 * kStepSeconds);
}

}  // namespace
