/*
 * Lists the fields of the payload and of each kind of value under their JSON names. RecordJson
 * works from these lists, so a member that is not listed here takes no part in the JSON, and
 * changing a name changes the format that other clients read.
 */
#include "chat/messages/Payload.h"

namespace Qelt::Chat {

void PayloadValueBase::Describe(Fields& fields) {
    fields.Field("payloadTypeInString", &PayloadValueBase::payloadTypeInString);
    fields.Field("payloadTypeInEnum", &PayloadValueBase::payloadTypeInEnum);
}

void TextPayloadVal::Describe(Fields& fields) {
    // Describe is static and hides that of the base, so the base fields must be added explicitly.
    // Without this call the value would lose both of its type fields.
    PayloadValueBase::Describe(fields);
    fields.Field("content", &TextPayloadVal::content);
    fields.Field("contentTranslated", &TextPayloadVal::contentTranslated);
}

void ImagePayloadVal::Describe(Fields& fields) {
    PayloadValueBase::Describe(fields);
    fields.Field("mediaUrl", &ImagePayloadVal::mediaUrl);
    fields.Field("title", &ImagePayloadVal::title);
    fields.Field("titleTranslated", &ImagePayloadVal::titleTranslated);
}

void AudioPayloadVal::Describe(Fields& fields) {
    PayloadValueBase::Describe(fields);
    fields.Field("mediaUrl", &AudioPayloadVal::mediaUrl);
    fields.Field("mediaUrlTranslated", &AudioPayloadVal::mediaUrlTranslated);
    fields.Field("content", &AudioPayloadVal::content);
    fields.Field("contentTranslated", &AudioPayloadVal::contentTranslated);
}

void VideoPayloadVal::Describe(Fields& fields) {
    PayloadValueBase::Describe(fields);
    fields.Field("mediaUrl", &VideoPayloadVal::mediaUrl);
}

void UserDefinedPayloadVal::Describe(Fields& fields) {
    PayloadValueBase::Describe(fields);
    fields.Field("data", &UserDefinedPayloadVal::data);
}

// Payload does not derive from PayloadValueBase, so it lists the two type fields itself. They
// stand beside the value, which carries its own pair.
void Payload::Describe(Fields& fields) {
    fields.Field("payloadTypeInString", &Payload::payloadTypeInString);
    fields.Field("payloadTypeInEnum", &Payload::payloadTypeInEnum);
    fields.Field("meta", &Payload::meta);
    fields.Field("textPayloadValue", &Payload::textPayloadValue);
    fields.Field("imagePayloadValue", &Payload::imagePayloadValue);
    fields.Field("audioPayloadValue", &Payload::audioPayloadValue);
    fields.Field("videoPayloadValue", &Payload::videoPayloadValue);
    fields.Field("userDefinedPayloadValue", &Payload::userDefinedPayloadValue);
    fields.Field("source", &Payload::source);
}

}  // namespace Qelt::Chat
