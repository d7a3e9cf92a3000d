#pragma once

#include "base/Bytes.h"
#include "base/Result.h"
#include "engine/graphics/assets/Picture.h"

/// PNG and JPEG files. Safe on any thread.
namespace PictureFile {

/// Tells the format by the content. Fails for damaged files and for sides beyond Picture::kMaxSide.
Result<Picture> Decode(ByteView file);

/// Throws for an empty picture.
Bytes EncodePng(const Picture& picture);
/// Drops the alpha. `quality` runs from 1 to 100. Throws for an empty picture.
Bytes EncodeJpeg(const Picture& picture, int quality = 75);

}  // namespace PictureFile
