#pragma once

#include <memory>

#include "base/RecordJson.h"

namespace Qelt::Chat {

enum class PayloadType { TextType, ImageType, AudioType, VideoType, UserdefinedType };

struct PayloadValueBase {
    using JsonForm = RecordJson;
    static void Describe(Fields& fields);
    virtual ~PayloadValueBase() = default;

    OptionalText payloadTypeInString;
    PayloadType payloadTypeInEnum = PayloadType::TextType;
};

struct TextPayloadVal : PayloadValueBase {
    static void Describe(Fields& fields);

    OptionalText content;
    Translations contentTranslated;
};

struct ImagePayloadVal : PayloadValueBase {
    static void Describe(Fields& fields);

    OptionalText mediaUrl;
    OptionalText title;
    Translations titleTranslated;
};

struct AudioPayloadVal : PayloadValueBase {
    static void Describe(Fields& fields);

    OptionalText mediaUrl;
    Translations mediaUrlTranslated;
    OptionalText content;
    Translations contentTranslated;
};

struct VideoPayloadVal : PayloadValueBase {
    static void Describe(Fields& fields);

    OptionalText mediaUrl;
};

struct UserDefinedPayloadVal : PayloadValueBase {
    static void Describe(Fields& fields);

    OptionalText data;
};

/// The content of a message. The body of the message stanza is the payload as JSON.
struct Payload {
    using JsonForm = RecordJson;
    static void Describe(Fields& fields);

    OptionalText payloadTypeInString;
    PayloadType payloadTypeInEnum = PayloadType::TextType;
    OptionalText meta;  ///< Any text of the application. The chat does not use it.

    // This client sets only the value for `payloadTypeInEnum`. Messages of other clients may contain any of the values.
    std::shared_ptr<const TextPayloadVal> textPayloadValue;
    std::shared_ptr<const ImagePayloadVal> imagePayloadValue;
    std::shared_ptr<const AudioPayloadVal> audioPayloadValue;
    std::shared_ptr<const VideoPayloadVal> videoPayloadValue;
    std::shared_ptr<const UserDefinedPayloadVal> userDefinedPayloadValue;

    OptionalText source = "player";
};

using SharedPayload = std::shared_ptr<const Payload>;
using SharedPayloadValue = std::shared_ptr<const PayloadValueBase>;

}  // namespace Qelt::Chat

template <>
struct FieldCodec<Qelt::Chat::PayloadType> : NumberCodec<Qelt::Chat::PayloadType> {};
