#pragma once

#include <string>

#include "engine/ui/graphics/Image.h"

/// An image so large that its pixels cost time, a background for example. Its sprite has just enough of them for a
/// small screen; a finer one takes its place, and is loaded, only once the image would be stretched.
class LargeImage : public Image {
public:
    static void Describe(Fields& fields);

protected:
    bool IsReady() override;
    void WhenAttached() override;
    void WhenCanvasScaled() override { MarkMeshDirty(); }

private:
    bool IsStretched();

    /// Empty once it was asked for.
    std::string fineSpritePath_;
};
