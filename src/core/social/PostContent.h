#pragma once

#include "base/RecordJson.h"
#include "core/social/EnumNames.h"

namespace Qelt::Social {

DESCRIBED_ENUM(PostContentType, TextType, ImageType, AudioType, VideoType, UserdefinedType);
std::span<const NameAttribute<PostContentType>> NameAttributesOf(PostContentType);

struct PostContentAttribute {
    /// The name of the content's kind, as in `PostContent::contentTypeInString`.
    std::string_view PostContentType;
};

struct PostContentBase {
    using JsonForm = RecordJson;
    virtual ~PostContentBase() = default;
    virtual PostContentAttribute Attribute() const = 0;
};

struct TextContent : PostContentBase {
    static void Describe(Fields& fields);
    PostContentAttribute Attribute() const override { return {"text"}; }

    OptionalText content;
    Translations contentTranslated;
};

struct ImageContent : PostContentBase {
    static void Describe(Fields& fields);
    PostContentAttribute Attribute() const override { return {"image"}; }

    OptionalText mediaUrl;
    OptionalText title;
    Translations titleTranslated;
};

struct AudioContent : PostContentBase {
    static void Describe(Fields& fields);
    PostContentAttribute Attribute() const override { return {"audio"}; }

    OptionalText mediaUrl;
    Translations mediaUrlTranslated;
    OptionalText content;
    Translations contentTranslated;
};

struct VideoContent : PostContentBase {
    static void Describe(Fields& fields);
    PostContentAttribute Attribute() const override { return {"video"}; }

    OptionalText mediaUrl;
};

struct UserDefinedContent : PostContentBase {
    static void Describe(Fields& fields);
    PostContentAttribute Attribute() const override { return {"userdefined"}; }

    OptionalText data;
};

/// The content of a post with its kind. `PostContentHelper` converts this struct to and from JSON.
struct PostContent {
    using JsonForm = RecordJson;
    static void Describe(Fields& fields);

    OptionalText contentTypeInString;
    /// -1 if the kind in `contentTypeInString` is unknown.
    PostContentType contentTypeInEnum = PostContentType::TextType;
    OptionalText meta;  ///< Any additional text of the caller.

    // `CreatePostContent` sets one of these fields, depending on the content's kind.

    std::shared_ptr<const TextContent> textContent;
    std::shared_ptr<const ImageContent> imageContent;
    std::shared_ptr<const AudioContent> audioContent;
    std::shared_ptr<const VideoContent> videoContent;
    std::shared_ptr<const UserDefinedContent> userDefinedContent;
};

}  // namespace Qelt::Social

template <>
struct FieldCodec<Qelt::Social::PostContentType> : NumberCodec<Qelt::Social::PostContentType> {};
