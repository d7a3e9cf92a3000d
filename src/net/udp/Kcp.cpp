#include "net/udp/Kcp.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "base/ByteReader.h"

namespace Net::Udp {
namespace {

// All times are milliseconds.
constexpr uint32_t kUpdateInterval = 30;
constexpr uint32_t kFirstTimeout = 200;
constexpr uint32_t kShortestTimeout = 100;
constexpr uint32_t kLongestTimeout = 60'000;
constexpr uint32_t kFirstQuestionPause = 1000;

/// A segment that so many later ones have overtaken is repeated without waiting for its timeout, but not for ever.
constexpr int kOvertakenForFastResend = 2;
constexpr int kMostFastTransmissions = 5;
/// They take well over a minute.
constexpr int kTransmissionsOfADeadLink = 40;

/// What the header's one byte can count down from.
constexpr size_t kMostFragments = 256;

/// For numbers and times, which wrap round.
bool ComesBefore(uint32_t first, uint32_t second) { return static_cast<int32_t>(first - second) < 0; }

void AppendLittleEndian(Bytes& bytes, auto value) {
    for (size_t place = 0; place < sizeof value; ++place) bytes.push_back(static_cast<uint8_t>(value >> (8 * place)));
}

}  // namespace

struct Kcp::Segment {
    Command command;
    uint8_t stillToCome = 0;
    uint16_t freeWindow = 0;
    uint32_t timeStamp = 0;
    uint32_t number = 0;
    uint32_t awaited = 0;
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
        const size_t stillToCome = (message.size() + kMaxSegmentData - 1) / kMaxSegmentData;
        unsent_.push_back({static_cast<uint8_t>(stillToCome), ToBytes(piece)});
    } while (!message.empty());
}

std::optional<Bytes> Kcp::Receive() {
    if (whole_.empty()) return std::nullopt;
    const bool wasShut = FreeWindow() == 0;
    Message message = std::move(whole_.front());
    whole_.pop_front();
    wholeSegments_ -= message.segments;
    AssembleMessages();
    if (wasShut && FreeWindow() > 0) owesWindowAnswer_ = true;
    return std::move(message.data);
}

Kcp::Verdict Kcp::Input(ByteView datagram, uint32_t now) {
    do {
        const std::optional<Segment> segment = ReadSegment(datagram);
        if (!segment) return Verdict::Malformed;
        const Verdict verdict = Judge(*segment);
        // A peer that waits for an answer in vain learns where we stand.
        const bool wantsAnswer = segment->command == Command::Data || segment->command == Command::WindowQuestion;
        if (verdict == Verdict::OutOfStep && wantsAnswer) owesWindowAnswer_ = true;
        if (verdict != Verdict::Taken) return verdict;
        Take(*segment, now);
    } while (!datagram.empty());
    return Verdict::Taken;
}

std::optional<Kcp::Segment> Kcp::ReadSegment(ByteView& rest) const {
    ByteReader reader(rest);
    if (rest.size() < kHeaderSize || reader.Read<uint32_t>() != conversation_) return std::nullopt;
    Segment segment{.command = reader.Read<Command>(),
                    .stillToCome = reader.Read<uint8_t>(),
                    .freeWindow = reader.Read<uint16_t>(),
                    .timeStamp = reader.Read<uint32_t>(),
                    .number = reader.Read<uint32_t>(),
                    .awaited = reader.Read<uint32_t>()};
    const auto length = reader.Read<uint32_t>();
    if (segment.command < Command::Data || segment.command > Command::WindowAnswer) return std::nullopt;
    if (length > reader.Remaining()) return std::nullopt;
    segment.data = reader.Take(length);
    rest = rest.last(reader.Remaining());
    return segment;
}

Kcp::Verdict Kcp::Judge(const Segment& segment) const {
    // Half way round, the numbers begin to approach 0 again.
    const bool isFirstData = segment.command == Command::Data && segment.number == 0 && ComesBefore(0, awaited_);
    if (isFirstData && firstData_ && !std::ranges::equal(segment.data, *firstData_)) {
        return awaited_ == 1 ? Verdict::BegunTwice : Verdict::OutOfStep;
    }

    const bool awaitsWhatWasNotSent = ComesBefore(firstInFlight_ + inFlight_.size(), segment.awaited);
    // Any late datagram awaits too little, so only what hardly ever comes late is read as a peer that has forgotten.
    const bool isTelling = segment.command == Command::WindowAnswer ||
                           (segment.command == Command::Acknowledgement && segment.awaited == 0);
    const bool hasFallenBack = isTelling && ComesBefore(segment.awaited, peerAwaits_);
    const bool acknowledgesOurs =
        insistsSince_ && segment.command == Command::Acknowledgement && !ComesBefore(segment.timeStamp, *insistsSince_);
    const bool holdsAnotherStart = insistsSince_ && segment.awaited != 0 && !acknowledgesOurs;
    return awaitsWhatWasNotSent || hasFallenBack || holdsAnotherStart ? Verdict::OutOfStep : Verdict::Taken;
}

void Kcp::Take(const Segment& segment, uint32_t now) {
    peerWindow_ = segment.freeWindow;
    if (ComesBefore(peerAwaits_, segment.awaited)) peerAwaits_ = segment.awaited;
    if (peerAwaits_ != 0) insistsSince_.reset();
    if (segment.command == Command::Data) TakeData(segment);
    if (segment.command == Command::Acknowledgement) TakeAcknowledgement(segment, now);
    if (segment.command == Command::WindowQuestion) owesWindowAnswer_ = true;
    ForgetAcknowledged();
}

void Kcp::TakeData(const Segment& segment) {
    if (!ComesBefore(segment.number, awaited_ + kWindow)) return;
    // Also for one that has come before: the first acknowledgement may be lost.
    acknowledgements_.push_back({segment.number, segment.timeStamp});
    std::optional<Fragment>& place = early_[segment.number % kWindow];
    if (segment.number - awaited_ >= kWindow || place) return;
    place = Fragment{segment.stillToCome, ToBytes(segment.data)};
    if (segment.number == 0) firstData_ = place->data;
    AssembleMessages();
}

void Kcp::AssembleMessages() {
    while (FreeWindow() > 0 && early_[awaited_ % kWindow]) {
        const Fragment fragment = *std::exchange(early_[awaited_++ % kWindow], std::nullopt);
        unfinished_.data.insert(unfinished_.data.end(), fragment.data.begin(), fragment.data.end());
        if (++unfinished_.segments < kMostFragments && fragment.stillToCome > 0) continue;
        wholeSegments_ += unfinished_.segments;
        whole_.push_back(std::exchange(unfinished_, {}));
    }
}

void Kcp::TakeAcknowledgement(const Segment& segment, uint32_t now) {
    const uint32_t place = segment.number - firstInFlight_;
    if (place >= inFlight_.size() || std::exchange(inFlight_[place].acknowledged, true)) return;
    // The time stamp is our own, of the very copy that has arrived first. Stragglers would spoil the estimate.
    if (!ComesBefore(now, segment.timeStamp)) MeasureRoundTrip(std::min(now - segment.timeStamp, kLongestTimeout));
    for (uint32_t before = 0; before < place; ++before) {
        if (!ComesBefore(segment.timeStamp, inFlight_[before].sentAt)) ++inFlight_[before].overtaken;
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

void Kcp::ForgetAcknowledged() {
    while (!inFlight_.empty() && (inFlight_.front().acknowledged || ComesBefore(firstInFlight_, peerAwaits_))) {
        waitingData_ -= inFlight_.front().fragment.data.size();
        inFlight_.pop_front();
        ++firstInFlight_;
    }
}

void Kcp::Flush(uint32_t now) {
    for (const auto& [number, timeStamp] : std::exchange(acknowledgements_, {})) {
        Write({.command = Command::Acknowledgement, .timeStamp = timeStamp, .number = number});
    }
    if (std::exchange(owesWindowAnswer_, false)) Write({.command = Command::WindowAnswer});
    AskForWindowIfDue(now);
    if (std::exchange(owesWindowQuestion_, false)) Write({.command = Command::WindowQuestion});

    while (!unsent_.empty() && inFlight_.size() < std::min(kWindow, peerWindow_)) {
        inFlight_.push_back({.fragment = std::move(unsent_.front())});
        unsent_.pop_front();
    }
    uint32_t number = firstInFlight_;
    for (Flight& flight : inFlight_) TransmitIfDue(flight, number++, now);
    EndDatagram();
}

/// The news that a shut window has opened may be lost, and then both sides would wait for ever.
void Kcp::AskForWindowIfDue(uint32_t now) {
    if (peerWindow_ > 0) return windowQuestionDue_.reset();
    if (!windowQuestionDue_) {
        windowQuestionPause_ = kFirstQuestionPause;
    } else if (ComesBefore(now, *windowQuestionDue_)) {
        return;
    } else {
        owesWindowQuestion_ = true;
        windowQuestionPause_ = std::min(windowQuestionPause_ * 3 / 2, kLongestTimeout);
    }
    windowQuestionDue_ = now + windowQuestionPause_;
}

void Kcp::TransmitIfDue(Flight& flight, uint32_t number, uint32_t now) {
    if (flight.acknowledged) return;
    const bool isOvertaken =
        flight.overtaken >= kOvertakenForFastResend && flight.transmissions <= kMostFastTransmissions;
    if (flight.transmissions == 0) {
        flight.timeout = timeout_;
    } else if (!ComesBefore(now, flight.sentAt + flight.timeout)) {
        // Pauses that doubled would all but stop a link that loses every third datagram.
        flight.timeout = std::min(flight.timeout + timeout_, kLongestTimeout);
    } else if (!isOvertaken) {
        return;
    }
    flight.sentAt = now;
    flight.overtaken = 0;
    if (++flight.transmissions >= kTransmissionsOfADeadLink) dead_ = true;
    Write({.command = Command::Data,
           .stillToCome = flight.fragment.stillToCome,
           .timeStamp = now,
           .number = number,
           .data = flight.fragment.data});
}

/// Every segment tells our window and the number that we await, whatever `segment` says of them.
void Kcp::Write(const Segment& segment) {
    if (datagram_.size() + kHeaderSize + segment.data.size() > kMtu) EndDatagram();
    AppendLittleEndian(datagram_, conversation_);
    AppendLittleEndian(datagram_, static_cast<uint8_t>(segment.command));
    AppendLittleEndian(datagram_, segment.stillToCome);
    AppendLittleEndian(datagram_, FreeWindow());
    AppendLittleEndian(datagram_, segment.timeStamp);
    AppendLittleEndian(datagram_, segment.number);
    AppendLittleEndian(datagram_, awaited_);
    AppendLittleEndian(datagram_, static_cast<uint32_t>(segment.data.size()));
    datagram_.insert(datagram_.end(), segment.data.begin(), segment.data.end());
}

void Kcp::EndDatagram() {
    if (!datagram_.empty()) output_(datagram_);
    datagram_.clear();
}

uint16_t Kcp::FreeWindow() const { return static_cast<uint16_t>(kWindow - std::min(wholeSegments_, kWindow)); }

}  // namespace Net::Udp
