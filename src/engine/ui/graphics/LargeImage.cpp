/*
 * Replaces the sprite from within `IsReady` once the image is drawn wider than it, and logs a
 * missing picture when a template is attached.
 */
#include "engine/ui/graphics/LargeImage.h"

#include "base/Format.h"
#include "base/Log.h"
#include "engine/content/Content.h"

REGISTER_TYPE(LargeImage);

void LargeImage::Describe(Fields& fields) {
    Image::Describe(fields);
    fields.Field("fineSprite", &LargeImage::fineSpritePath_);
}

bool LargeImage::IsReady() {
    if (!fineSpritePath_.empty() && IsStretched()) {
        // The path is emptied before the load starts, so a failed load is not repeated and the
        // first sprite stays.
        if (const auto fine = Content::Load<Sprite>(std::exchange(fineSpritePath_, {}))) SetSprite(fine);
    }
    return Image::IsReady();
}

void LargeImage::WhenAttached() {
    if (!Owner().IsTemplate() || Content::Exists(fineSpritePath_)) return;
    Log::Error(Format("{0}: there is no picture at \"{1}\"", Owner().Path(), fineSpritePath_));
}

bool LargeImage::IsStretched() {
    return GetSprite() && Maths::RoundToInt(GetRect().Size().x * PixelsPerUnit()) > GetSprite()->Area().width;
}
