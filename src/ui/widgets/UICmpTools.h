#pragma once

#include <string>

#include "engine/object/Ref.h"

class Image;

/// Loads sprites into images by short names. With `asyncMode`, the sprite is set in a later frame.
class UICmpTools {
public:
    /// Uses an atlas from the UI's atlas folder. Logs an error if the atlas is missing. Removes the image's sprite if
    /// the atlas does not contain `textureName`.
    static void SetImage(Ref<Image> image, const std::string& atlasName, const std::string& textureName,
                         bool asyncMode);
    /// Uses a picture from the UI's texture folder. If `resPath` contains ".png", it is used as a full path.
    static void SetImage(Ref<Image> image, const std::string& resPath, bool asyncMode);
};
