#pragma once

#include "engine/scene/Component.h"

/// Holds the localization key that belongs to the image on its object.
class ImageIndex : public Component {
public:
    static void Describe(Fields& fields);

    std::string LocalizationIndex;
};
