#pragma once

#include <string>

#include "engine/object/Ref.h"

class Image;

/// Gives images their sprites by short names. In `asyncMode` the sprite comes in a later frame.
class UICmpTools {
public:
    /// From an atlas of the UI's atlas folder. A missing atlas is logged; a name that it lacks empties the image.
    static void SetImage(Ref<Image> image, const std::string& atlasName, const std::string& textureName,
                         bool asyncMode);
    /// From a picture of the UI's texture folder, or from `resPath` as it stands if that contains ".png".
    static void SetImage(Ref<Image> image, const std::string& resPath, bool asyncMode);
};
