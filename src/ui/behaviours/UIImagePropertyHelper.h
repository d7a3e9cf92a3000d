#pragma once

#include "engine/scene/Component.h"

class Material;

/// Copies the following fields to the material of the object's image in every frame. All images with this material
/// change.
class UIImagePropertyHelper final : public Component {
public:
    static void Describe(Fields& fields);

    float tilingX = 1;
    float tilingY = 1;
    float offsetX = 0;
    float offsetY = 0;
    float colorMode = 1;
    float colorScale = 2;
    /// Only the low eight bits of each channel are used.
    int tintColorR = 255;
    int tintColorG = 255;
    int tintColorB = 255;
    int tintColorA = 255;

private:
    void FirstFrame() override;
    void EachFrame() override;

    Ref<Material> material_;
};
