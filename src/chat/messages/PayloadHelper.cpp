/*
 * Builds payload values and wraps them in a payload. Each value function stamps its result with a
 * matching type word and enum number through NewValue. CreatePayload later relies on that pair to
 * label the payload and to choose the one field that receives the value.
 */
#include "chat/messages/PayloadHelper.h"

namespace Qelt::Chat {
namespace {

// The word and the number must describe the same type as Value, because CreatePayload picks the
// field by the number and casts to that field's class.
template <class Value>
std::shared_ptr<Value> NewValue(const char* word, PayloadType type) {
    const auto value = std::make_shared<Value>();
    value->payloadTypeInString = word;
    value->payloadTypeInEnum = type;
    return value;
}

// The new pointer shares ownership with the value but points to its derived class, so nothing is
// copied. The cast is to a reference, so a wrong class throws instead of leaving a null field.
template <class Value>
void PutValue(std::shared_ptr<const Value>& field, const SharedPayloadValue& value) {
    field = {value, &dynamic_cast<const Value&>(*value)};
}

}  // namespace

SharedPayload PayloadHelper::CreatePayload(const SharedPayloadValue& payloadValue, OptionalText meta) {
    // A missing type word counts as an empty one. The null test must come first, as the second
    // test reads the value.
    if (!payloadValue || payloadValue->payloadTypeInString.value_or("").empty()) return nullptr;
    const auto payload = std::make_shared<Payload>();
    payload->payloadTypeInString = payloadValue->payloadTypeInString;
    payload->payloadTypeInEnum = payloadValue->payloadTypeInEnum;
    payload->meta = std::move(meta);
    // Fills only the field for the type: a value from CreateImagePayloadValue lands in
    // imagePayloadValue, and the other four stay null. The payload shares the caller's object, so
    // later changes to its content show here too, while the type fields above are copies.
    switch (payload->payloadTypeInEnum) {
        case PayloadType::TextType: PutValue(payload->textPayloadValue, payloadValue); break;
        case PayloadType::ImageType: PutValue(payload->imagePayloadValue, payloadValue); break;
        case PayloadType::AudioType: PutValue(payload->audioPayloadValue, payloadValue); break;
        case PayloadType::VideoType: PutValue(payload->videoPayloadValue, payloadValue); break;
        case PayloadType::UserdefinedType: PutValue(payload->userDefinedPayloadValue, payloadValue); break;
    }
    return payload;
}

std::shared_ptr<TextPayloadVal> PayloadHelper::CreateTextPayloadValue(OptionalText content,
                                                                      Translations contentTranslated) {
    const auto value = NewValue<TextPayloadVal>("text", PayloadType::TextType);
    // Text is the only kind that replaces missing content. The other functions keep a missing text
    // missing.
    value->content = std::move(content).value_or("");
    value->contentTranslated = std::move(contentTranslated);
    return value;
}

std::shared_ptr<ImagePayloadVal> PayloadHelper::CreateImagePayloadValue(OptionalText mediaUrl, OptionalText title,
                                                                        Translations titleTranslated) {
    const auto value = NewValue<ImagePayloadVal>("image", PayloadType::ImageType);
    value->mediaUrl = std::move(mediaUrl);
    value->title = std::move(title);
    value->titleTranslated = std::move(titleTranslated);
    return value;
}

std::shared_ptr<AudioPayloadVal> PayloadHelper::CreateAudioPayloadValue(OptionalText mediaUrl,
                                                                        Translations mediaUrlTranslated,
                                                                        OptionalText content,
                                                                        Translations contentTranslated) {
    // The address and the content each have their own translations. None of the four is required
    // or checked here.
    const auto value = NewValue<AudioPayloadVal>("audio", PayloadType::AudioType);
    value->mediaUrl = std::move(mediaUrl);
    value->mediaUrlTranslated = std::move(mediaUrlTranslated);
    value->content = std::move(content);
    value->contentTranslated = std::move(contentTranslated);
    return value;
}

std::shared_ptr<VideoPayloadVal> PayloadHelper::CreateVideoPayloadValue(OptionalText mediaUrl) {
    const auto value = NewValue<VideoPayloadVal>("video", PayloadType::VideoType);
    value->mediaUrl = std::move(mediaUrl);
    return value;
}

std::shared_ptr<UserDefinedPayloadVal> PayloadHelper::CreateUserDefinedPayloadValue(OptionalText data) {
    const auto value = NewValue<UserDefinedPayloadVal>("userdefined", PayloadType::UserdefinedType);
    value->data = std::move(data);
    return value;
}

}  // namespace Qelt::Chat
