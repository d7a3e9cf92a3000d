#pragma once

#include <array>
#include <deque>
#include <functional>
#include <optional>

#include "base/Bytes.h"

namespace Net::Udp {

/// One side of a KCP conversation. Transfers whole messages, in order and without loss, over datagrams that may be
/// lost, duplicated, reordered or truncated. The class has no socket, lock or clock: the caller passes the time in
/// milliseconds, which may wrap around.
///
/// A datagram contains one or more segments. Each segment is a little-endian header followed by data. The header's
/// fields and their sizes in bytes are:
///
///     conversation (4), command (1), remaining fragments of the message (1), free window (2),
///     time stamp (4), number (4), next expected number (4), length (4)
///
/// There is no congestion control. Only the two windows limit the sender.
class Kcp {
public:
    static constexpr size_t kMtu = 1400;
    static constexpr size_t kHeaderSize = 24;
    static constexpr size_t kMaxSegmentData = kMtu - kHeaderSize;
    /// The size of the send window and of the receive window, in segments.
    static constexpr size_t kWindow = 32;
    /// A message must fit into one window, because some peers keep all fragments of a message in the receive window
    /// until the message is complete.
    static constexpr size_t kMaxMessageSize = kWindow * kMaxSegmentData;

    enum class Verdict {
        Accepted,
        Malformed,  ///< Truncated, invalid or of another conversation. The segments before the fault were accepted.
        OutOfSync,  ///< Does not fit this conversation: one side has restarted, or the datagram is old.
        Ambiguous,  ///< A second, different first segment has arrived. It is unknown which one is valid.
    };

    /// `output` sends one datagram and must not call this object.
    Kcp(uint32_t conversation, std::function<void(ByteView)> output);

    /// Queues one message for `Flush`. Throws if the message is longer than `kMaxMessageSize`.
    void Send(ByteView message);
    /// Returns the next complete message, if any. Complete messages reduce the receive window until they are returned.
    std::optional<Bytes> Receive();

    /// Processes a received datagram, which may be malformed. The next `Flush` sends the answer.
    Verdict Input(ByteView datagram, uint32_t now);
    /// Sends what is due: acknowledgements, window sizes, new segments and retransmissions. Call it at least every 30
    /// ms.
    void Flush(uint32_t now);

    /// If no segment is queued, the next `Flush` requests the peer's window. The answer shows whether the peer still
    /// has this conversation.
    void Probe() { windowProbePending_ = WaitingSegments() == 0; }
    /// Call it before the first `Flush` of data if the peer may still be in an earlier conversation. Until the peer
    /// acknowledges the first segment of this conversation, `Input` returns `OutOfSync` for datagrams that acknowledge
    /// segments of the earlier conversation.
    void RequireAcknowledgement(uint32_t now) { unconfirmedSince_ = now; }

    /// Increases with each segment that was received or acknowledged in order.
    uint32_t Progress() const { return firstInFlight_ + expected_; }
    /// The number of queued segments. A segment stays queued until the peer has acknowledged it and all earlier ones.
    size_t WaitingSegments() const { return unsent_.size() + inFlight_.size(); }
    /// The approximate memory of the segments that `WaitingSegments` counts.
    size_t WaitingBytes() const { return waitingData_ + WaitingSegments() * sizeof(Flight); }
    /// The size of the received part of an incomplete message.
    size_t UnfinishedBytes() const { return unfinished_.data.size(); }
    /// True after a segment was sent too often without an acknowledgement.
    bool IsDead() const { return dead_; }

private:
    enum class Command : uint8_t { Data = 81, Acknowledgement, WindowProbe, WindowAnswer };
    struct Segment;

    struct Fragment {
        uint8_t remainingFragments = 0;
        Bytes data;
    };

    struct Flight {
        Fragment fragment;
        bool acknowledged = false;
        int transmissions = 0;
        /// The number of later segments that were sent and acknowledged since this segment was last sent.
        int laterArrivals = 0;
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
    Verdict Classify(const Segment& segment) const;
    void Process(const Segment& segment, uint32_t now);
    void ProcessData(const Segment& segment);
    void ProcessAcknowledgement(const Segment& segment, uint32_t now);
    void MeasureRoundTrip(uint32_t milliseconds);
    void RemoveAcknowledged();
    void AssembleMessages();

    void ProbeWindowIfDue(uint32_t now);
    void TransmitIfDue(Flight& flight, uint32_t number, uint32_t now);
    void Write(const Segment& segment);
    void EndDatagram();
    uint16_t FreeWindow() const;

    const uint32_t conversation_;
    const std::function<void(ByteView)> output_;
    Bytes datagram_;

    // Sending

    std::deque<Fragment> unsent_;
    std::deque<Flight> inFlight_;
    /// The number of the first segment in `inFlight_`.
    uint32_t firstInFlight_ = 0;
    size_t waitingData_ = 0;
    std::optional<uint32_t> unconfirmedSince_;
    /// The number of the next segment that the peer expects. A late datagram does not reduce this number.
    uint32_t peerExpects_ = 0;
    size_t peerWindow_ = kWindow;
    bool windowProbePending_ = false;
    std::optional<uint32_t> windowProbeDue_;
    uint32_t windowProbePause_ = 0;
    std::optional<uint32_t> smoothRoundTrip_;
    uint32_t roundTripDeviation_ = 0;
    uint32_t timeout_;
    bool dead_ = false;

    // Receiving

    /// The number of the next segment to append to `unfinished_`.
    uint32_t expected_ = 0;
    /// Received segments that cannot be appended yet, because an earlier segment is missing or the window is full. The
    /// index is `number % kWindow`.
    std::array<std::optional<Fragment>, kWindow> outOfOrder_;
    /// The data of the peer's first segment, which identifies the conversation.
    std::optional<Bytes> firstData_;
    Message unfinished_;
    std::deque<Message> complete_;
    size_t completeSegments_ = 0;
    std::vector<Acknowledgement> acknowledgements_;
    bool windowAnswerPending_ = false;
};

}  // namespace Net::Udp
