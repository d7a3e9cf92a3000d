#pragma once

#include <string>

#include "engine/ui/graphics/Image.h"

/// A large image, such as a background, with two resolutions. The finer sprite is loaded only if the image is drawn
/// wider than its first sprite, in pixels.
class LargeImage : public Image {
public:
    static void Describe(Fields& fields);

protected:
    bool IsReady() override;
    void WhenAttached() override;
    void WhenCanvasScaled() override { MarkMeshDirty(); }

private:
    bool IsStretched();

    /// Empty after the first attempt to load the sprite.
    std::string fineSpritePath_;
};
