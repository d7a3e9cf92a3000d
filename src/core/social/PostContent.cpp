/*
 * Lists, for each post struct, the members that go to and from JSON and the key of each, and gives
 * the content kinds their text names. `ToJson` and `FromJson` in `PostContentHelper` rely on these
 * lists, while the name table serves `Enum::ParseUsingNameAttrib`. A member that is not listed
 * here is not part of the JSON.
 */
#include "core/social/PostContent.h"

namespace Qelt::Social {

// Each name has to equal the text that the matching class returns from `Attribute`, because
// `CreatePostContent` looks the kind up by that text: "image" gives `ImageType`, a text that names
// no member gives -1.
std::span<const NameAttribute<PostContentType>> NameAttributesOf(PostContentType) {
    using enum PostContentType;
    // Static, because the returned span still points into this array after the call.
    static constexpr NameAttribute<PostContentType> kNames[] = {{TextType, "text"},
                                                                {ImageType, "image"},
                                                                {AudioType, "audio"},
                                                                {VideoType, "video"},
                                                                {UserdefinedType, "userdefined"}};
    return kNames;
}

void TextContent::Describe(Fields& fields) {
    fields.Field("content", &TextContent::content);
    fields.Field("contentTranslated", &TextContent::contentTranslated);
}

void ImageContent::Describe(Fields& fields) {
    fields.Field("mediaUrl", &ImageContent::mediaUrl);
    fields.Field("title", &ImageContent::title);
    fields.Field("titleTranslated", &ImageContent::titleTranslated);
}

void AudioContent::Describe(Fields& fields) {
    fields.Field("mediaUrl", &AudioContent::mediaUrl);
    fields.Field("mediaUrlTranslated", &AudioContent::mediaUrlTranslated);
    fields.Field("content", &AudioContent::content);
    fields.Field("contentTranslated", &AudioContent::contentTranslated);
}

void VideoContent::Describe(Fields& fields) { fields.Field("mediaUrl", &VideoContent::mediaUrl); }

void UserDefinedContent::Describe(Fields& fields) { fields.Field("data", &UserDefinedContent::data); }

void PostContent::Describe(Fields& fields) {
    fields.Field("contentTypeInString", &PostContent::contentTypeInString);
    // Written as a number, so the order of the enumerators is part of the JSON.
    fields.Field("contentTypeInEnum", &PostContent::contentTypeInEnum);
    fields.Field("meta", &PostContent::meta);
    fields.Field("textContent", &PostContent::textContent);
    fields.Field("imageContent", &PostContent::imageContent);
    fields.Field("audioContent", &PostContent::audioContent);
    fields.Field("videoContent", &PostContent::videoContent);
    fields.Field("userDefinedContent", &PostContent::userDefinedContent);
}

}  // namespace Qelt::Social
