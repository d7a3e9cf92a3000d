#pragma once

#include "base/DateTime.h"
#include "chat/messages/Payload.h"

namespace Qelt::Chat {

DESCRIBED_ENUM(MsgType, Invalid, PeerToPeer, PeerToGroup, Error);
enum class MsgBodyType { Invalid = -1, Text, Audio, Picture, Video };

/// A message as the host sees it, whether sent, received or archived.
struct ChatMessage {
    static void Describe(Fields& fields);

    /// Whether it comes from the configuration's `chat_system_sender`.
    bool isSystem() const;
    std::string ToString() const;

    OptionalText id;
    OptionalText from;  ///< Without a resource: of a room's message, the room.
    OptionalText to;
    SharedPayload payload;
    MsgType messageType = MsgType::Invalid;
    int64_t timeStamp = 0;   ///< The ticks of a `DateTime` in UTC.
    OptionalText historyId;  ///< Only a message from the archive has one.
};

class TimeStampWrapper {
public:
    explicit TimeStampWrapper(DateTime timeStamp) : timeStamp_(timeStamp) {}

    DateTime TimeStamp() const { return timeStamp_; }
    std::string ToString() const { return timeStamp_.ToString(); }

private:
    DateTime timeStamp_;
};

}  // namespace Qelt::Chat

template <>
struct FieldCodec<Qelt::Chat::MsgType> : NumberCodec<Qelt::Chat::MsgType> {};

/// "isSystem" is written with the fields, and never read.
template <>
struct FieldCodec<Qelt::Chat::ChatMessage> {
    static void Read(Qelt::Chat::ChatMessage& message, const Json& json, FieldReader& reader);
    static Json Write(const Qelt::Chat::ChatMessage& message);
};
