#include "net/udp/Kcp.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "base/ByteReader.h"

namespace Net::Udp {
namespace {

// All times are in milliseconds.

constexpr uint32_t kUpdateInterval = 30;
constexpr uint32_t kFirstTimeout = 200;
constexpr uint32_t kShortestTimeout = 100;
constexpr uint32_t kLongestTimeout = 60'000;
constexpr uint32_t kFirstProbePause = 1000;

/// A segment is retransmitted before its time-out when this many later segments were acknowledged.
constexpr int kLaterArrivalsForFastResend = 2;
/// A segment that was transmitted more often than this is retransmitted only after its time-out.
constexpr int kMaxFastTransmissions = 5;
/// After this many transmissions of a segment, which take about a minute or more, `IsDead` returns true.
constexpr int kMaxTransmissions = 40;

/// The maximum number of fragments per message. The header has one byte for the number of remaining fragments.
constexpr size_t kMaxFragments = 256;

/// Compares segment numbers or times, which wrap around.
bool ComesBefore(uint32_t first, uint32_t second) { return static_cast<int32_t>(first - second) < 0; }

void AppendLittleEndian(Bytes& bytes, auto value) {
    for (size_t place = 0; place < sizeof value; ++place) bytes.push_back(static_cast<uint8_t>(value >> (8 * place)));
}

}  // namespace

struct Kcp::Segment {
    Command command;
    uint8_t remainingFragments = 0;
    uint16_t freeWindow = 0;
    uint32_t timeStamp = 0;
    uint32_t number = 0;
    uint32_t expected = 0;
    ByteView data;
};

Kcp::Kcp(uint32_t conversation, std::function<void(ByteView)> output)
    : conversation_(conversation), output_(std::move(output)), timeout_(kFirstTimeout) {}

void Kcp::Send(ByteView message) {
    if (message.size() > kMaxMessageSize) throw std::length_error("The message has more segments than the window");
    waitingData_ += message.size();
    do {
        const ByteView piece = message.first(std::min(message.size(), kMaxSegmentData));
        message = message.subspan(piece.size());
        const size_t remainingFragments = (message.size() + kMaxSegmentData - 1) / kMaxSegmentData;
        unsent_.push_back({static_cast<uint8_t>(remainingFragments), ToBytes(piece)});
    } while (!message.empty());
}

std::optional<Bytes> Kcp::Receive() {
    if (complete_.empty()) return std::nullopt;
    const bool wasFull = FreeWindow() == 0;
    Message message = std::move(complete_.front());
    complete_.pop_front();
    completeSegments_ -= message.segments;
    AssembleMessages();
    if (wasFull && FreeWindow() > 0) windowAnswerPending_ = true;
    return std::move(message.data);
}

Kcp::Verdict Kcp::Input(ByteView datagram, uint32_t now) {
    do {
        const std::optional<Segment> segment = ReadSegment(datagram);
        if (!segment) return Verdict::Malformed;
        const Verdict verdict = Classify(*segment);
        // Answer with the next expected number. The peer can then also detect that the two sides are out of sync.
        const bool needsAnswer = segment->command == Command::Data || segment->command == Command::WindowProbe;
        if (verdict == Verdict::OutOfSync && needsAnswer) windowAnswerPending_ = true;
        if (verdict != Verdict::Accepted) return verdict;
        Process(*segment, now);
    } while (!datagram.empty());
    return Verdict::Accepted;
}

std::optional<Kcp::Segment> Kcp::ReadSegment(ByteView& rest) const {
    ByteReader reader(rest);
    if (rest.size() < kHeaderSize || reader.Read<uint32_t>() != conversation_) return std::nullopt;
    Segment segment{.command = reader.Read<Command>(),
                    .remainingFragments = reader.Read<uint8_t>(),
                    .freeWindow = reader.Read<uint16_t>(),
                    .timeStamp = reader.Read<uint32_t>(),
                    .number = reader.Read<uint32_t>(),
                    .expected = reader.Read<uint32_t>()};
    const auto length = reader.Read<uint32_t>();
    if (segment.command < Command::Data || segment.command > Command::WindowAnswer) return std::nullopt;
    if (length > reader.Remaining()) return std::nullopt;
    segment.data = reader.Take(length);
    rest = rest.last(reader.Remaining());
    return segment;
}

Kcp::Verdict Kcp::Classify(const Segment& segment) const {
    // The peer's first segment has the number 0. When the segment numbers wrap around, a new segment also has the
    // number 0. `ComesBefore` excludes new segments.
    const bool isFirstData = segment.command == Command::Data && segment.number == 0 && ComesBefore(0, expected_);
    if (isFirstData && firstData_ && !std::ranges::equal(segment.data, *firstData_)) {
        return expected_ == 1 ? Verdict::Ambiguous : Verdict::OutOfSync;
    }

    const bool expectsUnsentData = ComesBefore(firstInFlight_ + inFlight_.size(), segment.expected);
    // If the peer expects a lower number than before, either the peer has restarted or the datagram is late. The two
    // kinds of segments below are rarely late, so they indicate a restart.
    const bool isRarelyLate = segment.command == Command::WindowAnswer ||
                              (segment.command == Command::Acknowledgement && segment.expected == 0);
    const bool hasRestarted = isRarelyLate && ComesBefore(segment.expected, peerExpects_);
    const bool acknowledgesNewSegment = unconfirmedSince_ && segment.command == Command::Acknowledgement &&
                                        !ComesBefore(segment.timeStamp, *unconfirmedSince_);
    const bool hasOtherConversation = unconfirmedSince_ && segment.expected != 0 && !acknowledgesNewSegment;
    return expectsUnsentData || hasRestarted || hasOtherConversation ? Verdict::OutOfSync : Verdict::Accepted;
}

void Kcp::Process(const Segment& segment, uint32_t now) {
    peerWindow_ = segment.freeWindow;
    if (ComesBefore(peerExpects_, segment.expected)) peerExpects_ = segment.expected;
    if (peerExpects_ != 0) unconfirmedSince_.reset();
    if (segment.command == Command::Data) ProcessData(segment);
    if (segment.command == Command::Acknowledgement) ProcessAcknowledgement(segment, now);
    if (segment.command == Command::WindowProbe) windowAnswerPending_ = true;
    RemoveAcknowledged();
}

void Kcp::ProcessData(const Segment& segment) {
    if (!ComesBefore(segment.number, expected_ + kWindow)) return;
    // Also acknowledge a duplicate, because the first acknowledgement may be lost.
    acknowledgements_.push_back({segment.number, segment.timeStamp});
    std::optional<Fragment>& place = outOfOrder_[segment.number % kWindow];
    if (segment.number - expected_ >= kWindow || place) return;
    place = Fragment{segment.remainingFragments, ToBytes(segment.data)};
    if (segment.number == 0) firstData_ = place->data;
    AssembleMessages();
}

void Kcp::AssembleMessages() {
    while (FreeWindow() > 0 && outOfOrder_[expected_ % kWindow]) {
        const Fragment fragment = *std::exchange(outOfOrder_[expected_++ % kWindow], std::nullopt);
        unfinished_.data.insert(unfinished_.data.end(), fragment.data.begin(), fragment.data.end());
        if (++unfinished_.segments < kMaxFragments && fragment.remainingFragments > 0) continue;
        completeSegments_ += unfinished_.segments;
        complete_.push_back(std::exchange(unfinished_, {}));
    }
}

void Kcp::ProcessAcknowledgement(const Segment& segment, uint32_t now) {
    const uint32_t place = segment.number - firstInFlight_;
    if (place >= inFlight_.size() || std::exchange(inFlight_[place].acknowledged, true)) return;
    // The peer returns the time at which the segment was sent. Ignore a time in the future and limit the round trip,
    // because the peer may return a wrong time.
    if (!ComesBefore(now, segment.timeStamp)) MeasureRoundTrip(std::min(now - segment.timeStamp, kLongestTimeout));
    for (uint32_t before = 0; before < place; ++before) {
        if (!ComesBefore(segment.timeStamp, inFlight_[before].sentAt)) ++inFlight_[before].laterArrivals;
    }
}

void Kcp::MeasureRoundTrip(uint32_t milliseconds) {
    if (smoothRoundTrip_) {
        const uint32_t deviation =
            std::max(milliseconds, *smoothRoundTrip_) - std::min(milliseconds, *smoothRoundTrip_);
        roundTripDeviation_ = (3 * roundTripDeviation_ + deviation) / 4;
        smoothRoundTrip_ = (7 * *smoothRoundTrip_ + milliseconds) / 8;
    } else {
        roundTripDeviation_ = milliseconds / 2;
        smoothRoundTrip_ = milliseconds;
    }
    timeout_ = std::clamp(*smoothRoundTrip_ + std::max(kUpdateInterval, 4 * roundTripDeviation_), kShortestTimeout,
                          kLongestTimeout);
}

void Kcp::RemoveAcknowledged() {
    while (!inFlight_.empty() && (inFlight_.front().acknowledged || ComesBefore(firstInFlight_, peerExpects_))) {
        waitingData_ -= inFlight_.front().fragment.data.size();
        inFlight_.pop_front();
        ++firstInFlight_;
    }
}

void Kcp::Flush(uint32_t now) {
    for (const auto& [number, timeStamp] : std::exchange(acknowledgements_, {})) {
        Write({.command = Command::Acknowledgement, .timeStamp = timeStamp, .number = number});
    }
    if (std::exchange(windowAnswerPending_, false)) Write({.command = Command::WindowAnswer});
    ProbeWindowIfDue(now);
    if (std::exchange(windowProbePending_, false)) Write({.command = Command::WindowProbe});

    while (!unsent_.empty() && inFlight_.size() < std::min(kWindow, peerWindow_)) {
        inFlight_.push_back({.fragment = std::move(unsent_.front())});
        unsent_.pop_front();
    }
    uint32_t number = firstInFlight_;
    for (Flight& flight : inFlight_) TransmitIfDue(flight, number++, now);
    EndDatagram();
}

/// While the peer's window is full, requests the size of the free window at growing intervals. The peer also reports
/// new space without a request, but that datagram may be lost.
void Kcp::ProbeWindowIfDue(uint32_t now) {
    if (peerWindow_ > 0) return windowProbeDue_.reset();
    if (!windowProbeDue_) {
        windowProbePause_ = kFirstProbePause;
    } else if (ComesBefore(now, *windowProbeDue_)) {
        return;
    } else {
        windowProbePending_ = true;
        windowProbePause_ = std::min(windowProbePause_ * 3 / 2, kLongestTimeout);
    }
    windowProbeDue_ = now + windowProbePause_;
}

void Kcp::TransmitIfDue(Flight& flight, uint32_t number, uint32_t now) {
    if (flight.acknowledged) return;
    const bool needsFastResend =
        flight.laterArrivals >= kLaterArrivalsForFastResend && flight.transmissions <= kMaxFastTransmissions;
    if (flight.transmissions == 0) {
        flight.timeout = timeout_;
    } else if (!ComesBefore(now, flight.sentAt + flight.timeout)) {
        // Increase the time-out linearly, because doubling would nearly stop a connection that loses every third
        // datagram.
        flight.timeout = std::min(flight.timeout + timeout_, kLongestTimeout);
    } else if (!needsFastResend) {
        return;
    }
    flight.sentAt = now;
    flight.laterArrivals = 0;
    if (++flight.transmissions >= kMaxTransmissions) dead_ = true;
    Write({.command = Command::Data,
           .remainingFragments = flight.fragment.remainingFragments,
           .timeStamp = now,
           .number = number,
           .data = flight.fragment.data});
}

/// Appends the segment to the datagram. Replaces the segment's `freeWindow` and `expected` by the current values.
void Kcp::Write(const Segment& segment) {
    if (datagram_.size() + kHeaderSize + segment.data.size() > kMtu) EndDatagram();
    AppendLittleEndian(datagram_, conversation_);
    AppendLittleEndian(datagram_, static_cast<uint8_t>(segment.command));
    AppendLittleEndian(datagram_, segment.remainingFragments);
    AppendLittleEndian(datagram_, FreeWindow());
    AppendLittleEndian(datagram_, segment.timeStamp);
    AppendLittleEndian(datagram_, segment.number);
    AppendLittleEndian(datagram_, expected_);
    AppendLittleEndian(datagram_, static_cast<uint32_t>(segment.data.size()));
    datagram_.insert(datagram_.end(), segment.data.begin(), segment.data.end());
}

void Kcp::EndDatagram() {
    if (!datagram_.empty()) output_(datagram_);
    datagram_.clear();
}

uint16_t Kcp::FreeWindow() const { return static_cast<uint16_t>(kWindow - std::min(completeSegments_, kWindow)); }

}  // namespace Net::Udp
