/*
 * Checks the Ogg Vorbis decoder against one short shipped sound, first intact and then damaged.
 * Reading goes through ReadAll, which leaves the stream at its end, so a test that wants the
 * samples again has to rewind first. Damaged copies pass through MendChecksums before they are
 * opened, because a wrong page checksum would otherwise hide the changed byte from the code behind
 * it.
 */
#include "engine/audio/VorbisStream.h"

#include <gmock/gmock.h>
#include <ogg/ogg.h>

#include <numeric>

#include "tests/support/ShippedSound.h"

namespace {

// Counts single values, not stereo pairs: 0.1 seconds at 44100 Hz are 4410 per channel, so 8820 in
// all.
constexpr size_t kClickSamples = 2 * 4410;

std::vector<int16_t> ReadAll(VorbisStream& stream) {
    // The buffer has room for four clicks, so a stream that delivers too much shows up as a wrong
    // size instead of being cut to the expected one.
    std::vector<int16_t> samples(4 * kClickSamples);
    samples.resize(stream.Read(samples));
    return samples;
}

/// Corrects the checksums of damaged pages, as an attacker would.
void MendChecksums(Bytes& file) {
    constexpr long kFixedHeader = 27;
    for (auto page = file.begin(); file.end() - page > kFixedHeader;) {
        // An Ogg page starts with 27 fixed bytes, the last of which counts the entries of the size
        // table behind them. The sum of those entries is the length of the body. A page that would
        // run past the end stops the walk and leaves the rest of the file as it is.
        const long header = kFixedHeader + page[kFixedHeader - 1];
        if (header > file.end() - page) return;
        const long body = std::accumulate(page + kFixedHeader, page + header, 0L);
        if (header + body > file.end() - page) return;
        ogg_page parts{&*page, header, &*page + header, body};
        ogg_page_checksum_set(&parts);
        page += header + body;
    }
}

TEST(VorbisStream, DecodesTheStatedLengthAndTheSameAfterARewind) {
    auto stream = VorbisStream::Open(ShippedSound("click"));
    EXPECT_EQ(stream->Channels(), 2);
    EXPECT_EQ(stream->SampleRate(), 44100);
    EXPECT_DOUBLE_EQ(stream->Seconds(), 0.1);

    const std::vector<int16_t> samples = ReadAll(*stream);
    EXPECT_EQ(samples.size(), kClickSamples);
    // A decoder that returned the right number of zeros would pass the size check, so the loudness
    // is checked too.
    EXPECT_GT(std::ranges::max(samples), 1000);
    ASSERT_TRUE(stream->Rewind());
    EXPECT_EQ(ReadAll(*stream), samples);
}

TEST(VorbisStream, RejectsEverythingButOneCompleteStream) {
    const Bytes click = ToBytes(ShippedSound("click").view);
    // Works on a fresh copy each time, so the changes do not add up.
    const auto changed = [&](size_t position, uint8_t value) {
        Bytes file = click;
        file[position] = value;
        MendChecksums(file);
        return file;
    };
    // The first page has a header of 28 bytes, so the channel count of the Vorbis header is at 28
    // + 11 = 39 and the rate follows at 40, lowest byte first. 44100 is 0xAC44; clearing byte 41
    // leaves 0x44 = 68.
    const std::map<std::string, Bytes> files = {{"empty", {}},
                                                {"text", ToBytes("OggS and no more")},
                                                {"cut inside the headers", Bytes(click.begin(), click.begin() + 2000)},
                                                {"six channels", changed(39, 6)},
                                                {"68 samples a second", changed(41, 0)}};
    for (const auto& [name, file] : files) EXPECT_FALSE(VorbisStream::Open(SharedBytes::Own(file))) << name;
}

TEST(VorbisStream, DecodingEndsWhicheverByteIsChanged) {
    const Bytes click = ToBytes(ShippedSound("click").view);
    int silent = 0;
    // Trying one byte in seven keeps the number of decodings down. The XOR with 0x55 flips four
    // bits, so the byte is sure to differ.
    for (size_t position = 0; position < click.size(); position += 7) {
        Bytes file = click;
        file[position] ^= 0x55;
        MendChecksums(file);
        auto stream = VorbisStream::Open(SharedBytes::Own(file));
        if (!stream) continue;
        silent += ReadAll(*stream).empty();
        stream->Rewind();
        // The limit of 17640 is half of what the buffer holds, so a stream that keeps on producing
        // samples fails here.
        EXPECT_LT(ReadAll(*stream).size(), 2 * kClickSamples) << position;
    }
    EXPECT_GT(silent, 0) << "some forgeries must get past the headers and fail in the decoder";
}

}  // namespace
