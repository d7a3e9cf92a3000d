#pragma once

#include "core/social/PostContent.h"

namespace Qelt::Social {

/// Creates the contents of social posts and converts them to and from JSON. Thread-safe.
class PostContentHelper {
public:
    /// Replaces a missing `text` by an empty one. The functions for the other contents store their arguments unchanged,
    /// even empty addresses.
    static std::shared_ptr<TextContent> CreateTextContent(OptionalText text, Translations textTranslated);
    static std::shared_ptr<ImageContent> CreateImageContent(OptionalText mediaUrl, OptionalText title,
                                                            Translations titleTranslated);
    static std::shared_ptr<AudioContent> CreateAudioContent(OptionalText mediaUrl, Translations mediaUrlTranslated,
                                                            OptionalText text, Translations textTranslated);
    static std::shared_ptr<VideoContent> CreateVideoContent(OptionalText mediaUrl);
    static std::shared_ptr<UserDefinedContent> CreateUserDefinedContent(OptionalText data);

    /// Returns -1 for an unknown kind. Throws if `postType` is missing.
    static PostContentType GetEnumOfPostType(const OptionalText& postType);

    /// Returns the JSON of a `PostContent`. Throws if the content is missing or is not of the class that its
    /// `Attribute` names.
    static std::string CreatePostContent(const std::shared_ptr<const PostContentBase>& postContent, OptionalText meta);

    /// Sets `contentTypeInEnum` by the kind's name and ignores the number in the JSON. Logs an error and returns
    /// nothing if the JSON is invalid. Logs an error, but returns the content unchanged, if the name is missing.
    static std::optional<PostContent> DeserializePostContent(std::string_view serializedPostContent);
};

}  // namespace Qelt::Social
