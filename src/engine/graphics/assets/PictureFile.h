#pragma once

#include "base/Bytes.h"
#include "base/Result.h"
#include "engine/graphics/assets/Picture.h"

/// Reads and writes PNG and JPEG files. Safe on any thread.
namespace PictureFile {

/// Detects the format from the content. Fails if the file is damaged or a side is longer than `Picture::kMaxSide`.
Result<Picture> Decode(ByteView file);

/// Throws if the picture is empty.
Bytes EncodePng(const Picture& picture);
/// Ignores alpha. `quality` is in 1..100. Throws if the picture is empty.
Bytes EncodeJpeg(const Picture& picture, int quality = 75);

}  // namespace PictureFile
