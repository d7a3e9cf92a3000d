#pragma once

#include <array>
#include <deque>
#include <functional>
#include <optional>

#include "base/Bytes.h"

namespace Net::Udp {

/// One end of a KCP conversation: whole messages, in order and once each, over datagrams that may be lost, doubled,
/// reordered or cut. It has no socket, no lock and no clock; times are milliseconds and may wrap round.
///
/// A datagram holds one or more segments, each a little-endian header and its data:
///
///     conversation (4), command (1), fragments still to come (1), free window (2),
///     time stamp (4), number (4), next number awaited (4), length (4)
///
/// There is no congestion control: only the two windows hold the sender back.
class Kcp {
public:
    static constexpr size_t kMtu = 1400;
    static constexpr size_t kHeaderSize = 24;
    static constexpr size_t kMaxSegmentData = kMtu - kHeaderSize;
    /// In segments, each way.
    static constexpr size_t kWindow = 32;
    /// Many receivers keep a message's fragments in their window until it is whole, and so never get a longer one.
    static constexpr size_t kMaxMessageSize = kWindow * kMaxSegmentData;

    enum class Verdict {
        Taken,
        Malformed,   ///< Cut, or not of this conversation. The sound segments before that place were taken.
        OutOfStep,   ///< The peer awaits what it cannot: it has begun anew, or we have. Or the datagram is late.
        BegunTwice,  ///< Only the peer's first segment had come, and here is a different one. Either may be the true
                     ///< one.
    };

    /// `output` sends one datagram, and must not call back.
    Kcp(uint32_t conversation, std::function<void(ByteView)> output);

    /// Queues one message for `Flush`. Throws beyond `kMaxMessageSize`.
    void Send(ByteView message);
    /// The next whole message. Those that are not taken narrow the window.
    std::optional<Bytes> Receive();

    /// Takes one datagram of any content. What it calls for leaves with the next `Flush`.
    Verdict Input(ByteView datagram, uint32_t now);
    /// Sends all that is due: acknowledgements, window news, new segments and repetitions. Call it every 30 ms or
    /// sooner.
    void Flush(uint32_t now);

    /// While nothing is under way, lets the next `Flush` ask for the peer's window. The answer shows where it stands.
    void Probe() { owesWindowQuestion_ = WaitingSegments() == 0; }
    /// Before the first `Flush` of data, for a peer that may hold the first segment of an earlier conversation: it is
    /// out of step until it has acknowledged this one's by its time stamp.
    void InsistOnAcknowledgement(uint32_t now) { insistsSince_ = now; }

    /// Changes whenever either stream has got further.
    uint32_t Progress() const { return firstInFlight_ + awaited_; }
    /// The segments that the peer has not acknowledged yet, sent or not.
    size_t WaitingSegments() const { return unsent_.size() + inFlight_.size(); }
    /// About how much memory the segments take that the peer has not acknowledged yet.
    size_t WaitingBytes() const { return waitingData_ + WaitingSegments() * sizeof(Flight); }
    /// How much has arrived of a message that is not whole yet.
    size_t UnfinishedBytes() const { return unfinished_.data.size(); }
    /// Whether a segment was repeated so often that nobody seems to be there.
    bool IsDead() const { return dead_; }

private:
    enum class Command : uint8_t { Data = 81, Acknowledgement, WindowQuestion, WindowAnswer };
    struct Segment;

    struct Fragment {
        uint8_t stillToCome = 0;
        Bytes data;
    };

    struct Flight {
        Fragment fragment;
        bool acknowledged = false;
        int transmissions = 0;
        /// How many segments that left after it have arrived.
        int overtaken = 0;
        uint32_t sentAt = 0;
        uint32_t timeout = 0;
    };

    struct Message {
        Bytes data;
        size_t segments = 0;
    };

    struct Acknowledgement {
        uint32_t number;
        uint32_t timeStamp;
    };

    std::optional<Segment> ReadSegment(ByteView& rest) const;
    Verdict Judge(const Segment& segment) const;
    void Take(const Segment& segment, uint32_t now);
    void TakeData(const Segment& segment);
    void TakeAcknowledgement(const Segment& segment, uint32_t now);
    void MeasureRoundTrip(uint32_t milliseconds);
    void ForgetAcknowledged();
    void AssembleMessages();

    void AskForWindowIfDue(uint32_t now);
    void TransmitIfDue(Flight& flight, uint32_t number, uint32_t now);
    void Write(const Segment& segment);
    void EndDatagram();
    uint16_t FreeWindow() const;

    const uint32_t conversation_;
    const std::function<void(ByteView)> output_;
    Bytes datagram_;

    // Sending. The first segment in flight has the number `firstInFlight_`, and the others follow without a gap.
    std::deque<Fragment> unsent_;
    std::deque<Flight> inFlight_;
    uint32_t firstInFlight_ = 0;
    size_t waitingData_ = 0;
    std::optional<uint32_t> insistsSince_;
    /// The furthest number that the peer has said it awaits.
    uint32_t peerAwaits_ = 0;
    size_t peerWindow_ = kWindow;
    bool owesWindowQuestion_ = false;
    std::optional<uint32_t> windowQuestionDue_;
    uint32_t windowQuestionPause_ = 0;
    std::optional<uint32_t> smoothRoundTrip_;
    uint32_t roundTripDeviation_ = 0;
    uint32_t timeout_;
    bool dead_ = false;

    // Receiving. A segment waits at its number modulo the window until all before it have come.
    uint32_t awaited_ = 0;
    std::array<std::optional<Fragment>, kWindow> early_;
    /// Of the peer's very first segment, which tells this conversation from others between the same ports.
    std::optional<Bytes> firstData_;
    Message unfinished_;
    std::deque<Message> whole_;
    size_t wholeSegments_ = 0;
    std::vector<Acknowledgement> acknowledgements_;
    bool owesWindowAnswer_ = false;
};

}  // namespace Net::Udp
