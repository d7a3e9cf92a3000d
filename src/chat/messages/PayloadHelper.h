#pragma once

#include "chat/messages/Payload.h"

namespace Qelt::Chat {

class PayloadHelper {
public:
    /// Null for no value, or one that does not name its kind. Throws `std::bad_cast` if the value is not of the class
    /// that its `payloadTypeInEnum` names.
    static SharedPayload CreatePayload(const SharedPayloadValue& payloadValue, OptionalText meta);

    /// No content becomes the empty text.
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
