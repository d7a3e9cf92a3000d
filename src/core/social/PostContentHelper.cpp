/*
 * Wraps one content object in a `PostContent` and turns it into JSON, and reads such JSON back.
 * When writing, the content's own `Attribute` decides the kind, the kind decides which field is
 * filled, and `PutInto` checks that the class fits. When reading, the kind's text decides again
 * and replaces the stored number. Failures differ by direction: a wrong content makes writing
 * throw, whereas unreadable JSON is logged and gives an empty result.
 */
#include "core/social/PostContentHelper.h"

#include <typeinfo>

#include "core/log/D.h"

namespace Qelt::Social {
namespace {

// Stores the content in the field of its concrete class, sharing ownership with the caller instead
// of copying.
template <class Content>
void PutInto(std::shared_ptr<const Content>& field, const std::shared_ptr<const PostContentBase>& content) {
    field = std::dynamic_pointer_cast<const Content>(content);
    // The pointer cast gives null on a wrong class instead of throwing. Without this check, a
    // class that calls itself "image" but is no `ImageContent` would be written as a post without
    // content.
    if (!field) throw std::bad_cast();
}

// Malformed text and JSON that does not fit `PostContent` both come back as a failure with a
// message, so the caller handles them in one place.
Result<PostContent> ReadEnvelope(std::string_view text) {
    const Result<Json> json = Json::Parse(text);
    if (!json) return Failure{json.Error()};
    return FromJson<PostContent>(*json);
}

void LogUnreadablePost(std::string_view reason) {
    D::Error("Deserialize PostContent fail! error message is {0} ", reason);
}

}  // namespace

std::shared_ptr<TextContent> PostContentHelper::CreateTextContent(OptionalText text, Translations textTranslated) {
    const auto made = std::make_shared<TextContent>();
    made->content = std::move(text).value_or("");
    made->contentTranslated = std::move(textTranslated);
    return made;
}

std::shared_ptr<ImageContent> PostContentHelper::CreateImageContent(OptionalText mediaUrl, OptionalText title,
                                                                    Translations titleTranslated) {
    const auto made = std::make_shared<ImageContent>();
    made->mediaUrl = std::move(mediaUrl);
    made->title = std::move(title);
    made->titleTranslated = std::move(titleTranslated);
    return made;
}

std::shared_ptr<AudioContent> PostContentHelper::CreateAudioContent(OptionalText mediaUrl,
                                                                    Translations mediaUrlTranslated, OptionalText text,
                                                                    Translations textTranslated) {
    const auto made = std::make_shared<AudioContent>();
    made->mediaUrl = std::move(mediaUrl);
    made->mediaUrlTranslated = std::move(mediaUrlTranslated);
    made->content = std::move(text);
    made->contentTranslated = std::move(textTranslated);
    return made;
}

std::shared_ptr<VideoContent> PostContentHelper::CreateVideoContent(OptionalText mediaUrl) {
    const auto made = std::make_shared<VideoContent>();
    made->mediaUrl = std::move(mediaUrl);
    return made;
}

std::shared_ptr<UserDefinedContent> PostContentHelper::CreateUserDefinedContent(OptionalText data) {
    const auto made = std::make_shared<UserDefinedContent>();
    made->data = std::move(data);
    return made;
}

// Compares exactly with the names from `NameAttributesOf`: "video" gives `VideoType`, "Video"
// gives -1.
PostContentType PostContentHelper::GetEnumOfPostType(const OptionalText& postType) {
    return Enum::ParseUsingNameAttrib<PostContentType>(postType);
}

std::string PostContentHelper::CreatePostContent(const std::shared_ptr<const PostContentBase>& postContent,
                                                 OptionalText meta) {
    if (!postContent) throw std::invalid_argument("A post needs a content");
    PostContent envelope;
    envelope.contentTypeInString = postContent->Attribute().PostContentType;
    envelope.contentTypeInEnum = GetEnumOfPostType(envelope.contentTypeInString);
    envelope.meta = std::move(meta);
    // A case fills one of the five fields, and the others stay null. A new kind needs a case here,
    // a row in the name table and a field in `PostContent::Describe`.
    switch (envelope.contentTypeInEnum) {
        case PostContentType::TextType: PutInto(envelope.textContent, postContent); break;
        case PostContentType::ImageType: PutInto(envelope.imageContent, postContent); break;
        case PostContentType::AudioType: PutInto(envelope.audioContent, postContent); break;
        case PostContentType::VideoType: PutInto(envelope.videoContent, postContent); break;
        case PostContentType::UserdefinedType: PutInto(envelope.userDefinedContent, postContent); break;
    }
    return ToJson(envelope).ToString();
}

std::optional<PostContent> PostContentHelper::DeserializePostContent(std::string_view serializedPostContent) {
    Result<PostContent> envelope = ReadEnvelope(serializedPostContent);
    if (!envelope) {
        LogUnreadablePost(envelope.Error());
        return std::nullopt;
    }
    // The check has to come first, as `GetEnumOfPostType` throws on a missing text.
    if (envelope->contentTypeInString) {
        // With "video" and the number 0 in the JSON, the result is `VideoType`, not `TextType`.
        envelope->contentTypeInEnum = GetEnumOfPostType(envelope->contentTypeInString);
    } else {
        LogUnreadablePost("the post has no contentTypeInString");
    }
    return std::move(*envelope);
}

}  // namespace Qelt::Social
