#pragma once

#include "base/DateTime.h"
#include "chat/messages/Payload.h"

namespace Qelt::Chat {

DESCRIBED_ENUM(MsgType, Invalid, PeerToPeer, PeerToGroup, Error);
enum class MsgBodyType { Invalid = -1, Text, Audio, Picture, Video };

struct ChatMessage {
    static void Describe(Fields& fields);

    /// True if the sender is the `chat_system_sender` of the configuration.
    bool isSystem() const;
    std::string ToString() const;

    OptionalText id;
    OptionalText from;  ///< The sender without a resource. For a message from a room, the room's address.
    OptionalText to;
    SharedPayload payload;
    MsgType messageType = MsgType::Invalid;
    int64_t timeStamp = 0;   ///< `DateTime` ticks, in UTC.
    OptionalText historyId;  ///< The id in the archive. Set only for archived messages.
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

/// Also writes "isSystem", which `Read` ignores.
template <>
struct FieldCodec<Qelt::Chat::ChatMessage> {
    static void Read(Qelt::Chat::ChatMessage& message, const Json& json, FieldReader& reader);
    static Json Write(const Qelt::Chat::ChatMessage& message);
};
