#pragma once

#include "engine/scene/Component.h"

/// Stores the localization key of the image on its object.
class ImageIndex : public Component {
public:
    static void Describe(Fields& fields);

    std::string LocalizationIndex;
};
