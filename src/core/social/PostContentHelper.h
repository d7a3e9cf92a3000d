#pragma once

#include "core/social/PostContent.h"

namespace Qelt::Social {

/// Makes the contents of social posts, and turns them into JSON and back. From any thread.
class PostContentHelper {
public:
    /// No text becomes the empty one. All else is kept as it is, an empty address too.
    static std::shared_ptr<TextContent> CreateTextContent(OptionalText text, Translations textTranslated);
    static std::shared_ptr<ImageContent> CreateImageContent(OptionalText mediaUrl, OptionalText title,
                                                            Translations titleTranslated);
    static std::shared_ptr<AudioContent> CreateAudioContent(OptionalText mediaUrl, Translations mediaUrlTranslated,
                                                            OptionalText text, Translations textTranslated);
    static std::shared_ptr<VideoContent> CreateVideoContent(OptionalText mediaUrl);
    static std::shared_ptr<UserDefinedContent> CreateUserDefinedContent(OptionalText data);

    /// -1 for a word that names no kind. Throws for none.
    static PostContentType GetEnumOfPostType(const OptionalText& postType);

    /// The content's envelope as JSON. Throws for no content, and for one that is not of the class that its word names.
    static std::string CreatePostContent(const std::shared_ptr<const PostContentBase>& postContent, OptionalText meta);

    /// The kind follows the word, whatever number the text has. What is no envelope is logged and gives none; an
    /// envelope without a word is logged and given as it was read.
    static std::optional<PostContent> DeserializePostContent(std::string_view serializedPostContent);
};

}  // namespace Qelt::Social
