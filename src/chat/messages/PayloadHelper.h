#pragma once

#include "chat/messages/Payload.h"

namespace Qelt::Chat {

class PayloadHelper {
public:
    /// Returns null if `payloadValue` is null or has an empty `payloadTypeInString`. Throws `std::bad_cast` if
    /// `payloadTypeInEnum` does not match the value's class.
    static SharedPayload CreatePayload(const SharedPayloadValue& payloadValue, OptionalText meta);

    /// If `content` is missing, uses an empty text.
    static std::shared_ptr<TextPayloadVal> CreateTextPayloadValue(OptionalText content, Translations contentTranslated);
    static std::shared_ptr<ImagePayloadVal> CreateImagePayloadValue(OptionalText mediaUrl, OptionalText title,
                                                                    Translations titleTranslated);
    static std::shared_ptr<AudioPayloadVal> CreateAudioPayloadValue(OptionalText mediaUrl,
                                                                    Translations mediaUrlTranslated,
                                                                    OptionalText content,
                                                                    Translations contentTranslated);
    static std::shared_ptr<VideoPayloadVal> CreateVideoPayloadValue(OptionalText mediaUrl);
    static std::shared_ptr<UserDefinedPayloadVal> CreateUserDefinedPayloadValue(OptionalText data);
};

}  // namespace Qelt::Chat
