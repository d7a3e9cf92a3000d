#pragma once

#include <vector>

#include "base/ByteReader.h"
#include "base/ByteWriter.h"

/// A segment in the protocol's binary format, with which tests send invalid segments and check received ones.
struct KcpSegment {
    static constexpr uint8_t kData = 81, kAcknowledgement = 82, kWindowProbe = 83, kWindowAnswer = 84;

    uint32_t conversation = 10086;
    uint8_t command = kData;
    uint8_t remainingFragments = 0;
    uint16_t window = 32;
    uint32_t timeStamp = 0;
    uint32_t number = 0;
    uint32_t expected = 0;
    Bytes data;

    bool operator==(const KcpSegment&) const = default;

    Bytes Datagram() const {
        ByteWriter writer;
        const auto write = [&](auto... fields) { (writer.Write(fields), ...); };
        write(conversation, command, remainingFragments, window, timeStamp, number, expected);
        writer.WriteText(AsText(data));
        return writer.Finish();
    }

    /// Throws if the datagram does not consist of complete segments.
    static std::vector<KcpSegment> AllIn(ByteView datagram) {
        std::vector<KcpSegment> segments;
        for (ByteReader in(datagram); in.Remaining() > 0;) {
            segments.push_back({in.Read<uint32_t>(), in.Read<uint8_t>(), in.Read<uint8_t>(), in.Read<uint16_t>(),
                                in.Read<uint32_t>(), in.Read<uint32_t>(), in.Read<uint32_t>(), ToBytes(in.ReadText())});
        }
        return segments;
    }
};
