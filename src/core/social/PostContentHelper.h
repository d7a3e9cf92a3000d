#pragma once

#include "core/social/PostContent.h"

namespace Qelt::Social {

/// Creates the contents of social posts and converts them to and from JSON. Thread-safe.
class PostContentHelper {
public:
    /// Stores an empty text if `text` is missing. The functions for the other contents store their arguments unchanged.
    static std::shared_ptr<TextContent> CreateTextContent(OptionalText text, Translations textTranslated);
    static std::shared_ptr<ImageContent> CreateImageContent(OptionalText mediaUrl, OptionalText title,
                                                            Translations titleTranslated);
    static std::shared_ptr<AudioContent> CreateAudioContent(OptionalText mediaUrl, Translations mediaUrlTranslated,
                                                            OptionalText text, Translations textTranslated);
    static std::shared_ptr<VideoContent> CreateVideoContent(OptionalText mediaUrl);
    static std::shared_ptr<UserDefinedContent> CreateUserDefinedContent(OptionalText data);

    /// Returns -1 for an unknown kind. Throws if `postType` is missing.
    static PostContentType GetEnumOfPostType(const OptionalText& postType);

    /// Returns the JSON of a `PostContent`. Throws if `postContent` is null, or if its class does not match the kind in
    /// its `Attribute`. For example, the kind "image" needs an `ImageContent`.
    static std::string CreatePostContent(const std::shared_ptr<const PostContentBase>& postContent, OptionalText meta);

    /// Sets `contentTypeInEnum` from `contentTypeInString`, not from the number in the JSON. If `contentTypeInString`
    /// is missing, logs an error and keeps the number. Logs an error and returns nothing if the JSON is invalid.
    static std::optional<PostContent> DeserializePostContent(std::string_view serializedPostContent);
};

}  // namespace Qelt::Social
